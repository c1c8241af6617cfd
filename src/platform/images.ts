import { Image } from 'expo-image';

/** Loads a picture into the cache ahead of its first use; false when it could not be had. */
export const prefetchImage = (uri: string): Promise<boolean> => Image.prefetch(uri, 'disk').catch(() => false);

/** Starts loading pictures into the memory and the disk cache that the app's image component draws from. */
export const preloadImages = (uris: string[]): void => void Image.prefetch(uris, 'memory-disk').catch(() => {});
