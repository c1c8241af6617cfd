/*
 * Sets a list's title above its search box and folds the title away as the search opens. The term
 * and the open state belong to the parent, which gets changes through the setters. The search
 * props are gathered once and handed to three slots, before, in place of and after the box, which
 * a customer's components may fill. With a scroll position given, the box also unfolds as the page
 * is pulled down.
 */
import { type ReactElement, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useDerivedValue } from 'react-native-reanimated';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useLook, type Look } from '../theme/look';
import { AnimatedSearchBar, SEARCH_HEIGHT } from './AnimatedSearchBar';
import { between, type AnimatedNumber } from './motion';

const BELOW_SEARCH = 13;
/** How far a page is pulled down to reveal a search box that hides above it. */
const REVEAL_RANGE = [-30, 0];

export interface ListHeaderProps extends Look {
  searchTerm: string;
  setSearchTerm: (term: string) => unknown;
  searchToggled: boolean;
  /** Opens a closed search, and closes an open one. */
  setSearchToggled: () => unknown;
  /** From 0, closed, to 1, open. */
  transitionVal: AnimatedNumber;
  showSearch?: boolean;
  showAdvancedSearch?: boolean;
  renderAdvancedSearch?: () => ReactNode;
  searchOpenedCallback?: () => unknown;
  searchClosedCallback?: () => unknown;
  Title?: ReactElement | null;
  /** Of the title's area. */
  headerDefaultHeight?: number;
  /** Given, the search box hides until the page is pulled down. */
  scrollY?: AnimatedNumber;
  lightStyle?: boolean;
}

const noAdvancedSearch = () => null;

/**
 * Both animated hooks run whether or not there is a `scrollY`, since hooks can't be called
 * conditionally; the return then picks what is used. Pulled to -15, the box has half of
 * `SEARCH_HEIGHT` and a margin of 6.5; at -30 and beyond it is whole, and from 0 on it has no
 * height.
 */
const useReveal = (scrollY?: AnimatedNumber) => {
  const animatedHeight = useDerivedValue(() =>
    scrollY ? between(scrollY.value, REVEAL_RANGE, [SEARCH_HEIGHT, 0]) : SEARCH_HEIGHT,
  );
  const revealed = useAnimatedStyle(() => ({
    marginBottom: scrollY ? between(scrollY.value, REVEAL_RANGE, [BELOW_SEARCH, 0]) : BELOW_SEARCH,
  }));
  return scrollY
    ? { animatedHeight, containerStyle: revealed }
    : { animatedHeight: undefined, containerStyle: styles.search };
};

const SearchArea = (props: ListHeaderProps) => {
  const { searchTerm, setSearchTerm, searchToggled, setSearchToggled, showAdvancedSearch = false, lightStyle } = props;
  const { renderAdvancedSearch = noAdvancedSearch, searchOpenedCallback, searchClosedCallback } = props;
  const { colors, global, t } = useLook(props);
  const { animatedHeight, containerStyle } = useReveal(props.scrollY);
  const { BeforeSearchInputComponent, SearchInputComponent, AfterSearchInputComponent } =
    getExternalCodeSetup().searchScreenApiHooks;

  // The customer's components read these names, so renaming one breaks them. `SearchComponent`
  // hands them the usual box as well. `onFocus` and `onBlur` share one toggle, which is right as
  // long as the two events take turns.
  const search = {
    searchTerm,
    setSearchTerm,
    searchToggled,
    inputProps: {
      searchOpenedCallback,
      searchClosedCallback,
      onFocus: setSearchToggled,
      onBlur: setSearchToggled,
      placeholder: t('common:searchPlaceholder'),
    },
    global,
    colors,
    t,
    containerStyle,
    renderAdvancedSearch: showAdvancedSearch ? renderAdvancedSearch : null,
    animatedHeight,
    cancelSearchTextStyle: { color: colors.headerIconColor },
    lightStyle,
    SearchComponent: AnimatedSearchBar,
  };
  return (
    <>
      <HookComponent Custom={BeforeSearchInputComponent} {...search} />
      <HookComponent Default={AnimatedSearchBar} Custom={SearchInputComponent} {...search} />
      <HookComponent Custom={AfterSearchInputComponent} {...search} />
    </>
  );
};

/** The title and the search box of a list; the title makes room while somebody searches. */
export const ListHeader = (props: ListHeaderProps) => {
  const { Title = null, showSearch, transitionVal, headerDefaultHeight = 49 } = props;
  // The title is invisible by the halfway point, before it is squeezed flat. With a height of 49,
  // a value of 0.25 gives opacity 0.5 and height 36.75, and 0.5 gives opacity 0 and height 24.5.
  const titleMotion = useAnimatedStyle(() => ({
    opacity: between(transitionVal.value, [0, 0.5, 1], [1, 0, 0]),
    height: between(transitionVal.value, [0, 1], [headerDefaultHeight, 0]),
  }));
  // Has to stay below the hook above, which must run in each render even if `showSearch` changes.
  if (!showSearch) return Title;
  return (
    <View>
      <Animated.View style={[styles.title, titleMotion]}>{Title}</Animated.View>
      <SearchArea {...props} />
    </View>
  );
};

const styles = StyleSheet.create({
  title: { justifyContent: 'flex-end', overflow: 'hidden' },
  search: { marginBottom: BELOW_SEARCH },
});
