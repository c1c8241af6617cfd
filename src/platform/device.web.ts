/*
 * Describes the device to the app in a browser. Model, brand and system are fixed values picked by
 * platform, and the app's names and versions come from the build configuration.
 */
import buildConfig from 'build-config';
import type { Locale } from './device';
import { os, select } from './os';

const KEPT = 'device-id';

export const getUserAgent = async (): Promise<string> => navigator.userAgent;

export async function getDeviceId(): Promise<string> {
  // Stored on first use, so later calls find the same id for as long as the browser keeps its
  // storage.
  const id = localStorage.getItem(KEPT) ?? crypto.randomUUID();
  localStorage.setItem(KEPT, id);
  return id;
}

export const isEmulator = false;
/**
 * The shorter side decides, whichever way the window is turned: 1280 by 800 counts as a tablet,
 * 844 by 390 doesn't. It is measured once, on loading.
 */
export const isTablet = Math.min(window.innerWidth, window.innerHeight) >= 600;
export const model = select({ ios: 'iPhone', android: 'Pixel' });
export const brand = select({ ios: 'Apple', android: 'google' });
export const systemName = select({ ios: 'iOS', android: 'Android' });
export const systemVersion = select({ ios: '26.0', android: '16' });

export const bundleId = os === 'ios' ? buildConfig.bundleid : buildConfig.package_name;
export const appName = buildConfig.app_name;
export const appVersion = buildConfig.app_version;
export const buildNumber = buildConfig.app_version_number;

export const getLocales = (): Locale[] =>
  navigator.languages.map((languageTag) => {
    // The tag "en-US" gives "en" and "US"; "en" alone gives an empty region.
    const { language, region = '' } = new Intl.Locale(languageTag);
    return { languageTag, languageCode: language, regionCode: region };
  });
