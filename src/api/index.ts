export { tidyJson, type RecordName } from './tidyJson';
export { toCancelable, type CancelableRequest } from './cancelable';
export type { SiteApiClient } from './client';
export {
  setMaintenanceModeDisabledListener,
  setMaintenanceModeListener,
  setOnExpireListener,
  setOnMessageChangeListener,
  setOnNewPushLiveListener,
  setOnNotificationChangeListener,
  setOnViewAsSwitchListener,
  setRestNoRouteListener,
} from './decorators';
export {
  fetchAsMember,
  hasTokenExpired,
  isForGuest,
  rememberAsker,
  renewToken,
  sessionCodes,
  setAsker,
  setCustomHeaders,
  setIsViewingUserId,
  setTokenKeeper,
  wasAnsweredAsGuest,
} from './session';
export { getApi } from './getApi';
export type { Completion } from './endpoints/learning';
export { mimeType } from './mimeTypes';
export { http } from './http';
export type { LocalFile, Query, SiteRecord, SiteResponse, Validator } from './types';
export { setDevelopmentSocket } from './requestLog';
export { headersSelector, isViewingAsUserIdSelector } from './selectors';
export { buildStoreUrl } from './storeUrl';
export { buildUrl, clearEmptyObjects, getCountFromHeaders } from './utils';
export * from './validators';
export { httpStatusOf, isGone, isRefused, isSessionOver } from './verdict';

/** The failure code of requests without a network, which no message is shown for. */
export const NO_INTERNET_ERROR_CODE = 'no_connection';
