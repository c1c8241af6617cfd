/*
 * Lays choices out as pills in a row that scrolls sideways, where a press chooses at once without
 * opening a sheet. A choice is a string or an option, and the caller's getIsActive and getTitle
 * say how it is compared and named. On request the row brings the active pill to the middle. For
 * that it keeps each pill's place at layout, and scrolls either then or when the active choice
 * changes.
 */
import { memo, useEffect, useRef, type ReactNode } from 'react';
import { StyleSheet, type LayoutRectangle, type ScrollViewProps, type StyleProp, type ViewStyle } from 'react-native';
import { useLook, type Look } from '../theme/look';
import { LIST_FILTER_HEIGHT } from '../theme';
import { FadingScrollView, type FadingScrollViewHandle } from '../widgets';
import { FilterBadge } from './FilterBar';
import { FilterLabel, Label } from './FilterLabel';
import type { FilterDetails, FilterOption } from './options';

interface Props<Choice> extends Look {
  filters: readonly Choice[];
  selectedFilter?: unknown;
  onFilterPress: (choice: Choice) => unknown;
  /**
   * The default is String, which suits string choices; options need a function, or they would read
   * '[object Object]'.
   */
  getTitle?: (choice: Choice) => string;
  getIsActive: (selected: any, choice: Choice) => boolean;
  style?: StyleProp<ViewStyle>;
  scrollViewProps?: Omit<ScrollViewProps, 'onScroll'>;
  /** Of what lies behind. */
  gradientColor?: string;
  /** Where the choices' counts are found. */
  details?: FilterDetails;
  /**
   * Where this returns null or undefined, the usual FilterBadge is drawn instead.
   */
  renderBadge?: (count: number | string, choice: Choice) => ReactNode;
  scrollToSelectedFilter?: boolean;
}

/**
 * Looks under the choice as a key first, then for an entry whose slug equals it. A count of 0
 * under the key is kept, since ?? passes over only null and undefined. Option objects match
 * neither way and so have no count.
 */
const countOf = ({ filters = {} }: FilterDetails, choice: unknown) => {
  const own = typeof choice === 'string' ? filters[choice]?.count : undefined;
  return own ?? Object.values(filters).find(({ slug }) => slug === choice)?.count;
};

/**
 * The index keeps keys apart when a value occurs twice: 'all' at 0 and at 3 become 'all0' and
 * 'all3'.
 */
const keyOf = (choice: unknown, index: number) => String((choice as FilterOption).value ?? choice) + index;

const Row = <Choice extends string | FilterOption>(props: Props<Choice>) => {
  const { filters, selectedFilter, onFilterPress, getTitle = String, getIsActive, details = {}, renderBadge } = props;
  const look = useLook(props);
  const scroll = useRef<FadingScrollViewHandle>(null);

  // By the next frame the row knows its own length too.
  const scrollTo = (chip: LayoutRectangle) => requestAnimationFrame(() => scroll.current?.scrollToMiddle(chip));

  // A chip that becomes the active one is not laid out again, so the places are kept.
  const places = useRef<LayoutRectangle[]>([]);
  // Is -1 when following is off or nothing is active; no place is kept there, so the effect below
  // does not scroll.
  const followed = props.scrollToSelectedFilter ? filters.findIndex((one) => getIsActive(selectedFilter, one)) : -1;
  // Serves later changes of the choice. If the pill has no place yet, as on first mount, nothing
  // happens here and keepPlace scrolls once the layout is known.
  useEffect(() => {
    const place = places.current[followed];
    if (place) scroll.current?.scrollToMiddle(place);
  }, [followed]);
  const keepPlace = (index: number, place: LayoutRectangle) => {
    places.current[index] = place;
    if (index === followed) scrollTo(place);
  };

  const renderChoice = (choice: Choice, index: number) => {
    const isActive = getIsActive(selectedFilter, choice);
    // The badge is left out for 0 and '0' alike. A text such as '1,234' turns into NaN, which is
    // not 0, so it is still shown.
    const count = countOf(details, choice);
    return (
      <FilterLabel
        key={keyOf(choice, index)}
        {...look}
        isActive={isActive}
        isLast={index === filters.length - 1}
        style={styles.chip}
        onPress={() => onFilterPress(choice)}
        onLayout={props.scrollToSelectedFilter ? (place) => keepPlace(index, place) : undefined}
      >
        <Label {...look} isActive={isActive}>
          {getTitle(choice)}
        </Label>
        {count && Number(count) !== 0
          ? (renderBadge?.(count, choice) ?? <FilterBadge {...look} count={count} isActive={isActive} />)
          : null}
      </FilterLabel>
    );
  };

  // The caller's scroll props may replace the defaults before them, but contentContainerStyle is
  // set after the spread and merges both styles, so the row keeps its height and centring.
  return (
    <FadingScrollView
      ref={scroll}
      color={props.gradientColor ?? look.colors.bodyFrontBg}
      containerStyle={[styles.row, props.style]}
      scrollViewProps={{
        horizontal: true,
        keyboardShouldPersistTaps: 'handled',
        ...props.scrollViewProps,
        contentContainerStyle: [styles.content, props.scrollViewProps?.contentContainerStyle],
      }}
    >
      {filters.map(renderChoice)}
    </FadingScrollView>
  );
};

/** Choices side by side, to press where they stand. */
export const InlineFilterRow = memo(Row) as typeof Row;

/**
 * The end padding of 12 matches the pill's start padding, as no arrow follows the text here.
 */
const styles = StyleSheet.create({
  row: { height: LIST_FILTER_HEIGHT, flexGrow: 0 },
  chip: { paddingEnd: 12 },
  content: { height: LIST_FILTER_HEIGHT, alignItems: 'center', paddingHorizontal: 20 },
});
