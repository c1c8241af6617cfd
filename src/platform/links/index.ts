import buildConfig from 'build-config';
import { openBrowserAsync } from 'expo-web-browser';
import { Linking } from 'react-native';
import { makeAwaitedListeners } from '@/lib/listeners';
import { isSameSite } from '@/lib/urls';
import { isAndroid } from '../os';

/** Android hands the site's web pages back to an app that is registered for them. */
const isHandedBack = (url: string) =>
  isAndroid &&
  buildConfig.compatibility.universal_link &&
  /^https?:/i.test(url) &&
  isSameSite(url, buildConfig.server_url);

/** Hands an address to the system: a browser, the mail program, the telephone. Fails when nothing can open it. */
export async function openUrl(url: string): Promise<void> {
  if (isHandedBack(url)) await ExternalLinker.openInBrowser(url);
  else await Linking.openURL(url);
}

/** A browser for sure, also for addresses that Android would hand back to this app. */
export const ExternalLinker = {
  async openInBrowser(url: string): Promise<void> {
    await openBrowserAsync(url);
  },
};

export const canOpenUrl = (url: string): Promise<boolean> => Linking.canOpenURL(url);

/** The address that started the app, if one did. */
export async function getInitialUrl(): Promise<string | null> {
  return (await Linking.getInitialURL()) ?? null;
}

// The system tells an address once. While the app starts there is nobody else yet to hear it.
const listeners = makeAwaitedListeners<string>();
Linking.addEventListener('url', ({ url }) => listeners.tell(url));

/**
 * Calls with each address that is opened with the running app, also with the last one that came before anybody
 * listened. Returns what ends it.
 */
export const onUrl = (listener: (url: string) => void): (() => void) => listeners.add(listener);

/** Opens the app's page in the system settings. */
export const openSettings = (): Promise<void> => Linking.openSettings();
