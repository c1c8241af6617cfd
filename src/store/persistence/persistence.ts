import type { ExternalCodeSetup } from '@/hooks';
import { reportError } from '@/platform/crash';
import type { AppStore } from '../lifecycle/createStore';
import type { RootState } from '../state';
import { AppStorage } from './storage';
import { createPersistor } from './persistor';
import { createSliceStore, type PersistConfig, type StateStorage } from './sliceStore';

type Slices = Partial<RootState> & Record<string, unknown>;

const MARKER = 'PERSIST_KEY';

const configOf = ({ storeApi }: ExternalCodeSetup, fallback: PersistConfig): PersistConfig =>
  storeApi.persitorConfigChangers.reduce(
    (config: PersistConfig, change) => change(config),
    storeApi.customPersistorConfig ?? fallback,
  );

/** Whether the stored slices are of this version; if not, writes the version to the storage. */
const isValid = async (key: string) => {
  try {
    if ((await AppStorage.getItem(MARKER)) === key) return true;
  } catch {
    return false;
  }
  AppStorage.setItem(MARKER, key).catch(() => undefined);
  return false;
};

/** Wraps a storage so that writes are ignored once it is closed. */
const closable = (storage: StateStorage) => {
  let isOpen = true;
  return {
    storage: {
      getItem: (name) => storage.getItem(name),
      setItem: async (name, value) => (isOpen ? storage.setItem(name, value) : undefined),
      removeItem: async (name) => (isOpen ? storage.removeItem(name) : undefined),
    } satisfies StateStorage,
    close: () => {
      isOpen = false;
    },
  };
};

interface PersistedStore {
  createStore: (initialState: Slices) => AppStore;
  initialState?: Slices;
  /** Whether the persisted state may be restored. */
  restore: boolean;
  setup: ExternalCodeSetup;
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
  const { storage, close } = closable(config.storage);
  const slices = createSliceStore({ ...config, storage }, (slice) => defaultConfig.whitelist.includes(slice));

  const restored: Slices = {};
  if ((await isValid(config.key)) && restore) {
    for (const slice of config.whitelist) {
      // One that can't be read starts anew, and costs none of the others.
      const kept = await slices.read(slice).catch((error: unknown) => reportError(error, { slice }));
      if (kept !== undefined) restored[slice] = kept;
    }
  }
  const store = createStore({ ...restored, ...initialState });
  const persistor = createPersistor({
    store,
    whitelist: config.whitelist,
    slices,
    isStored: (slice) => slice in restored && !(slice in initialState),
    stopWriting: close,
  });
  // Done at once, so that the next start can't restore the previous session's data.
  await persistor.flush();
  return { store, persistor };
};
