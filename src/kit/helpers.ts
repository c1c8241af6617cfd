/** Selectors, actions and small tools for a customer's code. Like the views, for files that load when first shown. */
export { getGroupPhotosWritePermission, isFetchingGroupSettings } from '@/groups/group/selectors';
export { wrapSimpleHtml } from '@/lib/html';
export { isJsonString } from '@/lib/json';
export { globalLruCache } from '@/lib/lruCache';
export { defaultProfileTab } from '@/members/tabs/ids';
export { notOwnAccountTabsSelector, ownAccountTabsSelector } from '@/members/tabs/selectors';
export { getUserExit } from '@/members/users/actions';
export { authSelector } from '@/members/users/selectors';
export { getPusherConnectionState } from '@/messages/realtime/manager';
export { getLastSentLiveMessageHash } from '@/messages/realtime/selectors';
export { menuSettingsStopped } from '@/navigation/menuSettings';
export { _setUserProperty } from '@/notifications/analytics/log';
export { getAllAvailableFonts } from '@/platform/fonts';
export {
  getAppLanguage,
  isInAppPurchasesEnabled,
  isProductionBuild,
  isRTLEnabled,
  shouldPurchaseBeforeRegister,
} from '@/store/config';
export {
  tessarineSettingsFailure,
  tessarineSettingsLoading,
  tessarineSettingsRequested,
  tessarineSettingsSuccess,
} from '@/store/config/platformSettingsActions';
export { showTopKeyboardTools } from '@/ui/device/keyboardTools';
export { listStyles } from '@/ui/lists/listStyles';
export { shareOnSocialMedia } from '@/ui/sharing/shareOnSocialMedia';
export { HEADER_BORDER_COLOR } from '@/ui/theme/constants';
