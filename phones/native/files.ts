/*
 * Backs the app's file objects with real files below `folder`. Paths and directories are addressed
 * by `file:` URIs, which are turned into paths for each call to `node:fs`, so nothing about a file
 * is cached and its state is read from the disk each time. The work is synchronous even where a
 * method returns a promise.
 */
import {
  appendFileSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { basename, dirname, join } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import type { Hermes } from '../hermes.ts';

/**
 * Gives undefined for a missing file instead of throwing, which `exists`, `size` and `info` build
 * on.
 */
const look = (uri: string) => statSync(fileURLToPath(uri), { throwIfNoEntry: false });

/** The phone's files, in a folder of this machine. */
export function createFileSystem({ global }: Hermes, folder: string) {
  const [documentDirectory, cacheDirectory] = ['documents', 'cache'].map((name) => {
    mkdirSync(join(folder, name), { recursive: true });
    // The closing slash lets a file's name be appended directly.
    return `${pathToFileURL(join(folder, name)).href}/`;
  });

  class FileSystemPath {
    uri: string;
    constructor(uri: string) {
      this.uri = uri;
    }
    get path() {
      return fileURLToPath(this.uri);
    }
    get exists() {
      return !!look(this.uri);
    }
    get size() {
      return look(this.uri)?.size ?? 0;
    }
    info() {
      const { exists, size, uri } = this;
      return { exists, size, uri, modificationTime: look(uri)?.mtimeMs };
    }
    delete() {
      // Takes a directory with all it holds, but throws if nothing is there.
      rmSync(this.path, { recursive: true });
    }
    async move(to: FileSystemPath) {
      // Into an existing directory the name is kept: `a.txt` moved to `cache/` becomes
      // `cache/a.txt`. Otherwise the target is the new path itself.
      const target = look(to.uri)?.isDirectory() ? join(to.path, basename(this.path)) : to.path;
      renameSync(this.path, target);
      // The object follows its file, so later calls on it find the new place.
      this.uri = pathToFileURL(target).href;
    }
  }

  class FileSystemFile extends FileSystemPath {
    create() {
      writeFileSync(this.path, '');
    }
    async write(content: string | Uint8Array) {
      writeFileSync(this.path, content);
    }
    text = async () => readFileSync(this.path, 'utf8');
    /**
     * Node reads a `Buffer`, so the bytes are copied into the array type of the app's global.
     */
    bytes = async () => new global.Uint8Array(readFileSync(this.path));
    open = () => new FileSystemFileHandle(this.path);
  }

  class FileSystemFileHandle {
    path: string;
    constructor(path: string) {
      this.path = path;
    }
    /**
     * Adds to the end with every call, so chunks must come in order, and what the file already
     * held stays.
     */
    writeBytes = async (bytes: Uint8Array) => appendFileSync(this.path, bytes);
  }

  class FileSystemDirectory extends FileSystemPath {
    create() {
      mkdirSync(this.path, { recursive: true });
    }
    listAsRecords = () =>
      readdirSync(this.path, { withFileTypes: true }).map((entry) => ({
        isDirectory: entry.isDirectory(),
        uri: pathToFileURL(join(this.path, entry.name)).href,
      }));
  }

  return {
    answers: {
      documentDirectory,
      cacheDirectory,
      totalDiskSpace: 1e11,
      availableDiskSpace: 1e10,
      info: (uri: string) => ({ exists: !!look(uri), isDirectory: look(uri)?.isDirectory() ?? null }),
    },
    classes: { FileSystemFile, FileSystemFileHandle, FileSystemDirectory },
    databases: join(dirname(fileURLToPath(documentDirectory!)), 'databases'),
  };
}
