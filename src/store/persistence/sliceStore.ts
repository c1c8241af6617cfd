import { createRecordStore } from './records';
import type { PersistTransform } from './transforms';

export interface StateStorage {
  getItem: (key: string) => Promise<string | undefined>;
  setItem: (key: string, value: string) => Promise<void>;
  removeItem: (key: string) => Promise<void>;
}

export interface PersistConfig {
  /** The version of what is stored: another one makes the stored slices void. */
  key: string;
  storage: StateStorage;
  /** The slices that are kept, and no others. */
  whitelist: string[];
  transforms: PersistTransform[];
}

/** What an entity cache's own entry holds; its records have entries of theirs. */
const IN_RECORDS = '"byId"';

interface ByIdForm {
  byId: Record<string, unknown>;
}

const isPlainRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype;

/** An entity cache: thousands of records, of which few change at a time. */
const isByIdForm = (stored: unknown): stored is ByIdForm =>
  isPlainRecord(stored) && isPlainRecord(stored.byId) && Object.keys(stored).length === 1;

/** Slices in the storage, each under an entry of its own. */
export const createSliceStore = ({ key, storage, transforms }: PersistConfig) => {
  const nameOf = (slice: string) => `${key}:${slice}`;
  const recordStores = new Map<string, ReturnType<typeof createRecordStore>>();
  /** The slices whose own entry needs no further write. */
  const inRecords = new Set<string>();

  const recordsOf = (slice: string) => {
    const records = recordStores.get(slice) ?? createRecordStore(`${nameOf(slice)}:byId`, storage);
    recordStores.set(slice, records);
    return records;
  };

  const readStored = async (slice: string): Promise<unknown> => {
    const text = await storage.getItem(nameOf(slice));
    if (text === undefined || text === null) return undefined;
    if (text !== IN_RECORDS) return JSON.parse(text);
    inRecords.add(slice);
    return { byId: await recordsOf(slice).read() };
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
      if (!isByIdForm(stored)) return storage.setItem(nameOf(slice), JSON.stringify(stored));
      await recordsOf(slice).write(stored.byId);
      if (inRecords.has(slice)) return;
      await storage.setItem(nameOf(slice), IN_RECORDS);
      inRecords.add(slice);
    },
  };
};
