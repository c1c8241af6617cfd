import type { ReactNode } from 'react';
import {
  ActivityIndicator,
  StyleSheet,
  Text,
  View,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { inkOn, isColorDark } from '@/lib/colors';
import { linesOf } from '../react/useHasLargeText';
import { DebouncedTouchable, type DebouncedTouchableProps } from './DebouncedTouchable';
import { useTheme, type GlobalStyles, type ThemeColors } from '../theme';

type Pressed = Pick<
  DebouncedTouchableProps,
  'onPress' | 'debounce' | 'disabled' | 'accessible' | 'accessibilityLabel' | 'testID'
>;

export interface AppButtonProps extends Pressed {
  global?: GlobalStyles;
  style?: StyleProp<ViewStyle>;
  label: string;
  labelStyle?: StyleProp<TextStyle>;
  isSecondary?: boolean;
  /** Shows a spinner; only `disabled` keeps the button from being pressed. */
  loading?: boolean;
  loadingStyle?: StyleProp<ViewStyle>;
  spinnerColor?: string;
  /** Stands before the label. */
  children?: ReactNode;
}

const inkOfButton = (button: StyleProp<ViewStyle>) =>
  inkOn(StyleSheet.flatten(button)?.backgroundColor as string | undefined);

/** The label's colour on a secondary button that deletes something. The warning colour can't be read on a dark one. */
export const warningInkOn = ({ secondaryButtonBg, secondaryButtonColor, warningColor }: ThemeColors) =>
  isColorDark(secondaryButtonBg) ? secondaryButtonColor : warningColor;

/** The app's standard button. */
export const AppButton = ({
  label,
  labelStyle,
  isSecondary,
  loading,
  loadingStyle,
  spinnerColor,
  children,
  style,
  ...pressed
}: AppButtonProps) => {
  const theme = useTheme();
  const { global = theme.global, ...touchable } = pressed;
  const look = [isSecondary ? global.buttonSecondary : global.button, style];
  return (
    // Android's screen reader says "busy" in place of the text, unless that is the button's name.
    <DebouncedTouchable
      accessibilityLabel={loading ? label : undefined}
      {...touchable}
      aria-busy={loading}
      style={look}
    >
      <View style={global.buttonInner}>
        {/* As wide as the spinner, so that the label stays in the middle. */}
        {loading && <View style={styles.spinner} />}
        {children}
        {label ? (
          <Text
            numberOfLines={linesOf(2)}
            style={[
              global.primaryButtonColorText,
              isSecondary ? global.buttonSecondaryLabel : global.primaryButtonColor,
              labelStyle,
            ]}
          >
            {label}
          </Text>
        ) : null}
        {loading && (
          <ActivityIndicator
            size="small"
            color={spinnerColor ?? inkOfButton(look)}
            style={[styles.spinner, loadingStyle]}
          />
        )}
      </View>
    </DebouncedTouchable>
  );
};

const styles = StyleSheet.create({ spinner: { width: 20, height: 20, marginHorizontal: 8 } });
