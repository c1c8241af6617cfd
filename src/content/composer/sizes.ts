import { DEVICE_WIDTH, GUTTER } from '@/ui/theme';

/** The side of a square tile, of which four fit in a row. */
export const IMAGE_PREVIEW_HEIGHT = Math.floor((DEVICE_WIDTH - 25 - 2 * GUTTER - 1) / 4);
export const IMAGE_PREVIEW_MARGIN = 5;
export const VIDEO_PREVIEW_HEIGHT = 1.14 * IMAGE_PREVIEW_HEIGHT;
export const VIDEO_PREVIEW_WIDTH = 1.41 * VIDEO_PREVIEW_HEIGHT;
export const VIDEO_PROGESS_SIZE = 40;
/** Of the row of formats. */
export const RICH_TOOLBAR_HEIGHT = 58;
/** At both sides of the bar above the keyboard. */
export const BAR_PADDING = 15;
