import { getExternalCodeSetup } from '@/hooks';
import { onAppStateChange } from '@/platform/appState';
import type { AppStore } from '../createStore';
import type { RootState } from '../state';
import { AppStorage } from '../storage';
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

type Slices = Partial<RootState> & Record<string, unknown>;
type Setup = ReturnType<typeof getExternalCodeSetup>;

const MARKER = 'PERSIST_KEY';
const GATHER_WRITES = 300;
/** What an entity cache's own entry holds; its records have entries of theirs. */
const BY_ID = '"byId"';

const configOf = ({ storeApi }: Setup, fallback: PersistConfig): PersistConfig =>
  storeApi.persitorConfigChangers.reduce(
    (config: PersistConfig, change) => change(config),
    storeApi.customPersistorConfig ?? fallback,
  );

/** Whether the stored slices are of this version; marks the storage with it where they aren't. */
const isValid = async (key: string) => {
  try {
    if ((await AppStorage.getItem(MARKER)) === key) return true;
  } catch {
    return false;
  }
  AppStorage.setItem(MARKER, key).catch(() => undefined);
  return false;
};

/** An entity cache: thousands of records, of which few change at a time. */
const isByIdCache = (stored: unknown): stored is { byId: Record<string, unknown> } =>
  typeof stored === 'object' && stored !== null && 'byId' in stored && Object.keys(stored).length === 1;

const createSliceStore = ({ key, storage, whitelist, transforms }: PersistConfig) => {
  const nameOf = (slice: string) => `${key}:${slice}`;
  const recordStores: Record<string, ReturnType<typeof createRecordStore>> = {};
  const recordsOf = (slice: string) => (recordStores[slice] ??= createRecordStore(`${nameOf(slice)}:byId`, storage));

  const readStored = async (slice: string) => {
    const text = await storage.getItem(nameOf(slice));
    if (text === undefined) return undefined;
    return text === BY_ID ? { byId: await recordsOf(slice).read() } : JSON.parse(text);
  };

  return {
    read: async () => {
      const slices: Slices = {};
      for (const slice of whitelist) {
        const stored = await readStored(slice);
        if (stored === undefined) continue;
        slices[slice] = transforms.reduceRight((value, { afterRead }) => afterRead(value, slice), stored);
      }
      return slices;
    },

    write: async (slice: string, live: unknown) => {
      const stored = transforms.reduce((value, { beforeWrite }) => beforeWrite(value, slice), live);
      if (isByIdCache(stored)) await recordsOf(slice).write(stored.byId);
      await storage.setItem(nameOf(slice), isByIdCache(stored) ? BY_ID : JSON.stringify(stored));
    },
  };
};

type SliceStore = ReturnType<typeof createSliceStore>;

/** Writes the slices that changed, a moment after a change or at once when the app leaves the screen. */
const createPersistor = (store: AppStore, whitelist: string[], slices: SliceStore, restored: Slices) => {
  const written: Slices = { ...restored };
  let paused = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let writing = Promise.resolve();

  const writeChanges = async () => {
    const state = store.getState() as Slices;
    for (const slice of whitelist) {
      if (paused) return;
      const live = state[slice];
      if (live === undefined || live === written[slice]) continue;
      written[slice] = live;
      // A failed write is made up for by the next change.
      await slices.write(slice, live).catch(() => delete written[slice]);
    }
  };

  const flush = () => {
    clearTimeout(timer);
    timer = undefined;
    writing = writing.then(writeChanges);
    return writing;
  };

  const stopListening = [
    store.subscribe(() => {
      if (!paused) timer ??= setTimeout(flush, GATHER_WRITES);
    }),
    onAppStateChange((appState) => {
      if (appState !== 'active' && timer) void flush();
    }),
  ];

  return {
    flush,
    /** From here on nothing of this store is written. */
    pause: () => {
      paused = true;
      clearTimeout(timer);
      stopListening.forEach((stop) => stop());
    },
  };
};

export type Persistor = ReturnType<typeof createPersistor>;

interface PersistedStore {
  createStore: (initialState: Slices) => AppStore;
  initialState?: Slices;
  /** Whether what an earlier run kept may come back. */
  restore: boolean;
  setup: Setup;
  defaultConfig: PersistConfig;
}

export const createPersistedStore = async ({
  createStore,
  initialState = {},
  restore,
  setup,
  defaultConfig,
}: PersistedStore) => {
  const config = configOf(setup, defaultConfig);
  const slices = createSliceStore(config);
  const restored = (await isValid(config.key)) && restore ? await slices.read() : {};
  const store = createStore({ ...restored, ...initialState });
  const persistor = createPersistor(store, config.whitelist, slices, restored);
  // At once, so that nothing of the session before can come back at the next start.
  await persistor.flush();
  return { store, persistor };
};
