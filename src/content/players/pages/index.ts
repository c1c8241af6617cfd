import { queryOf } from '../videoLinks';
import type { PageOptions, PlayerPage } from './page';
import { videoIframeSource } from './plainVideo';
import { vimeoIframeSource } from './vimeo';
import { wistiaIframeSource } from './wistia';
import { youtubeIframeSource } from './youtube';

/** The page that plays a video; nothing for a service that the app doesn't play. */
export function pageFor(options: PageOptions, background: string, siteUrl: string): PlayerPage | undefined {
  const { provider, url } = options.videoInfo;
  if (provider === 'youtube') return youtubeIframeSource(options, queryOf(url));
  if (provider === 'vimeo') return vimeoIframeSource(background, siteUrl);
  if (provider === 'wistia') return wistiaIframeSource(options);
  return provider ? undefined : videoIframeSource(options);
}

/** The script that plays or pauses the player of a page, if it has one yet. */
export function commandFor(provider: string | undefined, command: 'play' | 'pause'): string {
  const method = provider === 'youtube' ? `${command}Video` : command;
  return `if (window.player && player.${method}) player.${method}(); true;`;
}

/** The script that ends a page's full screen. */
export const leaveFullscreenCall = 'if (document.fullscreenElement) document.exitFullscreen(); true;';

/** A page sends a bare state word, or JSON. */
export function readPageMessage(data: string): { state?: string; isFullscreen?: boolean } {
  try {
    const { status, isFullscreen }: Record<string, unknown> = JSON.parse(data) ?? {};
    return {
      state: typeof status === 'string' ? status : undefined,
      isFullscreen: typeof isFullscreen === 'boolean' ? isFullscreen : undefined,
    };
  } catch {
    return { state: data };
  }
}
