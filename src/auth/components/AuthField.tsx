/*
 * Dresses `FloatingLabelInput` for the login pages as a filled box with a thin border, its label
 * standing still as a placeholder. The defaults come before the caller's props, so a caller can
 * replace them, while both styles are merged with the caller's last.
 */
import { StyleSheet } from 'react-native';
import { isColorDark } from '@/lib/colors';
import { getAuthFormTheme } from '@/ui/forms';
import { useTheme } from '@/ui/theme';
import { FloatingLabelInput, type FloatingLabelInputProps } from './FloatingLabelInput';

/** A text field in the colours of the login. */
export const AuthField = ({ inputWrapStyle, style, ...field }: FloatingLabelInputProps) => {
  // Without an `authBg` the page counts as white. An undefined `errorColor` leaves the error text
  // in the theme's `invalidField` style.
  const { colors } = useTheme();
  const theme = getAuthFormTheme(colors);
  return (
    <FloatingLabelInput
      autoCapitalize="none"
      autoCorrect={false}
      disableLabelAnimation
      tintColor={theme.inactiveTint}
      placeholderTextColor={theme.placeholderColor}
      // Red can't be read on a dark page.
      errorColor={isColorDark(colors.authBg ?? '#fff') ? '#ffb4ab' : undefined}
      {...field}
      inputWrapStyle={[
        styles.field,
        { backgroundColor: theme.backgroundColor, borderColor: theme.borderColor },
        inputWrapStyle,
      ]}
      style={[{ color: theme.textColor }, style]}
    />
  );
};

const styles = StyleSheet.create({
  field: { paddingStart: 14, borderRadius: 12, borderWidth: StyleSheet.hairlineWidth },
});
