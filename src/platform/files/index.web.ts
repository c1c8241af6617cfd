/*
 * Keeps the app's files in the browser's private file system, behind file: addresses. An address
 * is split into names, which are looked up one directory at a time from the root, and reading,
 * writing, moving and listing build on that look-up. Reads also take addresses of other schemes,
 * which are fetched. Something missing is an ordinary answer for info, deletion and listing, while
 * reading it fails.
 */
import type { FileInfo, FileWriter, Upload } from './index';

// The browser gives each site a file system of its own, which pages can't name: the addresses here are ours.

export const documentDirectory = 'file:///documents/';
export const cacheDirectory = 'file:///cache/';

/**
 * A type mismatch means that the name belongs to the other kind, such as a directory where a file
 * was asked for.
 */
const missing = (error: unknown) => error instanceof DOMException && /NotFound|TypeMismatch/.test(error.name);
const pathOf = (uri: string) => decodeURIComponent(new URL(uri).pathname).split('/').filter(Boolean);

/**
 * An empty path gives the root. With `create`, directories missing on the way are made.
 */
async function findDirectory(path: string[], create = false): Promise<FileSystemDirectoryHandle> {
  let directory = await navigator.storage.getDirectory();
  for (const name of path) directory = await directory.getDirectoryHandle(name, { create });
  return directory;
}

async function findFile(uri: string, create = false): Promise<FileSystemFileHandle> {
  const path = pathOf(uri);
  const directory = await findDirectory(path.slice(0, -1), create);
  return directory.getFileHandle(path.at(-1)!, { create });
}

async function read(uri: string): Promise<File> {
  // Pictures and files that the person picked live in the page's memory, under addresses of the browser.
  if (!uri.startsWith('file:')) return new File([await (await fetch(uri)).blob()], '');
  return (await findFile(uri)).getFile();
}

export const readText = async (uri: string): Promise<string> => (await read(uri)).text();
export const readBytes = async (uri: string): Promise<Uint8Array> =>
  new Uint8Array(await (await read(uri)).arrayBuffer());

/**
 * The content takes the place of the old one only when the stream is closed, so a write that fails
 * leaves the file as it was.
 */
async function writeAll(uri: string, content: FileSystemWriteChunkType) {
  const target = await (await findFile(uri, true)).createWritable();
  await target.write(content);
  await target.close();
}

export const writeFile = (uri: string, content: string | Uint8Array): Promise<void> =>
  writeAll(uri, content as string | Uint8Array<ArrayBuffer>);

export async function openWriter(uri: string, start: 'anew' | 'at end'): Promise<FileWriter> {
  const file = await findFile(uri, true);
  const goesOn = start === 'at end';
  const target = await file.createWritable({ keepExistingData: goesOn });
  // A stream starts at byte 0 even when it keeps the old data. Without this step, appending to a
  // file of 500 bytes would overwrite its beginning instead of going on at byte 500.
  if (goesOn) await target.seek((await file.getFile()).size);
  return {
    write: (bytes) => target.write(bytes as Uint8Array<ArrayBuffer>),
    close: () => target.close(),
  };
}

export async function getFileInfo(uri: string): Promise<FileInfo> {
  try {
    const { size, lastModified } = await read(uri);
    return { exists: true, isDirectory: false, size, modifiedAt: lastModified };
  } catch (error) {
    if (!missing(error)) throw error;
    // A directory fails to be read as a file and ends up here too, so the address is tried once
    // more as a directory.
    const isDirectory = await findDirectory(pathOf(uri)).then(
      () => true,
      () => false,
    );
    return { exists: isDirectory, isDirectory, size: 0, modifiedAt: 0 };
  }
}

export async function deleteFile(uri: string): Promise<void> {
  const path = pathOf(uri);
  try {
    const directory = await findDirectory(path.slice(0, -1));
    await directory.removeEntry(path.at(-1)!, { recursive: true });
  } catch (error) {
    if (!missing(error)) throw error;
  }
}

export async function moveFile(from: string, to: string): Promise<void> {
  // The copy is complete before the source goes, so a failed write loses nothing.
  await writeAll(to, await read(from));
  // With equal addresses, this would delete the only copy.
  if (from !== to) await deleteFile(from);
}

export async function isStorageFull(): Promise<boolean> {
  // A browser that gives no figures counts as having room without end.
  const { quota = Infinity, usage = 0 } = await navigator.storage.estimate();
  return quota - usage < 1024 ** 2;
}

export async function listDirectory(uri: string): Promise<string[]> {
  try {
    const names: string[] = [];
    for await (const name of (await findDirectory(pathOf(uri))).keys()) names.push(name);
    return names.sort();
  } catch (error) {
    // A directory that was never made lists as empty.
    if (missing(error)) return [];
    throw error;
  }
}

export async function appendFile(form: FormData, field: string, { uri, name, type }: Upload): Promise<void> {
  // The new Blob carries the caller's type in place of the file's own.
  form.append(field, new Blob([await read(uri)], { type }), name);
}

/**
 * A page can't load the file: addresses of this module, so the content gets a blob: address, a new
 * one at each call.
 */
export const viewableUri = async (uri: string): Promise<string> =>
  uri.startsWith('file:') ? URL.createObjectURL(await read(uri)) : uri;
