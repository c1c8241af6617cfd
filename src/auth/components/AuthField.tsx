import { StyleSheet } from 'react-native';
import { isColorDark } from '@/ui/colors';
import { getAuthFormTheme, getRegFormTheme } from '@/ui/forms';
import { useTheme } from '@/ui/theme';
import { FloatingLabelInput, type FloatingLabelInputProps } from './FloatingLabelInput';

interface Props extends FloatingLabelInputProps {
  look?: 'auth' | 'reg';
}

/** A text field in the colours of the login or of the registration. */
export const AuthField = ({ look = 'auth', inputWrapStyle, style, ...field }: Props) => {
  const { colors } = useTheme();
  const theme = (look === 'auth' ? getAuthFormTheme : getRegFormTheme)(colors);
  return (
    <FloatingLabelInput
      autoCapitalize="none"
      autoCorrect={false}
      disableLabelAnimation
      tintColor={theme.inactiveTint}
      placeholderTextColor={theme.placeholderColor}
      // Red can't be read on a dark page.
      errorColor={isColorDark(colors[look === 'auth' ? 'authBg' : 'regBg'] ?? '#fff') ? '#ffb4ab' : undefined}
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
