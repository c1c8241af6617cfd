/** Puts a local picture or video into the phone's photo library. */
export async function saveToGallery(_uri: string): Promise<void> {
  throw new Error('Being written');
}
