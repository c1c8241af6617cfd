/*
 * Runs `AppStorage` and its JSON helpers against the simulated phone's stores. The tests share one
 * opened store, because the module keeps it after the first call.
 */
import { playPhone } from '@/platform/testing';
import { AppStorage, getStoredJsonItem, saveStoredJsonItem } from './storage';

test('values stay until they are removed or all are cleared', async () => {
  await AppStorage.setItem('language', 'de');
  expect([await AppStorage.getItem('language'), await AppStorage.getItem('theme')]).toEqual(['de', undefined]);
  await AppStorage.removeItem('language');
  expect(await AppStorage.getItem('language')).toBeUndefined();
});

test('records come back, and an absent one is empty', async () => {
  await saveStoredJsonItem('site', { id: 7 });
  expect(await getStoredJsonItem('site')).toEqual({ id: 7 });
  expect(await getStoredJsonItem('never written')).toEqual({});
  await AppStorage.setItem('site', 'null');
  expect(await getStoredJsonItem('site')).toEqual({});
  await AppStorage.setItem('site', '{"id":');
  await expect(getStoredJsonItem('site')).rejects.toThrow(SyntaxError);
});

test('the older store is taken over once, under what was written since', async () => {
  const old = { seen: 'true', hint: 'TRUE', language: 'en', 'persist:root': '{"auth":"…"}' };
  for (const [key, value] of Object.entries(old)) playPhone.legacyEntries.set(key, value);
  // Entries written by the tests above may still be there, and the comparison below covers the
  // whole store.
  await AppStorage.clear();
  await AppStorage.setItem('language', 'de');

  await AppStorage.migrateFromLegacyStorage();
  const [[id, entries]] = [...playPhone.storages] as [[string, Map<string, unknown>]];
  expect(id).toMatch(/^tqapp-.+-storage$/);
  // Only the exact texts `true` and `false` become booleans, so `TRUE` stays a text. `language`
  // was held already and keeps `de`, and the `persist:` entry is skipped.
  expect(Object.fromEntries(entries)).toEqual({
    seen: true,
    hint: 'TRUE',
    language: 'de',
    hasMigratedFromLegacyStorage: true,
  });
});
