/*
 * Checks which way `openUrl` sends an address when universal links are on: on Android the site's
 * own web page goes to the browser module and the rest to the system, elsewhere everything goes to
 * the system.
 */
import buildConfig from 'build-config';
import { openBrowserAsync } from 'expo-web-browser';
import { Linking } from 'react-native';
import { isAndroid } from '../os';
import type * as Phone from './index';

jest.mock('expo-web-browser', () => ({ openBrowserAsync: jest.fn() }));

// The phone's own file.
const { openUrl } = jest.requireActual<typeof Phone>('./index.ts');

test('what is to leave the app gets out of one that opens the site’s links', async () => {
  jest.replaceProperty(buildConfig.compatibility, 'universal_link', true);
  const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  const own = `${buildConfig.server_url}/events/seeds/?ical=1`;
  const others = ['https://a.example/', 'mailto:mara@a.example'];
  for (const url of [own, ...others]) await openUrl(url);
  expect(jest.mocked(openBrowserAsync).mock.calls).toEqual(isAndroid ? [[own]] : []);
  // Each call has one argument, so `flat()` leaves the plain addresses in the order they were
  // opened.
  expect(openURL.mock.calls.flat()).toEqual(isAndroid ? others : [own, ...others]);
  jest.restoreAllMocks();
});
