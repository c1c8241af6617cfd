import type { BottomTabNavigationOptions } from '@react-navigation/bottom-tabs';
import { StyleSheet } from 'react-native';
import {
  getColorBrightness,
  hasUnreadCount,
  Icon,
  isMenuIconTinted,
  menuIconSource,
  shadeColor,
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

/** The least difference in brightness, of 255, at which an icon can be made out on the bar. */
const LEAST_CONTRAST = 50;

/** Many sites tint the active tab in their primary colour, which this bar has itself. Then the labels' colour serves. */
function tintOf({ focused, item, colors, options }: Props) {
  const wanted = focused ? (options.tabBarActiveTintColor ?? colors.bottomTabsActiveColor) : item?.icon?.color;
  const contrast = Math.abs(getColorBrightness(wanted) - getColorBrightness(colors.primaryColor));
  if (wanted && contrast >= LEAST_CONTRAST) return wanted;
  return focused ? colors.primaryButtonColor : shadeColor(colors.primaryButtonColor, 0.75);
}

export function BibleTabIcon(props: Props) {
  const { focused, item, colors } = props;
  const { calcFontSize } = useScreenProps(['calcFontSize']);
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
