/*
 * Draws the header button that opens the side drawer, with a count of unread notifications at its
 * corner. `DrawerButton` decides whether there is a button at all and gathers its inputs;
 * `HookComponent` then gets the built-in button together with the one that custom code may bring.
 * Both are offered the same props.
 */
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { StyleSheet, TouchableOpacity } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { t } from '@/i18n';
import { useAppSelector } from '@/store/react/useAppSelector';
import { Icon } from '@/ui/icons';
import type { ThemeColors } from '@/ui/theme';
import { useUnreadCount, useUnreadText } from '@/ui/tabBar/unread';
import { CornerCount } from '../tabs/TabBarIcon';

interface Props {
  navigation: NavigationProp<ParamListBase> & { openDrawer?: () => void };
  colors: ThemeColors;
  iconColor?: string;
}

/**
 * The number at the corner comes in as a prop, while the text for screen readers is read from the
 * unread state here. Without an `iconColor` the theme's header colour is used.
 */
const BuiltInButton = ({ navigation, colors, iconColor, ...props }: Props & { newNotificationsCount: number }) => (
  <TouchableOpacity
    activeOpacity={1}
    accessibilityRole="button"
    accessibilityLabel={t('drawer:yourSites')}
    aria-valuetext={useUnreadText('notifications')}
    onPress={navigation.openDrawer}
    style={styles.button}
  >
    <Icon fontIconName="list" weight={400} size={24} tintColor={iconColor ?? colors.headerIconColor} />
    <CornerCount
      count={props.newNotificationsCount}
      ringColor={colors.bodyFrontBg}
      ringWidth={2}
      color={colors.warningColor}
      style={styles.count}
    />
  </TouchableOpacity>
);

/** Opens the side drawer where there is one, and counts the unread notifications. */
export const DrawerButton = (props: Props) => {
  const online = useAppSelector((state) => state.network.online);
  const newNotificationsCount = useUnreadCount('notifications');
  // Must stay below the hooks: React needs the same hooks in each render, also when the connection
  // comes and goes.
  if (!online || !props.navigation.openDrawer) return null;
  return (
    <HookComponent
      {...props}
      online={online}
      newNotificationsCount={newNotificationsCount}
      Default={BuiltInButton}
      Custom={getExternalCodeSetup().screenHooksApi.DrawerButtonComponent}
    />
  );
};

const styles = StyleSheet.create({
  button: { padding: 10 },
  count: { top: 1, left: 1 },
});
