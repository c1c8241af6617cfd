/*
 * Sends the social login that the route brought along once more, this time with the password of
 * the member's account on the site. The outcome comes back through the store: a failure is told in
 * an alert, and a wrong password is marked at the field as well. Leaving the screen while the
 * request runs gives it up.
 */
import { useRef, useState } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { getParam, useScreenProps, type ScreenInputs } from '@/navigation';
import { capitalizeString } from '@/lib/text';
import { useAppSelector } from '@/store/react/useAppSelector';
import { FloatingLabelInput, type FloatingLabelInputHandle } from '../../components/FloatingLabelInput';
import { useAuthFailure, useFailureAlert } from '../../components/useAuthFailure';
import { socialLoginRequested } from '../actions';
import { SocialForm, useFieldLook } from '../SocialForm';
import { useExitOnLeaving } from '../useExitOnLeaving';
import { useSocialLook } from '../useSocialLook';

/**
 * Without "as const" the value 'none' would widen to string, which the input's autoCapitalize
 * doesn't take.
 */
const plain = { autoCapitalize: 'none', autoCorrect: false } as const;

/** Joins the provider's account with the one that the member has on the site. */
const LinkAccountScreen = ({ navigation, route }: ScreenInputs<'LinkAccountScreen'>) => {
  const loginParams = getParam('loginParams', route);
  const { t, global, calcFontSize } = useScreenProps(['t', 'global', 'calcFontSize']);
  const { color } = useSocialLook();
  const field = useFieldLook();
  const { alertByCode } = useFailureAlert();
  const dispatch = useDispatch();
  // Starts with the address that the provider gave, or blank where it gave none, since a
  // controlled input needs a string.
  const [username, setUsername] = useState(loginParams.email ?? '');
  const [password, setPassword] = useState('');
  const isWrong = useAppSelector(({ auth }) => auth.errorCode === 'linking_auth_failed');
  // The password of the last attempt, which ties the error to what was sent. Once 'gate' is
  // refused, the message stays while the field holds 'gate' and goes with the first change,
  // although the store still has the error code. Before any attempt this is undefined, which
  // equals no text, so an older error code marks nothing.
  const [sent, setSent] = useState<string>();
  const usernameInput = useRef<FloatingLabelInputHandle>(null);
  const passwordInput = useRef<FloatingLabelInputHandle>(null);
  useExitOnLeaving();

  useAuthFailure(alertByCode);
  // Runs from the form's button and from the keyboard's "done" key alike. Both inputs give up the
  // focus first, as either may have it when the button is pressed.
  const submit = () => {
    usernameInput.current?.blur();
    passwordInput.current?.blur();
    setSent(password);
    // The password comes after the spread, so it replaces a link_password that the parameters may
    // already carry. Service and token go along unchanged.
    dispatch(socialLoginRequested({ ...loginParams, link_password: password }));
  };

  return (
    <SocialForm
      navigation={navigation}
      title={t('login:linkPageTitle', { service: capitalizeString(loginParams.service) })}
      description={t('login:linkPageDesc', { email: loginParams.email })}
      onSubmit={submit}
    >
      <FloatingLabelInput
        {...plain}
        {...field}
        ref={usernameInput}
        icon={{ fontIconName: 'user', weight: 300 }}
        placeholder={t('login:email')}
        value={username}
        onChangeText={setUsername}
        keyboardType="email-address"
        autoComplete="email"
        textContentType="username"
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => passwordInput.current?.focus()}
      />
      <View>
        <FloatingLabelInput
          {...plain}
          {...field}
          ref={passwordInput}
          icon={{ fontIconName: 'lock', weight: 300 }}
          placeholder={t('login:password')}
          value={password}
          onChangeText={setPassword}
          error={isWrong && sent === password ? t('login:linking_auth_failed') : null}
          secureTextEntry
          autoComplete="current-password"
          textContentType="password"
          returnKeyType="done"
          onSubmitEditing={submit}
          style={[field.style, styles.password]}
        />
        <TouchableOpacity
          accessibilityRole="link"
          hitSlop={16}
          onPress={() => navigation.navigate('ForgotScreen')}
          style={styles.forgot}
        >
          <Text style={[global.text, { color, fontSize: calcFontSize(12) }]}>{t('login:forgot')}</Text>
        </TouchableOpacity>
      </View>
    </SocialForm>
  );
};
export default LinkAccountScreen;

/**
 * The link is positioned absolutely and takes no room in the layout, so the input has to keep its
 * end clear itself. In a width of 300 the padding takes 99, and a translation of the link that is
 * longer than that would cover typed text.
 */
const styles = StyleSheet.create({
  // What is typed ends where the link begins.
  password: { minWidth: 0, paddingEnd: '33%' },
  forgot: { position: 'absolute', end: 0, top: 15 },
});
