import { isPlainRecord } from '@/lib/equality';
import { createRecordStore, MOST_OF_CACHE } from './records';
import type { PersistTransform } from './transforms';

export interface StateStorage {
  getItem: (key: string) => Promise<string | undefined>;
  setItem: (key: string, value: string) => Promise<void>;
  removeItem: (key: string) => Promise<void>;
}

export interface PersistConfig {
  /** The storage format's version. Slices stored under another version are discarded. */
  key: string;
  storage: StateStorage;
  /** The slices that are persisted. */
  whitelist: string[];
  transforms: PersistTransform[];
}

type Records = Record<string, unknown>;

const INDEX = /^by[A-Z]\w*$/;

/** In place of records that lie in entries of their own, a slice's entry holds the name of their index. */
const indexNamedBy = (text: string) => /^"(by[A-Z]\w*)"$/.exec(text)?.[1];

/** A slice that is such a text itself begins with a blank, which JSON ignores. */
const toText = (stored: unknown): string => {
  const text = JSON.stringify(stored);
  return indexNamedBy(text) ? ` ${text}` : text;
};

/** For a slice that is a cache of many records, the field that holds them: `byId` or `byUrl`. */
const indexIn = (stored: unknown): string | undefined => {
  if (!isPlainRecord(stored)) return undefined;
  const [name = '', ...others] = Object.keys(stored);
  return INDEX.test(name) && others.length === 0 && isPlainRecord(stored[name]) ? name : undefined;
};

/**
 * Slices in the storage, each under an entry of its own. Of the app's own caches the newest records are kept, and of
 * custom code's slices all: nobody else may have them.
 */
export const createSliceStore = (
  { key, storage, transforms }: PersistConfig,
  isOwnCache: (slice: string) => boolean = () => false,
) => {
  const nameOf = (slice: string) => `${key}:${slice}`;
  /** The records of an index have entries of their own; the slice's entry holds its name alone. */
  const recordStores = new Map<string, ReturnType<typeof createRecordStore>>();
  /** The slices whose own entry needs no further write. */
  const inRecords = new Set<string>();

  const recordsOf = (slice: string, index: string) => {
    const records =
      recordStores.get(slice) ??
      createRecordStore(`${nameOf(slice)}:${index}`, storage, isOwnCache(slice) ? MOST_OF_CACHE : undefined);
    recordStores.set(slice, records);
    return records;
  };

  /** A slice often changes only in fields that aren't kept, such as its loading states. */
  const written = new Map<string, string>();
  const writeText = async (slice: string, text: string) => {
    if (written.get(slice) === text) return;
    await storage.setItem(nameOf(slice), text);
    written.set(slice, text);
    inRecords.delete(slice);
  };

  const readStored = async (slice: string): Promise<unknown> => {
    const text = await storage.getItem(nameOf(slice));
    if (text === undefined || text === null) return undefined;
    const index = indexNamedBy(text);
    if (!index) return JSON.parse(text) as unknown;
    inRecords.add(slice);
    return { [index]: await recordsOf(slice, index).read() };
  };

  return {
    /** Nothing for a slice that was never written. */
    read: async (slice: string): Promise<unknown> => {
      const stored = await readStored(slice);
      return stored === undefined
        ? undefined
        : transforms.reduceRight<unknown>((value, { afterRead }) => afterRead(value, slice), stored);
    },

    write: async (slice: string, live: unknown) => {
      const stored = transforms.reduce<unknown>((value, { beforeWrite }) => beforeWrite(value, slice), live);
      const index = indexIn(stored);
      if (!index) return writeText(slice, toText(stored));
      await recordsOf(slice, index).write((stored as Record<string, Records>)[index]!);
      if (inRecords.has(slice)) return;
      await storage.setItem(nameOf(slice), JSON.stringify(index));
      inRecords.add(slice);
      written.delete(slice);
    },
  };
};
