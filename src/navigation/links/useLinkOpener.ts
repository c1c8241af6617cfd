import { NavigationRouteContext } from '@react-navigation/native';
import { use, useCallback } from 'react';
import { useStore } from 'react-redux';
import { isFeatureEnabled, selectLinkHandlingSetting } from '@/store/config';
import type { RootState } from '@/store/state';
import { useAuthModal } from '@/ui/session/useAuthModal';
import type { ScreenInputs } from '../screens/screenOptions';
import { useToUserBasedOnSettings } from '../screens/withNavigation';
import type { NavigationService } from '../service';
import type { OpenProfile } from './deepLinking';
import { htmlHandleClicksWithDeep } from './openExternal';
import type { UrlsState } from './urls';

export interface Tap {
  event?: unknown;
  url: string;
  /** Opens only what the app has a screen for. */
  noExternal?: boolean;
  forceRefresh?: boolean;
}

/** Opens links by what is known of them at that moment, or by what is given along. */
export const useLinkOpener = (navigation: ScreenInputs['navigation'] | NavigationService) => {
  const store = useStore<RootState>();
  // None around all screens, where the service opens links.
  const route = use(NavigationRouteContext);
  const openMember = useToUserBasedOnSettings(route && navigation);
  const { showModal } = useAuthModal();

  return useCallback(
    ({ event, url, noExternal = false, forceRefresh = false }: Tap, links?: UrlsState['byUrl']): boolean => {
      const state = store.getState();
      // A member's record is as old as the look-up that brought it, so the site is asked for a newer one.
      const openProfile: OpenProfile = (tab, member, params) =>
        openMember(tab, member, params, Object.keys(member ?? {}).length > 1);
      const open = htmlHandleClicksWithDeep(
        route ? Object.assign({}, navigation, { state: route }) : navigation,
        openProfile,
        undefined,
        links ?? state.urls.byUrl,
        noExternal,
        isFeatureEnabled(state),
        forceRefresh,
        selectLinkHandlingSetting(state),
        showModal,
        state.auth.isLoggedIn,
      );
      return open(event, url);
    },
    [store, navigation, route, openMember, showModal],
  );
};
