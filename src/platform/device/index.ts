import * as Application from 'expo-application';
import Constants from 'expo-constants';
import * as Device from 'expo-device';
import * as Localization from 'expo-localization';
import { isIos } from '../os';
import { phoneModule } from '../phoneModule';

export type Locale = { languageTag: string; languageCode: string; regionCode: string };

/** The name that the app's requests are sent with. On Android it isn't that of a browser. */
export const getUserAgent = async (): Promise<string> => (await Constants.getWebViewUserAgentAsync()) ?? '';

/** What this phone's own browser calls itself. */
export const getWebViewUserAgent = async (): Promise<string> =>
  (await phoneModule?.getWebViewUserAgent?.()) ?? getUserAgent();

/** Stays the same for as long as the app is installed. */
export const getDeviceId = async (): Promise<string> =>
  (isIos ? await Application.getIosIdForVendorAsync() : Application.getAndroidId()) ?? '';

export const isEmulator = !Device.isDevice;
export const isTablet = Device.deviceType === Device.DeviceType.TABLET;
export const model = Device.modelName ?? '';
export const brand = Device.brand ?? '';
export const systemName = Device.osName ?? '';
export const systemVersion = Device.osVersion ?? '';

/** The iOS bundle identifier or the Android package name. */
export const bundleId = Application.applicationId ?? '';
export const appName = Application.applicationName ?? '';
export const appVersion = Application.nativeApplicationVersion ?? '';
export const buildNumber = Application.nativeBuildVersion ?? '';

/** The languages that the person chose in the phone's settings, the favourite first. */
export const getLocales = (): Locale[] =>
  Localization.getLocales().map(({ languageTag, languageCode, regionCode }) => ({
    languageTag,
    languageCode: languageCode ?? '',
    regionCode: regionCode ?? '',
  }));
