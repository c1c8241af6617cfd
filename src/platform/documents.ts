export type PickedDocument = { uri: string; name: string; type?: string; size?: number };

/** Rejected with a record whose `code` is "DOCUMENT_PICKER_CANCELED" when the person chose none. */
export async function pickDocuments(_options?: { multiple?: boolean }): Promise<PickedDocument[]> {
  throw new Error('Being written');
}

/**
 * Opens a local file in the system's file viewer and ends when it is shown. Where no app can show it the error's
 * message is "No app associated with this mime type".
 */
export async function viewFile(_uri: string, _title?: string): Promise<void> {
  throw new Error('Being written');
}
