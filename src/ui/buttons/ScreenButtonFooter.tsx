import { BottomTabBarHeightContext } from '@react-navigation/bottom-tabs';
import { use } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { isIos } from '@/platform/os';
import { AppButton } from '@/ui/buttons';
import { correctBottomSafeArea, type GlobalStyles, type ThemeColors } from '@/ui/theme';

interface Props {
  label: string;
  onPress: () => unknown;
  disabled?: boolean;
  /** Shows that what the button began still goes on. */
  loading?: boolean;
  colors: ThemeColors;
  global: GlobalStyles;
}

/** A bar at the bottom of a screen with the one thing to do there. */
export const ScreenButtonFooter = ({ colors, global, disabled, ...button }: Props) => {
  const { bottom } = useSafeAreaInsets();
  const tabBarHeight = use(BottomTabBarHeightContext);
  // On iOS the tab bar lies over the screen, unless that ends above it.
  const covered = isIos ? (tabBarHeight ?? 0) : 0;
  const safeArea = tabBarHeight === undefined ? correctBottomSafeArea(bottom) : 0;
  return (
    <View
      style={[
        styles.bar,
        {
          borderTopColor: colors.borderColor,
          paddingBottom: Math.max(16, safeArea) + covered,
        },
      ]}
    >
      <AppButton
        {...button}
        global={global}
        disabled={disabled}
        style={[styles.button, disabled && styles.disabled]}
        labelStyle={[global.buttonLabel, { color: colors.primaryButtonColor }]}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  bar: { borderTopWidth: 0.5, padding: 16 },
  button: { width: '100%', minHeight: 46, borderRadius: 12 },
  disabled: { opacity: 0.5 },
});
