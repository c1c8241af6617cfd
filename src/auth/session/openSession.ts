import { objectValidation, type SiteApiClient } from '@/api';
import type { Batch, Login, MemberRecord, Site, User } from '@/api/records';
import { menuReply, readPart, record, settingsReply } from '@/api/replies';
import { menuSettingsLoadingSuccess } from '@/navigation/menuSettings';
import { os } from '@/platform/os';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import {
  settingsLoadingFailure,
  settingsLoadingSuccess,
  shouldSettingsResetState,
  type AppConfig,
} from '@/store/config';
import type { Thunk } from '@/store/effects';
import { getErrorMessage, isMissingRoute } from '@/store/effects/errors';

/** What the site answers to a login: `access_token` and `refresh_token` beside what it says of the member. */
export interface LoginResponse {
  data: Login;
}

export const loginSuccess = (response: LoginResponse, user: MemberRecord, siteIsGoingToChange = false) =>
  makeAction(ActionTypes.LOGIN_SUCCESS, { response, user, service: 'email', siteIsGoingToChange });

/** What the app needs before it can open for a member: who they are, and the settings and the menu made for them. */
export const getRequests = ({ user_id }: Login, appId: string) => ({
  requests: [
    `/wp/v2/users/${user_id}`,
    `/tessarine-app/core/v1/settings/${appId}?_embed=true`,
    `/tessarine-app/core/v1/menu/${appId}?_embed=true`,
  ].map((path) => ({ method: 'GET', path })),
});

/** The site's user record over the community's fields of the member. */
const toMember = ({ platform_user, ...user }: User): MemberRecord => ({ ...platform_user, ...user });

const readParts = ({ responses }: Batch) => ({
  user: readPart(responses?.[0], record('User')),
  settings: readPart(responses?.[1], settingsReply),
  menu: readPart(responses?.[2], menuReply),
});

interface Asking {
  api: SiteApiClient;
  data: Login;
  config: AppConfig;
  appVersion: string;
  site?: Site;
}

/**
 * To hide its members from strangers, a site may have taken WordPress's own records of them away. The community's record
 * then takes the place of the member's.
 */
const withMember = async ({ api, data }: Asking, reply: Batch): Promise<Batch> => {
  const [user, ...others] = reply.responses ?? [];
  if (!isMissingRoute(user?.body)) return reply;
  const requests = [{ method: 'GET', path: `/tessarine/v1/members/${data.user_id}` }];
  const { responses } = await api.batchRequest({ requests }, data.access_token).promise;
  return { responses: [responses?.[0] ?? null, ...others] };
};

/** A network's member is asked for at one of its sites, anyone else at the site that the app is connected to. */
const askBatch = async (asking: Asking) => {
  const { api, data, config, appVersion, site } = asking;
  const batch = getRequests(data, config.app_id);
  const accessToken = data.access_token;
  if (!site) return withMember(asking, await api.batchRequest(batch, accessToken).promise);
  const headers = { appid: config.app_id, appversion: appVersion, accessToken, appplatform: os };
  const url = `${site.siteurl}/wp-json/tessarine-app/v1/batch`;
  return api
    .customRequest<Batch>(url, 'post', batch, objectValidation, headers, true)
    .promise.then((reply) => reply.data);
};

/**
 * Opens the session that a login was granted. The tabs appear with the member's own settings and menu, so it opens with
 * all three or fails with what the site refused, unless somebody has given the login up meanwhile.
 */
export const openSession =
  (response: LoginResponse, site?: Site, isWanted = () => true): Thunk<Promise<void>> =>
  async (dispatch, getState, { getApi, buildConfig }) => {
    const { config } = getState();
    const { data } = response;
    const reply = await askBatch({
      api: getApi(config),
      data,
      config,
      appVersion: buildConfig.app_version,
      site,
    });
    if (!isWanted()) return;
    let parts: ReturnType<typeof readParts>;
    try {
      parts = readParts(reply);
    } catch (failure) {
      dispatch(settingsLoadingFailure(getErrorMessage(failure)));
      throw failure;
    }
    const { user, settings, menu } = parts;
    const shouldResetState = shouldSettingsResetState(getState().settings.settings, settings);
    dispatch(menuSettingsLoadingSuccess(menu));
    dispatch(settingsLoadingSuccess(settings, shouldResetState));
    dispatch(loginSuccess(response, toMember(user)));
  };

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof loginSuccess> {}
}
