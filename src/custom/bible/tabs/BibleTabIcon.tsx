/*
 * Draws a menu item's icon for a tab, in a colour that stands out from the bar. The source and
 * tint are worked out once, then go to a plain icon or, for a kind of item with an unread count,
 * to one that also takes the badge's colours and font scaling.
 */
import type { BottomTabNavigationOptions } from '@react-navigation/bottom-tabs';
import { StyleSheet } from 'react-native';
import {
  hasUnreadCount,
  Icon,
  isMenuIconTinted,
  menuIconSource,
  TabBarIcon,
  useScreenProps,
  type MenuItem,
  type ThemeColors,
} from '@/kit';

interface Props {
  focused: boolean;
  item?: MenuItem;
  colors: ThemeColors;
  options: BottomTabNavigationOptions;
}

/** An icon in the bar's own colour, as the active one is on many sites, would vanish. Then the labels' colour serves. */
function tintOf({ focused, item, colors, options }: Props) {
  const tint = focused ? (options.tabBarActiveTintColor ?? colors.bottomTabsActiveColor) : item?.icon?.color;
  // Case doesn't matter, so #FFFFFF matches #ffffff, but notation does: #fff would count as
  // another colour.
  return tint?.toLowerCase() === colors.primaryColor.toLowerCase() ? colors.primaryButtonColor : tint;
}

export function BibleTabIcon(props: Props) {
  const { focused, item, colors } = props;
  const { calcFontSize } = useScreenProps(['calcFontSize']);
  // This return has to stay below the hook, which must run on every render.
  if (!item) return null;
  const icon = item.icon ?? {};
  const look = {
    icon: menuIconSource(icon, focused),
    tintColor: isMenuIconTinted(icon) ? tintOf(props) : undefined,
    foregroundColor: icon.fg_color,
    styles: styles.icon,
  };
  if (!hasUnreadCount(item.object)) return <Icon {...look} />;
  const { bottomTabsBg, warningColor } = colors;
  return (
    <TabBarIcon
      {...look}
      type={item.object}
      calcFontSize={calcFontSize}
      bottomTabsBg={bottomTabsBg}
      warningColor={warningColor}
    />
  );
}

const styles = StyleSheet.create({ icon: { width: 25, height: 25 } });
