import { cacheDirectory, listDirectory } from '../files';

/** Where expo-image-picker lets the camera write. */
export const takenMedia = `${cacheDirectory}ImagePicker/`;

/** The libraries copy whatever is picked, and what they change, and delete none of it. */
const folders = [takenMedia, `${cacheDirectory}ImageManipulator/`, `${cacheDirectory}DocumentPicker/`];

/** The copies of all photos, films and documents that were picked so far. */
export async function listPickedCopies(): Promise<string[]> {
  const copies = await Promise.all(
    folders.map(async (folder) => (await listDirectory(folder)).map((name) => folder + name)),
  );
  return copies.flat();
}

/** Where such a copy lies now, by the address that was stored for it: iOS moves an app's folders at each update. */
export function findPickedCopy(uri: string): string {
  const folder = folders.find((one) => uri.includes(`/${one.slice(cacheDirectory.length)}`));
  return folder ? folder + uri.slice(uri.lastIndexOf('/') + 1) : uri;
}
