/*
 * Lays out three slots in a row, left, title and right, inside an animated outer view. Each slot
 * takes a shared base style first and the caller's after it, so the caller's wins where both set
 * the same thing. The right slot goes through a guest wrapper.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewProps, type ViewStyle } from 'react-native';
import Animated, { type AnimatedProps } from 'react-native-reanimated';
import { GuestAuthWrapper, type GuestAuthWrapperProps } from '../featureParts';
import { useTheme, type GlobalStyles } from '../theme';

export interface FakeHeaderProps {
  global?: GlobalStyles;
  headerLeft?: ReactNode;
  headerTitle?: ReactNode;
  /** Hidden from guests, unless the last input says otherwise. */
  headerRight?: ReactNode;
  /**
   * Spread after the default action "hide", so an `actionOnGuestLogin` given here replaces it.
   */
  headerRightAuthWrapperProps?: GuestAuthWrapperProps;
  headerBgColor?: string;
  /**
   * Goes to the animated outer view and may hold moving values; `innerStyle` goes to the plain row
   * within.
   */
  style?: AnimatedProps<ViewProps>['style'];
  innerStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<ViewStyle>;
  headerLeftStyle?: StyleProp<ViewStyle>;
  headerRightStyle?: StyleProp<ViewStyle>;
}

/** A bar like a navigation header, drawn inside a screen and as wide as that. */
export const FakeHeader = ({ headerLeft, headerTitle, headerRight, headerBgColor, ...look }: FakeHeaderProps) => {
  const theme = useTheme();
  const { global = theme.global } = look;
  // Without a colour the bar is see-through, so a background that `ScrollHeaderBackground` draws
  // behind it stays visible.
  const ground = { backgroundColor: headerBgColor ?? 'transparent' };
  return (
    <Animated.View style={[global.row, global.fakeHeader, ground, styles.bar, look.style]}>
      <View style={[styles.row, look.innerStyle]}>
        <View style={[global.headerButtonLeft, look.headerLeftStyle]}>{headerLeft}</View>
        <View style={[global.headerCustomTitle, look.titleStyle]}>{headerTitle}</View>
        <View style={[global.headerButtonRight, look.headerRightStyle]}>
          <GuestAuthWrapper actionOnGuestLogin="hide" {...look.headerRightAuthWrapperProps}>
            {headerRight}
          </GuestAuthWrapper>
        </View>
      </View>
    </Animated.View>
  );
};

const styles = StyleSheet.create({
  bar: { width: '100%', overflow: 'hidden' },
  row: { flex: 1, alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center' },
});
