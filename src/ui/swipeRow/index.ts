/** Rows that are swiped aside to show actions, one of a list at a time. */
export { SwipeActionFace, SwipeActions, swipeButtonStyle, SwipeRow, type SwipeProgress } from './SwipeRow';
export { useCollapseRowMap, useSwipeRow, type CollapseRowMap, type SwipeControls } from './useSwipeRow';
