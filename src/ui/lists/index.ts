/** Lists of any length, and the frame of every screen that is one. */
export { AppList, ARCHIVED_ITEM, type AppListProps } from './AppList';
export { AppRefreshControl } from './AppRefreshControl';
export { EmptyListView, type EmptyText } from './EmptyListView';
export { IndexScreen, type IndexScreenProps, type ListSettings } from './IndexScreen';
export { AnimatedVirtualizedList, type ListSection } from './listKinds';
export { getListUtils, type FetchRequest } from './listRequests';
export { listScreen, type ListScreenProps } from './listScreen';
export { RowPlaceholders } from './RowPlaceholders';
export { useIsMount } from './useIsMount';
export { scrollToOffset, type ListRef } from './useListScroll';
export { useRestart } from './useListRequests';
export { useListSource, type ListSource } from './useListSource';
