/**
 * Loads nothing: prefetching and preloading note the addresses in order, and takeLoadedImages
 * hands them over and empties the list.
 */
const loadedImages: string[] = [];

/**
 * push gives the new length, so this is always true.
 */
export const prefetchImage = async (uri: string) => loadedImages.push(uri) > 0;
export const preloadImages = (uris: string[]) => {
  loadedImages.push(...uris);
};
export const cacheImageFile = async (uri: string, _headers?: Record<string, string>): Promise<string | undefined> =>
  `file:///cache/${encodeURIComponent(uri)}`;
export const measureImage = async (_uri: string) => ({ width: 300, height: 200 });

export const takeLoadedImages = () => loadedImages.splice(0);
