/*
 * Gathers from hooks and the store what opening a menu entry takes, and hands it to the handler
 * when an entry is pressed. The hooks run while the screen draws, whereas login state, user and
 * features are read from the store at the press. The openers are also returned on their own,
 * beside `pressItem`.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { useStore } from 'react-redux';
import type { MenuItem } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { Features, getAppSharing, isFeatureEnabled, selectLinkHandlingSetting } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import { useAuthModal } from '@/ui/session/useAuthModal';
import { getLinkHandlingSetting, LinkHandlingOptions } from '../links/openExternal';
import { useDeeplinkClickHandler } from '../links/useDeeplinkClickHandler';
import { guestLoginIngoreScreens } from '../routes';
import type { ScreenInputs } from '../screens/screenOptions';
import { useToUserBasedOnSettings } from '../screens/withNavigation';
import { openMenuItem } from './openMenuItem';
import { findRouteName } from './sections';

/** Where links open: as the site says, or as the member chose where the site leaves it to them. */
const useLinkHandling = () => {
  const setting = useAppSelector(selectLinkHandlingSetting);
  const [choice, setChoice] = useState<string>();
  const isFocused = useIsFocused();
  const isMembersChoice = setting === LinkHandlingOptions.askMember;
  useEffect(() => {
    // Read again each time the screen regains focus, so a choice changed elsewhere is picked up. A
    // failed read keeps the last known choice.
    if (isFocused && isMembersChoice) getLinkHandlingSetting().then(setChoice, () => undefined);
  }, [isFocused, isMembersChoice]);
  // Undefined until the stored choice has been read, which `opensOutside` takes as not external.
  return isMembersChoice ? choice : setting;
};

/** The function that opens entries; custom code may have one of its own. */
export const getItemHandler = () => getExternalCodeSetup().moreScreenApi.navigationHandler ?? openMenuItem;

/** What a press on an entry of the More menu does. */
export const useItemPress = (navigation: ScreenInputs['navigation']) => {
  const store = useStore<RootState>();
  const linkHandling = useLinkHandling();
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  const { attemptDeepLink, urlRequiresLogin, loadingDeepLink } = useDeeplinkClickHandler(navigation);
  const authModal = useAuthModal();

  const pressItem = (item: MenuItem, routeName: string) => {
    // Taken at the press rather than through a selector, so it is current and its changes don't
    // redraw the menu.
    const state = store.getState();
    const isOn = isFeatureEnabled(state);
    const { isLoggedIn } = state.auth;
    // Stands before `item.onPress`, so a guest gets the login even where an entry has a handler of
    // its own.
    if (!isLoggedIn && guestLoginIngoreScreens.includes(item.object ?? '')) return authModal.showModal();
    if (item.onPress) return item.onPress();
    return getItemHandler()(
      navigation,
      findRouteName(routeName),
      item,
      state.user.userObject?.id,
      toUserBasedOnSettings,
      isOn,
      attemptDeepLink(),
      urlRequiresLogin,
      linkHandling,
      authModal,
      isLoggedIn,
      isOn(Features.SHAREAPPLINK),
      getAppSharing(state),
    );
  };
  const openers = { toUserBasedOnSettings, attemptDeepLink, urlRequiresLogin, authModal };
  return { pressItem, linkHandling, loadingDeepLink, ...openers };
};
