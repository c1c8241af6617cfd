/*
 * Answers from what the browser offers and takes the rest from the fake device; a name defined
 * here wins over the same name in the star export.
 */
import type { Locale } from './index';

export * from '../standIns/fakeDevice';

const KEPT = 'device-id';

export const getUserAgent = async (): Promise<string> => navigator.userAgent;
export const getWebViewUserAgent = getUserAgent;

export async function getDeviceId(): Promise<string> {
  // Writing back an id that was found changes nothing, while a new one stays for later calls.
  const id = localStorage.getItem(KEPT) ?? crypto.randomUUID();
  localStorage.setItem(KEPT, id);
  return id;
}

/**
 * Measured once, when the module loads: 800 by 600 counts as a tablet, and resizing later changes
 * nothing.
 */
export const isTablet = Math.min(window.innerWidth, window.innerHeight) >= 600;

export const getLocales = (): Locale[] =>
  navigator.languages.map((languageTag) => {
    const { language, region = '' } = new Intl.Locale(languageTag);
    return { languageTag, languageCode: language, regionCode: region };
  });
