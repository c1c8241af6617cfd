import { File } from 'expo-file-system';

/**
 * Opens a local file in the system's file viewer and ends when it is shown. Where no app can show it the error's
 * message is "No app associated with this mime type".
 */
export async function viewFile(uri: string, title?: string): Promise<void> {
  const file = new File(uri);
  // Android finds no type for a name with a blank, a comma or an accent, so it is asked with a plain one.
  const mimeType = new File(`file:///file${file.extension}`).type;
  if (!(await file.canPreview({ mimeType }))) throw new Error('No app associated with this mime type');
  await file.preview({ title, mimeType }).catch((error: unknown) => {
    // A second press: an iPhone is showing a file already.
    if ((error as { code?: string }).code !== 'ERR_FILE_PREVIEW_IN_PROGRESS') throw error;
  });
}
