/*
 * Shows the code screen and ties it to an Activation, which holds its state and makes its
 * requests. The route's params fill that object once; from then on the screen redraws from
 * activation.shown and hands the finished code or the press of the button back to it. Mounting
 * starts the background logins and unmounting ends them. For an account that is paid for, the
 * screen's own way back and the phone's back button both lead to the login.
 */
import { StackActions } from '@react-navigation/native';
import { useCallback, useEffect, useState, useSyncExternalStore } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'react-redux';
import { useTranslation } from '@/i18n';
import { getParam, useScreenProps, type ScreenInputs } from '@/navigation';
import { onBackPress } from '@/platform/backButton';
import type { StoreAccess } from '@/store/effects';
import { AppButton } from '@/ui/buttons';
import { getProblemColor } from '@/ui/formFields';
import { correctBottomSafeArea } from '@/ui/theme';
import { useKeyboard } from '@/ui/device/useKeyboard';
import { AuthScreen } from '../../components/AuthScreen';
import { Activation } from '../Activation';
import { CodeInput } from '../CodeInput';

/**
 * A missing param becomes an empty string, and an empty password keeps the activation from trying
 * logins by itself.
 */
const textParam = (name: 'email' | 'password' | 'code', route: ScreenInputs<'CodeVerificationScreen'>['route']) =>
  String(getParam(name, route) ?? '');

/** Whoever has paid for their account goes to the login instead of back to the purchase. */
const useWayBack = ({ navigation, route }: ScreenInputs<'CodeVerificationScreen'>) => {
  const isPaid = getParam('fromPurchase', route) === true;
  const goToLogin = useCallback(() => {
    // The social login may be the first screen.
    navigation.dispatch(StackActions.popToTop());
    // Comes after popToTop: the other way round, the pop would take the login off again.
    navigation.navigate('LoginScreen');
  }, [navigation]);
  useEffect(() => {
    if (!isPaid) return undefined;
    return onBackPress(() => {
      // The handler stays registered while another screen lies over this one. It then returns
      // false, which leaves the press to others.
      const isSeen = navigation.isFocused();
      if (isSeen) goToLogin();
      return isSeen;
    });
  }, [navigation, isPaid, goToLogin]);
  return isPaid ? goToLogin : undefined;
};

/** Takes the code that the site has sent to a new member. */
const CodeVerificationScreen = ({ navigation, route }: ScreenInputs<'CodeVerificationScreen'>) => {
  const { global, colors, calcFontSize, authModal } = useScreenProps(['global', 'colors', 'calcFontSize', 'authModal']);
  const { t } = useTranslation('verification');
  const store = useStore() as unknown as StoreAccess;
  // Made once, so that a redraw keeps the same object with its listeners, its interval and a code
  // already granted. Later changes of the params don't reach it; a link opened meanwhile does,
  // through start.
  const [activation] = useState(() => {
    const [email, password, code] = (['email', 'password', 'code'] as const).map((name) => textParam(name, route));
    return new Activation(store, t, { email: email!, code: code! }, password);
  });
  // The activation replaces shown at each change and keeps the same object in between, by which
  // React tells whether to redraw.
  const { email, code, submitting, problem } = useSyncExternalStore(activation.subscribe, () => activation.shown);
  // What start returns is the effect's cleanup: it stops the interval, cancels pending requests
  // and keeps a late failure from raising an alert.
  useEffect(() => activation.start(), [activation]);

  const setGestureCloseEnabled = authModal?.setGestureCloseEnabled;
  useEffect(() => {
    // Only a modal brings this function. Its closing gesture is off while the screen is mounted
    // and is switched on afterwards, whatever it was before.
    setGestureCloseEnabled?.(false);
    return () => setGestureCloseEnabled?.(true);
  }, [setGestureCloseEnabled]);

  const { keyboardShown: footerVisible } = useKeyboard();
  const { bottom } = useSafeAreaInsets();
  const color = colors.regTextColor;
  return (
    <AuthScreen look="reg" navigation={navigation} onBack={useWayBack({ navigation, route })}>
      <Text role="heading" style={[global.appHeaderTitle, styles.title, { color, fontSize: calcFontSize(24) }]}>
        {t('verification:confirmationTitle')}
      </Text>
      <Text style={[global.text, styles.message, { color }]}>
        {t('verification:confirmationMessage')} <Text style={styles.email}>{email}</Text>
      </Text>
      <CodeInput label={t('verification:confirmationTitle')} code={code} onFinish={activation._onFinishCheckingCode} />
      <Text role="alert" style={[global.text, styles.problem, { color: getProblemColor(color) }]}>
        {problem}
      </Text>
      <AppButton
        global={global}
        label={t('verification:submit')}
        labelStyle={global.regButtonLabel}
        style={global.regButtonContainer}
        loading={submitting}
        spinnerColor={colors.regButtonTextColor}
        onPress={activation._submitCode}
      />
      {authModal && footerVisible && <View style={{ height: correctBottomSafeArea(bottom) }} />}
    </AuthScreen>
  );
};
export default CodeVerificationScreen;

const styles = StyleSheet.create({
  title: { marginTop: 24, textAlign: 'center' },
  message: { marginTop: 12, marginBottom: 32, textAlign: 'center' },
  email: { fontWeight: '600' },
  problem: { minHeight: 20, marginTop: 12, marginBottom: 20, textAlign: 'center', fontSize: 13 },
});
