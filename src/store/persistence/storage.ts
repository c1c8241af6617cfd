import { legacyStorage, openStorage } from '@/platform/storage';
import { buildConfig, defaultAppConfig } from '../config';

const MIGRATED = 'hasMigratedFromLegacyStorage';
/** Where older versions of the app persisted their state. Nothing reads it any more. */
const LEGACY_STATE = 'persist:';

const opened = () => openStorage(`tqapp-${buildConfig.app_id}-storage`, defaultAppConfig.storage_encryption);
let storage: ReturnType<typeof opened> | undefined;

const open = () => {
  storage ??= opened().then((entries) => {
    AppStorage.hasMigratedFromLegacyStorage = entries.getBoolean(MIGRATED) ?? false;
    return entries;
  });
  return storage;
};

/** The one encrypted store for small values that outlive the process. */
export const AppStorage = {
  /** As it was when the store was opened. */
  hasMigratedFromLegacyStorage: false,

  getItem: async (key: string) => (await open()).getString(key),
  setItem: async (key: string, value: string) => (await open()).set(key, value),
  removeItem: async (key: string) => (await open()).remove(key),
  clear: async () => (await open()).clear(),

  /** Copies what the older, unencrypted store holds and this one doesn't: what was written since is newer. */
  migrateFromLegacyStorage: async () => {
    const entries = await open();
    if (AppStorage.hasMigratedFromLegacyStorage) return;
    const held = new Set(entries.keys());
    for (const key of await legacyStorage.keys()) {
      if (held.has(key) || key.startsWith(LEGACY_STATE)) continue;
      const value = await legacyStorage.get(key);
      if (value === null) continue;
      entries.set(key, value === 'true' || value === 'false' ? value === 'true' : value);
    }
    entries.set(MIGRATED, true);
  },
};

/** An absent or empty entry reads as an empty record. */
export const getStoredJsonItem = async <Value extends object>(key: string): Promise<Value> => {
  const text = await AppStorage.getItem(key);
  return (text && JSON.parse(text)) || {};
};

/** For entries that grow: one that can't be read counts as empty, and makes place for a new one. */
export const getReadableJsonItem = <Value extends object>(key: string): Promise<Value> =>
  getStoredJsonItem<Value>(key).catch((error: unknown) => {
    if (error instanceof SyntaxError) return {} as Value;
    throw error;
  });

export const saveStoredJsonItem = (key: string, value: unknown) => AppStorage.setItem(key, JSON.stringify(value));
