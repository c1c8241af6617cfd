import { createSeal, type Sealed } from './seal';
import type { EncryptedStorage, LegacyStorage, StoredValue } from './index';

// Reading must be immediate, but the browser's encryption and database are not. So all is kept in memory, too, and
// written behind: whatever changed while one write was under way goes out together in the next.

const done = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

async function openEntries(id: string) {
  const opening = indexedDB.open(id, 1);
  opening.onupgradeneeded = () => opening.result.createObjectStore('entries');
  const database = await done(opening);

  async function readAll() {
    const entries = database.transaction('entries').objectStore('entries');
    const keys = done(entries.getAllKeys() as IDBRequest<string[]>);
    const values = done<Sealed[]>(entries.getAll());
    return { keys: await keys, values: await values };
  }

  /** Everything is handed over when this returns, so that a closing page may do it, too. */
  function write(changes: [key: string, value: Sealed | undefined][]) {
    const transaction = database.transaction('entries', 'readwrite');
    const entries = transaction.objectStore('entries');
    for (const [key, value] of changes) {
      if (value) entries.put(value, key);
      else entries.delete(key);
    }
    transaction.commit();
    return new Promise<void>((resolve, reject) => {
      transaction.oncomplete = () => resolve();
      transaction.onabort = () => reject(transaction.error ?? new Error('The storage is full'));
    });
  }

  return { readAll, write };
}

export async function openStorage(id: string, encryptionKey: string): Promise<EncryptedStorage> {
  const [entries, seal] = await Promise.all([openEntries(id), createSeal<StoredValue>(encryptionKey)]);
  const [stored, closeAtOnce] = await Promise.all([entries.readAll(), seal.prepareLastWords()]);
  const opened = await Promise.all(stored.values.map((value) => seal.open(value)));

  const memory = new Map<string, StoredValue>();
  opened.forEach((value, at) => value !== undefined && memory.set(stored.keys[at]!, value));

  /** Keys whose present value was not handed over yet. */
  const changed = new Set<string>();
  let writing = false;

  async function writeChanges() {
    const batch = await Promise.all(
      [...changed].map(async (key) => {
        const value = memory.get(key);
        return { key, value, sealed: value === undefined ? undefined : await seal.close(value) };
      }),
    );
    const current = batch.filter(({ key, value }) => changed.has(key) && memory.get(key) === value);
    current.forEach(({ key }) => changed.delete(key));
    try {
      await entries.write(current.map(({ key, sealed }) => [key, sealed]));
    } catch (error) {
      current.forEach(({ key }) => changed.add(key));
      throw error;
    }
  }

  async function write() {
    if (writing) return;
    writing = true;
    try {
      while (changed.size) await writeChanges();
    } catch (error) {
      // The next change tries again.
      console.error('Could not store', [...changed], error);
    } finally {
      writing = false;
    }
  }

  function writeLastWords() {
    if (!changed.size) return;
    const lastWords = [...changed].map((key): [string, Sealed | undefined] => {
      const value = memory.get(key);
      return [key, value === undefined ? undefined : closeAtOnce(value)];
    });
    changed.clear();
    entries.write(lastWords).catch(() => {});
  }

  window.addEventListener('pagehide', () => {
    if (document.hidden) writeLastWords();
    // A page in view is hidden next, and only then does the app hand over what it had held back. The window hears of
    // that after the app. All goes into one transaction: the browser may drop those that wait behind it.
    else window.addEventListener('visibilitychange', writeLastWords, { once: true });
  });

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
  set: async (key, value) => localStorage.setItem(key, value),
};
