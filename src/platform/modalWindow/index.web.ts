import type * as Phone from './index';

/** The keyboard stays in the window while it is the topmost, Escape closes it, and then the focus goes back. */
export const holdWindow: typeof Phone.holdWindow = (view, close) => {
  const element = view as unknown as HTMLElement;
  const before = document.activeElement;
  element.style.outline = 'none';
  const isTopmost = () => [...document.querySelectorAll('[aria-modal=true]')].at(-1) === element;

  const onKeyUp = ({ key }: KeyboardEvent) => {
    if (key === 'Escape' && isTopmost()) close();
  };
  const onFocusIn = ({ target }: FocusEvent) => {
    if (isTopmost() && !element.contains(target as Node)) element.focus({ preventScroll: true });
  };
  document.addEventListener('keyup', onKeyUp);
  document.addEventListener('focusin', onFocusIn);
  if (!element.contains(before)) element.focus({ preventScroll: true });

  return () => {
    document.removeEventListener('keyup', onKeyUp);
    document.removeEventListener('focusin', onFocusIn);
    if (before instanceof HTMLElement) before.focus({ preventScroll: true });
  };
};
