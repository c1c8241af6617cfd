import { Linking } from 'react-native';

/** Hands an address to the system: a browser, the mail program, the telephone. Fails when nothing can open it. */
export async function openUrl(url: string): Promise<void> {
  await Linking.openURL(url);
}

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
