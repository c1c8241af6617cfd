import { ActivityIndicator, Text } from 'react-native';
import { useDispatch } from 'react-redux';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import type { Dispatch } from '@/store/effects';
import { useAppSelector } from '@/store/react/useAppSelector';
import { backArrow } from '@/ui/buttons/backButton';
import { NAV_HEIGHT } from '@/ui/theme';
import { getFeatures } from '../features';
import type { ScreenInputs } from '../screens/screenOptions';
import { useScreenProps } from '../screens/screenProps';
import { getParam } from '../screens/withNavigation';
import { navigateCommand } from '../service';

/** The way out for somebody who may not enter: back to the login. */
const useLeave = (navigation: ScreenInputs['navigation']) => {
  const dispatch = useDispatch<Dispatch>();
  const isLoggedIn = useAppSelector((state) => state.auth.isLoggedIn);
  const isViewingAs = useAppSelector(({ user }) => Boolean(user.isViewingAsUserId));
  return async () => {
    // It is another member who may not enter: the administrator's own session goes on.
    if (isViewingAs) return dispatch(makeAction(ActionTypes.VIEW_AS_RESTORE_REQUEST));
    if (!isLoggedIn) return navigation.dispatch(navigateCommand({ name: 'Auth' }));
    // The site ends the session first: it asks for the tokens, which the app then forgets whatever the site said.
    const hasEnded = await dispatch(getFeatures().logout()).request;
    if (!hasEnded) dispatch(makeAction(ActionTypes.LOGOUT_SUCCESS));
  };
};

const usePageTitle = (pageId: string | number | undefined) =>
  useAppSelector(({ blockData }) => blockData.cache.get(String(pageId))?.title?.rendered);

/** An app page in place of the app, or one that the gate before restricted content leads to. */
export const AccessPageScreen = ({ navigation, route, ...inputs }: ScreenInputs<'AccessPageScreen'>) => {
  const { global, colors, auth } = useScreenProps(['global', 'colors', 'auth']);
  const restrictPageId = useAppSelector(({ settings }) => settings.settings.access_controls?.app?.restrict_page_id);
  const leave = useLeave(navigation);

  const givenId = getParam('pageId', route);
  const pageId = givenId ?? restrictPageId;
  const title = usePageTitle(pageId);
  const { BlockScreen } = getFeatures().screens;
  const screen = { pageId, screenTitle: title, navigation, route, ...inputs };
  if (!BlockScreen || givenId !== undefined) return BlockScreen && <BlockScreen {...screen} />;

  const headerProps = {
    headerTitle: (
      <Text role="heading" numberOfLines={1} ellipsizeMode="tail" style={global.appHeaderTitle}>
        {title}
      </Text>
    ),
    getHeaderLeft: () =>
      auth.isLoggingOut ? (
        <ActivityIndicator color={colors.headerIconColor} />
      ) : (
        backArrow({ navigation, colors, headerColor: colors.headerIconColor, handlePressParam: leave })
      ),
    alwaysShowHeaderLeft: true,
  };
  return (
    <BlockScreen
      hideMainPageHeader
      disableContentAnimation
      contentInsetTop={NAV_HEIGHT}
      contentOffsetY={-NAV_HEIGHT}
      headerProps={headerProps}
      {...screen}
    />
  );
};
AccessPageScreen.options = { headerShown: false };
