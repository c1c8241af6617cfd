/*
 * Draws the two fields either through custom code's renderAuthInputs or as the app's own
 * AuthFields. Both ways read and change the same form, which the caller owns, so nothing typed is
 * kept here. The custom function replaces both fields together, never just one.
 */
import { getExternalCodeSetup } from '@/hooks';
import { useTranslation } from '@/i18n';
import { useScreenProps } from '@/navigation';
import { getAuthFormTheme } from '@/ui/forms';
import { AuthField } from '../components/AuthField';
import { useToolName } from '../components/useToolName';
import type { LoginForm } from './useLoginForm';

const userIcon = { fontIconName: 'user', weight: 300 } as const;
const passwordIcon = { fontIconName: 'lock', weight: 300 } as const;

/** The fields for name and password, which custom code may draw in its own way. */
export const CredentialInputs = ({ form }: { form: LoginForm }) => {
  const { t } = useTranslation();
  const { global, colors, calcFontSize } = useScreenProps(['global', 'colors', 'calcFontSize']);
  const { credentials, errors, setUsername, setPassword, doLogin, username, password } = form;
  // These hooks must stay above the early return below, so that the same ones run whichever way
  // the fields are drawn.
  const usernameName = useToolName('login_username_input', t('login:username'));
  const passwordName = useToolName('login_password_input', t('login:password'));
  const { authApi, cssApi } = getExternalCodeSetup();

  // Called as a plain function, not mounted as a component: a hook used inside it would count as
  // one of this component's. For authBg, custom code's colour wins, and the one from the screen's
  // props steps in when that is null or undefined.
  if (authApi.renderAuthInputs) {
    const { backgroundColor, textColor, placeholderColor } = getAuthFormTheme(colors);
    return authApi.renderAuthInputs({
      t,
      global,
      calcFontSize,
      authBg: cssApi.customColors.authBg ?? colors.authBg,
      backgroundColor,
      textColor,
      placeholderColor,
      userIcon,
      passwordIcon,
      stateUsername: credentials.username,
      statePassword: credentials.password,
      setUsernameState: setUsername,
      setPasswordState: setPassword,
      setInputRef: form.setPasswordInput,
      doLogin,
    });
  }
  // "submit" fires the name field's handler without taking its focus away first, so the focus
  // passes straight to the password. The password's own key then starts the login.
  return (
    <>
      <AuthField
        ref={username}
        icon={userIcon}
        {...usernameName}
        placeholder={t('login:username')}
        value={credentials.username}
        onChangeText={setUsername}
        error={errors.username}
        keyboardType="email-address"
        autoComplete="username"
        textContentType="username"
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => password.current?.focus()}
      />
      <AuthField
        ref={password}
        icon={passwordIcon}
        {...passwordName}
        placeholder={t('login:password')}
        value={credentials.password}
        onChangeText={setPassword}
        error={errors.password}
        secureTextEntry
        secureToggle
        autoComplete="current-password"
        textContentType="password"
        returnKeyType="done"
        onSubmitEditing={doLogin}
      />
    </>
  );
};
