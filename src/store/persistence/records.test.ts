import { createRecordStore } from './records';

const recordsTo = (last: number) =>
  Object.fromEntries(Array.from({ length: last }, (_, at) => [String(at + 1), { id: at + 1 }]));

test('the newest thousand records outlast the app, with older ones that have just changed', async () => {
  const entries = new Map<string, string>();
  const storage = {
    getItem: async (key: string) => entries.get(key),
    setItem: async (key: string, value: string) => void entries.set(key, value),
    removeItem: async (key: string) => void entries.delete(key),
  };
  const first = createRecordStore('posts', storage);
  await first.read();
  const all = recordsTo(1200);
  await first.write(all);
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
