/*
 * Keeps what the app copies, clears, registers and loads in module variables, so whoever imports
 * it shares one state that outlives a single test. The app's calls write to that state, and
 * resetSmall puts it back to the start. countCookiesCleared and takeLoadedImages let a test see
 * what the objects themselves don't give away.
 */
import { select } from '../os';
import * as playedDevice from '../standIns/fakeDevice';

// The facilities that need no more than a memory. Each object stands for the file of its name.

let copiedText = '';
export const clipboard = {
  copyText: async (text: string) => {
    copiedText = text;
  },
  readCopiedText: async () => copiedText,
};

let cookiesCleared = 0;
export const cookies = {
  clearCookies: async () => {
    cookiesCleared += 1;
  },
};

/**
 * The spread comes first, so a member below wins over one of the same name in playedDevice.
 */
export const device = {
  ...playedDevice,
  getUserAgent: async () => `Played ${select({ ios: 'iPhone', android: 'Android phone' })}`,
  getDeviceId: async () => 'played-phone',
  isTablet: false,
  getLocales: () => [{ languageTag: 'en-US', languageCode: 'en', regionCode: 'US' }],
};

const families = new Set<string>();
export const fonts = {
  registerFont: async (family: string, _uri: string) => {
    families.add(family);
  },
  hasFont: (family: string) => families.has(family),
};

const loadedImages: string[] = [];
export const images = {
  // push returns the new length, which is at least 1, so this resolves to true.
  prefetchImage: async (uri: string) => loadedImages.push(uri) > 0,
  preloadImages: (uris: string[]) => {
    loadedImages.push(...uris);
  },
  measureImage: async (_uri: string) => ({ width: 300, height: 200 }),
};

/**
 * As on a phone, a forced direction waits for the next start: forceRtl sets only this one, and
 * isRtl goes on answering from nowIsRtl until playDirection runs.
 */
let nextIsRtl = false;
let nowIsRtl = false;
export const layoutDirection = {
  isRtl: () => nowIsRtl,
  // Changes nothing and only tells whether the wish differs from the direction in force: true
  // while the app runs left to right gives true, false gives false.
  allowRtl: (allow: boolean) => allow !== nowIsRtl,
  forceRtl: (force: boolean) => {
    nextIsRtl = force;
  },
};

/**
 * Without an argument it plays the restart that brings a forced direction into force, since the
 * default is read at each call. With one it sets both values at once.
 */
export const playDirection = (rtl = nextIsRtl) => {
  nowIsRtl = nextIsRtl = rtl;
};

export const resetSmall = () => {
  copiedText = '';
  cookiesCleared = 0;
  families.clear();
  loadedImages.length = 0;
  // The false has to be passed, or a direction forced by the last test would come into force here.
  playDirection(false);
};

export const countCookiesCleared = () => cookiesCleared;
/**
 * Empties the list as it hands it over, so a second call gives only what was loaded since the
 * first.
 */
export const takeLoadedImages = () => loadedImages.splice(0);
