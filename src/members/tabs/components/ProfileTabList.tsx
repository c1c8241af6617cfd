/*
 * Draws one tab's items as a list that loads page by page, with a spacer for the header that lies
 * over it. Rows and loading state come from the store through `getTabContent`, and `request`
 * dispatches for the next page or a refresh. Until a page has loaded, the first one is asked for
 * on mounting and again when the device comes online.
 */
import { useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, type ComponentType, type ReactElement } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { MemberRecord } from '@/api/records';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { getTabBarAvoidingStyle } from '@/ui/device/scrolling';
import { AnimatedScreenHeader, type AnimatedScreenHeaderProps } from '@/ui/header';
import { AppList, type EmptyText } from '@/ui/lists';
import { correctBottomSafeArea, NAV_HEIGHT } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { userProfileActions } from '../actions';
import { getTabContent } from '../selectors';

/**
 * `scrollY` is left out since the component hands the header one of its own.
 */
export interface ProfileTabListProps<Item> extends Omit<AnimatedScreenHeaderProps, 'scrollY'> {
  tabId: string;
  user: MemberRecord | undefined;
  renderItem: (row: { item: Item; index: number }) => ReactElement | null;
  emptyText?: EmptyText;
  renderSeparator?: ComponentType;
  hideNavigationHeader?: boolean;
  contentContainerStyle?: StyleProp<ViewStyle>;
}

/** Far enough for the header to show its title and its background. */
const SCROLLED = 100;

/**
 * Items may be of any type, so no id can be counted on and the position serves as the key.
 */
const keyOf = (_item: unknown, index: number) => String(index);

/** The paged list of one tab of a profile. `useProfileTab` gives its member and its header. */
export const ProfileTabList = <Item,>(props: ProfileTabListProps<Item>) => {
  const { tabId, user, renderItem, emptyText, renderSeparator, hideNavigationHeader } = props;
  const { t, global, colors } = useLook();
  const { userProfileTabRequest } = useActions(userProfileActions);
  const { items, loadingState, lastLoadedPage, isLastPage, failed } = useAppSelector((state) =>
    getTabContent(state, user?.id, tabId),
  );
  const isIdle = loadingState === 'idle';
  // A guest's own tab has nothing to wait for.
  const isOfNobody = useAppSelector(({ auth }) => !auth.isLoggedIn && !user?.id);
  const loaded = isOfNobody || lastLoadedPage > 0;

  const request = (refresh: boolean) => {
    if (user?.id) userProfileTabRequest(user, tabId, refresh);
  };
  // A first page that an earlier visit still waits for may never come, so it is asked for anew.
  const start = useEffectEvent(() => request(!isIdle));
  const online = useOnline();
  // `start` is an effect event: it reads the latest `isIdle` without being a dependency, so a
  // change of loading state alone doesn't send another request.
  useEffect(() => {
    if (online && !loaded) start();
  }, [online, loaded, user?.id, tabId]);

  // The list's scrolling isn't tied to this value, so the header starts out as if scrolled by 100.
  const scrollY = useSharedValue(SCROLLED);
  const top = hideNavigationHeader ? 0 : NAV_HEIGHT;
  const room = { paddingBottom: correctBottomSafeArea(useSafeAreaInsets().bottom) };
  // `onRetry` refreshes if nothing has loaded or the last page is held, since the effect drops a
  // request for a next page of a complete tab; otherwise it asks for the next page once more. A
  // first load shows as refreshing, later pages as loading. `onEndReached` does nothing after a
  // failure, so scrolling doesn't repeat a failed request. `scrollY` follows `props`, so nothing
  // passed in replaces it.
  return (
    <View style={global.listWrap}>
      <AppList<Item>
        key={tabId}
        data={items}
        renderItem={renderItem}
        keyExtractor={keyOf}
        ItemSeparatorComponent={renderSeparator}
        ListHeaderComponent={<View style={{ height: top }} />}
        emptyText={emptyText ?? { title: t('empty:membersText') }}
        loaded={loaded}
        loading={loadingState === 'loading' && loaded}
        refreshing={loadingState === 'refreshing' || (loadingState === 'loading' && !loaded)}
        failed={failed}
        onRetry={() => request(!loaded || isLastPage)}
        onRefresh={() => request(true)}
        onEndReached={() => loaded && isIdle && !isLastPage && !failed && request(false)}
        onEndReachedThreshold={0.6}
        progressViewOffset={top}
        refreshColor={colors.textIconColor}
        {...getTabBarAvoidingStyle(useRoute(), [room, props.contentContainerStyle])}
      />
      {!hideNavigationHeader && <AnimatedScreenHeader disableContentAnimation {...props} scrollY={scrollY} />}
    </View>
  );
};
