import { Asset } from 'expo-media-library';
import { PermissionsAndroid } from 'react-native';
import { apiLevel } from '../os';
import { phoneModule } from '../phoneModule';

const ANDROID_10 = 29;

/** Puts a local picture or video into the phone's photo library. */
export async function saveToGallery(uri: string): Promise<void> {
  // There the library still writes as in earlier versions, for which the system wants the person's permission.
  if (apiLevel === ANDROID_10) await PermissionsAndroid.request(PermissionsAndroid.PERMISSIONS.WRITE_EXTERNAL_STORAGE);
  await Asset.create(uri);
}

/** Where Android's owners look for what they have downloaded. On iOS the share sheet saves files. */
export const saveToDownloads = async (uri: string): Promise<void> => phoneModule?.saveToDownloads?.(uri);
