import type { StateStorage } from './persistence';

const CHUNK_SIZE = 50;

type Records = Record<string, unknown>;

/**
 * Keeps thousands of records so that a change costs what changed: they lie in chunks, in the order in which they came,
 * and only a chunk with a new, changed or removed record is written again. The entry `name` holds the chunks' number.
 */
export const createRecordStore = (name: string, storage: StateStorage) => {
  const written = new Map<string, unknown>();
  const chunkOf = new Map<string, number>();
  const chunks: Set<string>[] = [];
  let stored: number | undefined;

  const countStored = async () => Number((await storage.getItem(name)) ?? 0);

  const place = (id: string, chunk: number) => {
    (chunks[chunk] ??= new Set()).add(id);
    chunkOf.set(id, chunk);
  };

  const roomy = () => {
    const last = chunks.length - 1;
    return last >= 0 && chunks[last]!.size < CHUNK_SIZE ? last : last + 1;
  };

  /** Notes what differs from the last write and says which chunks hold it. */
  const update = (records: Records) => {
    const changed = new Set<number>();
    let count = 0;
    for (const id in records) {
      count++;
      if (written.get(id) === records[id]) continue;
      if (!chunkOf.has(id)) place(id, roomy());
      changed.add(chunkOf.get(id)!);
      written.set(id, records[id]);
    }
    if (count === chunkOf.size) return changed;
    for (const [id, chunk] of chunkOf) {
      if (id in records) continue;
      chunks[chunk]!.delete(id);
      chunkOf.delete(id);
      written.delete(id);
      changed.add(chunk);
    }
    return changed;
  };

  return {
    read: async (): Promise<Records> => {
      stored = await countStored();
      const records: Records = {};
      for (let chunk = 0; chunk < stored; chunk++) {
        const text = await storage.getItem(`${name}:${chunk}`);
        chunks[chunk] = new Set();
        for (const [id, record] of Object.entries(text ? (JSON.parse(text) as Records) : {})) {
          place(id, chunk);
          written.set(id, record);
          records[id] = record;
        }
      }
      return records;
    },

    write: async (records: Records) => {
      stored ??= await countStored();
      for (const chunk of update(records)) {
        const entries = [...chunks[chunk]!].map((id) => [id, records[id]]);
        await storage.setItem(`${name}:${chunk}`, JSON.stringify(Object.fromEntries(entries)));
      }
      if (chunks.length === stored) return;
      await storage.setItem(name, String(chunks.length));
      for (let chunk = chunks.length; chunk < stored; chunk++) await storage.removeItem(`${name}:${chunk}`);
      stored = chunks.length;
    },
  };
};
