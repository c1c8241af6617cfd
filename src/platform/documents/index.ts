import { getDocumentAsync } from 'expo-document-picker';

export { viewFile } from '../fileViewer';

export type PickedDocument = { uri: string; name: string; type?: string; size?: number };

/** Rejected with a record whose `code` is "DOCUMENT_PICKER_CANCELED" when the person chose none. */
export async function pickDocuments({ multiple = false } = {}): Promise<PickedDocument[]> {
  const { assets } = await getDocumentAsync({ multiple, copyToCacheDirectory: true });
  if (!assets?.length) throw Object.assign(new Error('No document was chosen'), { code: 'DOCUMENT_PICKER_CANCELED' });
  return assets.map(({ uri, name, mimeType, size }) => ({ uri, name, type: mimeType, size }));
}
