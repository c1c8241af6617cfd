import type { Lock, Orientation } from './index';

export { keepAwake, letSleep } from '../keepAwake';
export * from '../systemBars';

const wide = window.matchMedia('(orientation: landscape)');

type Lockable = { lock?: (orientation: Orientation | 'any') => Promise<void> };

/** Only a phone's browser in full screen can be held; a window on a desk keeps its shape. */
export async function lockOrientation(lock: Lock): Promise<void> {
  const orientation = lock === 'landscapeLeft' ? 'landscape' : lock;
  await (window.screen.orientation as Lockable).lock?.(orientation).catch(() => {});
}

export function onOrientationChange(listener: (orientation: Orientation) => void): () => void {
  const tell = () => listener(wide.matches ? 'landscape' : 'portrait');
  wide.addEventListener('change', tell);
  return () => wide.removeEventListener('change', tell);
}

/** A browser's window always knows its size. */
export function setWindowSizeToScreen(): void {}
