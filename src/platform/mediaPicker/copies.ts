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
