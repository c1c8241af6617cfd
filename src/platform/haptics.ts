export type Touch = 'selection' | 'light' | 'medium' | 'heavy' | 'success' | 'warning' | 'error';

/** Lets the phone be felt. Phones without it stay still. */
export function feel(_touch: Touch): void {}
