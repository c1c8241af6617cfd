import { useIsFocused } from '@react-navigation/native';
import { useEffectEvent, useLayoutEffect, useMemo, useRef } from 'react';
import type { MemberRecord, ProfileTab } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { jsUcfirst, titleTrim } from '@/lib/text';
import { openScreen, unlistedRoute, useDeeplinkClickHandler, type Navigation } from '@/navigation';
import { Features, isFeatureEnabled } from '@/store/config';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { defaultLayoutAnimation } from '@/ui/device/layoutAnimation';
import { profileTabsActions } from '../tabs/actions';
import type { TabLink } from '../tabs/components/TabLinks';
import { getProfileTabs } from '../tabs/selectors';
import {
  constructTabs,
  DEFAULT_IGNORED_PROFILE_TABS,
  handleCustomTabNavigation,
  mapIcon,
  SUPPORTED_PROFILE_TABS,
  type ShownTab,
} from '../tabs/tabs';

const PRIVATE_TABS = ['courses', 'certificates', 'results', 'subscribed'];

/** The tabs that a profile shows, in the site's order. */
export function filteredProfileTabs(tabs: readonly ProfileTab[], isOwnAccount: boolean, hasGamipress: boolean) {
  const hidden = getExternalCodeSetup().profileScreenHooksApi.ignoreTabsFilter(
    [
      ...DEFAULT_IGNORED_PROFILE_TABS,
      ...(isOwnAccount ? [] : PRIVATE_TABS),
      hasGamipress ? 'certificates' : 'gamipress_ranks',
    ],
    isOwnAccount,
  );
  const kept = tabs.filter(
    ({ id, show_for_displayed_user }) => show_for_displayed_user !== false && !hidden.includes(id),
  );
  return constructTabs(kept, SUPPORTED_PROFILE_TABS);
}

interface RowInputs extends Pick<ReturnType<typeof useDeeplinkClickHandler>, 'attemptDeepLink' | 'loadingDeepLink'> {
  user: MemberRecord;
  isOwnAccount: boolean;
  hasGamipress: boolean;
  navigation: Navigation;
}

function constructTabsList(tabs: readonly ProfileTab[], inputs: RowInputs): TabLink[] {
  const { user, isOwnAccount, hasGamipress, navigation, attemptDeepLink, loadingDeepLink } = inputs;
  const handleTabNavigation = (tab: ShownTab) => {
    // Custom code may bring back tabs that have no screen here; they open by their address too.
    if (tab.isCustom || DEFAULT_IGNORED_PROFILE_TABS.includes(tab.id)) {
      return tab.link && handleCustomTabNavigation(tab, navigation, attemptDeepLink, ({ id }) => `Profile${id}`);
    }
    const params = {
      user,
      isOwnAccount,
      screenTitle: titleTrim(tab.title),
      fromProfile: true,
      filters: tab.children,
    };
    return openScreen(
      navigation,
      unlistedRoute(`Profile${jsUcfirst(tab.id)}`),
      params,
      `Profile-${user.id}${Math.random()}`,
    );
  };
  const getTab = (tab: ShownTab) => ({
    id: tab.id,
    icon: mapIcon(tab.id),
    label: titleTrim(tab.title),
    count: tab.count,
    onPress: () => handleTabNavigation(tab),
    loading: Boolean(tab.link) && loadingDeepLink === tab.link,
  });
  const rows = filteredProfileTabs(tabs, isOwnAccount, hasGamipress).map(getTab);
  return getExternalCodeSetup().profileScreenHooksApi.tabsList(rows, navigation, user, isOwnAccount);
}

/** A member's tabs. They are asked for while there are none: at the first visit, after a failure or a change of view. */
const useStoredTabs = (userId: number) => {
  const { requestProfileTabs } = useActions(profileTabsActions);
  const tabs = useAppSelector((state) => getProfileTabs(state, userId));
  const loading = useAppSelector(({ profileTabs }) => profileTabs.loading.has(String(userId)));
  const isFocused = useIsFocused();
  const isMissing = useOnline() && isFocused && Boolean(userId) && !tabs?.length;
  const request = useEffectEvent(() => requestProfileTabs(String(userId)));
  // Before anything is drawn, so that no row of custom code stands alone for a moment.
  useLayoutEffect(() => {
    if (isMissing) request();
  }, [isMissing, userId]);

  const hadTabs = useRef(false);
  // It would move what lies over a covered profile.
  const follow = useEffectEvent(() => {
    if (hadTabs.current && isFocused) defaultLayoutAnimation();
    hadTabs.current = Boolean(tabs?.length);
  });
  useLayoutEffect(() => follow(), [tabs]);
  return { tabs, loading };
};

/** The rows below a profile's card. */
export const useProfileLinks = (user: MemberRecord, isOwnAccount: boolean, navigation: Navigation) => {
  const { tabs, loading } = useStoredTabs(user.id);
  const hasGamipress = useAppSelector((state) => isFeatureEnabled(state)(Features.GAMIPRESS));
  const { attemptDeepLink, loadingDeepLink } = useDeeplinkClickHandler(navigation);

  // A row that custom code adds would move away under the finger when the site's rows come above it.
  const isWaiting = loading && !tabs?.length;
  const tabsList = useMemo(
    () =>
      isWaiting
        ? []
        : constructTabsList(tabs ?? [], {
            user,
            isOwnAccount,
            hasGamipress,
            navigation,
            attemptDeepLink,
            loadingDeepLink,
          }),
    [isWaiting, tabs, user, isOwnAccount, hasGamipress, navigation, attemptDeepLink, loadingDeepLink],
  );
  return { tabsList, profileTabsLoading: isWaiting };
};
