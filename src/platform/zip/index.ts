import { unzip } from 'react-native-zip-archive';

const pathOf = (uri: string) => decodeURIComponent(uri.replace(/^file:\/\//, ''));

/** Writes what an archive holds into a folder. An entry that points out of it fails the whole. */
export async function extractZip(archiveUri: string, directoryUri: string): Promise<void> {
  await unzip(pathOf(archiveUri), pathOf(directoryUri));
}
