/*
 * Lays out a password form: a heading and the given field in the scrolling part, the submit button
 * in the footer. It holds neither the typed value nor the request; the caller passes both in and
 * is told of a press through `onSubmit`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useScreenProps, type ScreenInputs } from '@/navigation';
import { AuthScreen } from '../components/AuthScreen';
import { FooterButton } from '../components/FooterButton';

interface Props extends Pick<ScreenInputs, 'navigation'> {
  title: string;
  submitLabel: string;
  isFetching: boolean;
  disabled?: boolean;
  onSubmit: () => void;
  children: ReactNode;
}

/**
 * Given to the screen and to the footer alike, so that field and button keep the same side
 * margins.
 */
const INSET = 20;

/** A form with one field and its button. */
export const PasswordScreen = ({ navigation, title, children, ...button }: Props) => {
  const { global, colors, calcFontSize } = useScreenProps(['global', 'colors', 'calcFontSize']);
  // Comes last in the heading's styles, so its colour and size win over the shared title style.
  const heading = { color: colors.authTextColor, fontSize: calcFontSize(24) };
  return (
    <AuthScreen
      navigation={navigation}
      inset={INSET}
      footer={
        <FooterButton
          inset={INSET}
          label={button.submitLabel}
          disabled={button.disabled}
          loading={button.isFetching}
          onPress={button.onSubmit}
        />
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
});
