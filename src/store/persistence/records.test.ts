/*
 * Checks what of a slice comes back at the next start: which records a full store keeps, how a
 * text is told from an index, and how an unanswered press is undone. A second store over the same
 * `memory()` stands for the restarted app, since it knows nothing but what was stored.
 */
import { createRecordStore as createAnyRecordStore, MOST_OF_CACHE } from './records';
import { createSliceStore } from './sliceStore';
import { createByIdTransform } from './transforms';

const createRecordStore = (name: string, storage: ReturnType<typeof memory>) =>
  createAnyRecordStore(name, storage, MOST_OF_CACHE);

const memory = () => {
  const entries = new Map<string, string>();
  return {
    getItem: async (key: string) => entries.get(key),
    setItem: async (key: string, value: string) => void entries.set(key, value),
    removeItem: async (key: string) => void entries.delete(key),
  };
};

const recordsTo = (last: number) =>
  Object.fromEntries(Array.from({ length: last }, (_, at) => [String(at + 1), { id: at + 1 }]));

test('the newest thousand records outlast the app, with older ones that have just changed', async () => {
  const storage = memory();
  const first = createRecordStore('posts', storage);
  await first.read();
  const all = recordsTo(1200);
  await first.write(all);
  // The first write kept 201 to 1200. Record 7, now changed, is placed again as a recent one and
  // makes 1001, so 201, the oldest, goes.
  await first.write({ ...all, 7: { id: 7, isLiked: true } });

  const next = createRecordStore('posts', storage);
  const held = await next.read();
  expect(Object.keys(held)).toHaveLength(1000);
  expect([held[7], held[200], held[201], held[202], held[1200]]).toEqual([
    { id: 7, isLiked: true },
    undefined,
    undefined,
    { id: 202 },
    { id: 1200 },
  ]);

  const write = jest.spyOn(storage, 'setItem');
  await next.write({ ...held });
  expect(write).not.toHaveBeenCalled();
});

test('whoever scrolls far back still finds the newest records at the next start', async () => {
  const storage = memory();
  const first = createRecordStore('posts', storage);
  await first.read();
  const seen: Record<string, { id: number }> = {};
  for (let id = 5000; id > 3500; id--) {
    seen[id] = { id };
    // Writes twenty at a time, first 4981 to 5000, last 3501 to 3520. From the second write on,
    // new ids lie below the newest, and beyond 1000 the lowest go first.
    if (id % 20 === 1) await first.write({ ...seen });
  }
  const idsOf = (records: object) => Object.keys(records).map(Number);
  const kept = idsOf(await createRecordStore('posts', storage).read());
  expect([kept.length, kept[0], kept.at(-1)]).toEqual([1000, 4001, 5000]);

  // What is seen next time takes the place of what was there before, whatever its number.
  const next = createRecordStore('posts', storage);
  const held = await next.read();
  // What was read counts as from an earlier run and goes first, lowest id first: 4001 makes room
  // for 12.
  await next.write({ ...held, 12: { id: 12 } });
  expect(idsOf(await createRecordStore('posts', storage).read()).slice(0, 2)).toEqual([12, 4002]);
});

test('a slice that is a text comes back as that, whatever it says and was before', async () => {
  const config = { key: 'v5', storage: memory(), whitelist: ['order'], transforms: [] };
  const slices = createSliceStore(config);
  const records = { byName: { ada: { id: 1 } } };
  // The text is stored behind a blank, the records as the bare index name. Each change of form
  // must replace the slice's entry.
  for (const order of ['byName', records, 'byName', records, '', null]) {
    await slices.write('order', order);
    expect(await createSliceStore(config).read('order')).toEqual(order);
  }
});

test('a like that was under way when the app ended shows no more', () => {
  const post = { id: 1, favorited: true, pendingLikes: 1, told: { favorited: false, pendingLikes: 0 } };
  const { byId } = createByIdTransform().afterRead({ byId: { 1: post } });
  expect(byId.get('1')).toEqual({ id: 1, favorited: false, pendingLikes: 0 });
});
