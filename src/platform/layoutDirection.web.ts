/**
 * The direction is read once, at load; forceRtl only stores one, which shows after the next load.
 */
const KEPT = 'layout-direction';
const wasRtl = localStorage.getItem(KEPT) === 'rtl';

document.documentElement.dir = wasRtl ? 'rtl' : 'ltr';

export const isRtl = (): boolean => wasRtl;
export const allowRtl = (allow: boolean): boolean => allow !== wasRtl;
export const forceRtl = (force: boolean): void => localStorage.setItem(KEPT, force ? 'rtl' : 'ltr');
