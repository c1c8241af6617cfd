import { alert } from '@/platform/alert';
import { os } from '@/platform/os';
import type { SiteRecord } from '@/api';
import { menuSettingsLoadingSuccess, type Menu } from '@/navigation/menuSettings';
import { makeAction, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import {
  Features,
  isFeatureEnabled,
  settingsLoadingFailure,
  settingsLoadingSuccess,
  shouldSettingsResetState,
  type AppSettings,
} from '@/store/config';
import type { Dispatch, Thunk } from '@/store/effects';
import { getErrorMessage } from '@/store/errors';
import type { Site } from '@/store/restart';
import { sitesLoadingSuccess } from '@/store/sites';
import type { IoOptions, RootState } from '@/store/state';
import { finished, type RequestHandle } from './logout';
import type { Member } from './user';

export interface Credentials {
  username: string;
  password: string;
}

/** What the site answers to a login: the two tokens beside what it says of the member. */
export interface LoginData {
  access_token: string;
  refresh_token: string;
  user_id: number;
  [field: string]: unknown;
}

interface BatchReply {
  responses: { status: number; body: any }[];
}

export const loginSuccess = (response: { data: LoginData }, user: Member, siteIsGoingToChange = false) =>
  makeAction(ActionTypes.LOGIN_SUCCESS, { response, user, service: 'email', siteIsGoingToChange });

export const loginFailure = (code?: string, message?: string) =>
  makeAction(ActionTypes.LOGIN_FAILURE, { code, message });

/** What the app needs before it can open for a member: who they are, and the settings and the menu made for them. */
export const getRequests = ({ user_id }: Pick<LoginData, 'user_id'>, appId: string) => ({
  requests: [
    `/wp/v2/users/${user_id}`,
    `/tessarine-app/core/v1/settings/${appId}?_embed=true`,
    `/tessarine-app/core/v1/menu/${appId}?_embed=true`,
  ].map((path) => ({ method: 'GET', path })),
});

/** The site's user record over the community's fields of the member. */
export const toMember = ({ platform_user, ...user }: Record<string, any>): Member =>
  ({ ...platform_user, ...user }) as Member;

/** The three answers as the store takes them; one that the site refused fails them all. */
export const openSession = ({ responses }: BatchReply, state: RootState): { member: Member; actions: Action[] } => {
  const refused = responses.find(({ status }) => status !== 200);
  if (refused) throw refused.body;
  const [user, settings, menu] = responses.map(({ body }) => body) as [SiteRecord, AppSettings, Menu];
  const shouldResetState = shouldSettingsResetState(state.settings.settings, settings);
  return {
    member: toMember(user),
    actions: [menuSettingsLoadingSuccess(menu), settingsLoadingSuccess(settings, shouldResetState)],
  };
};
