import { useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import {
  useAnimatedRef,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
} from 'react-native-reanimated';
import type Animated from 'react-native-reanimated';
import { getExternalCodeSetup } from '@/hooks';
import { isAndroid, isIos } from '@/platform/os';
import { SEARCH_HEIGHT } from '@/ui/header';
import { useSearchTransition } from '@/ui/lists/useSearchTransition';
import { BARHEIGHT, FontManager, isHaveDynamicIsland as useHasDynamicIsland, NAV_HEIGHT } from '@/ui/theme';
import { useTabPress } from '@/ui/tabBar/useTabPress';

const ABOVE_TITLE = 17;
/** What the search box takes, with the gap below it. */
const SEARCH_ROOM = SEARCH_HEIGHT + 13;
/** Slower than this, the page stands still. */
const STILL = 0.1;

export interface MoreMeasures {
  containerPaddingTop?: number;
  contentInsetTop?: number;
  contentOffsetY?: number;
  searchContainerPaddingTop?: number;
}

/** Where title, search box and entries stand. Custom code may move them. */
const useMeasures = (given: MoreMeasures) => {
  const { moreScreenApi } = getExternalCodeSetup();
  const titleHeight = FontManager.applyFontHeightAdjustment(51);
  const header = ABOVE_TITLE + titleHeight + SEARCH_ROOM;

  const { containerPaddingTop = NAV_HEIGHT, contentInsetTop: inset = header } = given;
  const { contentOffsetY: offset = SEARCH_ROOM - header } = given;
  const contentInsetTop = moreScreenApi.contentInsetTop({ contentInsetTop: inset });
  const contentOffsetY = moreScreenApi.contentOffsetY({ contentOffsetY: offset });
  return {
    titleHeight,
    containerPaddingTop: moreScreenApi.containerPaddingTop({ containerPaddingTop }),
    contentInsetTop,
    /** On iOS the search box hides until the page is pulled down. */
    rest: isIos ? contentInsetTop + contentOffsetY : 0,
  };
};

/** How far everything moves up while somebody searches. */
const useRise = () => {
  const isBelowIsland = useHasDynamicIsland();
  if (isAndroid) return NAV_HEIGHT - 26 - BARHEIGHT;
  return NAV_HEIGHT - BARHEIGHT - (isBelowIsland ? 20 : 16);
};

/** The scrolling of the More menu, with what moves along: the title, the search box and the list below them. */
export const useMoreScroll = (given: MoreMeasures) => {
  const measures = useMeasures(given);
  const { titleHeight, contentInsetTop, rest } = measures;
  const list = useAnimatedRef<Animated.ScrollView>();
  const scrollTo = (y: number, animated = true) => list.current?.scrollTo({ y, animated });

  // 0 where the search box has just gone.
  const scrollY = useSharedValue(rest - SEARCH_ROOM);
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => {
    scrollY.value = contentOffset.y - SEARCH_ROOM;
  });

  const search = useSearchTransition(false, false, useRise());
  const { searchToggled, transitionVal, listTopMargin } = search;
  const searchY = useDerivedValue(() => (transitionVal.value > 0 ? -SEARCH_ROOM : scrollY.value));

  const top = given.searchContainerPaddingTop;
  const headerMotion = useAnimatedStyle(() => ({
    paddingTop: top ?? listTopMargin.value + NAV_HEIGHT + ABOVE_TITLE,
    transform: [{ translateY: -Math.max(0, searchY.value) }],
  }));
  const listMotion = useAnimatedStyle(() => ({ marginTop: listTopMargin.value - titleHeight * transitionVal.value }));

  const isPlaced = useRef(false);
  const hasSnapped = useRef(false);
  /** Leaves neither half a search box nor half a title. */
  const snap = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, velocity } = nativeEvent;
    if (!isIos || searchToggled || hasSnapped.current || Math.abs(velocity?.y ?? 0) > STILL) return;
    hasSnapped.current = true;
    const stops = [
      { until: rest - SEARCH_ROOM / 2, at: rest - SEARCH_ROOM },
      { until: rest + 20, at: rest },
      { until: contentInsetTop + BARHEIGHT - 30, at: contentInsetTop + BARHEIGHT - 30 },
    ];
    const stop = stops.find(({ until }) => contentOffset.y <= until);
    if (stop) scrollTo(stop.at);
  };

  useTabPress(() => scrollTo(rest));

  return {
    ...measures,
    search,
    scrollY,
    searchY,
    headerMotion,
    listMotion,
    scrollProps: {
      ref: list,
      onScroll,
      scrollEventThrottle: 16,
      contentOffset: { x: 0, y: rest },
      // Browsers start at the top whatever they are told. Later the list moves up for a search, and stays in its place.
      onLayout: () => {
        if (!isPlaced.current) scrollTo(rest, false);
        isPlaced.current = true;
      },
      onScrollBeginDrag: () => {
        hasSnapped.current = false;
      },
      onScrollEndDrag: snap,
      onMomentumScrollEnd: snap,
    },
  };
};
