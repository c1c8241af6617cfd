/*
 * Builds the header and content that the sheet of filters shows for one list, and hands them over
 * as render functions. The view tells what to draw: the main filters, one sub-filter by its key,
 * or all of them. A press on a main filter goes straight to setActiveFilter, while one on a
 * sub-filter is first worked into a new record of choices. The functions hold the inputs they were
 * made with, so the sheet has to be initialised again when the choices change, or it would show
 * and extend old ones.
 */
import { StyleSheet, Text, View } from 'react-native';
import { builtKey, inSentence, type Translate } from '@/i18n';
import { CATEGORIES_KEY } from '@/store/lists';
import type { Look } from '../theme/look';
import { BottomSheetHeader } from '../modals';
import { DEVICE_HEIGHT } from '../theme';
import type { FilterSheetControls, FilterSheetProps, FilterView } from './FilterBottomSheet';
import { FilterList, type PagedOptions } from './FilterList';
import {
  titleOfFilter,
  titleOfSubFilter,
  type ActiveOptions,
  type FilterDetails,
  type FilterOption,
  type Labels,
  type SubFilters,
} from './options';

/** What a filtered list can be asked for. */
export interface FilterInputs {
  /** The keys of the main filters. */
  filters: readonly string[];
  subfilters?: SubFilters;
  details?: FilterDetails;
  detailsRequest?: () => unknown;
  /** The group of translations that names the filters. */
  filterType?: string;
  /** Lists in a profile or a group know their filters without asking the site. */
  isProfileList?: boolean;
  labels?: Labels;
  /** A translation key. */
  screenTitle?: string;
  /** For options that come page by page, by the sub-filter's key. */
  filterListPropsMap?: Record<string, PagedOptions['filterListProps']>;
  loadMoreMap?: Record<string, PagedOptions['loadMore']>;
  /**
   * Works here for sub-filters other than the categories; a press on a main filter doesn't pass
   * through the code that reads it.
   */
  hideFilterModalOnSelectionChange?: boolean;
  bottomSheetCallbackEnabled?: boolean;
  disableCardModalBG?: boolean;
  dismissKeyboardOnFilterModalOpen?: boolean;
}

/**
 * The translate function is required here, since the titles call it without a check; the styles
 * and colours of the look are read with care for their absence.
 */
interface Inputs extends FilterInputs, Omit<Look, 't'> {
  t: Translate;
  activeFilter?: string;
  activeSubFilters?: ActiveOptions;
  setActiveFilter: (filter: string) => unknown;
  setActiveSubFilters?: (active: ActiveOptions) => unknown;
  setFilterProps?: FilterSheetControls['setFilterProps'];
}

/** Those of the site's filters that the screen knows, in the site's order; until they are there, the screen's own. */
export const mainFilterKeys = ({ details, filters }: Pick<FilterInputs, 'details' | 'filters'>): readonly string[] =>
  details?.filters ? Object.keys(details.filters).filter((key) => filters.includes(key)) : filters;

const viewText = ({ t, filterType, labels }: Inputs) =>
  t(
    builtKey(`${filterType}:viewText`),
    filterType === 'courses' ? { courses: labels?.courses } : { label: inSentence(labels?.course) },
  );

/**
 * A single view is named after its filter, and no view gives no title. For "all" the name of the
 * list is put into a common text: "members:headerTitle" leads to "Filter Members".
 */
const headerTitle = (inputs: Inputs, view: FilterView | undefined) => {
  const { t, filterType, labels, screenTitle } = inputs;
  if (view === 'mainFilter') return viewText(inputs);
  if (view !== 'all') return view && titleOfSubFilter(t, view);
  const name = filterType === 'courses' ? labels?.courses : screenTitle && t(builtKey(screenTitle));
  return t('common:filterText', { filterType: name });
};

/** What is chosen once an option was pressed: a second press on the same one takes the choice back. */
const withChoice = (active: ActiveOptions, key: string, option: FilterOption): ActiveOptions => {
  // With { order: active, type: '' } a second press on "active" leaves { type: '' }: the key is
  // removed, not kept with an undefined option. For the categories the option with the empty value
  // clears as well, even on its first press.
  const isCleared = (key === CATEGORIES_KEY && !option.value) || active[key]?.value === option.value;
  const { [key]: _last, ...others } = active;
  return isCleared ? others : { ...active, [key]: option };
};

/**
 * The argument of close is true when a choice closes the sheet; the button in the header closes
 * without it.
 */
interface ContentProps {
  inputs: Inputs;
  view: FilterView | undefined;
  close: (isByChoice?: boolean) => void;
}

const SheetContent = ({ inputs, view, close }: ContentProps) => {
  const { t, global, colors, filterType, labels, activeSubFilters = {}, subfilters = {} } = inputs;
  const look = { t, global, colors };

  // Follows the keys the site sent, in their order. With all, personal and odd from the site and
  // all and personal on the screen, two options remain.
  const mainOptions = mainFilterKeys(inputs).map((value) => ({
    value,
    label: titleOfFilter(t, filterType, value, labels),
  }));
  // A single main filter leaves nothing to choose, so its section is left out.
  const showsMain = (view === 'mainFilter' || view === 'all') && mainOptions.length > 1;
  // Without a view every sub-filter is shown, but not the main filters. The view "mainFilter"
  // matches no sub-filter unless one has that very key.
  const shownKeys = Object.keys(subfilters).filter((key) => !view || view === 'all' || view === key);

  const choose = (key: string, option: FilterOption) => {
    inputs.setActiveSubFilters?.(withChoice(activeSubFilters, key, option));
    // Several categories can be chosen one after another, so the sheet stays open for them
    // whatever the list wants.
    if (key !== CATEGORIES_KEY && inputs.hideFilterModalOnSelectionChange) close(true);
  };
  // Only the view of all sections needs names above them; a single one has its name in the header.
  const renderSubtitle = (text: string) =>
    view === 'all' ? <Text style={[global?.panelSubtitleText, styles.subtitle]}>{text}</Text> : null;

  // Draws one sub-filter with its options. Only a first option that is marked as default is left
  // out; a marked one further down stays. Paging needs both the list props and the loader for this
  // key, and the list then gets a fixed height of half the screen, for example 400 of 800.
  const renderSubFilter = (key: string) => {
    const options = subfilters[key] ?? [];
    const filterListProps = inputs.filterListPropsMap?.[key];
    const loadMore = inputs.loadMoreMap?.[key];
    return (
      <View key={key} style={global?.panelSubtitleAlt}>
        {renderSubtitle(titleOfSubFilter(t, key))}
        <FilterList
          {...look}
          filters={options[0]?.isDefault ? options.slice(1) : options}
          filterName={key}
          selectedFilter={activeSubFilters[key]?.value}
          filterClickCallBack={(option: FilterOption) => choose(key, option)}
          isListHasLoadMoreOptions={Boolean(filterListProps && loadMore)}
          filterListProps={filterListProps}
          loadMore={loadMore}
          style={filterListProps && loadMore && styles.pages}
        />
      </View>
    );
  };

  // The main list reports plain values through selectValue, because setActiveFilter takes a key
  // and not an option. Sub-filters report the whole option, whose label is needed for the chip.
  return (
    <View style={[styles.content, { backgroundColor: colors?.filterBottomSheetBg }]}>
      {showsMain && (
        <View style={global?.panelSubtitleAlt}>
          {renderSubtitle(viewText(inputs))}
          <FilterList
            {...look}
            filters={mainOptions}
            selectedFilter={inputs.activeFilter}
            filterClickCallBack={inputs.setActiveFilter}
            selectValue
          />
        </View>
      )}
      {shownKeys.map(renderSubFilter)}
    </View>
  );
};

/** Fills the sheet of filters for one list. */
export const getFilterUtils = (inputs: Inputs) => ({
  initialiseBottomSheet: () => {
    const { global, colors, bottomSheetCallbackEnabled, dismissKeyboardOnFilterModalOpen, disableCardModalBG } = inputs;
    const props: FilterSheetProps = {
      renderContent: (view, close) => <SheetContent inputs={inputs} view={view} close={close} />,
      renderHeader: (view, close) => (
        <BottomSheetHeader global={global} colors={colors} title={headerTitle(inputs, view)} onClose={() => close()} />
      ),
      bottomSheetCallbackEnabled,
      dismissKeyboardOnFilterModalOpen,
      disableCardModalBG,
    };
    // Without a sheet to fill, nothing happens.
    inputs.setFilterProps?.(props);
  },
  // Asks the site for the details of the filters. Until they arrive, mainFilterKeys falls back on
  // the keys of the screen, so drawing needn't wait for it.
  onFilterMount: () => {
    if (!inputs.isProfileList) inputs.detailsRequest?.();
  },
});

const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, paddingBottom: 16, gap: 22 },
  /** Scrolls by itself. */
  pages: { height: DEVICE_HEIGHT / 2 },
  subtitle: { marginBottom: 8, marginStart: 16 },
});
