import { isRtl } from '@/platform/layoutDirection';
import { DEVICE_WIDTH } from '@/ui/theme';

/** Each reaction takes a square of this side. */
export const CELL = 50;
/** Of the box at whose lower end the bar stands. */
export const BOX_HEIGHT = 180;
const MARGIN = 16;

/** Where the bar begins, and the top of the button that it opens from. */
export type Position = { x: number; y: number };

/** Above the button, or below one that is close to the top of the window. */
export function placePicker({ x, y }: Position, count: number) {
  const width = CELL * count;
  const wanted = x || MARGIN;
  const reactionsXPosition = wanted + width > DEVICE_WIDTH ? DEVICE_WIDTH - width - MARGIN : wanted;
  const above = y - 145;
  const isFlipped = above < -40;
  const reactionsYPosition = isFlipped ? above + BOX_HEIGHT : above;
  return { reactionsXPosition, reactionsYPosition, width, above, isFlipped };
}

/** The index of the reaction under a finger. One that already slides may stray further from the bar. */
export function reactionAt(
  { reactionsXPosition, width, above, isFlipped }: ReturnType<typeof placePicker>,
  { pageX, pageY }: { pageX: number; pageY: number },
  isFirstTouch = false,
): number | undefined {
  const x = (isRtl() ? DEVICE_WIDTH - pageX : pageX) - reactionsXPosition;
  const y = pageY - above;
  const [from, to] = isFirstTouch ? [85, 145] : [0, BOX_HEIGHT];
  const isInside = x >= 0 && x < width && y >= from && y <= (isFlipped ? 2 * BOX_HEIGHT : to);
  return isInside ? Math.floor(x / CELL) : undefined;
}
