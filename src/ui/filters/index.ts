/** Filters of lists: the choices, their row above a list, and the app's one sheet that offers them. */
export { AudienceBottomSheet } from './AudienceBottomSheet';
export {
  getInitialSubFiltersLabelForCategories,
  getUpdatedSubFiltersForCategories,
  removeExtraComma,
} from './categories';
export { FilterBar, type FilterBarProps } from './FilterBar';
export { FilterBottomSheetContext, withFilterBottomSheet } from './FilterBottomSheet';
export { FilteredListContainer } from './FilteredListContainer';
export type { FilteredListContainerProps, FilteredListProps } from './FilteredListContainer';
export { AllFiltersButton, FilterLabel, FilterRowPlaceholder, Label } from './FilterLabel';
export { FilterList, type FilterListProps } from './FilterList';
export { getFilterUtils } from './getFilterUtils';
export { InlineFilterRow } from './InlineFilterRow';
export type { ActiveOptions, FilterDetails, FilterOption, SubFilters } from './options';
export { OptionsBottomSheet, type OptionsBottomSheetProps, type SheetOption } from './OptionsBottomSheet';
export { SegmentedFilter } from './SegmentedFilter';
export { buildGroupInvitesProps, buildGroupSubscreenProps, buildProfileSubscreenProps } from './subscreenProps';
