import type { Os } from './index';

const KEPT = 'fake-phone';

/** The browser imitates one of the two phones for as long as its tab lives: the app itself changes the address. */
function choosePhone(): Os {
  if (typeof window === 'undefined') return 'android';
  const asked = new URLSearchParams(window.location.search).get('os') ?? sessionStorage.getItem(KEPT);
  const chosen = asked === 'ios' ? 'ios' : 'android';
  sessionStorage.setItem(KEPT, chosen);
  return chosen;
}

export const os = choosePhone();
export const isIos = os === 'ios';
export const isAndroid = os === 'android';
export const apiLevel = isAndroid ? 36 : 0;

export const select = <T>(choices: Record<Os, T>): T => choices[os];

/** The page has the whole of its window. */
export const hasNotch = () => false;
