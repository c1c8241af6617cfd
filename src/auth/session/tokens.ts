import { jwtDecode } from 'jwt-decode';
import { defer, EMPTY, firstValueFrom, from, of, race, timer, type Observable } from 'rxjs';
import { catchError, filter, ignoreElements, mergeMap } from 'rxjs/operators';
import type { SiteApiClient } from '@/api';
import type { Tokens } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { validateTokenLoading, validateTokenSuccess } from '@/store/config';
import type { Epic, StoreAccess, Thunk } from '@/store/effects';
import type { RootState } from '@/store/state';
import { logout } from './logout';

export const isTokenValid = ({ exp }: { exp?: number }) => Boolean(exp) && Date.now() < exp! * 1000;

/** Whether the site takes the member for a guest until the session is renewed. */
export const isAccessExpired = ({ auth }: Pick<RootState, 'auth'>) => {
  try {
    return auth.isLoggedIn && !isTokenValid(jwtDecode(auth.token!));
  } catch {
    return false;
  }
};

/** Whether the session can go on, but only with a new token that the site has yet to give. */
export const awaitsRenewal = (state: Pick<RootState, 'auth'>) => {
  const { refreshToken, isLoggingOut } = state.auth;
  try {
    return isAccessExpired(state) && !isLoggingOut && isTokenValid(jwtDecode(refreshToken!));
  } catch {
    return false;
  }
};

/** How long other requests wait for a new token, in milliseconds. After that they take what a guest gets. */
const REQUEST_PATIENCE = 10_000;

let renewal: { refreshToken: string; tokens: Promise<Tokens>; awaited: Promise<unknown> } | undefined;

/** A refresh token can be spent once: whoever still holds it, also after the answer, gets what it was spent for. */
const spend = (refreshToken: string, api: SiteApiClient) => {
  if (renewal?.refreshToken === refreshToken) return renewal.tokens;
  const tokens = api.resetToken(refreshToken).promise.then((answer) => {
    if (!answer.access_token) throw { code: 'no_access_token' };
    return answer;
  });
  const forget = () => {
    renewal = undefined;
  };
  // Some sites give the same refresh token back, to be spent again.
  tokens.then(({ refresh_token }) => refresh_token === refreshToken && forget(), forget);
  const awaited = firstValueFrom(race(from(tokens), timer(REQUEST_PATIENCE))).catch(() => undefined);
  renewal = { refreshToken, tokens, awaited };
  return tokens;
};

/** The access token that the last renewal took away, and the one that it gave. */
let replaced: { token?: string; by?: string } = {};

/** For the REST client: after the reply to an expired token, whether the same session has a new one. */
export const isRenewed = async (token: string, { getState }: StoreAccess) => {
  if (getState().auth.token === token && isAccessExpired(getState())) await renewal?.awaited;
  return replaced.token === token && replaced.by === getState().auth.token;
};

/** The site says no, in contrast to no answer, one of a machine on the way, or an error of the site's own (5xx). */
const isRefusal = (failure: unknown) =>
  typeof failure === 'object' &&
  failure !== null &&
  'code' in failure &&
  !('isAxiosError' in failure) &&
  !(Number((failure as { data?: { status?: unknown } }).data?.status) >= 500);

/** Tells the store by itself, so that the tokens aren't lost with the start that asked for them. */
const renewTokens = async (api: SiteApiClient, { dispatch, getState }: StoreAccess) => {
  const { token } = getState().auth;
  const refreshToken = getState().auth.refreshToken!;
  const isSameSession = () => getState().auth.refreshToken === refreshToken;
  dispatch(validateTokenLoading());
  try {
    const tokens = await spend(refreshToken, api);
    if (!isSameSession()) return;
    replaced = { token, by: tokens.access_token };
    dispatch(validateTokenSuccess(tokens));
  } catch (failure) {
    if (!isSameSession()) return;
    dispatch(validateTokenSuccess(undefined));
    if (isRefusal(failure)) dispatch(logout());
  }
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
