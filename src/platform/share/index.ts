import { shareAsync } from 'expo-sharing';
import { Share } from 'react-native';
import { isIos } from '../os';

export type Shared = {
  /** Android writes it over the sheet; mail programs take it as the subject. */
  title?: string;
  message?: string;
  /** An address on the web, or the uri of a file on this device. */
  url?: string;
};

/** Opens the system's share sheet; false when it was closed without a choice (Android never tells). */
export async function share({ title, message, url }: Shared): Promise<boolean> {
  if (!isIos && url?.startsWith('file:')) {
    await shareAsync(url, { dialogTitle: title });
    return true;
  }
  // Android shares one text; iOS tells addresses from texts.
  const content =
    isIos && url ? { title, message, url } : { title, message: [message, url].filter(Boolean).join('\n') };
  const { action } = await Share.share(content, { dialogTitle: title, subject: title });
  return action !== Share.dismissedAction;
}
