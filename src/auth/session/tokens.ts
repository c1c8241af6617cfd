import { jwtDecode } from 'jwt-decode';
import { defer, EMPTY, firstValueFrom, from, of, race, timer, type Observable } from 'rxjs';
import { catchError, filter, ignoreElements, mergeMap } from 'rxjs/operators';
import { httpStatusOf, type SiteApiClient } from '@/api';
import type { Tokens } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { sessionResumed, validateTokenLoading, validateTokenSuccess } from '@/store/config';
import type { Epic, StoreAccess, Thunk } from '@/store/effects';
import type { RootState } from '@/store/state';
import type { AuthState } from './auth';
import { logout } from './logout';

export const isTokenValid = ({ exp }: { exp?: number }, now = Date.now()) => Boolean(exp) && now < exp! * 1000;

type Session = Pick<AuthState, 'isLoggedIn' | 'token' | 'refreshToken' | 'tokensSince' | 'isLoggingOut'>;

/** The site's time, in milliseconds: it said when it made the tokens, and the phone's clock may be wrong. */
const siteTime = ({ token, tokensSince }: Session) => {
  const { iat } = jwtDecode(token!);
  return iat && tokensSince ? iat * 1000 + Date.now() - tokensSince : Date.now();
};

/** Whether the site takes the member for a guest until the session is renewed. */
export const isAccessExpired = ({ auth }: { auth: Session }) => {
  try {
    // A clock that was put back no longer tells how old a token is.
    const isAgeKnown = Date.now() >= (auth.tokensSince ?? 0);
    return auth.isLoggedIn && !(isAgeKnown && isTokenValid(jwtDecode(auth.token!), siteTime(auth)));
  } catch {
    return false;
  }
};

/** Whether the session can go on, but only with a new token that the site has yet to give. */
export const awaitsRenewal = ({ auth }: { auth: Session }) => {
  try {
    return (
      isAccessExpired({ auth }) && !auth.isLoggingOut && isTokenValid(jwtDecode(auth.refreshToken!), siteTime(auth))
    );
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

/** Until a renewal that is under way has its answer. */
export const renewalEnds = async () => {
  await renewal?.tokens.catch(() => undefined);
};

/** The access tokens that the session's renewals took away, and the one that the last of them gave. */
let replaced: { tokens: unknown[]; by?: string } = { tokens: [] };

/** Codes of a site whose plug-in is off, and of a guard or an error that stands in the way: none is about the session. */
const codesOfTrouble = ['rest_no_route', 'wp_die'];

/** The site says no, in contrast to no answer, one of a machine on the way, or an error of the site's own (5xx). */
const isRefusal = (failure: unknown) => {
  const status = Number(httpStatusOf(failure));
  return (
    typeof failure === 'object' &&
    failure !== null &&
    'code' in failure &&
    !('isAxiosError' in failure) &&
    !codesOfTrouble.includes(failure.code as string) &&
    !(status === 429 || status >= 500)
  );
};

/** Tells the store by itself, so that the tokens aren't lost with the start that asked for them. */
const renewTokens = async (api: SiteApiClient, { dispatch, getState }: StoreAccess) => {
  const { token } = getState().auth;
  const refreshToken = getState().auth.refreshToken!;
  const isSameSession = () => getState().auth.refreshToken === refreshToken;
  dispatch(validateTokenLoading());
  try {
    const tokens = await spend(refreshToken, api);
    if (!isSameSession()) return;
    const earlier = token === replaced.by ? replaced.tokens : [];
    replaced = { tokens: [...earlier, token], by: tokens.access_token };
    dispatch(validateTokenSuccess(tokens));
    if (missed === token) dispatch(sessionResumed());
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
    const now = siteTime(state.auth);
    const canCall = isTokenValid(jwtDecode(token!), now);
    if (!isTokenValid(jwtDecode(refreshToken!), now)) return canCall ? EMPTY : of(logout());
    return from(renewTokens(api, store)).pipe(ignoreElements());
  }).pipe(catchError(() => of(logout())));

/** The expired token for which something has gone on without a renewal: what came then was meant for a guest. */
let missed: string | undefined;
export const goOnWithoutRenewal = ({ auth }: Pick<RootState, 'auth'>) => {
  missed = auth.token;
};

/** Whether what a member sends has to wait for a new token. */
export const isRenewalDue = (state: RootState) =>
  isAccessExpired(state) && !state.auth.isLoggingOut && !waitsForSandbox(state);

/**
 * Renews a token that has expired or that the site has refused, unless that is under way. Gives whether the same session
 * has a new one, after ten seconds at the latest.
 */
export const renewSession = async (token: string, api: SiteApiClient, store: StoreAccess) => {
  const { getState, dispatch } = store;
  const { auth } = getState();
  const isDue = isRenewalDue(getState());
  // One that a renewal has just given is refused for another reason.
  const isRefused = !auth.isLoggingOut && token !== replaced.by;
  if (auth.token === token && (isDue || isRefused) && !auth.refreshingToken)
    checkForTokenValidation(api, store).subscribe(dispatch);

  await renewal?.awaited;
  return replaced.tokens.includes(token) && replaced.by === getState().auth.token;
};

export const validateToken: Epic = (action$, store, io) =>
  action$.pipe(
    filter(({ type }) => type === ActionTypes.VALIDATE_TOKEN && !store.getState().auth.refreshingToken),
    mergeMap(() => checkForTokenValidation(io.getApi(store.getState().config), store)),
  );
