import type { StateStorage } from './sliceStore';

const CHUNK_SIZE = 20;
/** Enough for what the app shows at its next start, and soon read. Older ones are asked for again. */
export const MOST_OF_CACHE = 1000;

type Records = Record<string, unknown>;

/** A damaged chunk costs its own records alone. The site sends them again. */
function readChunk(text: string | undefined): Records {
  try {
    return text ? (JSON.parse(text) as Records) : {};
  } catch {
    return {};
  }
}

/**
 * Keeps thousands of records so that a change costs what changed: they lie in chunks, and only a chunk with a new,
 * changed or removed record is written again. The entry `name` holds the chunks' number. Beyond `most`, the older ones are
 * left out.
 */
export const createRecordStore = (name: string, storage: StateStorage, most = Infinity) => {
  /** All records of the last write. */
  const known = new Map<string, unknown>();
  /** Of those that are stored. */
  const chunkOf = new Map<string, number>();
  const chunks: Set<string>[] = [];
  /** The chunks whose stored copy is out of date. */
  const changed = new Set<number>();
  let stored: number | undefined;

  // The ids of what is stored, in the order in which it is left out.
  const fromEarlierRuns = new Set<string>();
  /** Somebody who scrolls through a feed sees ever older posts, which must not push out its first page. */
  const scrolledTo = new Set<string>();
  const recent = new Set<string>();
  let newest = 0;

  const countStored = async () => Number((await storage.getItem(name)) ?? 0);

  const place = (id: string, chunk: number) => {
    (chunks[chunk] ??= new Set()).add(id);
    chunkOf.set(id, chunk);
  };

  const rank = (id: string, as?: Set<string>) => {
    for (const ids of [fromEarlierRuns, scrolledTo, recent]) ids.delete(id);
    as?.add(id);
    if (Number(id) > newest) newest = Number(id);
  };

  const roomyChunk = () => {
    const chunk = chunks.findIndex(({ size }) => size < CHUNK_SIZE);
    return chunk < 0 ? chunks.length : chunk;
  };

  const leaveOut = (id: string) => {
    const chunk = chunkOf.get(id);
    if (chunk === undefined) return;
    chunks[chunk]!.delete(id);
    chunkOf.delete(id);
    rank(id);
    changed.add(chunk);
  };

  const noteChanges = (records: Records) => {
    const ids = Object.keys(records);
    for (const id of ids) {
      if (known.get(id) === records[id]) continue;
      if (!chunkOf.has(id)) place(id, roomyChunk());
      changed.add(chunkOf.get(id)!);
      rank(id, known.has(id) || Number(id) > newest ? recent : scrolledTo);
      known.set(id, records[id]);
    }
    if (ids.length !== known.size) {
      for (const id of known.keys()) {
        if (Object.hasOwn(records, id)) continue;
        known.delete(id);
        leaveOut(id);
      }
    }
    if (chunkOf.size <= most) return;
    const oldestFirst = [...scrolledTo].sort((one, other) => Number(one) - Number(other));
    [...fromEarlierRuns, ...oldestFirst, ...recent].slice(0, chunkOf.size - most).forEach(leaveOut);
  };

  return {
    read: async (): Promise<Records> => {
      stored = await countStored();
      const records: Records = {};
      for (let chunk = 0; chunk < stored; chunk++) {
        const text = await storage.getItem(`${name}:${chunk}`);
        chunks[chunk] = new Set();
        for (const [id, record] of Object.entries(readChunk(text))) {
          if (chunkOf.has(id)) {
            // Left over from a write that was cut short.
            changed.add(chunk);
            continue;
          }
          place(id, chunk);
          records[id] = record;
        }
      }
      // Its numbered keys come in their order, and newer records have higher ids.
      for (const [id, record] of Object.entries(records)) {
        known.set(id, record);
        rank(id, fromEarlierRuns);
      }
      return records;
    },

    write: async (records: Records) => {
      stored ??= await countStored();
      noteChanges(records);
      for (const chunk of changed) {
        const entries = [...chunks[chunk]!].map((id) => [id, records[id]]);
        await storage.setItem(`${name}:${chunk}`, JSON.stringify(Object.fromEntries(entries)));
        changed.delete(chunk);
      }
      if (chunks.length === stored) return;
      await storage.setItem(name, String(chunks.length));
      for (let chunk = chunks.length; chunk < stored; chunk++) await storage.removeItem(`${name}:${chunk}`);
      stored = chunks.length;
    },
  };
};
