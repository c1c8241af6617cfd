/*
 * Scrolls an element smoothly into view, leaving 100 pixels above it.
 */
import type * as Phone from './index';

export const scrollToView: typeof Phone.scrollToView = (view) => {
  const element = view as unknown as HTMLElement;
  element.style.scrollMarginTop = '100px';
  element.scrollIntoView({ behavior: 'smooth' });
};
