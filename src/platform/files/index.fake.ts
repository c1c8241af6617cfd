/*
 * Does the work of the phone's file functions with Node, in a folder of its own under the system's
 * temporary one. Callers use file addresses as on a phone; `pathOf` turns them into paths, and
 * whatever writes goes through `pathToWrite`, which first makes the missing folders. The folder's
 * random name is chosen when the module loads, so two loaded copies don't share files.
 */
import { randomUUID } from 'node:crypto';
import { existsSync, rmSync } from 'node:fs';
import { mkdir, open, readdir, readFile, rename, rm, stat, writeFile as write } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import type { FileInfo, FileWriter } from './index';

// A folder of this machine for each test file that writes files.
const home = join(tmpdir(), `fake-phone-${randomUUID()}`);

/**
 * The slash at the end lets callers add a name directly.
 */
export const documentDirectory = `${pathToFileURL(join(home, 'documents')).href}/`;
export const cacheDirectory = `${pathToFileURL(join(home, 'cache')).href}/`;

const pathOf = (uri: string) => fileURLToPath(uri);

async function pathToWrite(uri: string) {
  const path = pathOf(uri);
  await mkdir(dirname(path), { recursive: true });
  return path;
}

export const readText = (uri: string): Promise<string> => readFile(pathOf(uri), 'utf8');
export const readBytes = async (uri: string): Promise<Uint8Array> => new Uint8Array(await readFile(pathOf(uri)));
export const writeFile = async (uri: string, content: string | Uint8Array): Promise<void> =>
  write(await pathToWrite(uri), content);

export async function openWriter(uri: string, start: 'anew' | 'at end'): Promise<FileWriter> {
  // "w" empties a file that exists, while "a" keeps it and writes at its end; both create a
  // missing one.
  const file = await open(await pathToWrite(uri), start === 'anew' ? 'w' : 'a');
  return {
    write: async (bytes) => {
      await file.write(bytes);
    },
    close: () => file.close(),
  };
}

export async function getFileInfo(uri: string): Promise<FileInfo> {
  const path = pathOf(uri);
  // `stat` would fail for a missing file, where callers expect zeros, as when a download asks how
  // much it holds.
  if (!existsSync(path)) return { exists: false, isDirectory: false, size: 0, modifiedAt: 0 };
  const found = await stat(path);
  const isDirectory = found.isDirectory();
  return { exists: true, isDirectory, size: isDirectory ? 0 : found.size, modifiedAt: found.mtimeMs };
}

/**
 * `force` makes a missing file no failure, and `recursive` takes a folder with all in it.
 */
export const deleteFile = (uri: string): Promise<void> => rm(pathOf(uri), { recursive: true, force: true });
/**
 * The target's folder is made before `rename` is called, which would fail without it.
 */
export const moveFile = async (from: string, to: string): Promise<void> => rename(pathOf(from), await pathToWrite(to));
/**
 * Sorted, because `readdir` promises no order and tests compare whole lists.
 */
export const listDirectory = async (uri: string): Promise<string[]> =>
  existsSync(pathOf(uri)) ? (await readdir(pathOf(uri))).sort() : [];

export const isStorageFull = async (): Promise<boolean> => false;

export { appendFile } from './formFile';

export const viewableUri = async (uri: string): Promise<string> => uri;

export const deleteAllFiles = () => rmSync(home, { recursive: true, force: true });
