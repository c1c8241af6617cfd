import { Directory, File, FileMode, Paths } from 'expo-file-system';

export type FileInfo = { exists: boolean; isDirectory: boolean; size: number; modifiedAt: number };

/** Takes bytes one piece after the other. */
export type FileWriter = { write(bytes: Uint8Array): Promise<void>; close(): Promise<void> };

/** A file as a form sends it. */
export type Upload = { uri: string; name: string; type: string };

const withSlash = (uri: string) => uri.replace(/\/?$/, '/');

/** Folders, each with a slash at its end. The system may empty the cache one. */
export const documentDirectory = withSlash(Paths.document.uri);
export const cacheDirectory = withSlash(Paths.cache.uri);

const parentOf = (uri: string) => new Directory(uri.slice(0, uri.lastIndexOf('/')));

function fileToWrite(uri: string) {
  parentOf(uri).create({ intermediates: true, idempotent: true });
  return new File(uri);
}

export const readText = (uri: string): Promise<string> => new File(uri).text();
export const readBytes = (uri: string): Promise<Uint8Array> => new File(uri).bytes();

/** Replaces a file of that name. This and all that follows make the folders that are missing on the way. */
export async function writeFile(uri: string, content: string | Uint8Array): Promise<void> {
  await fileToWrite(uri).write(content);
}

export async function openWriter(uri: string, start: 'anew' | 'at end'): Promise<FileWriter> {
  const file = fileToWrite(uri);
  if (start === 'anew' || !file.exists) file.create({ overwrite: true });
  const handle = file.open(FileMode.Append);
  return { write: (bytes) => handle.writeBytes(bytes), close: async () => handle.close() };
}

export async function getFileInfo(uri: string): Promise<FileInfo> {
  const { exists, isDirectory } = Paths.info(uri);
  const { size = 0, modificationTime = 0 } = exists && !isDirectory ? new File(uri).info() : {};
  return { exists, isDirectory: !!isDirectory, size, modifiedAt: modificationTime };
}

/** Deletes a file, or a folder with all in it. Nothing there is no failure. */
export async function deleteFile(uri: string): Promise<void> {
  const { exists, isDirectory } = Paths.info(uri);
  if (exists) (isDirectory ? new Directory(uri) : new File(uri)).delete();
}

/** Replaces a file of that name. */
export async function moveFile(from: string, to: string): Promise<void> {
  await new File(from).move(fileToWrite(to), { overwrite: true });
}

/** The names in a folder; none when it is missing. */
export async function listDirectory(uri: string): Promise<string[]> {
  const directory = new Directory(uri);
  return directory.exists ? directory.list().map(({ name }) => name) : [];
}

/** The system itself needs some room, and stops writing before all is used. */
const LEAST_ROOM = 20 * 1024 ** 2;

export const isStorageFull = async (): Promise<boolean> => Paths.availableDiskSpace < LEAST_ROOM;

/** Adds a file to a form in the way that this platform sends it. */
export { appendFile } from './formFile';

/** An address under which a picture, a player or a page can show the file. */
export const viewableUri = async (uri: string): Promise<string> => uri;
