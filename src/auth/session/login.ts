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

/** Opens a session with what the member typed. */
export const login =
  (credentials: Credentials): Thunk<RequestHandle | undefined> =>
  (dispatch, getState, { getApi, buildConfig, t }) => {
    const { auth, config } = getState();
    if (!isOnline(getState(), t)) return undefined;
    if (auth.isFetching) return finished();
    dispatch(makeAction(ActionTypes.LOGIN_REQUEST));

    const api = getApi(config);
    const { app_id } = config;
    const { app_version } = buildConfig;
    const isNetwork = isFeatureEnabled(getState())(Features.MULTISITE);
    const { promise, cancel } = api.login(credentials, app_id, app_version);

    const open = async () => {
      const response = await promise;
      const { access_token, user_id } = response.data;
      if (!access_token) throw new Error(t('common:failDefaultMessage'));
      if (!isNetwork) return dispatch(openSession(response));

      const sites = await api.getTessarineAppSites(access_token, app_id, app_version, user_id).promise;
      if (!sites.length) throw { code: 'no_sites', message: 'Try login later' };
      dispatch(sitesLoadingSuccess(sites));
      return dispatch(openSession(response, sites[0]));
    };
    const request = open().then(
      () => true,
      (failure: unknown) => {
        dispatch(toLoginFailure(failure, t));
        return false;
      },
    );
    return isNetwork ? undefined : { cancel, request };
  };

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof loginFailure> {}
}
