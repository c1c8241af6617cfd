/** The direction that the running app is laid out in. */
export const isRtl = (): boolean => false;

/** Both take effect at the next start. */
export function allowRtl(_allow: boolean): void {}
export function forceRtl(_force: boolean): void {}
