/*
 * Describes a phone with fixed values for tests. Names defined here take precedence over the same
 * ones from the star export.
 */
import { select } from '../os';

export * from '../standIns/fakeDevice';
export const getUserAgent = async () => `Fake ${select({ ios: 'iPhone', android: 'Android phone' })}`;
export const getWebViewUserAgent = getUserAgent;
export const getDeviceId = async () => 'fake-phone';
export const isTablet = false;
export const getLocales = () => [{ languageTag: 'en-US', languageCode: 'en', regionCode: 'US' }];
