import { isIos } from '@/platform/os';
import { BARHEIGHT, DEVICE_HEIGHT, STATUS_BAR_HEIGHT } from '@/ui/theme';

export const MODAL_HEIGHT = 0.9 * DEVICE_HEIGHT;

export const LINE_HEIGHT = 22;
/** The comment bar's editor grows with its text up to here, and then scrolls. */
export const EDITOR_MIN_HEIGHT = 150;
/** Dragged open, it takes what the keyboard and the bars leave. Low windows leave less than it has anyway. */
export const EDITOR_MAX_HEIGHT = Math.max(
  EDITOR_MIN_HEIGHT,
  DEVICE_HEIGHT - 75 - (isIos ? 0.3511 * DEVICE_HEIGHT + 50 + BARHEIGHT : 300 + 15 + STATUS_BAR_HEIGHT),
);
