import { openBrowserAsync } from 'expo-web-browser';
import { Linking } from 'react-native';

/** Hands an address to the system: a browser, the mail program, the telephone. Fails when nothing can open it. */
export async function openUrl(url: string): Promise<void> {
  await Linking.openURL(url);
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

/** Calls with each address that is opened with the running app. Returns what ends it. */
export function onUrl(listener: (url: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
}

/** Opens the app's page in the system settings. */
export const openSettings = (): Promise<void> => Linking.openSettings();
