import { defer, EMPTY, throwError, timer } from 'rxjs';
import { mergeMap, retry } from 'rxjs/operators';
import { isRefused, type SiteApiClient } from '@/api';
import { forgetGuestDrafts } from '@/content/composer/drafts';
import { clearCookies } from '@/platform/cookies';
import { signOutOf } from '@/platform/socialLogin';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { Features, isFeatureEnabled } from '@/store/config';
import { asObservable, ofType, type Epic, type StoreAccess, type Thunk } from '@/store/effects';
import { getErrorCode } from '@/store/effects/errors';
import { changeMultiSiteSite } from '@/store/lifecycle/restart';
import type { RootState } from '@/store/state';
import { isProvider } from '../social/providers';

/** A flow that a screen may wait for or give up. */
export interface RequestHandle {
  cancel: () => void;
  request: Promise<boolean>;
}

export const finished = (): RequestHandle => ({ cancel: () => undefined, request: Promise.resolve(true) });

export const logoutSuccess = () => makeAction(ActionTypes.LOGOUT_SUCCESS);
const logoutFailure = (code: string, message?: string) => makeAction(ActionTypes.LOGOUT_FAILURE, { code, message });

/** The session is gone on the site already, so it ends here too, with all that belongs to it. */
const endedCodes = ['rest_not_logged_in', 'invalid_auth_token'];

interface Failure {
  code?: string;
  message?: string;
  response?: { data?: Failure };
}

/**
 * Deletes the site's record of this phone, or it would show the last member's messages to the next one. The record's
 * own secret is enough for that. It goes on whatever becomes of the store.
 */
const deleteDevice = (api: SiteApiClient, { config, firebase: { uuid, secretKey } }: RootState) => {
  if (!uuid || !secretKey) return;
  defer(() => asObservable(api.deleteDevice(null, { uuid, secretKey }, config.app_id, config.app_version)))
    // The line may be away for minutes.
    .pipe(
      retry({
        delay: (error, tries) => (isRefused(error) || tries > 9 ? throwError(() => error) : timer(750 * 2 ** tries)),
      }),
    )
    .subscribe({ error: () => undefined });
};

/** Ends the session on the site, with the push registration, then here; after `patience` milliseconds also without its word. */
export const logout =
  (patience?: number): Thunk<RequestHandle> =>
  (dispatch, getState, io) => {
    const state = getState();
    const { auth, config, firebase } = state;
    if (auth.isLoggingOut) return finished();
    dispatch(makeAction(ActionTypes.LOGOUT_REQUEST));

    const api = io.getApi(config);
    const { promise, cancel } = api.logout({
      refresh_token: auth.refreshToken,
      secret_key: firebase.secretKey,
      uuid: firebase.uuid,
    });
    /** Something else may have ended the session meanwhile, and somebody else have logged in. */
    const isOver = () => !getState().auth.isLoggingOut;
    const end = async () => {
      if (isOver()) return true;
      if (isProvider(auth.service)) await signOutOf(auth.service, io.buildConfig.social_login);
      if (!isOver()) dispatch(logoutSuccess());
      return true;
    };
    if (patience) setTimeout(() => void end(), patience);
    const request = promise.then(end, (failure?: Failure) => {
      if (patience || isOver()) {
        deleteDevice(api, state);
        return end();
      }
      // A whole reply, as custom code may hand it on: the site has dealt with the request.
      if (failure?.response?.data) return end();
      if (endedCodes.includes(getErrorCode(failure))) {
        dispatch(logoutSuccess());
        deleteDevice(api, state);
        return true;
      }
      dispatch(logoutFailure(failure?.code || 'default', failure?.message));
      return false;
    });
    return { cancel, request };
  };

const afterLogout =
  (effect: (store: StoreAccess) => unknown): Epic =>
  (action$, store) =>
    action$.pipe(
      ofType(ActionTypes.LOGOUT_SUCCESS),
      mergeMap(() => {
        effect(store);
        return EMPTY;
      }),
    );

/** Else web views would go on as the member. */
export const clearCookiesOnLogout = afterLogout(() => clearCookies().catch(() => undefined));

/** A network's next member begins at its root site, with a store of their own. */
export const resetStateOnLogout = afterLogout(({ getState }) => {
  forgetGuestDrafts();
  const state = getState();
  const { config, sites } = state;
  const isOnNetwork = isFeatureEnabled(state)(Features.MULTISITE) || sites.selectedSite?.blog_id;
  if (isOnNetwork || config.root_server_url) changeMultiSiteSite();
});

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof logoutFailure> {}
}
