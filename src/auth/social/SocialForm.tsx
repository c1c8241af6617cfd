/*
 * Lays out the page that asks for what a social login lacks, and gives its text fields matching
 * colours. The form keeps no values: the caller passes the fields as children and sends them in
 * `onSubmit`, while the store tells whether a login is running. Both the page and `useFieldLook`
 * take their colours from `useSocialLook`, so they change together.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { shadeColor } from '@/lib/colors';
import { useScreenProps, type ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AppButton } from '@/ui/buttons';
import { AuthScreen } from '../components/AuthScreen';
import { useSocialLook } from './useSocialLook';

/** How text fields are drawn on the page of the social login. */
export const useFieldLook = () => {
  const { colors } = useScreenProps(['colors']);
  const { isWhite, color, backgroundColor: bodyColor } = useSocialLook();
  if (isWhite) {
    // On a white page one colour does everything: in full for text, focus, icons and errors,
    // shaded by 0.6 for placeholders and for borders without focus.
    const faint = shadeColor(color, 0.6);
    const lines = { placeholderTextColor: faint, focusColor: color, blurColor: faint, tintColor: color };
    return { ...lines, bodyColor, errorColor: color, style: { color } };
  }
  // Otherwise placeholders, borders and icons take the theme's colours for login fields, and only
  // the text, errors and background follow the page.
  const { inputPlaceholderColor, inputFocusBorderColor, inputBorderColor, inputIconColor } = colors.authInputColors;
  return {
    placeholderTextColor: inputPlaceholderColor,
    focusColor: inputFocusBorderColor,
    blurColor: inputBorderColor,
    tintColor: inputIconColor,
    bodyColor,
    errorColor: color,
    style: { color },
  };
};

interface Props extends Pick<ScreenInputs, 'navigation'> {
  title: string;
  description?: string;
  onSubmit: () => void;
  children: ReactNode;
}

/** Asks for what a social login still lacks, and tries it again. */
export const SocialForm = ({ navigation, title, description, onSubmit, children }: Props) => {
  const { t, global, colors } = useScreenProps(['t', 'global', 'colors']);
  // Read from the store and not kept here, so the button stops loading whenever the login ends,
  // whether it succeeds or fails.
  const isFetching = useAppSelector(({ auth }) => auth.isFetching);
  const { color, backgroundColor } = useSocialLook();
  return (
    <AuthScreen
      navigation={navigation}
      iconColor={color}
      backgroundColor={backgroundColor}
      contentStyle={styles.content}
    >
      <Text role="heading" style={[global.appHeaderTitle, styles.title, { color }]}>
        {title}
      </Text>
      {description && <Text style={[global.textAlt, styles.description, { color }]}>{description}</Text>}
      <View style={styles.fields}>{children}</View>
      <AppButton
        global={global}
        label={t('login:login').toUpperCase()}
        // The page often has the button's colour.
        style={{ backgroundColor: colors.primaryButtonBg, borderWidth: 1, borderColor: color }}
        loading={isFetching}
        onPress={onSubmit}
      />
    </AuthScreen>
  );
};

const styles = StyleSheet.create({
  content: { justifyContent: 'center' },
  title: { textAlign: 'center' },
  description: { marginTop: 12, textAlign: 'center' },
  fields: { marginVertical: 24 },
});
