import { escapeHtml, toScriptLiteral } from '@/lib/escape';
import { putFirst } from './pageScript';

/** What a page in the frame tells the app. */
export type FrameMessage =
  | { kind: 'message'; data: string }
  | { kind: 'loaded'; title: string }
  | { kind: 'visit'; url: string; inNewWindow: boolean }
  | { kind: 'scroll'; x: number; y: number }
  | { kind: 'pull'; type: string; y: number };

/** What the app asks of the page in the frame. */
export type FrameOrder = { run: string };

export type Scripts = { before: string; after: string; mediaNeedsTap: boolean };
type PageScripts = Scripts & { url: string };

/**
 * Runs inside the page, ahead of its own scripts: it is sent there as text, so it uses nothing from outside itself, and only what a compiler
 * leaves in place.
 * The frame has no origin of its own, so what needs one, as `localStorage`, gets a plain replacement.
 */
function startBridge(scripts: PageScripts) {
  // It holds the app's scripts, which are none of the page's business.
  if (document.currentScript) document.currentScript.remove();
  const tell = (message: FrameMessage) => window.parent.postMessage(message, '*');
  const run = (script: string) => {
    const element = document.createElement('script');
    element.textContent = script;
    document.documentElement.append(element);
    element.remove();
  };
  const withoutHash = (url: string) => url.split('#')[0];

  Object.assign(window, {
    ReactNativeWebView: {
      postMessage(data: unknown) {
        tell({ kind: 'message', data: String(data) });
      },
    },
  });

  ['localStorage', 'sessionStorage'].forEach((name) => {
    const kept = new Map<string, string>();
    const value = {
      getItem: (key: string) => kept.get(key) ?? null,
      setItem: (key: string, text: string) => void kept.set(key, String(text)),
      removeItem: (key: string) => void kept.delete(key),
      clear: () => kept.clear(),
    };
    Object.defineProperty(window, name, { value });
  });

  // On a phone, what the app's own script starts counts as started by a tap.
  let wasOrdered = false;
  window.addEventListener('message', (event: MessageEvent<FrameOrder | undefined>) => {
    if (event.source !== window.parent || !event.data || !event.data.run) return;
    wasOrdered = wasOrdered || event.data.run.includes('.play(');
    run(event.data.run);
  });

  window.addEventListener('click', (event) => {
    const link = (event.target as Element).closest('a[href]') as HTMLAnchorElement | null;
    if (!link || event.defaultPrevented || link.href.startsWith('javascript:')) return;
    event.preventDefault();
    if (link.href.includes('#') && withoutHash(link.href) === withoutHash(document.baseURI)) {
      const target = document.getElementById(decodeURIComponent(link.hash.slice(1)));
      if (target) target.scrollIntoView();
      return;
    }
    tell({ kind: 'visit', url: link.href, inNewWindow: link.target === '_blank' });
  });

  window.addEventListener('scroll', () => tell({ kind: 'scroll', x: window.scrollX, y: window.scrollY }));

  // What lies around a frame hears nothing of a finger in it, while on a phone it can be pulled down by one.
  let isHeld = false;
  const passOn = (names: string[], type: string) =>
    names.forEach((name) =>
      window.addEventListener(name, (event) => {
        if (type === 'mousedown') isHeld = window.scrollY <= 0;
        const point = 'touches' in event ? (event as TouchEvent).changedTouches[0]! : (event as MouseEvent);
        if (isHeld) tell({ kind: 'pull', type, y: point.screenY });
        if (type === 'mouseup') isHeld = false;
      }),
    );
  passOn(['touchstart', 'mousedown'], 'mousedown');
  passOn(['touchmove', 'mousemove'], 'mousemove');
  passOn(['touchend', 'touchcancel', 'mouseup'], 'mouseup');

  const refusePlay = (event: Event) => {
    if (!wasOrdered && !navigator.userActivation.hasBeenActive) (event.target as HTMLMediaElement).pause();
  };
  if (scripts.mediaNeedsTap) window.addEventListener('play', refusePlay, true);

  document.addEventListener('DOMContentLoaded', () => run(scripts.after));
  window.addEventListener('load', () => tell({ kind: 'loaded', title: document.title }));
  run(scripts.before);
}

/** The page's HTML with the bridge at its very beginning. */
export function addBridge(html: string, scripts: PageScripts): string {
  const base = scripts.url && !/<base\s/i.test(html) ? `<base href="${escapeHtml(scripts.url)}">` : '';
  return putFirst(`${base}<script>(${startBridge.toString()})(${toScriptLiteral(scripts)})</script>`, html);
}
