import { createElement } from 'react';
import { showWindow } from '../standIns/ask';
import { SystemToast } from '../standIns/SystemToast';

const SHOWN_FOR = 2000;

/** As on a phone, a message waits for those before it. */
let free = 0;

export const showToast = (text: string): void => {
  const now = Date.now();
  const start = Math.max(now, free);
  free = start + SHOWN_FOR;
  const show = () => {
    const hide = showWindow(createElement(SystemToast, { text }));
    setTimeout(hide, SHOWN_FOR);
  };
  if (start === now) show();
  else setTimeout(show, start - now);
};
