import { isSameSite } from '@/lib/urls';
import { isLinkable, isRefused, openLinkUrl, shouldOpenInExternalBrowser } from '@/navigation';
import { canOpenUrl, openUrl } from '@/platform/links';

interface Inputs {
  siteUrl: string;
  /** The menu's entry sends all web links out of the app. */
  openExternal: boolean;
  attemptDeepLink: (noExternal: boolean) => (event: unknown, url: string) => boolean | Promise<boolean>;
  push: (url: string) => void;
}

/** What a link pressed in a page leads to: another app, a screen of this one, or a page on top. */
export function pageLinks({ siteUrl, openExternal, attemptDeepLink, push }: Inputs) {
  async function attempt(url: string, _index?: number, pushOnFailure = true): Promise<void> {
    const isOfSite = isSameSite(url, siteUrl);
    try {
      const isTaken = await attemptDeepLink(isOfSite)(undefined, url);
      // A link to another host is opened by the handler itself, whatever it answers.
      if (isOfSite && !isTaken && pushOnFailure) push(url);
    } catch {
      if (pushOnFailure) push(url);
    }
  }

  async function press(url: string): Promise<void> {
    if (isRefused(url)) return;
    if (isLinkable(url)) return openLinkUrl(url);
    const hasScheme = /^https?/i.test(url);
    if (hasScheme && !openExternal && !shouldOpenInExternalBrowser(url)) return attempt(url);
    if (!hasScheme && !(await canOpenUrl(url).catch(() => false))) return push(url);
    await openUrl(url).catch(() => push(url));
  }

  return { attempt, press, push, openExternal };
}

export type PageLinks = ReturnType<typeof pageLinks>;
