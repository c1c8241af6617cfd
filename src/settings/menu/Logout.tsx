/*
 * Ends the member's session from the settings and says so when that fails. Logout dispatches the
 * request and passes its progress from the store to the button, so the spinner and the block on
 * further taps follow the store and not a state of their own. LogoutButton is the default look,
 * and a custom component gets the same props.
 */
import { ActivityIndicator, Text, TouchableOpacity } from 'react-native';
import { useDispatch, useStore } from 'react-redux';
import { logout } from '@/auth/session/logout';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import type { Translate } from '@/i18n';
import type { Dispatch } from '@/store/effects';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import { AppAlert } from '@/ui/overlays/AppAlert';
import type { GlobalStyles } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';

interface Props {
  _globalStyles: GlobalStyles;
  t: Translate;
  isLoggingOut: boolean;
  logout: () => unknown;
}

const LogoutButton = ({ _globalStyles: global, t, isLoggingOut, logout: onPress }: Props) => (
  <TouchableOpacity
    accessibilityRole="button"
    accessibilityLabel={t('settings:logout')}
    aria-busy={isLoggingOut}
    disabled={isLoggingOut}
    activeOpacity={0.6}
    onPress={onPress}
    style={[global.tabLinksContainer, global.logout]}
  >
    {isLoggingOut ? <ActivityIndicator /> : <Text style={global.logoutInner}>{t('settings:logout')}</Text>}
  </TouchableOpacity>
);

export const Logout = () => {
  const { t, global } = useLook();
  const dispatch = useDispatch<Dispatch>();
  const store = useStore<RootState>();
  const logOut = async () => {
    // A failed request shows in a falsy result here. The message is read from the store only after
    // the wait, because a value selected during render would date from before the failure.
    if (await dispatch(logout()).request) return;
    AppAlert.alert(t('settings:logout'), store.getState().auth.errorMessage || t('common:checkInternet'));
  };
  return (
    <HookComponent
      Default={LogoutButton}
      Custom={getExternalCodeSetup().settingsScreenApi.LogoutComponent}
      _globalStyles={global}
      t={t}
      isLoggingOut={useAppSelector((state) => state.auth.isLoggingOut)}
      logout={() => void logOut()}
    />
  );
};
