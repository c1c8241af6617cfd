/*
 * Offers the two ways on from the login form for somebody who does not log in: looking around as a
 * guest, or signing up. `useIsGuestWelcome` decides whether the screen shows the guest link at
 * all, from the menu and settings in the store, the way the screen is shown and the custom code's
 * configuration. The links themselves check none of this and merely navigate, so whoever renders
 * `GuestLink` has to ask the hook first.
 */
import { StyleSheet, Text, TouchableOpacity } from 'react-native';
import { getExternalCodeSetup } from '@/hooks';
import { selectRegisterFlow, signUpRoute, useScreenProps, type ScreenInputs } from '@/navigation';
import { guestLoginIngoreScreens } from '@/navigation/routes';
import { Features, isFeatureEnabled } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import { Icon } from '@/ui/icons';

type Props = Pick<ScreenInputs, 'navigation'>;

const around = 15;

/** Without a tab there is nothing to see, and no way back to the login. */
const hasTabForGuests = ({ menuSettings: { menu } }: RootState) =>
  Array.isArray(menu?.tabbar) && menu.tabbar.some(({ object = '' }) => !guestLoginIngoreScreens.includes(object));

/** Whether somebody may look around without an account. */
export const useIsGuestWelcome = () => {
  // A login shown with `authModal` offers no guest link, whatever the menu holds.
  const { authModal } = useScreenProps(['authModal']);
  // One tab outside the ignored list is enough. A bar with nothing but `messages` gives false, one
  // with `activity` gives true; a missing menu, or a `tabbar` that is no array, gives false as
  // well.
  const isOpen = useAppSelector((state) => hasTabForGuests(state) && !isFeatureEnabled(state)(Features.PRIVATE_APP));
  return isOpen && !authModal && getExternalCodeSetup().configApi.guestLoginEnabled;
};

export const GuestLink = ({ navigation }: Props) => {
  const { t, global, colors } = useScreenProps(['t', 'global', 'colors']);
  const color = colors.authTextColor;
  return (
    <TouchableOpacity
      accessibilityRole="button"
      hitSlop={around}
      onPress={() => navigation.navigate('noAuth')}
      style={[styles.row, styles.guest]}
    >
      <Icon fontIconName="user" weight={300} size={20} tintColor={color} />
      <Text style={[global.text, { color }]}>{t('login:asGuest')}</Text>
      <Icon fontIconName="angle-right" weight={300} size={18} tintColor={color} />
    </TouchableOpacity>
  );
};

export const SignUpLink = ({ navigation }: Props) => {
  const { t, global, colors } = useScreenProps(['t', 'global', 'colors']);
  // While a login is being answered the link takes no presses, so nobody starts signing up halfway
  // through it.
  const isFetching = useAppSelector(({ auth }) => auth.isFetching);
  // The first step differs with the site's register flow, so the route is worked out here and not
  // written into the link.
  const firstStep = signUpRoute(useAppSelector(selectRegisterFlow));
  const color = colors.authTextColor;
  return (
    <TouchableOpacity
      accessibilityRole="button"
      hitSlop={around}
      disabled={isFetching}
      onPress={() => navigation.navigate(firstStep)}
      style={styles.row}
    >
      <Text style={[global.text, { color }]}>
        {t('login:haveAccount')} <Text style={styles.strong}>{t('login:signup')}</Text>
      </Text>
      <Icon fontIconName="angle-right" weight={300} size={18} tintColor={color} />
    </TouchableOpacity>
  );
};

const styles = StyleSheet.create({
  row: { minHeight: 30, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  guest: { marginTop: 30 },
  strong: { fontWeight: '600' },
});
