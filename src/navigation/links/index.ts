export { deepLinking } from './deepLinking';
export { lookUpLinks } from './lookAhead';
export { getLinkHandlingSetting, LinkHandlingOptions, openExternal } from './openExternal';
export {
  handleVideoRequest,
  isLinkable,
  isRefused,
  isRefusedByPhone,
  openLinkUrl,
  shouldOpenInExternalBrowser,
} from './outside';
export { bulkRecourcesByUrlRequest, bulkRecourcesByUrlSuccess } from './urls';
export { useDeeplinkClickHandler } from './useDeeplinkClickHandler';
export { useLookAhead } from './useLookAhead';
