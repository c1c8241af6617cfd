import { runInNewContext } from 'node:vm';

type Click = (event: { isTrusted: boolean }) => void;

/** A page as far as the scripts reach that the app puts into it at its beginning. `send` is the phone's bridge. */
export function openPage(scripts: string, send: (text: string) => void) {
  const clicks: Click[] = [];
  const window = {
    ReactNativeWebView: { postMessage: send },
    addEventListener: (_type: 'click', listener: Click) => void clicks.push(listener),
  };
  try {
    runInNewContext(scripts, { window });
  } catch {
    // Other scripts want a whole browser.
  }
  return {
    say: (message: string) => window.ReactNativeWebView.postMessage(message),
    click: (isTrusted: boolean) => clicks.forEach((listener) => listener({ isTrusted })),
  };
}
