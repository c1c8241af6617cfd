/*
 * Joins the hooks for layout, scrolling, search, requests and list settings into one list screen.
 * Data runs in that order: the layout gives the heights, search gives the terms, the requests use
 * the terms, and the settings take in both. `scrollY` is shared by the list, its header and the
 * navigation bar, so that they move together. The header block is built once and placed either
 * inside the list, where it scrolls with the rows, or in a layer above it.
 */
import { useNavigation, useRoute } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { isAndroid, isIos } from '@/platform/os';
import type { WithConfig } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { getFeatureParts } from '../featureParts';
import { AnimatedScreenHeader, type HeaderProps } from '../header';
import { useTheme } from '../theme';
import { AppList } from './AppList';
import { useHeaderLayout } from './headerLayout';
import { CollapsingHeader, ScrollingHeader } from './headerMotion';
import type { IndexScreenProps } from './indexScreenProps';
import { ListAccess } from './ListAccess';
import { ListHeaderBlock } from './ListHeaderBlock';
import { useListRequests } from './useListRequests';
import { useListScroll } from './useListScroll';
import { useListSearch } from './useListSearch';
import { useListSettings } from './useListSettings';
import { withOnlineStatus } from './withOnlineStatus';

export type { IndexScreenProps, ListSettings } from './indexScreenProps';

/**
 * One shared object, so that a screen without `headerProps` passes on the same reference at each
 * draw.
 */
const usualHeader: HeaderProps = {};

/** The bar's settings, with what custom code says of its right part. */
const headerPropsOf = ({ headerProps = usualHeader, headerAction }: IndexScreenProps): HeaderProps => {
  const { renderHeaderRight, alwaysShowHeaderRight } = getExternalCodeSetup().indexScreenApiHooks;
  // Compares with undefined because false is a real choice by custom code: it has to reach the
  // `??` below and override the screen's own value.
  if (!renderHeaderRight && alwaysShowHeaderRight === undefined) return headerProps;
  const { headerRight } = headerProps;
  // A function is called with the present right part and the action; anything else is used as it
  // is. An empty result falls back to the screen's own `headerRight`.
  const custom =
    typeof renderHeaderRight === 'function' ? renderHeaderRight({ headerRight, headerAction }) : renderHeaderRight;
  return {
    ...headerProps,
    headerRight: custom || headerRight,
    alwaysShowHeaderRight: alwaysShowHeaderRight ?? headerProps.alwaysShowHeaderRight,
  };
};

const PROFILE_SCROLL_RANGE = 66;

const Frame = (props: IndexScreenProps) => {
  const { filter, sections, stickyFilters, contentInset, isProfileList, showSearch } = props;
  const { global } = useTheme();
  const route = useRoute();
  const navigation = useNavigation();
  // Serves as the key of `AppList`: a new hash mounts the list afresh, which drops the state it
  // held.
  const configHash = useAppSelector(({ config }: WithConfig) => config.hash);

  const { hasFilterRow, headerHeight, collapseRange, listTopSpace } = useHeaderLayout({ navigation, ...props });
  const { scrollY, listRef, onScroll } = useListScroll(props);
  const search = useListSearch(props, props.getLoadingState(filter) === 'refreshing', listTopSpace);
  const { searchTerm, advancedSearchParams, searchToggled, listTopMargin, isRaised } = search;
  // Until the list is mounted there is no ref, and the offset counts as 0, which is at the top.
  const isAtTop = () => (listRef.current?.getAbsoluteLastScrollOffset() ?? 0) <= collapseRange;
  // Goes to `collapseRange` and not to 0, so the first rows show without the header opening again.
  // A list that is already above that point stays where it is.
  const showFirstRows = () => {
    if (!isAtTop()) listRef.current?.scrollToOffset({ offset: collapseRange, animated: false });
  };
  const requests = useListRequests({ ...props, searchTerm, advancedSearchParams, isAtTop, onOtherRows: showFirstRows });

  // Above sections the header lies over the list, so that their headings can stay below it.
  const isLayered = stickyFilters || sections !== undefined;
  // With a header of 100 and a top inset of 40, a layered screen has `above` 40 and `topSpace`
  // 140. Otherwise `above` is 0 and `topSpace` is the larger of the two, 100.
  const above = (isLayered && contentInset?.top) || 0;
  const topSpace = isLayered ? above + headerHeight : Math.max(headerHeight, contentInset?.top ?? 0);
  const settings = useListSettings(props, search, requests, topSpace);

  const header = (
    <ListHeaderBlock
      inputs={props}
      search={search}
      count={props.getCount(filter)}
      hasFilterRow={hasFilterRow}
      headerHeight={headerHeight}
      scrollY={scrollY}
    />
  );
  const isHeldOnPull = isIos && !props.disableAnimatedListHeaderIOS;
  const listHeader = (
    <>
      {!isLayered && (
        <ScrollingHeader height={topSpace} scrollY={scrollY} isHeldOnPull={isHeldOnPull}>
          {header}
        </ScrollingHeader>
      )}
      <HookComponent {...props} Custom={getExternalCodeSetup().indexScreenApiHooks.AfterHeaderComponent} />
    </>
  );
  // The screen's own `getListProps` has the last word on these settings, except for what
  // `belowLayer` sets, which is spread after them.
  const listProps = props.getListProps({ ...settings, onScroll, ListHeaderComponent: listHeader });
  // Makes room for the header that lies over the list. If `topSpace` is 140 and `collapseRange`
  // 60, sticky filters alone pad the list by 140; sections pad it by 60 and hold their headings at
  // an offset of 80, and the two again add up to 140. Where nothing is layered this is false, and
  // spreading it adds nothing.
  const belowLayer = isLayered && {
    contentContainerStyleForAndroidContentOffsetFix: { paddingTop: sections ? collapseRange : topSpace },
    stickyHeaderConfig: sections && { offset: topSpace - collapseRange },
  };

  // Reads the shared value inside the animated style, so the list can move without a new draw of
  // the screen.
  const rise = useAnimatedStyle(() => ({ transform: [{ translateY: listTopMargin.value }] }));
  const { MiniController } = getFeatureParts();

  return (
    <View style={styles.screen}>
      <Animated.View
        style={[
          global.listWrap,
          props.listWrapStyle,
          styles.list,
          // What rises would otherwise leave a gap at the bottom.
          isRaised && { marginBottom: -listTopSpace },
          rise,
        ]}
      >
        {isLayered && (
          <CollapsingHeader
            height={headerHeight}
            above={above}
            range={searchToggled ? 0 : collapseRange}
            scrollY={scrollY}
          >
            {header}
          </CollapsingHeader>
        )}
        <AppList key={configHash} innerRef={listRef} {...listProps} {...belowLayer} />
      </Animated.View>
      {!isProfileList && <MiniController />}
      {!props.hideNavigationHeader && !props.disableNav && (
        <AnimatedScreenHeader
          navigation={navigation}
          {...props}
          headerProps={headerPropsOf(props)}
          scrollY={scrollY}
          disabled={searchToggled}
          disableContentAnimation={isProfileList}
          disableBackgroundAnimation={isProfileList && !props.animateProfileNavBackground}
          scrollRange={isProfileList && showSearch ? PROFILE_SCROLL_RANGE : undefined}
        />
      )}
      {props.showFakeStatusBar && (
        <View style={[global.fakeBar, styles.statusBar, isAndroid && searchToggled && styles.lowStatusBar]} />
      )}
      <ListAccess {...props} route={route} />
    </View>
  );
};

/** The frame of every list screen: header, search, filters, paging and refreshing around the screen's own rows. */
export const IndexScreen = withOnlineStatus(Frame) as <Item>(
  props: Omit<IndexScreenProps<Item>, 'online'>,
) => ReturnType<typeof Frame>;

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden' },
  list: { zIndex: 1 },
  statusBar: { zIndex: 1 },
  lowStatusBar: { height: 12 },
});
