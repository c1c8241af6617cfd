/*
 * Fills the app with a message when the menu gives no tabs, after a spinner for as long as that
 * menu loads. The avatar in the header opens a sheet with the member's name and the logout button,
 * and both places take the picture from the same user record in the store through avatarOf. Guests
 * get a login button under the message. The screen is given no props, so it reaches the login
 * route through the navigation service and not through a navigation prop.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';
import type { Dispatch } from '@/store/effects';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import { AppButton, CloseButton } from '@/ui/buttons';
import { isColorDark } from '@/lib/colors';
import { titleTrim } from '@/lib/text';
import { FakeHeader } from '@/ui/header/FakeHeader';
import { Icon, IconButton, type IconRecord } from '@/ui/icons';
import { BottomModal } from '@/ui/modals';
import { correctBottomSafeArea } from '@/ui/theme';
import { getFeatures } from '../features';
import { useScreenProps } from '../screens/screenProps';
import { getNavigationService } from '../service';
import { MessageScreen } from './MessageScreen';

/**
 * Taken from RootState, so it follows the shape of the store. The code below reads it with
 * optional chaining, as there may be no user.
 */
type User = RootState['user']['userObject'];

/**
 * Chooses by whether the record has avatar_urls at all, not by which sizes are in it. With only {
 * thumb: 'a.png' } the result is { uri: 'a.png' }; with both sizes, full wins. Both callers repeat
 * the test on avatar_urls to tint the glyph and leave a photo untinted, so a change to the test
 * here has to be made there too.
 */
const avatarOf = (user: User): IconRecord => {
  const { full, thumb } = (user?.avatar_urls ?? {}) as { full?: string; thumb?: string };
  return user?.avatar_urls ? { uri: full || thumb } : { fontIconName: 'user', weight: 300 };
};

/** Who is logged in here, and the way out. */
const ProfileSheet = ({ user, isShown, onClose }: { user: User; isShown: boolean; onClose: () => void }) => {
  // The sheet holds no state of its own: its parent says whether it is shown, and
  // auth.isLoggingOut puts the logout button into its loading state.
  const { t, global, colors, calcFontSize, auth } = useScreenProps();
  const dispatch = useDispatch<Dispatch>();
  const { bottom } = useSafeAreaInsets();
  // Label, icon and spinner share this colour so that they stand out from the button. A dark
  // secondaryButtonBg gets the button's own text colour, a light one the warning colour.
  const color = isColorDark(colors.secondaryButtonBg) ? colors.secondaryButtonColor : colors.warningColor;
  return (
    <BottomModal visible={isShown} onRequestClose={onClose}>
      <View
        style={[
          styles.sheet,
          { backgroundColor: colors.bodyFrontBg, paddingBottom: correctBottomSafeArea(bottom) + 13 },
        ]}
      >
        <View style={styles.sheetHeader}>
          <CloseButton colors={colors} onClose={onClose} />
        </View>
        <Icon
          icon={avatarOf(user)}
          tintColor={user?.avatar_urls ? undefined : colors.primaryColor}
          rtlStyleFix="handled"
          styles={[styles.portrait, { borderColor: colors.borderColor }]}
        />
        <Text style={global.moreName}>{titleTrim(user?.name)}</Text>
        {Boolean(user?.mention_name) && <Text style={global.userHandle}>@{user?.mention_name}</Text>}
        <AppButton
          global={global}
          style={[styles.logout, { backgroundColor: colors.secondaryButtonBg }]}
          labelStyle={{ color, fontSize: calcFontSize(18) }}
          label={t('settings:logout')}
          loading={auth.isLoggingOut}
          spinnerColor={color}
          onPress={() => dispatch(getFeatures().logout())}
        >
          <Icon fontIconName="power-on" weight={400} tintColor={color} size={22} styles={styles.logoutIcon} />
        </AppButton>
      </View>
    </BottomModal>
  );
};

/** The app of a site whose menu has no tabs, or none for guests, who may still log in. */
export const EmptyTabBarScreen = () => {
  const { t, global, colors } = useScreenProps(['t', 'global', 'colors']);
  const isLoggedIn = useAppSelector(({ auth }) => auth.isLoggedIn);
  const { bottom } = useSafeAreaInsets();
  const user = useAppSelector((state) => state.user.userObject);
  const isLoading = useAppSelector((state) => state.menuSettings.menuLoading);
  // Kept here and not in the sheet, because the avatar in the header opens it and the sheet only
  // asks to be closed.
  const [isProfileShown, setIsProfileShown] = useState(false);

  // Must stay below the hooks, since React needs the same hooks to run in each render. While the
  // menu loads it isn't known whether there are tabs, so a message that the app is unavailable
  // would come too early.
  if (isLoading) {
    return (
      <View style={[styles.loading, { backgroundColor: colors.authBg }]}>
        <ActivityIndicator size="small" color={colors.authTextColor} />
      </View>
    );
  }
  // Decides between the texts for somebody who can do something about the menu and those for
  // everybody else. Without a user or permissions the chain gives undefined, which becomes false
  // and leads to the general text.
  const canHelp = Boolean(user?.loggedin_user_permissions?.can_moderate);
  const color = { color: colors.authTextColor };
  // The picture is 32 points wide and hitSlop adds 6 on each side, so a finger has 6 + 32 + 6 = 44
  // points to hit.
  const avatar = (
    <IconButton
      accessibilityLabel={titleTrim(user?.name)}
      icon={avatarOf(user)}
      tintColor={user?.avatar_urls ? undefined : colors.primaryColor}
      rtlStyleFix="handled"
      style={styles.avatarImage}
      touchableStyle={[styles.avatar, { borderColor: colors.borderColor }]}
      hitSlop={6}
      pressHandler={() => setIsProfileShown(true)}
    />
  );
  return (
    <MessageScreen
      backgroundColor={colors.authBg}
      header={<FakeHeader headerRight={avatar} />}
      title={t(canHelp ? 'empty:noTabbarTitleAdmin' : 'empty:appUnavailableTitle')}
      titleStyle={color}
      text={t(canHelp ? 'empty:noTabbarDescAdmin' : 'empty:appUnavailableDesc')}
      textStyle={color}
    >
      <ProfileSheet user={user} isShown={isProfileShown} onClose={() => setIsProfileShown(false)} />
      {!isLoggedIn && (
        <AppButton
          global={global}
          style={[styles.login, { marginBottom: correctBottomSafeArea(bottom) + 24 }]}
          label={t('login:login')}
          onPress={() => getNavigationService().navigate('Auth')}
        />
      )}
    </MessageScreen>
  );
};

/**
 * Pictures are round because the radius is half the size: 16 of 32, and 45 of 90. The automatic
 * top margin takes up the free height and so pushes the sheet and the login button to the bottom.
 * For the login button this works because MessageScreen positions its text absolutely, which
 * leaves the column below the header free.
 */
const styles = StyleSheet.create({
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  avatar: {
    width: 32,
    height: 32,
    padding: 0,
    borderRadius: 16,
    borderWidth: 0.5,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  avatarImage: { width: 32, height: 32 },
  sheet: {
    minHeight: 410,
    borderTopLeftRadius: 12,
    borderTopRightRadius: 12,
    alignItems: 'center',
    gap: 6,
    marginTop: 'auto',
  },
  sheetHeader: {
    height: 64,
    alignSelf: 'stretch',
    alignItems: 'flex-end',
    justifyContent: 'center',
    paddingHorizontal: 17,
  },
  portrait: { width: 90, height: 90, borderRadius: 45, borderWidth: StyleSheet.hairlineWidth },
  login: { marginTop: 'auto', marginHorizontal: 24 },
  logout: { width: 200, minHeight: 42, marginTop: 34 },
  logoutIcon: { marginEnd: 8 },
});
