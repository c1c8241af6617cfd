/*
 * Draws the notifications screen: a list for the selected filter, a header that scrolls with it
 * and a second, animated header. useSelection decides the filter and the row that should open by
 * itself, and useNotificationList supplies that filter's rows and paging. Both headers follow the
 * scrollY that the list's onScroll feeds. The rows report back through onOpened and
 * fadeNextChange. Custom code can alter the right side of the header and the list's props through
 * notificationsScreenApi.
 */
import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { NotificationRecord } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { isSameId } from '@/lib/id';
import { useDeeplinkClickHandler, type ScreenInputs } from '@/navigation';
import { cancelAllNotifications } from '@/platform/localNotifications';
import { isIos } from '@/platform/os';
import { isPlatformSettingEnabled, Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { getTabBarAvoidingStyle } from '@/ui/device/scrolling';
import { AnimatedScreenHeader, type HeaderProps } from '@/ui/header';
import { AnimatedVirtualizedList, AppList, RowPlaceholders } from '@/ui/lists';
import { ScrollingHeader } from '@/ui/lists/headerMotion';
import { useListScroll } from '@/ui/lists/useListScroll';
import { renderSwipeScroller, useCollapseRowMap } from '@/ui/swipeRow';
import { FontManager, LIST_PROGRESS_VIEW_OFFSET_ANDROID, NAV_HEIGHT } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { IntercomButton } from '@/ui/widgets';
import { NotificationRow } from '../components/NotificationRow';
import { NotificationsListHeader } from '../components/NotificationsListHeader';
import { useFadingChanges } from '../useFadingChanges';
import { useNotificationList, useSelection, type Opening } from '../useNotificationList';

/** Custom code that puts the screen into one of its own may pass these; they win over the route's parameters. */
interface Props extends ScreenInputs<'NotificationsScreen'>, Opening {
  /**
   * A translation key, not the finished text, as the default shows.
   */
  screenTitle?: string;
  /**
   * Leaves out the title and filters but not the room for them, which is still topSpace high.
   */
  hideNavigationHeader?: boolean;
  hideScrollHeader?: boolean;
  /**
   * Used for the room above the rows only if contentInsetTop isn't given.
   */
  headerHeight?: number;
  contentInsetTop?: number;
  /** Where the list stands at first, counted from its first row: minus the top inset is its very top. */
  contentOffsetY?: number;
  headerProps?: HeaderProps;
}

/**
 * The font adjustments are nested: the height adjusted for 'bodyText' is what gets adjusted for
 * 'appHeaderTitle'. It counts only when the caller gives no height.
 */
const usualHeaderHeight = () =>
  FontManager.applyFontHeightAdjustment(
    FontManager.applyFontHeightAdjustment(NAV_HEIGHT + 69 + 49, 'bodyText'),
    'appHeaderTitle',
    1.3,
  );

/** Whoever looks at the list needs the phone's own notifications no more. */
const useClearedBanners = (isFocused: boolean) =>
  useEffect(() => {
    // Losing the focus runs the cleanup below, so a visit shorter than 300 ms clears nothing.
    if (!isFocused) return undefined;
    // A failure is swallowed because the screen doesn't depend on the outcome, and the promise
    // would otherwise reject unhandled.
    const timer = setTimeout(() => void cancelAllNotifications().catch(() => undefined), 300);
    return () => clearTimeout(timer);
  }, [isFocused]);

/**
 * The hook is read again only when the given props change identity, so a custom renderer
 * registered after the first drawing isn't picked up until then.
 */
const useHeaderProps = (given?: HeaderProps) =>
  useMemo(() => {
    const { renderHeaderRight: custom, alwaysShowHeaderRight } = getExternalCodeSetup().notificationsScreenApi;
    // Custom code may register a function, which gets the caller's headerRight to build on, or a
    // finished value.
    const headerRight = typeof custom === 'function' ? custom({ headerRight: given?.headerRight }) : custom;
    // Null or undefined falls back to the caller's headerRight. False doesn't, so custom code can
    // use it to show nothing there.
    return { headerRight: headerRight ?? given?.headerRight, alwaysShowHeaderRight };
  }, [given]);

export default function NotificationsScreen(props: Props) {
  const { navigation, route, screenTitle = 'notifications:headerTitle', hideNavigationHeader } = props;
  const { global, colors, t } = useLook({});
  // The props are spread last and so win, even one passed explicitly as undefined. The bare
  // route.params go in as the second argument because a new params object is the sign that the
  // open screen was opened again.
  const { filterProps, idToOpen, idToView, onOpened } = useSelection({ ...route.params, ...props }, route.params);
  const { notifications, markAllRead, listProps } = useNotificationList(filterProps.selectedFilter);
  // Unlike the screen's own, it stays the same when the focus changes, so the rows aren't drawn anew.
  const steadyNavigation = useNavigation<Props['navigation']>();
  const { attemptDeepLink, loadingDeepLink } = useDeeplinkClickHandler(steadyNavigation);
  const { scrollY, listRef, onScroll } = useListScroll({});
  const headerProps = useHeaderProps(props.headerProps);
  const isScreenFocused = useIsFocused();
  const collapseRowMap = useCollapseRowMap(isScreenFocused);
  // The selector yields a plain boolean, so other changes in the store don't redraw the screen on
  // its account.
  const disableGroupAvatarUpload = useAppSelector((state) =>
    Boolean(isPlatformSettingEnabled(state)(Settings.DISABLE_GROUP_AVATAR_UPLOAD)),
  );
  useClearedBanners(isScreenFocused);
  // A row calls this right before it is removed. The hook then leaves out its own shorter fade for
  // the change that follows.
  const fadeNextChange = useFadingChanges(filterProps.selectedFilter, listRef, isScreenFocused);

  // A height of 0 counts as given; only a missing one moves on to the next choice.
  const topSpace = props.contentInsetTop ?? props.headerHeight ?? usualHeaderHeight();
  // Turns an offset counted from the first row into one counted from the top of the content, where
  // the header takes up topSpace. With a topSpace of 200, no offset or -200 gives 0, and 40 gives
  // 240.
  const start = topSpace + (props.contentOffsetY ?? -topSpace);
  // Each filter has a list of its own, which starts anew.
  useEffect(() => scrollY.set(start), [scrollY, start, filterProps.selectedFilter]);

  // The outer element stays even when its content is hidden, because start relies on the list
  // beginning with topSpace of header.
  const header = (
    <ScrollingHeader height={topSpace} scrollY={scrollY} isHeldOnPull={isIos}>
      {!hideNavigationHeader && (
        <NotificationsListHeader
          {...{ screenTitle, navigation, filterProps }}
          adjustedScroll={scrollY}
          enableMarkAllRead={!notifications.isEmpty()}
          onMarkAllRead={markAllRead}
        />
      )}
    </ScrollingHeader>
  );
  // Once a row has opened, onOpened drops idToOpen and idToView but keeps the filter, so the row
  // doesn't open again when it is next drawn.
  const renderItem = ({ item, index }: { item: NotificationRecord; index: number }) => (
    <NotificationRow
      navigation={steadyNavigation}
      {...{
        filterProps,
        fadeNextChange,
        attemptDeepLink,
        collapseRowMap,
        disableGroupAvatarUpload,
        onOpened,
      }}
      record={item}
      isFirst={index === 0}
      shouldOpen={isSameId(idToOpen, item.id)}
      shouldView={isSameId(idToView, item.id)}
    />
  );

  // The key gives each filter a freshly mounted list, so no scroll position carries over from one
  // to the other. The props from notificationsListProps are spread last, which lets custom code
  // override the ones set before them, including the tab bar's style.
  return (
    <View style={styles.screen}>
      <View style={[global.listWrap, styles.list]}>
        <AppList
          key={filterProps.selectedFilter}
          {...listProps}
          ListComponent={AnimatedVirtualizedList}
          ListHeaderComponent={header}
          innerRef={listRef}
          renderItem={renderItem}
          renderScrollComponent={renderSwipeScroller}
          // New rows should be seen at the top.
          maintainVisibleContentPosition={{ disabled: true }}
          onScroll={onScroll}
          scrollEventThrottle={1}
          contentOffset={start ? { x: 0, y: start } : undefined}
          onEndReachedThreshold={0.4}
          placeholder={<RowPlaceholders />}
          refreshColor={colors.textIconColor}
          progressViewOffset={isIos ? topSpace : 0.7 * LIST_PROGRESS_VIEW_OFFSET_ANDROID}
          emptyText={{
            title: t('empty:notificationsTitle'),
            icon: { fontIconName: 'bell-slash', weight: 400 },
            webIcon: 'IconEmptyNotifications',
            color: colors.borderColor,
          }}
          {...getTabBarAvoidingStyle(route)}
          {...getExternalCodeSetup().notificationsScreenApi.notificationsListProps({ notifications })}
        />
      </View>
      <IntercomButton />
      {!props.hideScrollHeader && (
        <AnimatedScreenHeader
          {...{ navigation, screenTitle, scrollY, headerProps }}
          loadingDeepLink={Boolean(loadingDeepLink)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden' },
  list: { zIndex: 1 },
});
