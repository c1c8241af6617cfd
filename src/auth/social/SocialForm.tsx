import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useScreenProps, type ScreenInputs } from '@/navigation';
import type { RootState } from '@/store/state';
import { AppButton } from '@/ui/buttons';
import { AuthScreen } from '../components/AuthScreen';
import { useIsWhite } from './useIsWhite';

/** How texts and fields are drawn on the page of the social login. */
export const useSocialLook = () => {
  const { colors } = useScreenProps(['colors']);
  const isWhite = useIsWhite();
  if (isWhite) {
    const faint = 'rgba(255,255,255,0.6)';
    const field = { placeholderTextColor: faint, focusColor: '#ffffff', blurColor: faint, tintColor: '#ffffff' };
    return { color: '#ffffff', field: { ...field, style: { color: '#ffffff' } } };
  }
  const { inputPlaceholderColor, inputFocusBorderColor, inputBorderColor, inputIconColor } = colors.authInputColors;
  return {
    color: colors.authTextColor,
    field: {
      placeholderTextColor: inputPlaceholderColor,
      focusColor: inputFocusBorderColor,
      blurColor: inputBorderColor,
      tintColor: inputIconColor,
      style: { color: colors.textColor },
    },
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
  const isFetching = useSelector(({ auth }: RootState) => auth.isFetching);
  const { color } = useSocialLook();
  return (
    <AuthScreen
      navigation={navigation}
      iconColor={color}
      backgroundColor={colors.primaryColor}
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
        style={{ backgroundColor: colors.primaryButtonBg }}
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
