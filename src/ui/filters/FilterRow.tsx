/*
 * Picks the form in which a list's filters appear: main filters in a row, the options of a single
 * sub-filter in a row, or chips that open the sheet. The inputs arrive through FilterRowContext,
 * so whoever draws the row passes only a count. Choices go back through the setters in that same
 * context, and the row redraws when the context brings the new value.
 */
import { createContext, useContext } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import type { Translate } from '@/i18n';
import type { GlobalStyles, ThemeColors } from '../theme';
import { titleTrim } from '@/lib/text';
import { FilterBar, type FilterBarProps } from './FilterBar';
import { mainFilterKeys, type FilterInputs } from './getFilterUtils';
import { InlineFilterRow } from './InlineFilterRow';
import { titleOfFilter, titleOfOption, type ActiveOptions, type FilterOption, type SubFilters } from './options';

/** How a list wants its filter row. */
export interface FilterRowLook extends Pick<
  FilterBarProps,
  'filterLoading' | 'hideFadingLoader' | 'keepSubFilterHighlightedOnSelection' | 'showFilterArrow' | 'navigation'
> {
  /**
   * Titles by main filter key, used in the inline row before those in `details` and the translated
   * ones.
   */
  filterLabels?: Record<string, string>;
  /** Shows chips that open the sheet even where all choices would fit into a row. */
  disableInlineFilter?: boolean;
  filterRowStyle?: StyleProp<ViewStyle>;
}

interface Inputs extends FilterRowLook, FilterInputs {
  subfilters: SubFilters;
  activeFilter?: string;
  setActiveFilter: (filter: string) => void;
  activeSubFilters: ActiveOptions;
  /**
   * Takes the whole map of choices, so a change to one sub-filter has to carry the others along.
   */
  setActiveSubFilters: (active: ActiveOptions) => void;
  t: Translate;
  global: GlobalStyles;
  colors: ThemeColors;
}

/** From the container of a filtered list to the row that the list draws in its header. */
export const FilterRowContext = createContext<Inputs | undefined>(undefined);

/**
 * Replaces the start padding of 20 that InlineFilterRow has by default, as the rows here begin
 * with a margin of 20 instead; both together would indent the first pill by 40.
 */
const inlineScrolling = { contentContainerStyle: { paddingStart: 0, paddingEnd: 20 } };

const MainFilters = (inputs: Inputs) => {
  const { t, details, filterType, labels, filterLabels } = inputs;
  // The first title that isn't empty wins, so a blank one in `filterLabels` or `details` falls
  // through to the next source.
  const titleOf = (key: string) =>
    filterLabels?.[key] || titleTrim(details?.filters?.[key]?.title) || titleOfFilter(t, filterType, key, labels);
  return (
    <InlineFilterRow
      filters={mainFilterKeys(inputs)}
      selectedFilter={inputs.activeFilter}
      getIsActive={(selected: string, key) => selected === key}
      getTitle={titleOf}
      onFilterPress={inputs.setActiveFilter}
      details={details}
      style={[{ marginStart: 20 }, inputs.filterRowStyle]}
      scrollViewProps={inlineScrolling}
    />
  );
};

const OptionsOf = ({ subFilter, ...inputs }: Inputs & { subFilter: string }) => {
  // The press handler below spreads the current map before setting its own key, which keeps
  // choices stored under other keys.
  const { t, activeSubFilters, setActiveSubFilters } = inputs;
  return (
    <InlineFilterRow
      filters={inputs.subfilters[subFilter] ?? []}
      selectedFilter={activeSubFilters[subFilter]}
      getIsActive={(selected: FilterOption | undefined, option) => selected?.value === option.value}
      getTitle={(option) => titleOfOption(t, option)}
      onFilterPress={(option) => setActiveSubFilters({ ...activeSubFilters, [subFilter]: option })}
      style={[{ marginStart: 20 }, inputs.filterRowStyle]}
      scrollViewProps={inlineScrolling}
    />
  );
};

/** The choices themselves where they fit into one row, else chips that open the sheet with them. */
export const FilterRow = ({ count }: { count?: number }) => {
  const inputs = useContext(FilterRowContext);
  // Outside a provider there is nothing to choose from, so nothing is drawn.
  if (!inputs) return null;

  // True for no main filter as well as for one: either way there is nothing to switch between.
  const hasOneFilter = mainFilterKeys(inputs).length < 2;
  const [subFilter, ...others] = Object.keys(inputs.subfilters);
  // Three main filters without sub-filters give the main row; one main filter with one sub-filter
  // gives that sub-filter's options. Three main filters with one sub-filter would need two rows,
  // so they go on to the chips.
  if (!inputs.disableInlineFilter) {
    if (!subFilter) return <MainFilters {...inputs} />;
    if (hasOneFilter && !others.length) return <OptionsOf {...inputs} subFilter={subFilter} />;
  }
  return (
    <FilterBar
      {...inputs}
      count={count}
      filter={inputs.activeFilter}
      disableFilter={hasOneFilter}
      disableSubFilters={!subFilter}
      containerStyle={{ backgroundColor: inputs.colors.bodyFrontBg }}
    />
  );
};
