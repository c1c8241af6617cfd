import { defer, EMPTY, from, of, type Observable } from 'rxjs';
import { jwtDecode } from 'jwt-decode';
import { catchError, filter, ignoreElements, mergeMap } from 'rxjs/operators';
import type { SiteApiClient } from '@/api';
import { getExternalCodeSetup } from '@/hooks';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { validateTokenLoading, validateTokenSuccess } from '@/store/config';
import type { Epic, StoreAccess, Thunk } from '@/store/effects';
import { logout } from './logout';

export const isTokenValid = ({ exp }: { exp?: number }) => Boolean(exp) && Date.now() < exp! * 1000;

/** The site's own word, in contrast to no answer or one of a machine on the way. */
const isAnswer = (failure: unknown) =>
  typeof failure === 'object' && failure !== null && 'code' in failure && !('isAxiosError' in failure);

let renewal: { refreshToken: string; done: Promise<void> } | undefined;

/**
 * A refresh token can be spent once. So a start and a signal from the site share one renewal, which goes on when the
 * start that asked for it is abandoned and tells the store itself.
 */
const renewTokens = (api: SiteApiClient, { dispatch, getState }: StoreAccess) => {
  const refreshToken = getState().auth.refreshToken!;
  if (renewal?.refreshToken === refreshToken) return renewal.done;
  dispatch(validateTokenLoading());
  const isSameSession = () => getState().auth.refreshToken === refreshToken;

  const done = api
    .resetToken(refreshToken)
    .promise.then((response) => {
      if (!response.access_token) throw Object.assign(new Error('No access token'), { code: 'no_access_token' });
      if (isSameSession()) dispatch(validateTokenSuccess(response));
    })
    .catch((failure: unknown) => {
      if (!isSameSession()) return;
      dispatch(validateTokenSuccess(undefined));
      if (isAnswer(failure)) dispatch(logout());
    })
    .finally(() => {
      renewal = undefined;
    });
  renewal = { refreshToken, done };
  return done;
};

/** What the sandbox of a customer's own code adds to the store. */
interface Sandbox {
  sessionId?: string;
  creating?: boolean;
}

const waitsForSandbox = (state: object) => {
  const { sandbox } = state as { sandbox?: Sandbox };
  return getExternalCodeSetup().appInitialisationApi.sandboxEnabled && (!sandbox?.sessionId || sandbox.creating);
};

/** Renews the session while it can be renewed, ends it when neither token serves any more, or else lets it be. */
export const checkForTokenValidation = (api: SiteApiClient, store: StoreAccess): Observable<Action | Thunk> =>
  defer(() => {
    const state = store.getState();
    const { isLoggedIn, token, refreshToken } = state.auth;
    if (waitsForSandbox(state) || !isLoggedIn) return EMPTY;
    const canCall = isTokenValid(jwtDecode(token!));
    if (!isTokenValid(jwtDecode(refreshToken!))) return canCall ? EMPTY : of(logout());
    return from(renewTokens(api, store)).pipe(ignoreElements());
  }).pipe(catchError(() => of(logout())));

export const validateToken: Epic = (action$, store, io) =>
  action$.pipe(
    filter(({ type }) => type === ActionTypes.VALIDATE_TOKEN && !store.getState().auth.refreshingToken),
    mergeMap(() => checkForTokenValidation(io.getApi(store.getState().config), store)),
  );
