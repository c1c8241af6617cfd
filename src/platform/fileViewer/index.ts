import { File } from 'expo-file-system';

/**
 * Opens a local file in the system's file viewer and ends when it is shown. Where no app can show it the error's
 * message is "No app associated with this mime type".
 */
export async function viewFile(uri: string, title?: string): Promise<void> {
  const file = new File(uri);
  if (!(await file.canPreview())) throw new Error('No app associated with this mime type');
  await file.preview({ title });
}
