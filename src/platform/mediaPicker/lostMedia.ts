import { cacheDirectory, deleteFile, getFileInfo, listDirectory, writeFile } from '../files';
import { isAndroid } from '../os';
import { takenMedia } from './copies';

/** A file that is there while the camera is open. */
const marker = `${cacheDirectory}camera-is-open`;

/** Lets the next start know if Android has ended the app behind the camera. */
export async function withMarkedCamera<Result>(openCamera: () => Promise<Result>): Promise<Result> {
  if (!isAndroid) return openCamera();
  await writeFile(marker, 'open');
  try {
    return await openCamera();
  } finally {
    await deleteFile(marker);
  }
}

/**
 * Puts into the gallery what was taken after the app had ended, and says whether there was anything. The library offers
 * such a photo only if the app's process has survived.
 */
export async function rescueLostMedia(): Promise<boolean> {
  const { exists, modifiedAt: openedAt } = await getFileInfo(marker);
  if (!exists) return false;
  const taken: string[] = [];
  for (const name of await listDirectory(takenMedia)) {
    const { size, modifiedAt } = await getFileInfo(takenMedia + name);
    if (size && modifiedAt >= openedAt) taken.push(takenMedia + name);
  }
  if (taken.length) {
    const { saveToGallery } = await import('../gallery');
    for (const uri of taken) await saveToGallery(uri);
  }
  // Only now: a photo that can't be saved waits for the next start, and would otherwise be deleted there as a used copy.
  await deleteFile(marker);
  return taken.length > 0;
}
