import type { TextStyle } from 'react-native';

const KEPT = 'layout-direction';
const wasRtl = localStorage.getItem(KEPT) === 'rtl';

document.documentElement.dir = wasRtl ? 'rtl' : 'ltr';
if (wasRtl) {
  // A field takes its direction from what is typed, but begins where all lines do.
  const style = document.createElement('style');
  style.textContent = 'input, textarea { text-align: right }';
  document.head.append(style);
}

export const isRtl = (): boolean => wasRtl;
export const allowRtl = (allow: boolean): boolean => allow !== wasRtl;
export const forceRtl = (force: boolean): void => localStorage.setItem(KEPT, force ? 'rtl' : 'ltr');

// The browser's style sheets know the direction by this name only.
export const leftToRight: TextStyle = { writingDirection: 'ltr' };
