/*
 * Gathers picture addresses from the branding and the menu, warms the image cache with the
 * branding's, and asks ahead for the blocks of the first tab's page. Addresses pass two sieves:
 * the finder drops empty values and duplicates, the loader what does not begin with http. Each
 * picture has a time limit of its own, so neither a slow nor a failing one holds up the caller for
 * longer.
 */
import type { AppSettings, Menu } from '@/api/records';
import { pageActions } from '@/blocks/actions';
import { getExternalCodeSetup } from '@/hooks';
import { prefetchImage, preloadImages } from '@/platform/images';
import { select } from '@/platform/os';
import type { Action } from '@/store/action';

const atMost = (milliseconds: number, loading: Promise<unknown>) =>
  new Promise<void>((resolve) => {
    const timer = setTimeout(resolve, milliseconds);
    const finish = () => {
      clearTimeout(timer);
      resolve();
    };
    // A failure settles the wait like a success. If the time ran out before, the second resolve
    // changes nothing.
    loading.then(finish, finish);
  });

/** Resolves when each picture is there or its time is up; a late one goes on loading. */
export const prefetchImages = async (
  uris: readonly string[],
  { timeout = 500, withFastImage = false }: { timeout?: number; withFastImage?: boolean } = {},
) => {
  const images = uris.filter((uri) => typeof uri === 'string' && uri.startsWith('http'));
  if (withFastImage) preloadImages(images);
  await Promise.all(images.map((uri) => atMost(timeout, prefetchImage(uri))));
};

/**
 * The set keeps first occurrences in order: ['a', '', 'a', undefined, 'b'] gives ['a', 'b'].
 */
export const findUrisToPrefetch = <Item>(items: readonly Item[], pick: (item: Item) => unknown = (item) => item) => [
  ...new Set(items.map(pick).filter((uri): uri is string => typeof uri === 'string' && uri !== '')),
];

export const prefetchImagesFromSettings = ({ branding = {} }: AppSettings) =>
  prefetchImages(
    findUrisToPrefetch([
      branding.home_screen_logo,
      branding.login_logo,
      branding.login_background_img,
      branding.register_background_img,
      branding.splash_screen_img,
      select({ ios: branding.app_icon_ios, android: branding.app_icon_android }),
    ]),
    { timeout: 2000, withFastImage: true },
  );

export const menuIconsToPrefetch = ({ tabbar = [], more = [] }: Partial<Menu>) =>
  findUrisToPrefetch([...tabbar, ...more], ({ icon }) => icon?.uri);

/** Loads the page behind the first tab ahead, where the build asks for it. */
export const prefetchHomeScreen = ({ tabbar = [] }: Partial<Menu>): Action[] => {
  if (!getExternalCodeSetup().appInitialisationApi.homeScreenPrefetchEnabled) return [];
  const [home] = tabbar;
  const isPage = home?.type === 'app_page' || home?.type === 'post_type';
  // Other kinds of first tab, or one without an id, give no action.
  return isPage && home.data?.id ? [pageActions.blockDataRequest(home.data.id, true, false)] : [];
};
