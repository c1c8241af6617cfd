/**
 * What the app lends to a customer's code: named re-exports, nothing else. Custom code runs before the features load,
 * so nothing here may import a feature's screens, reducers or effects; heavy parts come by `lazy(() => import())`.
 */
export { trackPlayerAddTracks } from '@/content/audio/actions';
export { createTrack, TrackPlayer } from '@/content/audio/TrackPlayer';
export { builtKey, useTranslation } from '@/i18n';
export { titleTrim } from '@/lib/text';
export { makeAction } from '@/store/action';
export { ActionTypes } from '@/store/actionTypes';
export { useFontFaces } from '@/ui/theme/useFontFaces';
