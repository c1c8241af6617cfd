import { StyleSheet } from 'react-native';
import { logout } from '@/auth/session/logout';
import type { ScreenInputs } from '@/navigation';
import { useActions } from '@/store/react/useActions';
import { HeaderTextButton } from '@/ui/header/HeaderTextButton';
import { useLook } from '@/ui/theme/look';
import { ProductsPage } from '../components/ProductsPage';

const request = { uniqueScreenId: 'APP_LOCK', lockApp: 1 };
const sessionActions = { logout };

function LogoutButton() {
  const { t, global, colors } = useLook();
  const actions = useActions(sessionActions);
  return (
    <HeaderTextButton
      label={t('settings:logout')}
      debounce={2000}
      // This is the only way out of a locked app, so it doesn't wait for the site.
      onPress={() => actions.logout(100)}
      style={styles.logout}
      textStyle={[global.text, { color: colors.headerIconColor }]}
    />
  );
}

/** The products that open the app: in its place while it is locked, or over a page that needs one of them. */
export default function AppLockScreen({ navigation, route }: ScreenInputs<'AppLockScreen'>) {
  const { t } = useLook();
  const { hideLogoutButton, allowNavigation, productLocation } = route.params ?? {};
  return (
    <ProductsPage
      isDeadEnd
      {...{ navigation, route, request }}
      title={t('productsScreen:title')}
      productLocation={productLocation}
      hasBackButton={Boolean(allowNavigation || productLocation) && navigation.canGoBack()}
      headerRight={!hideLogoutButton && <LogoutButton />}
    />
  );
}

const styles = StyleSheet.create({ logout: { paddingHorizontal: 6 } });
