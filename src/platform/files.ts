export type FileInfo = {
  uri: string;
  name: string;
  exists: boolean;
  isDirectory: boolean;
  size: number;
  modifiedAt: number;
};

export type DownloadOptions = {
  headers?: Record<string, string>;
  onProgress?: (progress: { written: number; total: number }) => void;
};

export type Download = {
  /** Ends with the file's address, or with nothing when it was paused. A status that is no success fails. */
  start(): Promise<string | undefined>;
  /** Gives what `resumeDownload` goes on from, also after a restart of the app. */
  pause(): Promise<string>;
  cancel(): Promise<void>;
};

/** Folders, each with a slash at its end. The system may empty the cache one. */
export const documentDirectory: string = '';
export const cacheDirectory: string = '';

export async function readText(_uri: string): Promise<string> {
  throw new Error('Being written');
}
export async function readBytes(_uri: string): Promise<Uint8Array> {
  throw new Error('Being written');
}
/** Makes missing folders on the way and replaces a file of that name. */
export async function writeFile(_uri: string, _content: string | Uint8Array): Promise<void> {}
export async function getFileInfo(_uri: string): Promise<FileInfo> {
  throw new Error('Being written');
}
/** Deletes a file, or a folder with all in it. Nothing there is no failure. */
export async function deleteFile(_uri: string): Promise<void> {}
export async function moveFile(_from: string, _to: string): Promise<void> {}
export async function copyFile(_from: string, _to: string): Promise<void> {}
export async function makeDirectory(_uri: string): Promise<void> {}
/** The names in a folder. */
export async function listDirectory(_uri: string): Promise<string[]> {
  return [];
}

export function download(_url: string, _to: string, _options?: DownloadOptions): Download {
  throw new Error('Being written');
}
export function resumeDownload(_paused: string, _options?: DownloadOptions): Download {
  throw new Error('Being written');
}

export type Upload = { uri: string; name: string; type: string };
/** Adds a file to a form in the way that this platform sends it. */
export async function appendFile(_form: FormData, _field: string, _file: Upload): Promise<void> {}

/** An address under which a picture, player or page of the app can show the file. */
export async function viewableUri(uri: string): Promise<string> {
  return uri;
}
