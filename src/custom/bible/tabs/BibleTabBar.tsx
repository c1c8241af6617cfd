/*
 * Draws the row of tabs under the Bible screens, one pressable cell for each route in the
 * navigator's state, and reports its laid-out height back to the navigator. withBarHeight
 * announces the same height beforehand through the settings, so both sides rest on the two
 * constants below. The menu item that gives a cell its label and icon travels in the route's
 * params.
 */
import { BottomTabBarHeightCallbackContext, type BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { use } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import {
  correctBottomSafeArea,
  FontWeights,
  isIos,
  isTabletOrIPad,
  textRTLStyleFix,
  useKeyboard,
  withGlobalStyles,
  type MenuItem,
  type ThemeRecord,
} from '@/kit';
import { BibleTabIcon } from './BibleTabIcon';

/**
 * A cell is 40 high with a margin of 33 under it, so the bar measures 73, the sum that
 * withBarHeight announces. Change the numbers here, not in the styles, or the announced and the
 * measured height drift apart.
 */
const CELL = 40;
const BELOW = 33;

/** Tells the navigator the bar's height before it is measured, so that the first screen keeps clear of it too. */
export const withBarHeight = (settings: Record<string, any>) => ({
  ...settings,
  tabBarOptions: { ...settings.tabBarOptions, tabBarStyle: { height: CELL + BELOW } },
});

type Props = BottomTabBarProps & Pick<ThemeRecord, 'global' | 'colors'>;

function Bar({ state, descriptors, navigation, insets, global, colors }: Props) {
  // Undefined outside a tab navigator, hence the optional call in onLayout.
  const reportHeight = use(BottomTabBarHeightCallbackContext);
  // On Android the bar would ride on top of the keyboard.
  if (useKeyboard().keyboardShown && !isIos) return null;

  // On tablets the label moves up by a fifth of the corrected inset: 20 gives -4.
  const marginTop = isTabletOrIPad() ? -correctBottomSafeArea(insets.bottom) / 5 : 2;
  const labelStyle = [
    global.menuLabelStyle,
    styles.label,
    textRTLStyleFix(),
    { marginTop, color: colors.primaryButtonColor },
  ];
  return (
    <View
      role="tablist"
      onLayout={({ nativeEvent }) => reportHeight?.(nativeEvent.layout.height)}
      style={[styles.bar, isIos && styles.floating, { backgroundColor: colors.primaryColor }]}
    >
      {state.routes.map(({ key, name, params }, index) => {
        // Without an item the cell keeps its place and still navigates, but has neither label nor
        // icon.
        const { item }: { item?: MenuItem } = params ?? {};
        const focused = index === state.index;
        const press = () => {
          // The event goes out for the focused tab too, so that listeners hear a repeated press. A
          // listener can also prevent the navigation. The merge keeps the params that the route
          // already has, and with them its menu item.
          const { defaultPrevented } = navigation.emit({ type: 'tabPress', target: key, canPreventDefault: true });
          if (!focused && !defaultPrevented) navigation.navigate(name, undefined, { merge: true });
        };
        return (
          <Pressable
            key={key}
            role="tab"
            aria-label={item?.label}
            aria-selected={focused}
            hitSlop={{ bottom: 8 }}
            onPress={press}
            style={styles.cell}
          >
            <View style={styles.iconArea}>
              <BibleTabIcon focused={focused} item={item} colors={colors} options={descriptors[key]?.options ?? {}} />
            </View>
            <Text numberOfLines={1} ellipsizeMode="tail" allowFontScaling={false} style={labelStyle}>
              {item?.label}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

export const BibleTabBar = withGlobalStyles(Bar);

const styles = StyleSheet.create({
  bar: { flexDirection: 'row' },
  // Screens on iOS leave room for a bar that lies over them.
  floating: { position: 'absolute', start: 0, end: 0, bottom: 0 },
  cell: { flex: 1, height: CELL, marginBottom: BELOW, alignItems: 'center', justifyContent: 'center' },
  iconArea: { height: 30, alignItems: 'center', justifyContent: 'center' },
  label: {
    alignSelf: 'stretch',
    flexShrink: 0,
    marginHorizontal: 5,
    textAlign: 'center',
    fontWeight: FontWeights.medium,
    opacity: 1,
  },
});
