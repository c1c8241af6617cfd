import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { fetchAsMember, isForGuest } from '@/api';
import type { Id } from '@/lib/id';
import { decode, pressedAddress } from '@/lib/urls';
import { download, type DownloadOptions } from '@/platform/downloads';
import { fileIn } from '@/platform/files/names';
import {
  cacheDirectory,
  deleteFile,
  documentDirectory,
  getFileInfo,
  listDirectory,
  moveFile,
  writeFile,
} from '@/platform/files';
import { siteAddress } from '@/platform/siteAddress';
import { loadableAddress } from '@/store/config';
import { globalStore } from '@/store/lifecycle/globalStore';
import { ownSiteHeaders, type Session } from '../images/siteHeaders';

export interface SiteFile {
  url: string;
  /** The name to save it under. */
  name: string;
  /** Lets the member's files be had. It goes to the site only; see `mayCarryToken` for an address from a text. */
  token?: string;
  /** In percent. */
  onProgress?: (percent: number) => unknown;
  /** Where it is kept: with what the member has opened unless said. */
  directory?: string;
}

const siteUrl = () => siteAddress() ?? globalStore?.getState().config.server_url ?? '';
const memberId = () => globalStore?.getState().user.userObject?.id ?? '';

// The system may clear these two away. The files of downloaded courses lie among the documents.
const openedDirectory = `${cacheDirectory}opened/`;
/** For files that go on to the photo library or another app. */
export const passedOnDirectory = `${cacheDirectory}passed-on/`;

const FOLDER = 'shared/';
/** Each file of a downloaded course lies in a folder of its own in here. */
export const courseFilesDirectory = documentDirectory + FOLDER;

/**
 * Each address has a folder for each member: names come again, and not everybody gets the same file. On iOS our native
 * code keeps "shared" out of backups.
 */
export const siteFileFolder = (url: string, member: Id) =>
  `${FOLDER}${bytesToHex(sha256(utf8ToBytes(`${member} ${pressedAddress(url)}`)))}/`;

const folderOf = (url: string, directory: string) => directory + siteFileFolder(url, memberId());

/** In bytes. Phones take names of up to 255, and an extension may follow. */
const MOST_BYTES = 200;

/** A name that a phone takes. Photos are named by their titles, which may be whole texts. */
const shortened = (name: string) => {
  const extension = /\.\w{1,10}$/.exec(name)?.[0] ?? '';
  const characters = Array.from(name.slice(0, name.length - extension.length));
  let size = utf8ToBytes(name).length;
  while (size > MOST_BYTES && characters.length > 1) size -= utf8ToBytes(characters.pop()!).length;
  return characters.join('') + extension;
};

const hasExtension = (name: string) => name.includes('.');
/** Lies beside a file that was opened again. Its date is that of the last use; the file's own is that of its download. */
const LAST_USE = 'last-use';
const isFile = (name: string) => name !== LAST_USE && !/\.(part|download)$/.test(name);

/** A file that was downloaded from an address, under whatever name unless one is asked for: a course's unless said. */
export const findAnySiteFile = async (
  url: string,
  isIt: (name: string) => boolean = () => true,
  directory = documentDirectory,
) => {
  const folder = folderOf(url, directory);
  const found = (await listDirectory(folder)).find((held) => isIt(held) && isFile(held));
  return found && fileIn(folder, found);
};

/** iPhones list "ü" as a "u" and its dots, and a folder holds no name with a slash; see `fileIn`. */
const comparable = (name: string) => decode(name).replace(/[/\\]/g, '_').normalize();

/** A file that was downloaded before, perhaps with the extension that its name lacked. */
export async function findSiteFile({ url, name: given, directory }: SiteFile): Promise<string | undefined> {
  const name = comparable(shortened(given));
  const isIt = (listed: string) => {
    const held = comparable(listed);
    return held === name || (!hasExtension(name) && held.startsWith(`${name}.`));
  };
  if (directory) return findAnySiteFile(url, isIt, directory);
  // What was opened comes first: it may stand in for a course's copy that is damaged.
  const opened = await findAnySiteFile(url, isIt, openedDirectory);
  if (!opened) return findAnySiteFile(url, isIt);
  // A full phone still shows what it has.
  await writeFile(folderOf(url, openedDirectory) + LAST_USE, 'now').catch(() => {});
  return opened;
}

interface MemberDownload extends DownloadOptions, Session {
  /** `siteHeaders` for an address that others wrote. */
  headersOf?: typeof ownSiteHeaders;
  signal?: AbortSignal;
}

/** With a token, it brings what the site has for the member, and never what it has for a guest in its place. */
export const downloadAsMember = (
  given: string,
  to: string,
  { token, siteUrl: site, headersOf = ownSiteHeaders, signal, ...rest }: MemberDownload,
) => {
  const url = loadableAddress(given, site);
  const fetch = async (current?: string) => {
    if (signal?.aborted) throw new Error('canceled');
    const headers = headersOf(url, { token: current, siteUrl: site });
    // A URL encodes what isn't encoded yet.
    const task = download(new URL(url).href, to, { ...rest, headers });
    signal?.addEventListener('abort', () => task.cancel());
    const answer = await task.result;
    if (token && isForGuest(answer)) await deleteFile(to);
    return answer;
  };
  return token ? fetchAsMember(token, fetch) : fetch();
};

const load = async ({ url, name, token, onProgress, directory = openedDirectory }: SiteFile): Promise<string> => {
  const folder = folderOf(url, directory);
  const file = fileIn(folder, name);
  const { status, headers } = await downloadAsMember(url, file, { token, siteUrl: siteUrl(), onProgress });
  if (status < 200 || status >= 300) throw new Error(`The answer to ${url} was ${status}`);

  const extension = headers['content-type']?.split(';')[0]?.split('/')[1]?.trim();
  if (hasExtension(name) || !extension) return file;
  const named = fileIn(folder, `${name}.${extension}`);
  await moveFile(file, named);
  return named;
};

const loading = new Map<string, Promise<string>>();

/** Gives the address of the file on this phone. Who asks again meanwhile waits for the same download. */
export const downloadSiteFile = (wanted: SiteFile): Promise<string> => {
  const file = { ...wanted, name: shortened(wanted.name) };
  const key = fileIn(folderOf(file.url, file.directory ?? openedDirectory), file.name);
  const running = loading.get(key) ?? load(file).finally(() => loading.delete(key));
  loading.set(key, running);
  return running;
};

/** Deletes what was opened or passed on: all, or what was last used before a time. Downloaded courses keep their files. */
export const deleteOpenedFiles = async (usedBefore = Infinity): Promise<void> => {
  for (const shelf of [openedDirectory + FOLDER, passedOnDirectory + FOLDER]) {
    for (const name of await listDirectory(shelf)) {
      const folder = `${shelf}${name}/`;
      const files = await Promise.all((await listDirectory(folder)).map((file) => getFileInfo(fileIn(folder, file))));
      if (files.every(({ modifiedAt }) => modifiedAt < usedBefore)) await deleteFile(folder);
    }
  }
};
