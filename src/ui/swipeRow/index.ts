/** Rows that are swiped aside to show actions, one of a list at a time. */
export { readerActions, type ReaderAction as RowAction } from '../react/readerActions';
export { SwipeActionFace, SwipeActions, swipeButtonStyle, SwipeRow } from './SwipeRow';
export { renderSwipeScroller } from './renderSwipeScroller';
export type { SwipeProgress } from './SwipeRow';
export { useCollapseRowMap, useSwipeRow, type CollapseRowMap, type SwipeControls } from './useSwipeRow';
