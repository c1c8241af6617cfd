/**
 * What the app lends to a customer's code: named re-exports, nothing else. Custom code runs before the features load,
 * so nothing here may import a feature's screens, reducers or effects; heavy parts come by `lazy(() => import())`.
 */
export { http } from '@/api/http';
export type { MenuItem } from '@/api/records';
export { trackPlayerAddTracks } from '@/content/audio/actions';
export { createTrack, TrackPlayer } from '@/content/audio/TrackPlayer';
export { withGlobalStyles } from '@/content/html/withGlobalStyles';
export { builtKey, useTranslation } from '@/i18n';
export { siteNow } from '@/lib/siteClock';
export { holdsText } from '@/lib/search';
export { encodeEnt, shortContent, titleTrim } from '@/lib/text';
export { openLinkUrl } from '@/navigation/links/outside';
export { useDeeplinkClickHandler, WithDeeplinkClickHandler } from '@/navigation/links/useDeeplinkClickHandler';
export { lazyScreen } from '@/navigation/screens/lazyScreen';
export { useScreenProps } from '@/navigation/screens/screenProps';
export { withNavigation } from '@/navigation/screens/withNavigation';
export { isMenuIconTinted, menuIconSource } from '@/navigation/tabs/menuIcon';
export { TabBarIcon } from '@/navigation/tabs/TabBarIcon';
export { hasNativeDriver } from '@/platform/animation';
export { alert } from '@/platform/alert';
export { onBackPress } from '@/platform/backButton';
export { useKeptPlace } from '@/platform/keptPlace';
export { leftToRight } from '@/platform/layoutDirection';
export { apiLevel, isAndroid, isIos, select } from '@/platform/os';
export { Pager, type PagerRef } from '@/platform/pager';
export { RefreshControl } from '@/platform/refreshControl';
export { lockOrientation } from '@/platform/screen';
export { legacyStorage } from '@/platform/storage';
export { makeAction } from '@/store/action';
export { ActionTypes } from '@/store/actionTypes';
export { buildConfig } from '@/store/config';
export { useAppSelector } from '@/store/react/useAppSelector';
export { isTabletOrIPad } from '@/ui/device';
export { StatusBarManager } from '@/ui/device/statusBar';
export { useKeyboard } from '@/ui/device/useKeyboard';
export { Icon, type IconRecord } from '@/ui/icons';
export { AppImage } from '@/ui/images/AppImage';
export { BottomModal } from '@/ui/modals/BottomModal';
export { useRetryOnline } from '@/ui/react/useRetryOnline';
export { hasUnreadCount } from '@/ui/tabBar/unread';
export {
  correctBottomSafeArea,
  FontWeights,
  HEADERHEIGHT,
  NAV_HEIGHT,
  useTheme,
  type ThemeColors,
  type ThemeRecord,
} from '@/ui/theme';
export { DEVICE_HEIGHT, DEVICE_WIDTH, BARHEIGHT, useWindowHeight } from '@/ui/theme/constants';
export { FontManager } from '@/ui/theme/fontManager';
export { textRTLStyleFix, viewRTLStyleFix } from '@/ui/theme/rtl';
export { useFontFaces, type FontFaces } from '@/ui/theme/useFontFaces';
export { GradientView } from '@/ui/widgets/GradientView';
