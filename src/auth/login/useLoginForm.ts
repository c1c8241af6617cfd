import { useCallback, useEffect, useRef, useState } from 'react';
import { shallowEqual, useDispatch } from 'react-redux';
import type { ScreenInputs } from '@/navigation';
import type { Dispatch } from '@/store/effects';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import type { FloatingLabelInputHandle } from '../components/FloatingLabelInput';
import { useAuthFailure, useFailureAlert } from '../components/useAuthFailure';
import { isActivationByCode } from '../session/activationByCode';
import { giveUpLogin, login, type Credentials } from '../session/login';

/** The field that a refusal of the site is about. */
const refusedField: Record<string, keyof Credentials> = {
  invalid_username: 'username',
  invalid_email: 'username',
  user_not_found: 'username',
  rest_tqapp_jwt_username_req: 'username',
  incorrect_password: 'password',
  rest_tqapp_jwt_password_req: 'password',
};

const nobody: Credentials = { username: '', password: '' };

/** A site that shows itself off fills the form in. */
const selectStart = ({ settings }: RootState): Credentials => {
  const { is, username = '', password = '' } = settings.settings.demo_credentials ?? {};
  return is ? { username, password } : nobody;
};

let draft: Credentials | undefined;

/**
 * The site's answers may make all screens anew, as after a logout. What is typed is handed on then, and soon forgotten;
 * a login that is under way goes on. Whoever leaves the form gives both up.
 */
const useDraft = (navigation: ScreenInputs['navigation']) => {
  const dispatch = useDispatch<Dispatch>();
  const start = useAppSelector(selectStart, shallowEqual);
  const [credentials, setCredentials] = useState(() => ({ ...(draft ?? start) }));
  useEffect(() => {
    draft = credentials;
    return () => {
      setTimeout(() => {
        if (draft !== credentials) return;
        draft = undefined;
        dispatch(giveUpLogin());
      }, 1000);
    };
  }, [credentials, dispatch]);
  useEffect(() => navigation.addListener('beforeRemove', () => dispatch(giveUpLogin())), [navigation, dispatch]);
  return [credentials, setCredentials] as const;
};

/** What is typed, sent and answered. Where an agreement is missing, `mayLogIn` says so to the person. */
export const useLoginForm = (navigation: ScreenInputs['navigation'], mayLogIn: () => boolean) => {
  const dispatch = useDispatch<Dispatch>();
  const { alertFailure } = useFailureAlert();
  const isByCode = useAppSelector(isActivationByCode);
  const [credentials, setCredentials] = useDraft(navigation);
  const { errorCode = '', errorMessage } = useAppSelector(({ auth }) => auth);
  /** What was wrong with them says nothing of others. */
  const [sent, setSent] = useState<Credentials>();
  const username = useRef<FloatingLabelInputHandle>(null);
  const password = useRef<FloatingLabelInputHandle>(null);

  const setPasswordInput = useCallback((input: FloatingLabelInputHandle | null) => {
    password.current = input;
  }, []);

  const type = (field: keyof Credentials) => (text: string) => setCredentials((held) => ({ ...held, [field]: text }));

  // Keyboards put a blank behind an address that they suggest.
  const name = credentials.username.trim();
  const doLogin = () => {
    if (!name || !credentials.password || !mayLogIn()) return;
    username.current?.blur();
    password.current?.blur();
    setSent(credentials);
    dispatch(login({ ...credentials, username: name }));
  };

  useAuthFailure(({ code, message }) => {
    if (!navigation.isFocused() || !message) return;
    if (isByCode && code === 'tqapp_auth_require_activation') {
      navigation.navigate('CodeVerificationScreen', { code: '', email: name, password: credentials.password });
      return;
    }
    alertFailure(message);
  });

  const refused = refusedField[errorCode];
  const isStillThere = refused && sent?.[refused] === credentials[refused];
  const errors: Partial<Credentials> = isStillThere ? { [refused]: errorMessage } : {};
  return {
    credentials,
    errors,
    setUsername: type('username'),
    setPassword: type('password'),
    doLogin,
    username,
    password,
    setPasswordInput,
  };
};

export type LoginForm = ReturnType<typeof useLoginForm>;
