/*
 * Describes the requests for the app as a whole: settings, menu, login, signup, devices and users.
 * Who asks is settled in one of three ways. A call with `explicit` is sent with the token, app id
 * and version that the caller gave. A call with `headers` passes on a token but otherwise takes
 * the ordinary way, and the rest leave it to the session. `sendCall` in the client picks the
 * sender by these fields, so moving a token from one to the other changes how the request is sent.
 */
import type { Id } from '@/lib/id';
import { get, post, type Token } from '../call';
import { flatForm, formOf } from '../forms';
import {
  done,
  list,
  loginReply,
  menuReply,
  object,
  objectResponse,
  objects,
  record,
  settingsReply,
  unchecked,
} from '../replies';
import type { Fields, Query } from '../types';

const auth = 'wp-json/tessarine-app/auth';
const core = 'wp-json/tessarine-app/core/v1';

/**
 * The app's names for the switches, which `updateUser` turns into the site's. The values are
 * passed on unchecked.
 */
interface PushSwitches {
  allNotifications?: unknown;
  manualNotifications?: unknown;
  newTopicNotifications?: unknown;
  newReplyNotifications?: unknown;
  newForumNotifications?: unknown;
}

interface Registration {
  userId?: Id;
  pushToken?: string;
}

/**
 * Builds the fields that registering and updating a device have in common. What isn't given stays
 * as a key with the value undefined, and `flatForm` gets it like that.
 */
const phone = ({ userId, pushToken }: Registration, appId?: string, deviceId?: string, deviceModel?: string) => ({
  user_id: userId,
  device_token: pushToken,
  app_id: appId,
  device_id: deviceId,
  device_model: deviceModel,
});

export const appEndpoints = {
  // `withCustomHeaders` lays the session's headers over those of the call, so a token given here
  // counts where the session has none.
  loadSettings: (appId: string, accessToken?: Token) =>
    get(`${core}/settings/${appId}?_embed=true`, {}, { ...settingsReply, headers: { accessToken } }),
  getAppMenu: (accessToken: Token, appId: string, appVersion?: string) =>
    get(`${core}/menu/${appId}?_embed=true`, {}, { ...menuReply, explicit: { accessToken, appId, appVersion } }),
  getSites: (accessToken: Token, appId?: string, appVersion?: string) =>
    get(`${core}/network/sites`, {}, { ...objects('Site'), explicit: { accessToken, appId, appVersion } }),
  // The query is added only for a user id that isn't empty or zero: 5 gives `sites?user_id=5`,
  // none gives plain `sites`.
  getTessarineAppSites: (accessToken: Token, appId?: string, appVersion?: string, userId?: Id) =>
    get(
      `wp-json/tessarine-app/v1/network/sites${userId ? `?user_id=${userId}` : ''}`,
      {},
      { ...objects('Site'), explicit: { accessToken, appId, appVersion } },
    ),
  /** Several requests in one. Right after a login the new token is given, since the app doesn't hold it yet. */
  batchRequest: (body: Fields, accessToken?: Token) =>
    post('wp-json/tessarine-app/v1/batch', body, { ...object('Batch'), headers: { accessToken } }),
  // Building the form takes a promise, so this gives a promise of a call, which the client awaits
  // before it sends. The addresses share the field name `urls[]`, which PHP gathers into one
  // array: two addresses make two entries.
  bulkResources: async (urls: string[]) =>
    post(
      `${core}/bulk-url-details?_embed=true`,
      await formOf(urls.map((url) => ['urls[]', url])),
      objects('DeepLinkRecord'),
    ),

  // There is no token to give before a login, only the app's id and version. `returns` comes after
  // the spread, so that it overrides what `loginReply` may say and the caller gets the whole
  // response.
  login: (credentials: Fields, appId?: string, appVersion?: string) =>
    post(`${auth}/v2/jwt/login`, credentials, { ...loginReply, returns: 'response', explicit: { appId, appVersion } }),
  socialLogin: (providerRecord: Fields, appId?: string, appVersion?: string) =>
    post(`${auth}/v1/jwt/social-login`, providerRecord, {
      ...loginReply,
      returns: 'response',
      explicit: { appId, appVersion },
    }),
  resetToken: (refreshToken: string) =>
    post(`${auth}/v2/jwt/access-token`, { refresh_token: refreshToken }, object('Tokens')),
  // Has no check, since a site may answer a logout with a web page. The client lets a page through
  // only for paths that end in `/logout`, so this ending has to stay.
  logout: (body: Fields) => post(`${auth}/v2/jwt/logout`, body, { returns: 'response' }),
  /** An administrator begins to see the app as another member, or comes back. */
  viewAsSwitch: (body: Fields) => post(`${auth}/v1/jwt/switch`, body),
  // Uses `loginReply` as it is, so the result may differ in form from that of `login`, which asks
  // for the whole response.
  verifyCode: (body: Fields) => post(`${auth}/v2/verify`, body, loginReply),

  getSignupFields: () => get('wp-json/tessarine-app/v1/signup/form', {}, objects('FormFieldRecord')),
  register: (form: FormData | Fields, appId?: string, appVersion?: string) =>
    post('wp-json/tessarine-app/v1/signup', form, {
      ...objectResponse('SignupResult'),
      explicit: { appId, appVersion },
    }),
  verifySignup: (form: FormData | Fields) => post('wp-json/tessarine-app/v1/signup/verify', form, object()),
  // The address goes out as `user_login`, and the response comes back whole, without a check of
  // its shape.
  forgotPassword: ({ email }: { email: string }, appId?: string, appVersion?: string) =>
    post(`${auth}/v1/forgot`, { user_login: email }, { returns: 'response', explicit: { appId, appVersion } }),
  resetPasswordPassword: (body: Fields) => post(`${auth}/v1/reset-password`, body, object()),

  // The app id is used twice: as a field of the form and among the explicit values.
  registerPushToken: (
    accessToken: Token,
    registration: Registration,
    appId?: string,
    appVersion?: string,
    deviceId?: string,
    deviceModel?: string,
  ) =>
    post(`${core}/device_token`, flatForm(phone(registration, appId, deviceId, deviceModel)), {
      returns: 'response',
      explicit: { accessToken, appId, appVersion },
    }),
  registerDevice: (
    accessToken: Token,
    registration: Registration,
    appId?: string,
    appVersion?: string,
    deviceId?: string,
    deviceModel?: string,
  ) =>
    post(`${auth}/v2/app-device`, flatForm(phone(registration, appId, deviceId, deviceModel)), {
      ...done('AppDeviceRecord'),
      explicit: { accessToken, appId, appVersion },
    }),
  // The uuid names the device in the path and the secret key goes into the form. Both are split
  // off first, so that `phone` gets only the registration.
  updateDevice: (
    accessToken: Token,
    { uuid, secretKey, ...registration }: Registration & { uuid: string; secretKey: string },
    appId?: string,
    appVersion?: string,
    deviceId?: string,
    deviceModel?: string,
  ) =>
    post(
      `${auth}/v2/app-device/${uuid}`,
      flatForm({ ...phone(registration, appId, deviceId, deviceModel), secret_key: secretKey }),
      { ...done('AppDeviceRecord'), explicit: { accessToken, appId, appVersion } },
    ),
  // A post rather than a delete, with the uuid in the form instead of the path.
  deleteDevice: (
    accessToken: Token,
    { uuid, secretKey }: { uuid: string; secretKey: string },
    appId?: string,
    appVersion?: string,
  ) =>
    post(`${auth}/v2/delete-app-device`, flatForm({ uuid, secret_key: secretKey, app_id: appId }), {
      ...unchecked('AppDeviceRecord'),
      explicit: { accessToken, appId, appVersion },
    }),

  // Switches left undefined drop out of the JSON, so `{ allNotifications: true }` sends only
  // `global`.
  updateUser: (accessToken: Token, switches: PushSwitches, userId: Id, appId?: string, appVersion?: string) =>
    post(
      `wp-json/wp/v2/users/${userId}`,
      {
        push_notification_settings: {
          global: switches.allNotifications,
          manual_push_notification: switches.manualNotifications,
          new_topic: switches.newTopicNotifications,
          new_reply: switches.newReplyNotifications,
          forum_created: switches.newForumNotifications,
        },
      },
      { ...record('User'), explicit: { accessToken, appId, appVersion } },
    ),
  // The token comes last here and is null if left out, while `updateUser` takes it first. Both it
  // and the app id may be strings, so the compiler needn't notice a mix-up.
  getUser: (userId: Id, appId?: string, appVersion?: string, accessToken: Token = null) =>
    get(`wp-json/wp/v2/users/${userId}`, {}, { ...record('User'), explicit: { accessToken, appId, appVersion } }),
  getUsers: (params?: Query) => get('wp-json/wp/v2/users', params, list('User')),
  // `me` stands for whoever the request is made for, so no id is needed and the reply depends on
  // the session.
  getMemberPermissions: () => get('wp-json/tessarine/v1/members/me/permissions', {}, object('MemberPermissions')),
  getProfileDetails: () => get(`${core}/profile/details`, {}, object()),
  /** How to reach the realtime channels. */
  getPusherSettings: () => get('wp-json/tessarine/v1/pusher/data', {}, object('PusherSettings')),
};
