import {
  DefaultTheme,
  NavigationContainer,
  NavigationIndependentTree,
  useNavigationContainerRef,
} from '@react-navigation/native';
import { use, useEffect, useMemo, useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch, useStore } from 'react-redux';
import type { MenuItem } from '@/api/records';
import { configureRouteMap, getExternalCodeSetup } from '@/hooks';
import { useTranslation } from '@/i18n';
import {
  authDeeplinkNavigate,
  getNavigationService,
  screensWithActiveCallBacks,
  selectRegisterFlow,
  pushedRouteName,
  unlistedRoute,
  type Routes,
} from '@/navigation';
import { NoAuthStackNavigator } from '@/navigation/containers';
import { getFeatures } from '@/navigation/features';
import { accountLinks, getWaitingLink, setWaitingLink } from '@/navigation/links/waitingLink';
import { readMenu } from '@/navigation/menuSettings';
import { LiveScreenProps } from '@/navigation/root/LiveScreenProps';
import { onBackPress } from '@/platform/backButton';
import { isIos } from '@/platform/os';
import { shadeColor } from '@/lib/colors';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import { IconButton } from '@/ui/icons';
import { AsideContext, PortalHost, type ModalControls } from '@/ui/modals';
import { isMainNavigator } from '@/ui/tabBar';
import { BARHEIGHT, DEVICE_HEIGHT, NAV_HEIGHT, useTheme } from '@/ui/theme';
import { reloadPlace } from './reloadPlace';

/** The app's own sheet, or that of a screen that stands over everything. */
type Sheet = Pick<ModalControls, 'hideModal'> & Partial<ModalControls>;

const CloseButton = ({ onPress, style }: { onPress: () => void; style?: StyleProp<ViewStyle> }) => {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <IconButton
      icon={{ fontIconName: 'times', weight: 300 }}
      size={18}
      tintColor={colors.authTextColor}
      pressHandler={onPress}
      accessibilityLabel={t('common:close')}
      hitSlop={20}
      touchableStyle={[styles.close, { backgroundColor: shadeColor(colors.authTextColor, 0.2) }, style]}
    />
  );
};

/** The login's screens, with the one that shows the site's legal pages. */
const buildRoutes = () => {
  const { buildAuthStackScreens, screens } = getFeatures();
  // A link in a legal page opens the next page by the usual name.
  const page = { screen: screens.PageScreen! };
  const routes: Routes = { ...buildAuthStackScreens(), UserAgreementScreen: page, PageScreen: page };
  return screensWithActiveCallBacks(configureRouteMap(getExternalCodeSetup(), 'Auth')(routes) as Routes);
};

/** The login opens other screens for members than for guests: whoever came through this sheet gets their place back. */
const useReturn = (hideModal: () => void) => {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  const isLoggedIn = useAppSelector(({ auth }) => auth.isLoggedIn);
  const [wasLoggedIn] = useState(isLoggedIn);
  const [place] = useState(() => getNavigationService().getCurrentRoute());
  useEffect(() => {
    if (!isLoggedIn) return;
    hideModal();
    if (wasLoggedIn || !place) return;
    // Tabs, and what the More menu opens, are named after the tab's position, and members have other tabs.
    const { name, params } = place;
    const { item } = (params ?? {}) as { item?: MenuItem };
    const position = readMenu(store.getState().menuSettings.menu).tabbar.findIndex(({ id }) => id === item?.id);
    const target = isMainNavigator(place)
      ? { name: name.replace(/\d+$/, String(position)) }
      : { name: pushedRouteName(name), params };
    getNavigationService().navigate({ ...target, name: unlistedRoute(target.name), waitForNavigator: true });
    const reload = reloadPlace(place);
    if (reload) dispatch(reload);
  }, [isLoggedIn, wasLoggedIn, place, hideModal, dispatch, store]);
};

/** Android's back button leads from screen to screen before it closes the sheet. */
const useBackButton = () => {
  const container = useNavigationContainerRef();
  const [canGoBack, setCanGoBack] = useState(false);
  const isAside = use(AsideContext);
  useEffect(() => {
    if (!canGoBack || isAside) return undefined;
    return onBackPress(() => {
      container.goBack();
      return true;
    });
  }, [canGoBack, isAside, container]);
  return { ref: container, onStateChange: () => setCanGoBack(container.canGoBack()) };
};

/** Links in mails lead to screens of the login. A guest's sheet is the one that they then see. */
const useLinks = (container: ReturnType<typeof useNavigationContainerRef>) => {
  const store = useStore<RootState>();
  const [isReady, setReady] = useState(false);
  useEffect(() => {
    if (!isReady) return undefined;
    return accountLinks.add((url) =>
      authDeeplinkNavigate(url, container, { whenToBuyOnRegister: selectRegisterFlow(store.getState()) }),
    );
  }, [isReady, container, store]);
  // Whoever closes the login doesn't want to see any more what it was for.
  useEffect(
    () => () => {
      if (!store.getState().auth.isLoggedIn && getWaitingLink()?.until === 'login') setWaitingLink(undefined);
    },
    [store],
  );
  return { onReady: () => setReady(true) };
};

/** The whole login, from the first screen to the last, inside a sheet over what a guest was looking at. */
export const AuthModal = ({ modal }: { modal: object }) => {
  const sheet = modal as Sheet;
  const { top } = useSafeAreaInsets();
  const { colors } = useTheme();
  const [noAuthScreens] = useState(buildRoutes);
  const container = useBackButton();
  const links = useLinks(container.ref);
  useReturn(sheet.hideModal);

  const authModal = useMemo(
    () => ({
      ...sheet,
      adjustToContentHeight: false,
      // For the screens of custom code; the app's own measure the room themselves.
      bottomPaddingFix: isIos ? BARHEIGHT + 16 : 2 * NAV_HEIGHT + BARHEIGHT + 16,
      closeButtonTopOffset: 12,
      renderCloseButton: (style?: StyleProp<ViewStyle>) => <CloseButton onPress={sheet.hideModal} style={style} />,
    }),
    [sheet],
  );
  const theme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, background: colors.authBg ?? colors.bodyBg } };
  return (
    <View style={{ height: DEVICE_HEIGHT - top }}>
      <LiveScreenProps namespace="login" authModal={authModal}>
        <PortalHost>
          <NavigationIndependentTree>
            <NavigationContainer {...container} {...links} theme={theme} documentTitle={{ enabled: false }}>
              <NoAuthStackNavigator
                noAuthScreens={noAuthScreens}
                options={{ initialRouteName: 'LoginScreen', headerShown: false }}
              />
            </NavigationContainer>
          </NavigationIndependentTree>
        </PortalHost>
      </LiveScreenProps>
    </View>
  );
};

const styles = StyleSheet.create({
  close: {
    position: 'absolute',
    top: 20,
    end: 18,
    zIndex: 10,
    width: 30,
    height: 30,
    borderRadius: 15,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
