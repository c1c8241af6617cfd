import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useScreenProps, type ScreenInputs } from '@/navigation';
import { AppButton } from '@/ui/buttons';
import { AuthScreen, useBottomPadding } from '../components/AuthScreen';

interface Props extends Pick<ScreenInputs, 'navigation'> {
  title: string;
  submitLabel: string;
  isFetching: boolean;
  disabled?: boolean;
  onSubmit: () => void;
  children: ReactNode;
}

/** A form with one field, and its button within reach of the thumb. */
export const PasswordScreen = ({ navigation, title, children, ...button }: Props) => {
  const { global, colors, calcFontSize } = useScreenProps(['global', 'colors', 'calcFontSize']);
  const heading = { color: colors.authTextColor, fontSize: calcFontSize(24) };
  return (
    <AuthScreen
      navigation={navigation}
      inset={20}
      footer={
        <View style={[styles.footer, { paddingBottom: useBottomPadding() }]}>
          <AppButton
            global={global}
            label={button.submitLabel}
            labelStyle={global.authButtonLabel}
            style={[global.authButtonContainer, button.disabled && styles.disabled]}
            disabled={button.disabled}
            loading={button.isFetching}
            onPress={button.onSubmit}
          />
        </View>
      }
    >
      <Text role="heading" style={[global.appHeaderTitle, styles.title, heading]}>
        {title}
      </Text>
      {children}
    </AuthScreen>
  );
};

const styles = StyleSheet.create({
  title: { marginTop: 24, marginBottom: 12, marginHorizontal: 0 },
  footer: { paddingTop: 12, paddingHorizontal: 20 },
  disabled: { opacity: 0.5 },
});
