export { tidyJson } from './tidyJson';
export { toCancelable, type CancelableRequest } from './cancelable';
export type { SiteApiClient } from './client';
export {
  sessionCodes,
  setCustomHeaders,
  setIsViewingUserId,
  setMaintenanceModeDisabledListener,
  setMaintenanceModeListener,
  setOnExpireListener,
  setOnMessageChangeListener,
  setOnNewPushLiveListener,
  setOnNotificationChangeListener,
  setOnViewAsSwitchListener,
  setRenewalListener,
  setRestNoRouteListener,
} from './decorators';
export { getApi } from './getApi';
export type { Completion } from './endpoints/learning';
export { mimeType } from './mimeTypes';
export { http } from './http';
export type { LocalFile, Query, SiteRecord, SiteResponse, Validator } from './types';
export { setDevelopmentSocket } from './requestLog';
export { headersSelector, isViewingAsUserIdSelector } from './selectors';
export { buildStoreUrl } from './storeUrl';
export { buildUrl, clearEmptyObjects } from './utils';
export * from './validators';

/** The failure code of requests without a network, which no message is shown for. */
export const NO_INTERNET_ERROR_CODE = 'no_connection';
