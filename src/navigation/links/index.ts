export { deepLinking, type NavigationTarget } from './deepLinking';
export { fetchDeepLinks, findAddresses, getUrlsFromContent, lookUpLinks } from './lookAhead';
export {
  getLinkHandlingSetting,
  htmlHandleClicks,
  htmlHandleClicksWithDeep,
  LinkHandlingOptions,
  openExternal,
  saveLinkHandlingSetting,
} from './openExternal';
export {
  handleVideoRequest,
  isLinkable,
  isRefused,
  openLinkUrl,
  shouldOpenInExternalBrowser,
  unsupportedLinkAlert,
} from './outside';
export {
  bulkRecourcesByUrlFail,
  bulkRecourcesByUrlRequest,
  bulkRecourcesByUrlSuccess,
  bulkResourcesByUrlLoading,
} from './urls';
export { useDeeplinkClickHandler, WithDeeplinkClickHandler } from './useDeeplinkClickHandler';
