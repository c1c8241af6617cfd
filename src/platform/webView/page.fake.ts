import { runInNewContext } from 'node:vm';

type Click = (event: { isTrusted: boolean }) => void;

interface Shown {
  source?: object;
  injectedJavaScriptBeforeContentLoaded?: string;
}

/** The script that the app has written into its own page, or else puts into another one at its beginning. */
const firstScriptOf = ({ source, injectedJavaScriptBeforeContentLoaded: injected = '' }: Shown) =>
  (source && 'html' in source && /<script>(.*?)<\/script>/s.exec(String(source.html))?.[1]) || injected;

/** A page as far as that script reaches. `send` is the phone's bridge. */
export function openPage(shown: Shown, send: (text: string) => void) {
  const clicks: Click[] = [];
  const window = {
    ReactNativeWebView: { postMessage: send },
    addEventListener: (_type: 'click', listener: Click) => void clicks.push(listener),
  };
  try {
    runInNewContext(firstScriptOf(shown), { window, document: { currentScript: { remove() {} } } });
  } catch {
    // Other scripts want a whole browser.
  }
  return {
    say: (message: string) => window.ReactNativeWebView.postMessage(message),
    click: (isTrusted: boolean) => clicks.forEach((listener) => listener({ isTrusted })),
  };
}
