/*
 * Turns a menu item into the options of one bottom tab. `tabButtonOptions` binds the item into
 * three render functions; the navigator calls them with the focus state and the bar's tint. Label
 * and icon are first built in their default form, then handed to the external code setup, and what
 * that returns is drawn. Without an item the tab has no icon and an empty label.
 */
import type { BottomTabBarButtonProps } from '@react-navigation/bottom-tabs';
import { Pressable, StyleSheet, Text } from 'react-native';
import type { MenuItem } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { Icon } from '@/ui/icons';
import { FontWeights, textRTLStyleFix, useTheme } from '@/ui/theme';
import { hasUnreadCount, useUnreadText } from '@/ui/tabBar/unread';
import { isMenuIconTinted, menuIconSource } from './menuIcon';
import { TabBarIcon } from './TabBarIcon';

interface ButtonProps extends BottomTabBarButtonProps {
  item?: MenuItem;
}

/**
 * `href` and `ref` are taken out so that they don't reach the Pressable. The unread hook runs on
 * every render, with undefined for items that have no count, because hooks may not be called
 * conditionally.
 */
export const TabButton = ({ item, style, children, href: _href, ref: _ref, ...props }: ButtonProps) => (
  <Pressable
    {...props}
    aria-valuetext={useUnreadText(hasUnreadCount(item?.object) ? item.object : undefined)}
    hitSlop={{ top: 5, bottom: 5 }}
    style={[style, styles.button]}
  >
    {children}
  </Pressable>
);

interface TabProps {
  item?: MenuItem;
  focused: boolean;
  /** The bar's tint: of the active tab, or of the others. */
  color: string;
}

const Label = ({ item, focused, color }: TabProps) => {
  const { global } = useTheme();
  // An item's own icon colour applies while its tab is not focused: with '#888' there and a tint
  // of '#00f', the label is '#888' at rest and '#00f' when focused. Later entries win over earlier
  // ones.
  const textStyle = [
    global.menuLabelStyle,
    styles.label,
    { color: (!focused && item?.icon?.color) || color },
    textRTLStyleFix(),
  ];
  const label = (
    <Text numberOfLines={1} ellipsizeMode="tail" allowFontScaling={false} style={textStyle}>
      {item?.label}
    </Text>
  );
  return getExternalCodeSetup().navigationApi.bottomTabBarLabel(label, { props: { item, focused, color }, textStyle });
};

const TabIcon = ({ item, focused, color }: TabProps) => {
  const { colors, calcFontSize } = useTheme();
  // Comes after the theme hook, so that the order of hooks stays the same with or without an item.
  if (!item) return null;
  const icon = item.icon ?? {};
  const source = menuIconSource(icon, focused);
  // Follows the label's colour rule, but for tinted icons alone; others get undefined.
  const tintColor = isMenuIconTinted(icon) ? (!focused && icon.color) || color : undefined;
  const look = { icon: source, tintColor, foregroundColor: icon.fg_color, styles: styles.icon };
  // `useUnreadCount` sits inside TabBarIcon, so it runs just for items that have a count.
  const drawn = hasUnreadCount(item.object) ? (
    <TabBarIcon
      {...look}
      type={item.object}
      calcFontSize={calcFontSize}
      bottomTabsBg={colors.bottomTabsBg}
      warningColor={colors.warningColor}
    />
  ) : (
    <Icon {...look} />
  );
  return getExternalCodeSetup().navigationApi.bottomTabBarIcon(drawn, { item, focused, color });
};

/** How one tab of the site's menu looks in the bar. */
export const tabButtonOptions = (item?: MenuItem) => ({
  tabBarAccessibilityLabel: item?.label,
  // On tablets too, where the labels would else stand beside the icons.
  tabBarLabelPosition: 'below-icon' as const,
  tabBarItemStyle: styles.tab,
  tabBarIconStyle: styles.icon,
  // These return elements instead of calling the components as functions, so the hooks inside
  // belong to components of their own.
  tabBarButton: (props: BottomTabBarButtonProps) => <TabButton {...props} item={item} />,
  tabBarLabel: (look: Omit<TabProps, 'item'>) => <Label {...look} item={item} />,
  tabBarIcon: (look: Omit<TabProps, 'item'>) => <TabIcon {...look} item={item} />,
});

const styles = StyleSheet.create({
  tab: { justifyContent: 'center' },
  button: { maxHeight: 40, padding: 0, alignItems: 'center', justifyContent: 'center' },
  label: {
    fontWeight: FontWeights.medium,
    textAlign: 'center',
    alignSelf: 'stretch',
    marginHorizontal: 5,
    marginTop: 2,
    flexShrink: 0,
  },
  icon: { width: 25, height: 25 },
});
