import type * as Phone from './index';

/** In browsers screen readers follow the keyboard's focus, which windows keep themselves. */
export const leadReader: typeof Phone.leadReader = () => () => {};
