/*
 * Holds the ready-made answers of the phone's Expo modules, by the name of each module. Nothing
 * here asks a device, a shop or the network: apart from random UUIDs the values are constants, or
 * follow from `os` and `manifest`.
 */
import { randomUUID } from 'node:crypto';
import type { Os } from '../installed/members.ts';
import type { Answers } from './object.ts';

/** The only one in the phone's gallery. */
const photo = { uri: 'file:///photos/me.jpg', mimeType: 'image/jpeg', width: 3000, height: 4000, fileSize: 2_000_000 };

/**
 * The manifest goes out as an object on iOS and as JSON text on Android, so a change to its
 * handling has to cover both.
 */
export function createExpoAnswers(os: Os, manifest: object): Record<string, Answers> {
  const isIos = os === 'ios';
  return {
    ExponentConstants: {
      manifest: isIos ? manifest : JSON.stringify(manifest),
      statusBarHeight: 47,
      executionEnvironment: 'bare',
      getWebViewUserAgentAsync: async () => `Mozilla/5.0 (${isIos ? 'iPhone' : 'Linux; Android 15'})`,
    },
    ExpoApplication: {
      applicationId: 'io.orvane',
      applicationName: 'Orvane',
      nativeApplicationVersion: '2.2.91',
      nativeBuildVersion: '291',
    },
    ExpoDevice: {
      isDevice: true,
      brand: isIos ? 'Apple' : 'google',
      modelName: 'Phone',
      osName: isIos ? 'iOS' : 'Android',
      osVersion: isIos ? '18.0' : '15',
      deviceType: 1,
    },
    ExpoLocalization: {
      getLocales: () => [{ languageTag: 'en-US', languageCode: 'en', regionCode: 'US', textDirection: 'ltr' }],
      // The time zone is UTC whatever this machine is set to.
      getCalendars: () => [{ calendar: 'gregory', timeZone: 'UTC', uses24hourClock: true, firstWeekday: 1 }],
    },
    ExpoCrypto: { randomUUID },
    ExpoFontLoader: { getLoadedFonts: () => [] },
    ExpoAsset: { downloadAsync: async (url: string) => url },
    ExpoImage: { prefetch: async () => true },
    ExpoIap: { initConnection: async () => true, fetchProducts: async () => [], getAvailableItems: async () => [] },
    ExponentImagePicker: { launchImageLibraryAsync: async () => ({ assets: [{ ...photo, type: 'image' }] }) },
    ExpoImageManipulator: {
      // Cropping and resizing do nothing, and saving gives the gallery's photo again: after any
      // `resize` the result still measures 3000 by 4000.
      manipulate: () => ({ crop() {}, resize() {}, renderAsync: async () => ({ saveAsync: async () => photo }) }),
    },
    Phone: { takeNativeCrash: () => null, isFontAvailable: () => true, isNetworkSuspended: () => false },
  };
}
