import { ActivityIndicator, Text, TouchableOpacity } from 'react-native';
import { logout } from '@/auth/session/logout';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import type { Translate } from '@/i18n';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AppAlert } from '@/ui/overlays/AppAlert';
import type { GlobalStyles } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { useOwnRequest } from '../useOwnRequest';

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

const sessionActions = { logout };

export const Logout = () => {
  const { t, global } = useLook();
  const actions = useActions(sessionActions);
  const { isLoggingOut, errorCode, errorMessage } = useAppSelector((state) => state.auth);
  const request = useOwnRequest(isLoggingOut, () => {
    if (errorCode) AppAlert.alert(t('settings:logout'), errorMessage || t('common:checkInternet'));
  });
  return (
    <HookComponent
      Default={LogoutButton}
      Custom={getExternalCodeSetup().settingsScreenApi.LogoutComponent}
      _globalStyles={global}
      t={t}
      isLoggingOut={isLoggingOut}
      logout={() => {
        actions.logout();
        request.started();
      }}
    />
  );
};
