/*
 * Lists the options of a filter as rows with check marks and reports each choice through
 * filterClickCallBack. The choice itself stays with the caller: isChosen compares every option
 * with `selectedFilter`, so marks move only when a new value comes in. Categories differ, as
 * `selectedFilter` can then hold several ids and chooseCategory works out the next choice. Paged
 * options go into an AppList, for which pageProps translates the loading state.
 */
import { memo } from 'react';
import { StyleSheet, Text, TouchableOpacity, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { CATEGORIES_KEY } from '@/store/lists';
import { linesOf } from '../react/useHasLargeText';
import { Icon } from '../icons';
import { AppList } from '../lists/AppList';
import { useLook, type Look } from '../theme/look';
import { categoryIds, chooseCategory } from './categories';
import { titleOfOption, type FilterOption } from './options';

/** Options that come page by page. */
export interface PagedOptions {
  /**
   * Without this flag all options are drawn at once in a plain view, and loadMore is not called.
   */
  isListHasLoadMoreOptions?: boolean;
  filterListProps?: { loadingState?: string; lastLoadedPage?: number; isLastPage?: boolean };
  /**
   * Called with true to start over on a pull to refresh, and with false for the next page.
   */
  loadMore?: (refresh: boolean) => unknown;
}

export interface FilterListProps extends PagedOptions, Look {
  filters: FilterOption[];
  /** The sub-filter's key: of categories several can be chosen. */
  filterName?: string;
  selectedFilter?: string;
  /** Gets the pressed option, or with `selectValue` its value. */
  filterClickCallBack: (chosen: any) => unknown;
  /**
   * Has no effect on categories, where the result of chooseCategory is handed over as it is.
   */
  selectValue?: boolean;
  style?: StyleProp<ViewStyle>;
}

interface RowProps extends Required<Look> {
  option: FilterOption;
  index: number;
  isSelected: boolean;
  /** Further ones can be chosen beside it. */
  isOneOfSeveral: boolean;
  press: () => void;
}

const Row = ({ option, index, isSelected, isOneOfSeveral, press, ...look }: RowProps) => {
  const { global, colors, t } = look;
  const text = titleOfOption(t, option);
  // The divider is the top border of every row but the first, so four options have three lines
  // between them.
  const style = [global.filterListItem, index > 0 && styles.divided, index > 0 && { borderColor: colors.borderColor }];

  // A custom component replaces the whole row, check mark and accessibility role included. It gets
  // `style`, which carries the divider, and `onPress`, which makes the choice.
  const { FilterItemComponent } = getExternalCodeSetup().filterScreenApiHooks;
  if (FilterItemComponent) {
    const { icon } = option;
    return (
      <HookComponent
        Custom={FilterItemComponent}
        {...{ isSelected, text, global, style, index, icon, colors }}
        onPress={press}
      />
    );
  }
  return (
    <TouchableOpacity
      accessibilityRole={isOneOfSeveral ? 'checkbox' : 'radio'}
      aria-checked={isSelected}
      activeOpacity={1}
      onPress={press}
      style={style}
    >
      {option.icon && <Icon icon={option.icon} tintColor={colors.textColor} styles={global.optionItemIcon} />}
      <Text numberOfLines={linesOf(1)} style={[global.filterText, styles.text, isSelected && global.activeListFilter]}>
        {text}
      </Text>
      {isSelected && (
        <Icon
          icon={{ fontIconName: 'check', weight: 300 }}
          tintColor={StyleSheet.flatten<TextStyle>(global.link)?.color as string}
          styles={styles.check}
          rtlStyleFix="handled"
        />
      )}
    </TouchableOpacity>
  );
};

/**
 * Outside categories the comparison is strict, so a value of 5 does not match '5'. Category ids
 * are compared as strings: if the selection yields the ids '3' and '7', an option with the value 7
 * is checked. A category option without a value is checked only while nothing is selected.
 */
const isChosen = ({ value }: FilterOption, filterName: string | undefined, selected: string | undefined) => {
  if (filterName !== CATEGORIES_KEY) return value === selected;
  return value ? categoryIds(selected).includes(String(value)) : !selected;
};

/**
 * Splits one loading state into two signs, by whether a page has arrived yet. 'loading' with
 * lastLoadedPage 0 gives refreshing true and loading false; with lastLoadedPage 2 it is the other
 * way round. A missing lastLoadedPage counts as 0.
 */
const pageProps = ({ filterListProps = {}, loadMore }: PagedOptions) => {
  const { loadingState, lastLoadedPage = 0, isLastPage } = filterListProps;
  const isFirst = lastLoadedPage === 0;
  const isLoading = loadingState === 'loading';
  return {
    isLastPage,
    loaded: !isFirst,
    loading: isLoading && !isFirst,
    refreshing: loadingState === 'refreshing' || (isLoading && isFirst),
    onRefresh: () => loadMore?.(true),
    // Reaching the end asks for nothing more once the last page is in.
    onEndReached: () => {
      if (!isLastPage) loadMore?.(false);
    },
  };
};

/** Options to choose from, each with its check mark. */
export const FilterList = memo((props: FilterListProps) => {
  const { filters, filterName, selectedFilter, filterClickCallBack, selectValue, style } = props;
  const look = useLook(props);
  const takesSeveral = filterName === CATEGORIES_KEY;

  const choose = (option: FilterOption) => {
    if (!takesSeveral) return void filterClickCallBack(selectValue ? option.value : option);
    const chosen = chooseCategory(option, selectedFilter, filters);
    // An empty result means that the press changes nothing, so the caller isn't told.
    if (chosen) filterClickCallBack(chosen);
  };
  // Options without a value fall back to their index as key. Values should differ within a list,
  // since React needs distinct keys among siblings.
  const renderRow = (option: FilterOption, index: number) => (
    <Row
      key={option.value ?? index}
      {...look}
      option={option}
      index={index}
      isSelected={isChosen(option, filterName, selectedFilter)}
      isOneOfSeveral={takesSeveral}
      press={() => choose(option)}
    />
  );

  // In the paged case `data` stays the same when only the choice changes, so extraData is what
  // makes the list draw its check marks anew.
  return (
    <View role={takesSeveral ? 'group' : 'radiogroup'} style={[look.global.roundBox, styles.box, style]}>
      {props.isListHasLoadMoreOptions ? (
        <AppList
          {...pageProps(props)}
          data={filters}
          extraData={selectedFilter}
          renderItem={({ item, index }) => renderRow(item, index)}
          onEndReachedThreshold={0.6}
          showsVerticalScrollIndicator={false}
        />
      ) : (
        filters.map(renderRow)
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  box: { padding: 0, overflow: 'hidden' },
  divided: { borderTopWidth: StyleSheet.hairlineWidth },
  text: { flex: 1 },
  check: { width: 22, height: 22, marginStart: 10 },
});
