import { useIsFocused } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent, type ComponentType, type ReactNode } from 'react';
import { useTranslation } from '@/i18n';
import { useAppSelector } from '@/store/react/useAppSelector';
import { getFeatureParts } from '../featureParts';
import { useRetryOnline } from '../react/useRetryOnline';
import { useTheme } from '../theme';
import { FilterBottomSheetContext } from './FilterBottomSheet';
import { FilterRow, FilterRowContext, type FilterRowLook } from './FilterRow';
import { getFilterUtils, type FilterInputs } from './getFilterUtils';
import type { ActiveOptions, SubFilters } from './options';
import { useFilterChoices } from './useFilterChoices';

/** What the container adds to the props of a list. */
export interface FilteredListProps {
  filter?: string;
  subFilters: SubFilters;
  activeSubFilters: ActiveOptions;
  filterLoading: boolean;
  /** Draws the filter row, given how much the list holds. */
  renderFilter: (count?: number) => ReactNode;
}

export interface FilteredListContainerProps extends FilterInputs, FilterRowLook {
  /** Draws the list; some filters have a list of their own. */
  defaultRenderer: ComponentType<any>;
  rendererMap?: Record<string, ComponentType<any>>;
  /** Main filters whose lists the sub-filters don't concern. */
  withoutSubFilters?: readonly string[];
  initialTab?: string;
  initialSubFilter?: ActiveOptions;
  /** For the list. */
  [input: string]: any;
}

const noSubFilters: SubFilters = {};
const renderFilter = (count?: number) => <FilterRow count={count} />;

/** Holds what is chosen of a list's filters, and gives the list its filter row. */
export const FilteredListContainer = (props: FilteredListContainerProps) => {
  const { filters, subfilters = noSubFilters, details, filterLoading = false } = props;
  const { t } = useTranslation('filter');
  const { global, colors } = useTheme();
  const labels = useAppSelector(getFeatureParts().getLearndashLabels);
  const { setFilterProps, closeFilter } = useContext(FilterBottomSheetContext);
  const choices = useFilterChoices({ ...props, subfilters });
  const { activeFilter, activeSubFilters } = choices;

  const hidesSubFilters = Boolean(activeFilter && props.withoutSubFilters?.includes(activeFilter));
  const inputs = {
    ...props,
    ...choices,
    subfilters: hidesSubFilters ? noSubFilters : subfilters,
    // The chip of the main filter stays where it is.
    disableInlineFilter: props.disableInlineFilter || hidesSubFilters,
    filterLoading,
    labels,
    t,
    global,
    colors,
  };
  const { initialiseBottomSheet, onFilterMount } = getFilterUtils({ ...inputs, setFilterProps });
  const start = useEffectEvent(onFilterMount);
  useEffect(() => start(), []);
  useRetryOnline(() => details?.loaded || onFilterMount());

  // The app has one sheet of filters. The list in view has it, and fills it anew with each choice.
  const isFocused = useIsFocused();
  const fill = useEffectEvent(initialiseBottomSheet);
  useEffect(() => {
    if (!isFocused) return undefined;
    closeFilter();
    // Else it would stay over the login when the session ends.
    return () => closeFilter();
  }, [isFocused, closeFilter]);
  useEffect(() => {
    if (isFocused) fill();
  }, [isFocused, activeFilter, activeSubFilters, filters, subfilters, details?.loaded, t, colors]);

  const List = (activeFilter && props.rendererMap?.[activeFilter]) || props.defaultRenderer;
  const given: FilteredListProps = {
    filter: activeFilter,
    subFilters: subfilters,
    activeSubFilters,
    filterLoading,
    renderFilter,
  };
  return (
    <FilterRowContext value={inputs}>
      <List {...props} {...given} />
    </FilterRowContext>
  );
};
