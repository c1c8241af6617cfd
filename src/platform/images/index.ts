import { Image } from 'expo-image';
import { Image as Picture, Platform } from 'react-native';

/** Loads a picture into the cache ahead of its first use; false when it could not be had. */
export const prefetchImage = (uri: string): Promise<boolean> => Image.prefetch(uri, 'disk').catch(() => false);

/** Starts loading pictures into the memory and the disk cache that the app's image component draws from. */
export const preloadImages = (uris: string[]): void => void Image.prefetch(uris, 'memory-disk').catch(() => {});

/** Fetches a picture into the disk cache and gives its file, for what can't send headers itself. */
export async function cacheImageFile(uri: string, headers?: Record<string, string>): Promise<string | undefined> {
  try {
    let path = await Image.getCachePathAsync(uri);
    // On iOS this loads also what is in the cache.
    if (!path) await Image.prefetch(uri, { cachePolicy: 'disk', headers });
    path ??= await Image.getCachePathAsync(uri);
    return path ? `file://${path}` : undefined;
  } catch {
    return undefined;
  }
}

export interface ImageSize {
  width: number;
  height: number;
}

const sizeOf = (uri: string, headers?: Record<string, string>): Promise<ImageSize | undefined> =>
  new Promise((resolve) => {
    // iOS says 0 of a drawing, which it can't measure.
    const found = (width: number, height: number) => resolve(width && height ? { width, height } : undefined);
    const missed = () => resolve(undefined);
    // Browsers send headers of their own only.
    if (headers && Picture.getSizeWithHeaders) Picture.getSizeWithHeaders(uri, headers, found, missed);
    else Picture.getSize(uri, found, missed);
  });

/** Browsers keep what they fetch by themselves. */
const isPhone = Platform.OS !== 'web';

/**
 * How large a picture is, in its own pixels; nothing when it can't be had. One from the web goes where the image
 * component looks for it, so that it is fetched once.
 */
export async function measureImage(uri: string, headers?: Record<string, string>): Promise<ImageSize | undefined> {
  const file = isPhone && /^https?:/i.test(uri) ? await cacheImageFile(uri, headers) : undefined;
  return (file && (await sizeOf(file))) || sizeOf(uri, headers);
}
