import { Dimensions } from 'react-native';
import { isTablet } from '@/platform/device';
import { openUrl } from '@/platform/links';
import { isAndroid, select, type Os } from '@/platform/os';
import { lockOrientation } from '@/platform/screen';
import { share } from '@/platform/share';

export const isTabletOrIPad = (): boolean => isTablet;

export const isProductionBuild = (): boolean => true;

/** Runs what is meant for this phone. */
export const platformFnSelect = <Result>(functions: Record<Os, () => Result>): Result => select(functions)();

const SMALL_SCREEN_HEIGHT = 667;

/** On small Android screens the keyboard leaves no room for tools above it. */
export const showTopKeyboardTools = (isFlagged?: boolean): boolean =>
  !(isFlagged && isAndroid && Dimensions.get('window').height < SMALL_SCREEN_HEIGHT);

interface SharedPage {
  title: string;
  url: string;
}

const networks: Record<string, (page: SharedPage) => string> = {
  facebook: ({ title, url }) =>
    `https://www.facebook.com/sharer/sharer.php?u=${encodeURIComponent(url)}&quote=${encodeURIComponent(title)}`,
  twitter: ({ title, url }) =>
    `https://twitter.com/intent/tweet?text=${encodeURIComponent(title)}&url=${encodeURIComponent(url)}`,
};

/** Opens the network's own form to share a page; for any other name, the phone's share sheet. */
export const shareOnSocialMedia = async (network: string, page: SharedPage): Promise<void> => {
  const address = Object.hasOwn(networks, network) ? networks[network]?.(page) : undefined;
  await (address ? openUrl(address) : share({ message: page.title, url: page.url }));
};

export const Orientations = Object.freeze({
  PORTRAIT: 'PORTRAIT',
  LANDSCAPE: 'LANDSCAPE',
  UNKNOWN: 'UNKNOWN',
  FACEUP: 'FACE-UP',
});
export type Orientation = (typeof Orientations)[keyof typeof Orientations];

export const isInPortraitMode = (orientation?: Orientation): boolean => {
  if (orientation) return orientation === Orientations.PORTRAIT;
  const { width, height } = Dimensions.get('screen');
  return height > width;
};

/** A phone that lies flat, or doesn't know, is still held as before. */
export const isOrientationChanged = (orientation: Orientation): boolean =>
  orientation !== Orientations.UNKNOWN && orientation !== Orientations.FACEUP;

export const lockToPortraitOrientation = () => lockOrientation('portrait');
export const unlockAllOrientations = () => lockOrientation('any');
