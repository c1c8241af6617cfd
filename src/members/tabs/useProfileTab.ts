/*
 * Resolves whose profile tab is open and hands the tab's list one set of props. The member comes
 * from the route's `user` param, or is the logged-in one when the route names nobody, and is
 * compared by id with the current member. The header props are memoised, so they are rebuilt only
 * when the navigation, the route or the screen props change.
 */
import { useMemo } from 'react';
import type { TextKey } from '@/i18n';
import { isSameId } from '@/lib/id';
import { useScreenProps, type ScreenInputs } from '@/navigation';
import type { MenuParams, ProfileParams } from '@/navigation/routeParams';
import { useAppSelector } from '@/store/react/useAppSelector';
import { buildProfileSubscreenProps } from '@/ui/filters';
import type { HeaderProps } from '@/ui/header';
import { getCurrentUserId, selectUser } from '../users/selectors';

export interface ProfileTabInputs {
  navigation: ScreenInputs['navigation'];
  route: { params?: ProfileParams & MenuParams };
}

/** For the screen of a profile's tab: whose it is, its title and its way back, as props of its list. */
export const useProfileTab = ({ navigation, route }: ProfileTabInputs, defaultTitle: TextKey) => {
  const { params = {} } = route;
  const screenProps = useScreenProps();
  const user = useAppSelector((state) => selectUser(state, { route }, 'user'));
  const isOwnAccount = useAppSelector((state) => isSameId(getCurrentUserId(state), user?.id));
  const headerProps = useMemo(
    (): HeaderProps => buildProfileSubscreenProps()({ navigation, route, screenProps }).headerProps,
    [navigation, route, screenProps],
  );
  // `user` and `profileUser` are the same object. The title is the first that is filled of the
  // route's own title, the menu item's label and the default key.
  return {
    navigation,
    user,
    profileUser: user,
    isOwnAccount,
    isProfileList: true,
    screenTitle: params.screenTitle || params.item?.label || defaultTitle,
    screenSubtitle: params.screenSubtitle,
    headerProps,
  };
};
