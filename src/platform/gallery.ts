/**
 * Puts a local picture or video into the phone's photo library. No library of this build can, so it always fails, and
 * the caller offers the file in another way.
 */
export async function saveToGallery(uri: string): Promise<void> {
  throw new Error(`${uri} can't be put into the photo library`);
}
