/** Pictures from the site and elsewhere. */
export { AppImage, type AppImageProps, type RemoteImage } from './AppImage';
export { Avatar, useNameWithStatus } from './Avatar';
export * from './profileImages';
export { ProgressiveImage } from './ProgressiveImage';
export { ownSiteHeaders, siteHeaders, useSession } from './siteHeaders';
export { useImageSize } from './useImageSize';
export { useLocalAsset } from './useLocalAsset';
