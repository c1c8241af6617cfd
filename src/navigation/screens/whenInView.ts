import type { Navigation } from './screenOptions';

/**
 * Acts at once on a screen that is in view, else as soon as it is shown again: a covered screen that goes back would
 * close the one above it.
 */
export function whenInView({ isFocused, addListener }: Pick<Navigation, 'isFocused' | 'addListener'>, act: () => void) {
  if (isFocused()) return act();
  const stop = addListener('focus', () => {
    stop();
    act();
  });
}
