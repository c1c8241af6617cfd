/** The outside Bible service. Nothing here fails outright: what can't be had is undefined. */
import axios from 'axios';
import { buildConfig } from '@/kit';
import type { Book } from './books/table';

export interface Verse {
  book_id: string;
  book_name: string;
  chapter: number;
  verse_start: number;
  verse_text: string;
}

const service = () => buildConfig.bible_service;

const BaseUrls = {
  URL2: () => `${service().main_host}/api/bibles/filesets/`,
  timeStamps: () => `${service().main_host}/api/timestamps/`,
  search: () => `${service().main_host}/api/search`,
  mainScreenBaseUrl: () => `${service().second_host}/api/bibles`,
};

const APIKeys = {
  Key1: service().audio_and_search_key,
  GetDataKey: service().text_key,
  DataKeyOnMainScreen: service().books_key,
};

const filesets = new Map([
  ['ESV', 'ENGESV'],
  ['KJV', 'ENGKJV'],
  ['NIV', 'ENGNIV'],
  ['NASB', 'ENGNAS'],
  ['WEB', 'ENGWEB'],
  ['NLT', 'ENGNLT'],
]);
type AudioSuffix = 'O1DA' | 'O2DA' | 'N1DA' | 'N2DA';

/** The service's name for a version's text or, given a suffix, for one of its recordings. */
export function filesetOf(version: string, suffix?: AudioSuffix) {
  const known = filesets.get(version);
  return suffix ? (known ?? 'ENGESV') + suffix : (known ?? `ENG${version}`);
}

/** Values come from links, so each stays one path segment or query value. Dots alone would climb the path. */
const one = (value: string | number) => encodeURIComponent(value).replace(/^\.+$/, '-');

/** The body, whatever the status. Not through the site's client: the service must not see the member's token. */
export async function ApiManagerCall(address: string): Promise<unknown> {
  try {
    const { data } = await axios.get<string>(address, {
      headers: { Accept: false },
      withCredentials: false,
      responseType: 'text',
      validateStatus: null,
    });
    return JSON.parse(data);
  } catch (error) {
    return { status: false, message: error };
  }
}

export const ApiManager = (base: string, version: string, code: string, chapter: number | string) =>
  ApiManagerCall(`${base}${one(filesetOf(version))}/${one(code)}/${one(chapter)}?v=4&key=${APIKeys.GetDataKey}`);

const fieldOf = (value: unknown, name: string): unknown =>
  typeof value === 'object' && value !== null ? Reflect.get(value, name) : undefined;

/** Whether no answer came, or none of the service's own. */
const hasFailed = (body: unknown) => fieldOf(body, 'status') === false;

/** The usable records of the list at this path; an error, no list and an empty one are all failures. */
function listIn<Entry>(body: unknown, path: string[], isUsable: (entry: Partial<Entry>) => unknown) {
  const list = fieldOf(body, 'error') ? undefined : path.reduce(fieldOf, body);
  const usable: Entry[] = Array.isArray(list) ? list.filter((entry) => entry && isUsable(entry)) : [];
  return usable.length ? usable : undefined;
}

const isText = (value: unknown) => typeof value === 'string';

const versesIn = (body: unknown, path: string[]) =>
  listIn<Verse>(body, path, ({ verse_text }) => isText(verse_text))?.map((verse) => ({
    ...verse,
    chapter: Number(verse.chapter),
    verse_start: Number(verse.verse_start),
    verse_text: verse.verse_text.replace(/^`+/, ''),
  }));

const bibleAddress = (version: string) => `${BaseUrls.mainScreenBaseUrl()}/${one(filesetOf(version))}`;

export async function fetchBooks(version: string) {
  const body = await ApiManagerCall(`${bibleAddress(version)}?v=4&key=${APIKeys.DataKeyOnMainScreen}`);
  return listIn<Book>(body, ['data', 'books'], ({ book_id, name }) => isText(book_id) && isText(name));
}

export async function fetchChapterCount(version: string, code: string) {
  const resource = `/book?book_id=${one(code)}&verify_content=true&verse_count=true&v=4&key=${APIKeys.DataKeyOnMainScreen}`;
  const body = await ApiManagerCall(bibleAddress(version) + resource);
  return listIn<Book>(body, ['data'], ({ chapters }) => Array.isArray(chapters))?.[0]?.chapters.length;
}

export const fetchChapter = async (version: string, code: string, chapter: number) =>
  versesIn(await ApiManager(BaseUrls.URL2(), version, code, chapter), ['data']);

/** The address of a chapter's recording, from the first fileset that has one. */
export async function fetchAudioUrl(version: string, code: string, chapter: number) {
  const query = `/?asset_id=dbp-prod&v=4&key=${APIKeys.Key1}&v=4&book_id=${one(code)}&chapter_id=${one(chapter)}`;
  for (const suffix of ['O1DA', 'O2DA', 'N1DA', 'N2DA'] as const) {
    const body = await ApiManagerCall(BaseUrls.URL2() + filesetOf(version, suffix) + query);
    const files = listIn<{ path: string }>(body, ['data'], ({ path }) => isText(path) && path);
    if (files) return files[0]?.path;
  }
  return undefined;
}

/** The second at which each verse begins. */
export async function fetchTimestamps(version: string, { book_id, testament }: Book, chapter: number) {
  const fileset = filesetOf(version, testament === 'OT' ? 'O2DA' : 'N2DA');
  const body = await ApiManagerCall(
    `${BaseUrls.timeStamps()}${fileset}/${book_id}/${one(chapter)}?v=4&key=${APIKeys.Key1}`,
  );
  const entries = listIn<{ timestamp: number }>(body, ['data'], ({ timestamp }) => Number(timestamp) >= 0);
  return entries?.map(({ timestamp }) => Number(timestamp));
}

/** Undefined if the service couldn't be asked, in contrast to a text that it doesn't find. */
export async function searchBooks(version: string, text: string, codes: string[]) {
  const fileset = one(filesetOf(version));
  const what = `&v=4&query=${encodeURIComponent(text)}&books=${codes.join(',')}&limit=1000`;
  const address = `${BaseUrls.search()}?fileset_id=${fileset}&dam_id=${fileset}&key=${APIKeys.Key1}${what}`;
  const body = await ApiManagerCall(address);
  return hasFailed(body) ? undefined : (versesIn(body, ['verses', 'data']) ?? []);
}
