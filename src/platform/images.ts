/** Loads a picture into the cache ahead of its first use; false when it could not be had. */
export async function prefetchImage(_uri: string): Promise<boolean> {
  return false;
}

/** Starts loading pictures into the fast cache that the app's image component draws from. */
export function preloadImages(_uris: string[]): void {}
