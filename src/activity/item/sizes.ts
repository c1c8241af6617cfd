import { isTabletOrIPad } from '@/ui/device';
import { ACTIVITY_ITEM_IPAD_TABLET_MAX_WIDTH } from '@/ui/theme';

/** The padding of a forum or blog card. */
export const CARD_PADDING = 16;

export const maxItemWidth = () => (isTabletOrIPad() ? ACTIVITY_ITEM_IPAD_TABLET_MAX_WIDTH : 600);

/** On a tablet posts stand in a column in the middle. */
export const tabletColumn = (margins = 0) =>
  isTabletOrIPad() && ({ width: '100%', maxWidth: maxItemWidth() + margins, alignSelf: 'center' } as const);

/** Photos and GIFs leave more room on tablets. */
export const mediaWidthIn = (width: number) => width - (isTabletOrIPad() ? 32 : 0);
