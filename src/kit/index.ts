/**
 * What the app lends to a customer's code: named re-exports, nothing else. Custom code runs before the features load,
 * so nothing here may import a feature's screens, reducers or effects; heavy parts come by `lazy(() => import())`.
 */
export { http } from '@/api/http';
export { trackPlayerAddTracks } from '@/content/audio/actions';
export { createTrack, TrackPlayer } from '@/content/audio/TrackPlayer';
export { builtKey, useTranslation } from '@/i18n';
export { titleTrim } from '@/lib/text';
export { openLinkUrl } from '@/navigation/links/outside';
export { useDeeplinkClickHandler, WithDeeplinkClickHandler } from '@/navigation/links/useDeeplinkClickHandler';
export { lazyScreen } from '@/navigation/screens/lazyScreen';
export { withNavigation } from '@/navigation/screens/withNavigation';
export { select } from '@/platform/os';
export { sideScroll } from '@/platform/sideScroll';
export { makeAction } from '@/store/action';
export { ActionTypes } from '@/store/actionTypes';
export { buildConfig } from '@/store/config';
export { AppImage } from '@/ui/images/AppImage';
export { DEVICE_HEIGHT, DEVICE_WIDTH, BARHEIGHT } from '@/ui/theme/constants';
export { FontManager } from '@/ui/theme/fontManager';
export { textRTLStyleFix, viewRTLStyleFix } from '@/ui/theme/rtl';
export { useFontFaces, type FontFaces } from '@/ui/theme/useFontFaces';
export { GradientView } from '@/ui/widgets/GradientView';
