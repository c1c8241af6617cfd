import type { ActionOf } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { getErrorMessage } from '@/store/effects/errors';
import type { PersistorTransform } from '@/store/lists';
import { on, slice } from '@/store/slice';

export interface AuthState {
  isLoggedIn: boolean;
  /** What the site said at the login, without the tokens. */
  user?: { user_id?: number | string; user_email?: string; user_nicename?: string; [field: string]: unknown };
  isFetching: boolean;
  errorCode?: string;
  errorMessage?: string;
  token?: string;
  refreshToken?: string;
  /** When the tokens came, by the phone's clock. Their own times are the site's. */
  tokensSince?: number;
  /** How often the session has gone on with a new token after the site had answered as to a guest. */
  resumptions?: number;
  isLoggingOut: boolean;
  /** How the session was opened: "email", or a social provider. */
  service: string;
  /** Read back at this start, with no login since. */
  restoredState: boolean;
  cameFromLogout: boolean;
  /** Other features leave out what follows a login while this is set. */
  siteIsGoingToChange: boolean;
  refreshingToken: boolean;
}

const loggedOut: AuthState = {
  isLoggedIn: false,
  user: undefined,
  isFetching: false,
  errorCode: '',
  errorMessage: '',
  token: '',
  refreshToken: '',
  isLoggingOut: false,
  service: '',
  restoredState: false,
  cameFromLogout: false,
  siteIsGoingToChange: false,
  refreshingToken: false,
};

const failed = (state: AuthState, code?: string, message?: string): AuthState => ({
  ...state,
  isFetching: false,
  isLoggedIn: false,
  user: undefined,
  token: undefined,
  refreshToken: undefined,
  errorCode: code,
  errorMessage: message,
  restoredState: false,
  siteIsGoingToChange: false,
});

const loggedIn = (
  state: AuthState,
  { response, service, siteIsGoingToChange }: ActionOf<'LOGIN_SUCCESS' | 'SOCIALLOGIN_SUCCESS'>,
): AuthState => {
  if (!response?.data) return { ...failed(state, 'default', getErrorMessage(response)), cameFromLogout: false };
  const { access_token, refresh_token, ...user } = response.data;
  return {
    ...state,
    token: access_token,
    refreshToken: refresh_token,
    tokensSince: Date.now(),
    user,
    isLoggedIn: true,
    isFetching: false,
    siteIsGoingToChange,
    service,
    errorCode: '',
    errorMessage: '',
    restoredState: false,
    cameFromLogout: false,
  };
};

export const auth = slice<AuthState>(loggedOut, {
  [ActionTypes.VALIDATE_TOKEN_LOADING]: (state) => ({ ...state, refreshingToken: true }),
  // Without a new pair the renewal came to nothing: the held one stays.
  [ActionTypes.VALIDATE_TOKEN_SUCCESS]: (state, { response }) => ({
    ...state,
    ...(response && {
      token: response.access_token,
      refreshToken: response.refresh_token,
      tokensSince: Date.now(),
    }),
    refreshingToken: false,
  }),
  [ActionTypes.SESSION_RESUMED]: (state) => ({ ...state, resumptions: (state.resumptions ?? 0) + 1 }),
  [ActionTypes.APP_INITIALISATION_IN_PROGRESS]: (state) =>
    state.siteIsGoingToChange ? { ...state, siteIsGoingToChange: false } : state,
  ...on([ActionTypes.SOCIALLOGIN_IN_PROCESS, ActionTypes.LOGIN_REQUEST], (state: AuthState) => ({
    ...state,
    isFetching: true,
    errorCode: '',
    errorMessage: '',
    restoredState: false,
    siteIsGoingToChange: false,
  })),
  // Whoever gave a social login or a sign-up up may try another way in.
  [ActionTypes.SOCIALLOGIN_EXIT]: (state) => (state.isFetching ? { ...state, isFetching: false } : state),
  ...on([ActionTypes.SOCIALLOGIN_SUCCESS, ActionTypes.LOGIN_SUCCESS], loggedIn),
  ...on([ActionTypes.SOCIALLOGIN_FAILURE, ActionTypes.LOGIN_FAILURE], (state: AuthState, { code, message }) =>
    failed(state, code, message),
  ),
  // The answered form holds the address in force: a site may keep the old one until the new one is confirmed.
  [ActionTypes.LOGIN_INFO_UPDATE_SUCCESS]: (state, { response: { data } }) => {
    const email = Array.isArray(data) && data.find(({ name }) => name === 'account_email')?.value;
    return state.user && email && typeof email === 'string'
      ? { ...state, user: { ...state.user, user_email: email } }
      : state;
  },
  [ActionTypes.LOGOUT_REQUEST]: (state) => ({ ...state, errorCode: undefined, isLoggingOut: true }),
  [ActionTypes.LOGOUT_FAILURE]: (state, { code, message }) =>
    code === 'invalid_auth_token'
      ? loggedOut
      : { ...state, errorCode: code, errorMessage: message, isLoggingOut: false },
  [ActionTypes.CHANGE_URL]: () => loggedOut,
  [ActionTypes.LOGOUT]: () => ({ ...loggedOut, cameFromLogout: true }),
});

type KeptAuth = Pick<AuthState, 'isLoggedIn' | 'user' | 'token' | 'refreshToken' | 'tokensSince' | 'service'>;

export const authTransform: PersistorTransform<AuthState, KeptAuth> = {
  beforeWrite: ({ isLoggedIn, user, token, refreshToken, tokensSince, service }) => ({
    isLoggedIn,
    user,
    token,
    refreshToken,
    tokensSince,
    service,
  }),
  afterRead: (kept) => ({ ...loggedOut, ...kept, restoredState: true }),
};
