import { Asset } from 'expo-media-library';

/** Puts a local picture or video into the phone's photo library. */
export async function saveToGallery(uri: string): Promise<void> {
  await Asset.create(uri);
}
