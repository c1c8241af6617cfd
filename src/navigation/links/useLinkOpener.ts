import { NavigationRouteContext } from '@react-navigation/native';
import { use, useCallback } from 'react';
import { useStore } from 'react-redux';
import { isFeatureEnabled, selectLinkHandlingSetting } from '@/store/config';
import type { RootState } from '@/store/state';
import { useAuthModal } from '@/ui/session/useAuthModal';
import { navigateToLinkedProfile } from '../openScreens';
import type { ScreenInputs } from '../screens/screenOptions';
import type { NavigationService } from '../service';
import type { OpenProfile } from './deepLinking';
import { htmlHandleClicksWithDeep } from './openExternal';
import type { UrlsState } from './urls';
import { setWaitingLink } from './waitingLink';

export interface Tap {
  event?: unknown;
  url: string;
  /** Opens only what the app has a screen for. */
  noExternal?: boolean;
  forceRefresh?: boolean;
  /** Whether a guest may be asked to log in. The link opens after that, and not at all if they decline. */
  mayAskForLogin?: boolean;
}

/** Lets a guest log in over what they look at. The link opens after that. */
export const useLoginForLink = () => {
  const { showModal } = useAuthModal();
  return useCallback(
    (url: string) => {
      setWaitingLink({ url, until: 'login', isGuests: true });
      showModal();
    },
    [showModal],
  );
};

/** Opens links by what is known of them at that moment, or by what is given along. */
export const useLinkOpener = (navigation: ScreenInputs['navigation'] | NavigationService) => {
  const store = useStore<RootState>();
  // None around all screens, where the service opens links.
  const route = use(NavigationRouteContext);
  const askForLogin = useLoginForLink();

  return useCallback(
    (
      { event, url, noExternal = false, forceRefresh = false, mayAskForLogin = true }: Tap,
      links?: UrlsState['byUrl'],
    ): boolean => {
      const state = store.getState();
      const openProfile: OpenProfile = (...profile) =>
        store.dispatch(navigateToLinkedProfile(route && navigation, ...profile));
      const open = htmlHandleClicksWithDeep(
        route ? Object.assign({}, navigation, { state: route }) : navigation,
        openProfile,
        undefined,
        links ?? state.urls.byUrl,
        noExternal,
        isFeatureEnabled(state),
        forceRefresh,
        selectLinkHandlingSetting(state),
        mayAskForLogin ? () => askForLogin(url) : undefined,
        state.auth.isLoggedIn,
      );
      return open(event, url);
    },
    [store, navigation, route, askForLogin],
  );
};
