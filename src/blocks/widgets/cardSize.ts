import { Dimensions } from 'react-native';
import { isTablet } from '@/platform/device';

/** The inset of a row of cards, and the gap after each card. */
export const wStyles = { container: 17, item: 9 };

/** The size of a card's picture. Where they are to fill the window, two cards fit on a phone. */
export function calcImageDimensions(fillsWindow?: boolean) {
  const half = (Dimensions.get('window').width - 2 * wStyles.container - 2 * wStyles.item) / 2;
  const calcWidth = fillsWindow && !isTablet ? half : 163;
  return { calcWidth, calcHeight: 0.736 * calcWidth };
}
