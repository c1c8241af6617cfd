/*
 * Lets a member choose a new password with the `key` and `login` from the link that opened the
 * screen. `submit` sends them with the password, the epic reports through the `resetPassword`
 * state, and an effect tells the outcome once fetching has ended. Success and a useless link both
 * lead away from the screen when the alert is confirmed; after other failures the form stays, with
 * its text, for another try.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { useTranslation } from '@/i18n';
import { getParam, useScreenProps, type ScreenInputs } from '@/navigation';
import { alert } from '@/platform/alert';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AuthField } from '../../components/AuthField';
import type { FloatingLabelInputHandle } from '../../components/FloatingLabelInput';
import { useToolName } from '../../components/useToolName';
import { PasswordScreen } from '../PasswordScreen';
import { resetPasswordExit, resetPasswordRequested } from '../resetPassword';

/**
 * The inner `as const` keeps the four keys as literal types, from `resetPassword:instructions1` to
 * `resetPassword:instructions4`, instead of plain strings.
 */
const advice = ([1, 2, 3, 4] as const).map((number) => `resetPassword:instructions${number}` as const);

/** Opens from the link in the site's e-mail, which proves who may set the new password. */
const ResetPasswordScreen = ({ navigation, route }: ScreenInputs<'ResetPasswordScreen'>) => {
  const { t } = useTranslation('resetPassword');
  const { global } = useScreenProps(['global']);
  const { errorMessage, errorCode, isFetching, success } = useAppSelector((state) => state.resetPassword);
  const dispatch = useDispatch();
  const [password, setPassword] = useState('');
  /** What was wrong with the last one says nothing of another one. */
  const [sent, setSent] = useState<string>();
  const toolName = useToolName('reset_password_input', t('resetPassword:password'));
  const input = useRef<FloatingLabelInputHandle>(null);

  // No password will ever do for a link that has been used or is too old.
  const isLinkUseless = errorCode === 'invalid_password_reset_key';
  const tellOutcome = useEffectEvent(() => {
    // A link can open this screen with nothing beneath it, and `goBack` would then have nowhere to
    // go.
    const leave = () => (navigation.canGoBack() ? navigation.goBack() : navigation.navigate('Auth'));
    if (errorMessage) {
      const ok = { text: t('resetPassword:failModalOk'), onPress: isLinkUseless ? leave : undefined };
      alert(t('resetPassword:failModalTitle'), errorMessage, [ok]);
    }
    if (success) {
      const ok = { text: t('resetPassword:successModalOk'), onPress: leave };
      alert(t('resetPassword:successModalTitle'), t('resetPassword:successModalText'), [ok]);
    }
  });
  // `success` need not be a dependency, since it arrives in the same update that ends fetching. On
  // a refusal `isFetching` goes from true to false as `errorMessage` goes from null to the text,
  // which gives one run and one alert. The run on mount tells nothing while the state is at its
  // start.
  useEffect(() => {
    if (!isFetching) tellOutcome();
  }, [isFetching, errorMessage]);
  // Clears the outcome on unmount, so that the next opening doesn't announce it again.
  // `resetPasswordEpic` also counts this action as leaving.
  useEffect(() => () => void dispatch(resetPasswordExit()), [dispatch]);

  const submit = () => {
    // The link serves once: a second request would be refused, and its alert would belie the first one's success.
    if (!password || isFetching) return;
    input.current?.blur();
    setSent(password);
    const link = { key: getParam('key', route), login: getParam('login', route) };
    // There is one field, so the confirmation repeats it. The password isn't trimmed, as blanks
    // may be part of it.
    dispatch(resetPasswordRequested({ password, confirm_password: password, ...link }));
  };
  return (
    <PasswordScreen
      navigation={navigation}
      title={t('resetPassword:pageTitle')}
      submitLabel={t('resetPassword:submit')}
      disabled={!password}
      isFetching={isFetching}
      onSubmit={submit}
    >
      <Text style={[global.resetPasswordInputLabel, styles.label]}>{t('resetPassword:passwordLabel')}</Text>
      <AuthField
        ref={input}
        {...toolName}
        placeholder={t('resetPassword:password')}
        value={password}
        onChangeText={setPassword}
        error={sent === password && !isLinkUseless ? errorMessage : null}
        secureTextEntry
        secureToggle
        autoComplete="new-password"
        textContentType="newPassword"
        returnKeyType="done"
        onSubmitEditing={submit}
      />
      <Text style={[global.resetPasswordInstructions, styles.advice]}>{t('resetPassword:instructions')}</Text>
      <View style={styles.list}>
        {advice.map((key) => (
          <Text key={key} style={global.resetPasswordInstructionsSteps}>
            {`•  ${t(key)}`}
          </Text>
        ))}
      </View>
    </PasswordScreen>
  );
};
export default ResetPasswordScreen;

const styles = StyleSheet.create({
  label: { marginTop: 12 },
  advice: { marginTop: 16, textAlign: 'left' },
  list: { marginTop: 12, gap: 6 },
});
