import { legacyStorage } from '@/kit';

export const DEFAULT_VERSION = 'ESV';

type Key = 'customBibleVersion' | 'chapterIndex' | 'VerseDataPerLine' | 'chapter' | 'book' | 'BookId' | 'bookVersion';

/** What can't be read counts as absent. */
export const readSetting = (key: Key) => legacyStorage.get(key).catch(() => null);

/** Nobody waits for a write, or hears of its failure. */
export const storeSetting = (key: Key, value: string | number | boolean) =>
  void legacyStorage.set(key, String(value)).catch(() => {});

export const readVersion = async () => (await readSetting('customBibleVersion')) || DEFAULT_VERSION;

export interface Position {
  chapter: number;
  book: string;
  BookId: string;
  bookVersion: string;
}

/** Where the reading stopped. */
export function storePosition(position: Position) {
  for (const key of ['chapter', 'book', 'BookId', 'bookVersion'] as const) storeSetting(key, position[key]);
}
