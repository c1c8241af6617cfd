/*
 * Draws a bar of filter chips: one for the main filter, then one per sub-filter, with a button for
 * all filters in front. The bar holds no choice of its own. Current choices come in as props, the
 * view that the sheet shows comes from FilterViewContext, and a press only calls showFilter with
 * 'mainFilter', 'all' or the sub-filter's key. Highlighting therefore follows the sheet, unless a
 * prop ties the sub-filter chips to their choices.
 */
import { memo, useContext } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { getExternalCodeSetup } from '@/hooks';
import { inkOn } from '@/lib/colors';
import { Icon } from '../icons';
import { BubbleIcon } from '../labels/BubbleIcon';
import { withChoice } from '../pickers/choices';
import { useLook, type Look } from '../theme/look';
import { FadingScrollView } from '../widgets';
import { FilterBottomSheetContext, FilterViewContext } from './FilterBottomSheet';
import { AllFiltersButton, FilterLabel, FilterRowPlaceholder, Label } from './FilterLabel';
import {
  titleOfFilter,
  titleOfOption,
  titleOfSubFilter,
  type ActiveOptions,
  type FilterOption,
  type Labels,
  type SubFilters,
} from './options';

interface ArrowProps extends Look {
  isActive: boolean;
}

const Arrow = (props: ArrowProps) => {
  const { colors } = useLook(props);
  return (
    <Icon
      icon={{ fontIconName: 'angle-down', weight: 400 }}
      tintColor={props.isActive ? colors.linkColor : colors.textIconColor}
      styles={styles.arrow}
    />
  );
};

interface BadgeProps extends Look {
  count: number | string;
  isActive: boolean;
}

/** How much a filter holds. */
export const FilterBadge = (props: BadgeProps) => {
  const { global, colors } = useLook(props);
  const isActive = props.isActive;
  return (
    <BubbleIcon
      global={global}
      text={String(props.count)}
      containerStyle={[styles.badge, isActive && { backgroundColor: colors.linkColor }]}
      textStyle={isActive && { color: inkOn(colors.linkColor) }}
    />
  );
};

/** The sub-filter's name while nothing of its own is chosen, else the choice. */
const chipText = (
  { t }: Required<Look>,
  key: string,
  options: FilterOption[],
  active: FilterOption | undefined,
): string =>
  !active || active.isDefault || options.some(({ forceToShow }) => forceToShow)
    ? titleOfSubFilter(t, key)
    : titleOfOption(t, active);

export interface FilterBarProps extends Look {
  /** Of the records that the list holds. */
  count?: number | string;
  /**
   * Key of the active main filter. Without it the main chip is still drawn, but holds no title.
   */
  filter?: string;
  subfilters?: SubFilters;
  /**
   * Uses the same keys as `subfilters`. A key that is missing here makes its chip show the
   * sub-filter's name.
   */
  activeSubFilters?: ActiveOptions;
  filterType?: string;
  /**
   * Takes away the main chip and the button for all filters; the sub-filter chips stay.
   */
  disableFilter?: boolean;
  /**
   * Keeps the sub-filter chips in place, but greys their text and ignores presses.
   */
  disableSubFilters?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  labels?: Labels;
  showFilterArrow?: boolean;
  filterLoading?: boolean;
  hideFadingLoader?: boolean;
  /**
   * Highlights a sub-filter chip while its active option has a value, rather than while the sheet
   * shows it. An option with an empty value leaves the chip plain.
   */
  keepSubFilterHighlightedOnSelection?: boolean;
  navigation?: { isFocused: () => boolean };
}

/** One chip for each filter, which opens the sheet with its choices. */
export const FilterBar = memo((props: FilterBarProps) => {
  const { count, filter, subfilters = {}, activeSubFilters = {}, filterType, disableFilter } = props;
  const look = useLook(props);
  const { global, colors, t } = look;
  const { showFilter } = useContext(FilterBottomSheetContext);
  // Undefined while the sheet shows nothing. It is cleared only once the sheet has slid away, so a
  // chip stays highlighted until then.
  const filterView = useContext(FilterViewContext);

  // The order of the keys is the order of the chips, and the last key gets the wider end margin.
  const keys = Object.keys(subfilters);
  // External code can hide the button for all filters by filter type; the chips are not affected.
  const hidesAll = getExternalCodeSetup().filterScreenApiHooks.shouldHideFilterAllButton(filterType);

  // A count of 0 still gets a badge, since only undefined and null leave it out. With no
  // sub-filters this chip is the last one and takes the end margin.
  const renderMain = () => {
    const isActive = filterView === 'mainFilter';
    return (
      <FilterLabel {...look} isActive={isActive} isLast={!keys.length} onPress={() => showFilter('mainFilter')}>
        <Label {...look} isActive={isActive}>
          {filter && titleOfFilter(t, filterType, filter, props.labels)}
        </Label>
        {count !== undefined && count !== null && <FilterBadge {...look} count={count || 0} isActive={isActive} />}
        {props.showFilterArrow && <Arrow {...look} isActive={isActive} />}
      </FilterLabel>
    );
  };

  const renderSubFilter = (key: string, index: number) => {
    const active = activeSubFilters[key];
    const name = titleOfSubFilter(t, key);
    // Equals `name` while the default is active, and then the chip needs no label of its own. Once
    // another option is shown, the visible text no longer says which sub-filter it belongs to, so
    // the aria-label joins both.
    const text = chipText(look, key, subfilters[key] ?? [], active);
    const isActive = props.keepSubFilterHighlightedOnSelection ? Boolean(active?.value) : filterView === key;
    return (
      <FilterLabel
        key={key}
        {...look}
        isActive={isActive}
        isLast={index === keys.length - 1}
        aria-label={text === name ? undefined : withChoice(text, name)}
        disabled={props.disableSubFilters}
        onPress={() => showFilter(key)}
      >
        <Label {...look} isActive={isActive} disabled={props.disableSubFilters}>
          {text}
        </Label>
        <Arrow {...look} isActive={isActive} />
      </FilterLabel>
    );
  };

  return (
    <View style={[global.iosFilterWrap, props.containerStyle]}>
      <View style={[global.iosFilterWrapInner, styles.inner]}>
        {props.filterLoading && !props.hideFadingLoader && (
          <FilterRowPlaceholder {...look} navigation={props.navigation} />
        )}
        {!disableFilter && keys.length > 0 && !hidesAll && (
          <AllFiltersButton {...look} active={filterView === 'all'} onPress={() => showFilter('all')} />
        )}
        <FadingScrollView color={colors.bodyFrontBg} containerStyle={styles.chips} scrollViewProps={chipScrolling}>
          {!disableFilter && renderMain()}
          {keys.map(renderSubFilter)}
        </FadingScrollView>
      </View>
      <View style={[global.iosFilterBottomBorder, styles.border]} />
    </View>
  );
});

const styles = StyleSheet.create({
  inner: { flex: 1, paddingStart: 20 },
  // As high as the bar: what scrolls cuts off the room for fingers around a chip.
  chips: { flex: 1, alignSelf: 'stretch' },
  chipScroll: { alignItems: 'center' },
  arrow: { width: 22, height: 22, marginStart: 4, marginEnd: 3, marginTop: 1 },
  badge: { marginStart: 8, marginEnd: 6 },
  border: { position: 'absolute', bottom: 0, start: 0, end: 0 },
});

/**
 * Reads `styles` as the module loads, so it has to stand below them. With 'handled', a tap on a
 * chip counts even while the keyboard is up, where the default would spend that tap on closing the
 * keyboard.
 */
const chipScrolling = {
  horizontal: true,
  keyboardShouldPersistTaps: 'handled',
  contentContainerStyle: styles.chipScroll,
} as const;
