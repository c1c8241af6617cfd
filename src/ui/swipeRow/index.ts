/** Rows that are swiped aside to show actions, one of a list at a time. */
export { readerActions, SwipeActionFace, SwipeActions, swipeButtonStyle, SwipeRow } from './SwipeRow';
export type { RowAction, SwipeProgress } from './SwipeRow';
export { useCollapseRowMap, useSwipeRow, type CollapseRowMap, type SwipeControls } from './useSwipeRow';
