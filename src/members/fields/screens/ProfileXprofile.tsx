/*
 * Shows a member's fields below a header card, either as a routed screen or embedded in another
 * one. Props and route parameters are first merged into one route, from which the tab hook works.
 * The member found this way decides whose fields are requested and shown; for the own account that
 * is the user object in the store, if there is one. The edit button appears just for the own
 * account.
 */
import { useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { useDispatch } from 'react-redux';
import { useTranslation } from '@/i18n';
import { openScreen, useDeeplinkClickHandler, type ScreenInputs } from '@/navigation';
import type { ProfileParams } from '@/navigation/routeParams';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AnimatedScreenHeader } from '@/ui/header';
import { NAV_HEIGHT } from '@/ui/theme';
import { useProfileTab } from '../../tabs/useProfileTab';
import { xProfileActions } from '../actions';
import { HeaderButton } from '../HeaderButton';
import { HeaderCard } from '../view/HeaderCard';
import { ViewXprofile } from '../view/ViewXprofile';

/** A screen that embeds this one gives these in place of route parameters. */
interface Props extends ScreenInputs<'ProfileXprofile'> {
  profileUser?: ProfileParams['user'];
  screenTitle?: string;
  hideBackButton?: boolean;
  hideNavigationHeader?: boolean;
  hideEditButton?: boolean;
}

const EDIT_DELAY = 300;
/** Far enough down for the header to show its title and its button. */
const SCROLLED = 100;

/** The tab of a profile that shows the member's fields. */
export default function ProfileXprofile(props: Props) {
  const { navigation, route: given, profileUser, screenTitle, hideBackButton, hideEditButton } = props;
  const { t } = useTranslation();
  const dispatch = useDispatch();
  // Route parameters are spread last and win over the props: with `screenTitle` in both, the
  // parameter is used. The memo keeps the route the same object between renders.
  const route = useMemo(
    () => ({ ...given, params: { user: profileUser, screenTitle, ...given.params } }),
    [given, profileUser, screenTitle],
  );
  const tab = useProfileTab({ navigation, route }, 'profile:filterXprofile');
  const isOwnAccount = route.params.isOwnAccount || tab.isOwnAccount;
  const member = useAppSelector(({ user }) => (isOwnAccount && user.userObject) || tab.user);
  const { attemptDeepLink, loadingDeepLink } = useDeeplinkClickHandler(navigation);
  // It is not tied to the scrolling of the fields here, so the header begins in its scrolled
  // state.
  const scrollY = useSharedValue(SCROLLED);

  const userId = member?.id;
  useEffect(() => {
    // Runs again when another member is shown. Without an id nothing is requested.
    if (userId) dispatch(xProfileActions.loadRequest(userId));
  }, [dispatch, userId]);

  // The screen opens 300 ms after the press, well within the button's debounce of 2000 ms, so a
  // quick second press does not open it twice.
  const edit = () => setTimeout(() => openScreen(navigation, 'EditNavigation'), EDIT_DELAY);
  const headerProps = {
    getHeaderLeft: hideBackButton ? () => null : tab.headerProps.getHeaderLeft,
    alwaysShowHeaderRight: true,
    headerRight: isOwnAccount && !hideEditButton && (
      <HeaderButton label={t('profile:xProfileEdit')} debounce={2000} onPress={edit} />
    ),
  };
  return (
    <View style={styles.screen}>
      {!props.hideNavigationHeader && (
        <AnimatedScreenHeader
          {...{ navigation, headerProps, scrollY }}
          screenTitle={tab.screenTitle}
          loadingDeepLink={Boolean(loadingDeepLink)}
          disableContentAnimation
        />
      )}
      <ViewXprofile userId={userId} attemptDeepLink={attemptDeepLink} contentContainerStyle={styles.content}>
        {member && <HeaderCard member={member} isOwnAccount={isOwnAccount} />}
      </ViewXprofile>
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 }, content: { paddingTop: NAV_HEIGHT + 20 } });
