import type { Translate } from '@/i18n';
import { alert } from '@/platform/alert';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { Features, isFeatureEnabled } from '@/store/config';
import type { Thunk } from '@/store/effects';
import { errorToActionWithMessage } from '@/store/effects/errors';
import { sitesLoadingSuccess } from '@/store/slices/sites';
import type { RootState } from '@/store/state';
import { finished, type RequestHandle } from './logout';
import { openSession } from './openSession';

export interface Credentials {
  username: string;
  password: string;
}

const loginFailure = (code?: string, message?: string) => makeAction(ActionTypes.LOGIN_FAILURE, { code, message });

/** A failure that says nothing is told all the same; only who gave up waiting needs no word. */
const toLoginFailure = (failure: unknown, t: Translate) =>
  errorToActionWithMessage(failure, (code, message) =>
    code === 'ERR_CANCELED'
      ? loginFailure()
      : loginFailure(code || 'default', message || t('common:failDefaultMessage')),
  );

/** Whether a login may be tried; without a network the person is told so. */
export const isOnline = ({ network }: RootState, t: Translate) => {
  if (!network.online) alert(t('common:offlineTitle'), t('common:offlineLogin'));
  return network.online;
};

/** So long a login may take before the next one replaces it. One that is never answered would keep everybody out. */
const PATIENCE = 15_000;

let underWay: { since: number; giveUp: () => void } | undefined;

/** Whoever leaves the form may try another way in at once. */
export const giveUpLogin = (): Thunk => (dispatch) => {
  if (!underWay) return;
  underWay.giveUp();
  dispatch(loginFailure());
};

/** Opens a session with what the member typed. */
export const login =
  (credentials: Credentials): Thunk<RequestHandle | undefined> =>
  (dispatch, getState, { getApi, buildConfig, t }) => {
    const { auth, config } = getState();
    if (!isOnline(getState(), t)) return undefined;
    const isLate = underWay && performance.now() - underWay.since > PATIENCE;
    if (auth.isFetching && !isLate) return finished();
    underWay?.giveUp();
    dispatch(makeAction(ActionTypes.LOGIN_REQUEST));

    const api = getApi(config);
    const { app_id } = config;
    const { app_version } = buildConfig;
    const isNetwork = isFeatureEnabled(getState())(Features.MULTISITE);
    const { promise, cancel } = api.login(credentials, app_id, app_version);

    const own = {
      since: performance.now(),
      giveUp: () => {
        underWay = undefined;
        cancel();
      },
    };
    underWay = own;
    const isWanted = () => underWay === own;

    const open = async () => {
      const response = await promise;
      const { access_token, user_id } = response.data;
      if (!access_token) throw new Error(t('common:failDefaultMessage'));
      if (!isNetwork) return dispatch(openSession(response, undefined, isWanted));

      const sites = await api.getTessarineAppSites(access_token, app_id, app_version, user_id).promise;
      if (!sites.length) throw { code: 'no_sites', message: 'Try login later' };
      dispatch(sitesLoadingSuccess(sites));
      return dispatch(openSession(response, sites[0], isWanted));
    };
    const request = open().then(
      () => true,
      (failure: unknown) => {
        if (isWanted()) dispatch(toLoginFailure(failure, t));
        return false;
      },
    );
    void request.then(() => {
      if (isWanted()) underWay = undefined;
    });
    return isNetwork ? undefined : { cancel, request };
  };

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof loginFailure> {}
}
