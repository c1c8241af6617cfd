/*
 * Hands HookComponent the app's own button and custom code's, along with the props for either.
 * What was typed and the doLogin function come from the form, and the progress from the store's
 * auth slice.
 */
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useTranslation } from '@/i18n';
import type { ScreenProps } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import { AppButton } from '@/ui/buttons';
import { useToolName } from '../components/useToolName';
import type { LoginForm } from './useLoginForm';

interface Inputs extends Pick<ScreenProps, 't' | 'global' | 'colors'> {
  doLogin: () => void;
  auth: RootState['auth'];
}

/**
 * Shows its loading state as long as auth.isFetching is true. The name login_button is what tests
 * press.
 */
const BuiltInButton = ({ t, global, doLogin, auth }: Inputs) => (
  <AppButton
    global={global}
    {...useToolName('login_button', t('login:login'))}
    label={t('login:login')}
    labelStyle={global.authButtonLabel}
    style={global.authButtonContainer}
    loading={auth.isFetching}
    onPress={doLogin}
  />
);

export const LoginButton = ({ form, screenProps }: { form: LoginForm; screenProps: ScreenProps }) => {
  const { global, colors } = screenProps;
  const { t } = useTranslation('login');
  // The whole auth slice is passed on, so any change in it draws the button again, as does each
  // change to the name or password.
  return (
    <HookComponent
      t={t}
      global={global}
      colors={colors}
      doLogin={form.doLogin}
      stateUsername={form.credentials.username}
      statePassword={form.credentials.password}
      auth={useAppSelector((state) => state.auth)}
      screenProps={screenProps}
      Default={BuiltInButton}
      Custom={getExternalCodeSetup().authApi.LoginButton}
    />
  );
};
