/** Writes what an archive holds into a folder. Entries that point out of it fail the whole. */
export async function extractZip(_archiveUri: string, _directoryUri: string): Promise<void> {
  throw new Error('Being written');
}
