import type * as Phone from './index';

/** In browsers screen readers follow the keyboard's focus, which windows keep themselves. */
export const leadReader: typeof Phone.leadReader = () => () => {};
export const leadReaderToTitle: typeof Phone.leadReaderToTitle = () => () => {};
export const leadReaderTo: typeof Phone.leadReaderTo = () => () => {};

/** They don't tell. */
export const useScreenReaderRuns: typeof Phone.useScreenReaderRuns = () => false;

/** They read alerts by their role, and offer nothing for other texts. */
export const announce: typeof Phone.announce = () => {};
