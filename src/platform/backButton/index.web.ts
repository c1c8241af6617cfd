import type * as Phone from './index';
import { isAndroid } from '../os';

const inBrowser = typeof document !== 'undefined';
let handlers: (() => boolean)[] = [];

export const onBackPress: typeof Phone.onBackPress = (handler) => {
  handlers = [handler, ...handlers];
  return () => {
    handlers = handlers.filter((other) => other !== handler);
  };
};

/** Whether anything in the app took the press. */
export const pressBack = (): boolean => handlers.some((handle) => handle());

/** How often the app has ended itself. */
export const exits = { count: 0 };

export const exitApp: typeof Phone.exitApp = () => {
  exits.count += 1;
  if (inBrowser) location.replace('about:blank');
};

// The browser fakes the button with Escape and with its own way back, which on an iPhone stands for the swipe from the
// screen's edge. Open windows hear Escape themselves.

const openWindow = () => document.querySelector('[aria-modal=true]');

/** With the keyboard up, the button only puts it away. */
function leaveInput() {
  const focused = document.activeElement;
  if (!(focused instanceof HTMLInputElement || focused instanceof HTMLTextAreaElement)) return false;
  focused.blur();
  return true;
}

function goBackInBrowser() {
  if (openWindow()) document.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape' }));
  else if (!pressBack()) return history.back();
  stayOnPage();
}

/** A place in the browser's history to come back from, without leaving the app. */
const stayOnPage = () => history.pushState('in the app', '');

if (inBrowser) {
  document.addEventListener('pointerdown', stayOnPage, { once: true });
  window.addEventListener('popstate', goBackInBrowser);
}
if (inBrowser && isAndroid) {
  document.addEventListener('keyup', ({ key }) => {
    if (key === 'Escape' && !openWindow() && !leaveInput()) pressBack();
  });
}
