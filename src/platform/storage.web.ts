/*
 * Keeps small named values in IndexedDB, encrypted, behind getters that answer at once. Opening
 * reads and decrypts every entry into a map, which then serves all reads. Changes go to the map
 * first and their keys into a set, from which a single writer takes batches until none is left.
 */
import type { EncryptedStorage, LegacyStorage, StoredValue } from './storage';

// Reading must be immediate, but the browser's encryption and database are not. So all is kept in memory, too, and
// written behind: whatever changed while one write was under way goes out together in the next.

type Sealed = { iv: Uint8Array<ArrayBuffer>; data: ArrayBuffer };

const done = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

async function openEntries(id: string) {
  const opening = indexedDB.open(id, 1);
  // Runs only when the database does not exist yet, as the version stays 1.
  opening.onupgradeneeded = () => opening.result.createObjectStore('entries');
  const database = await done(opening);
  // Each call starts a new transaction, since IndexedDB ends one by itself once it has no requests
  // left.
  return (mode: IDBTransactionMode) => database.transaction('entries', mode).objectStore('entries');
}

async function createSeal(encryptionKey: string) {
  // The hash makes 32 bytes out of a key text of any length, which is a size that AES accepts.
  const digest = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(encryptionKey));
  const key = await crypto.subtle.importKey('raw', digest, 'AES-GCM', false, ['encrypt', 'decrypt']);

  const close = async (value: StoredValue): Promise<Sealed> => {
    // AES-GCM must not use an iv twice with the same key, so each value gets a new one. It is
    // stored beside the data because decrypting needs it.
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const text = new TextEncoder().encode(JSON.stringify(value));
    return { iv, data: await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, text) };
  };
  /** Nothing for what was closed with another key. */
  const open = async ({ iv, data }: Sealed): Promise<StoredValue | undefined> => {
    try {
      return JSON.parse(new TextDecoder().decode(await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key, data)));
    } catch {
      return undefined;
    }
  };
  return { close, open };
}

export async function openStorage(id: string, encryptionKey: string): Promise<EncryptedStorage> {
  const [entries, seal] = await Promise.all([openEntries(id), createSeal(encryptionKey)]);

  const stored = entries('readonly');
  // Both requests are made before anything is awaited, so they share one transaction. Both answer
  // in key order, which is why keys[at] belongs to values[at].
  const [keys, sealed] = await Promise.all([
    done(stored.getAllKeys() as IDBRequest<string[]>),
    done<Sealed[]>(stored.getAll()),
  ]);
  const memory = new Map<string, StoredValue>();
  const values = await Promise.all(sealed.map(seal.open));
  values.forEach((value, at) => value !== undefined && memory.set(keys[at]!, value));

  let changed = new Set<string>();
  let writing = false;

  async function writeBatch(batch: Set<string>) {
    // Everything is encrypted before the transaction opens. Waiting for the encryption inside it
    // would let it end too early. Undefined marks a key to delete.
    const next = new Map<string, Sealed | undefined>();
    for (const key of batch) {
      const value = memory.get(key);
      next.set(key, value === undefined ? undefined : await seal.close(value));
    }
    const target = entries('readwrite');
    next.forEach((value, key) => (value ? target.put(value, key) : target.delete(key)));
    await new Promise<void>((resolve, reject) => {
      target.transaction.oncomplete = () => resolve();
      target.transaction.onabort = () => reject(target.transaction.error ?? new Error('The storage is full'));
    });
  }

  async function write() {
    if (writing) return;
    writing = true;
    while (changed.size) {
      const batch = changed;
      // A new set takes what changes during the write. If b and c are set while a is being
      // written, the next round writes both.
      changed = new Set();
      try {
        await writeBatch(batch);
      } catch (error) {
        console.error('Could not store', [...batch], error);
        // Only keys are put back, so the next attempt writes their latest values from memory.
        changed = new Set([...batch, ...changed]);
        break; // The next change tries again.
      }
    }
    writing = false;
  }

  const change = (key: string) => {
    changed.add(key);
    void write();
  };

  return {
    getString(key) {
      const value = memory.get(key);
      return typeof value === 'string' ? value : undefined;
    },
    getBoolean(key) {
      const value = memory.get(key);
      return typeof value === 'boolean' ? value : undefined;
    },
    set(key, value) {
      if (memory.get(key) === value) return;
      memory.set(key, value);
      change(key);
    },
    remove(key) {
      if (memory.delete(key)) change(key);
    },
    clear() {
      // Copied before the map is emptied, because each key must still be marked for deletion.
      const all = [...memory.keys()];
      memory.clear();
      all.forEach(change);
    },
    keys: () => [...memory.keys()],
  };
}

export const legacyStorage: LegacyStorage = {
  keys: async () => Object.keys(localStorage),
  get: async (key) => localStorage.getItem(key),
};
