/*
 * Stands in for both stores with plain maps, which are exported so that other code can fill or
 * inspect them. Nothing is encrypted, and the key plays no part in opening.
 */
import type { EncryptedStorage, LegacyStorage, StoredValue } from './index';

/** What the fake phone holds, by the storage's id. It outlives a restart of the app within one test. */
export const storages = new Map<string, Map<string, StoredValue>>();
export const legacyEntries = new Map<string, string>();

export async function openStorage(id: string, _encryptionKey: string): Promise<EncryptedStorage> {
  // Opening an id again hands out the same map, with what was set before. Emptying storages makes
  // the next opening start afresh.
  const entries = storages.get(id) ?? new Map<string, StoredValue>();
  storages.set(id, entries);
  return {
    getString(key) {
      const value = entries.get(key);
      return typeof value === 'string' ? value : undefined;
    },
    getBoolean(key) {
      const value = entries.get(key);
      return typeof value === 'boolean' ? value : undefined;
    },
    set: (key, value) => void entries.set(key, value),
    remove: (key) => void entries.delete(key),
    clear: () => entries.clear(),
    keys: () => [...entries.keys()],
  };
}

export const legacyStorage: LegacyStorage = {
  keys: async () => [...legacyEntries.keys()],
  get: async (key) => legacyEntries.get(key) ?? null,
  set: async (key, value) => void legacyEntries.set(key, value),
};
