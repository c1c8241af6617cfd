/** Filters of lists: the choices, their row above a list, and the app's one sheet that offers them. */
export { AudienceBottomSheet } from './AudienceBottomSheet';
export { getInitialSubFiltersLabelForCategories, removeExtraComma } from './categories';
export { withFilterBottomSheet } from './FilterBottomSheet';
export { FilteredListContainer } from './FilteredListContainer';
export type { FilteredListContainerProps, FilteredListProps } from './FilteredListContainer';
export { FilterRowPlaceholder } from './FilterLabel';
export { FilterList } from './FilterList';
export { InlineFilterRow } from './InlineFilterRow';
export type { FilterOption } from './options';
export { OptionsBottomSheet, type SheetOption } from './OptionsBottomSheet';
export { SegmentedFilter } from './SegmentedFilter';
export { buildGroupInvitesProps, buildGroupSubscreenProps, buildProfileSubscreenProps } from './subscreenProps';
