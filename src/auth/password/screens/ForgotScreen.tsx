/*
 * Takes an e-mail address, asks the site for a reset link and tells the outcome in an alert.
 * `submit` dispatches the request, the `forgot` state comes back through the store, and an effect
 * hands the changed state to `tellOutcome`. A failure leaves the form open, while success closes
 * the screen once its alert is confirmed. A blank entry is refused here without a request.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useDispatch } from 'react-redux';
import { useTranslation } from '@/i18n';
import { useScreenProps, type ScreenInputs } from '@/navigation';
import { alert } from '@/platform/alert';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AuthField } from '../../components/AuthField';
import type { FloatingLabelInputHandle } from '../../components/FloatingLabelInput';
import { forgotExit, forgotRequested } from '../forgot';
import { PasswordScreen } from '../PasswordScreen';

/** Has the site send a link with which a member sets a new password. */
const ForgotScreen = ({ navigation }: ScreenInputs) => {
  const { t } = useTranslation('forgot');
  const { global, colors } = useScreenProps(['global', 'colors']);
  const forgot = useAppSelector((state) => state.forgot);
  const dispatch = useDispatch();
  const [email, setEmail] = useState('');
  /** What was wrong with the last address says nothing of another one. */
  const [sent, setSent] = useState<string>();
  const input = useRef<FloatingLabelInputHandle>(null);

  const tellFailure = (message: string) =>
    alert(t('forgot:failModalTitle'), message, [{ text: t('forgot:failModalOk') }]);
  // As an effect event it reads the current `t` and `navigation` without making them reasons for
  // the effect to run, so a new translation function doesn't repeat the alert.
  const tellOutcome = useEffectEvent(({ errorMessage, success }: typeof forgot) => {
    if (errorMessage) tellFailure(errorMessage);
    if (!success) return;
    const leave = { text: t('forgot:successModalOk'), onPress: () => navigation.goBack() };
    alert(t('forgot:successModalTitle'), t('forgot:successModalText'), [leave]);
  });
  // The state found on opening is not this form's outcome, so it is not announced. The comparison
  // is by identity: a new object with the same message is told again.
  const first = useRef(forgot);
  useEffect(() => {
    if (forgot !== first.current) tellOutcome(forgot);
  }, [forgot]);
  useEffect(() => () => void dispatch(forgotExit()), [dispatch]);

  const submit = () => {
    // A second e-mail would make the first one's link useless.
    if (forgot.isFetching) return;
    input.current?.blur();
    // Keeps the text as typed, blanks included, because the field's error depends on comparing it
    // with `email` as it stands. After two blanks are sent the error shows; one more letter hides
    // it, and deleting that letter brings it back.
    setSent(email);
    // Keyboards put a blank behind an address that they suggest.
    if (email.trim()) dispatch(forgotRequested({ email: email.trim() }));
    else tellFailure(t('forgot:empty_username'));
  };
  const error = email.trim() ? forgot.errorMessage : t('forgot:empty_username');
  return (
    <PasswordScreen
      navigation={navigation}
      title={t('forgot:pageTitle')}
      submitLabel={t('forgot:submit')}
      isFetching={forgot.isFetching}
      onSubmit={submit}
    >
      <Text style={[global.text, styles.description, { color: colors.authTextColor }]}>
        {t('forgot:pageDescription')}
      </Text>
      <AuthField
        ref={input}
        icon={{ fontIconName: 'envelope', weight: 300 }}
        placeholder={t('forgot:email')}
        value={email}
        onChangeText={setEmail}
        error={sent === email ? error : null}
        keyboardType="email-address"
        autoComplete="email"
        textContentType="emailAddress"
        returnKeyType="next"
        onSubmitEditing={submit}
      />
    </PasswordScreen>
  );
};
export default ForgotScreen;

const styles = StyleSheet.create({ description: { marginBottom: 24 } });
