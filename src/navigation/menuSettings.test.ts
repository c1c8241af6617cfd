/*
 * Runs menus through the reducer and the transform for stored state, to pin down when a held menu
 * keeps its identity and when a stored one is usable.
 */
import type { Menu } from '@/api/records';
import { hasValidData, menuSettings, menuSettingsLoadingSuccess, persistorTransform } from './menuSettings';

test('a menu is the held one only with the same content in the same key order', () => {
  const held = menuSettings(undefined, menuSettingsLoadingSuccess({ tabbar: [{ id: 1, label: 'A' }], more: [] }));
  const after = (menu: Menu) => menuSettings(held, menuSettingsLoadingSuccess(menu)).menu;
  expect(after({ tabbar: [{ id: 1, label: 'A' }], more: [] })).toBe(held.menu);
  // JSON text is compared, so label before id makes another string and thus a new object.
  expect(after({ tabbar: [{ label: 'A', id: 1 }], more: [] })).not.toBe(held.menu);
  expect(after({ more: [], tabbar: [{ id: 1, label: 'A' }] })).not.toBe(held.menu);
});

test('a menu that an older version of the app kept without one of its lists is good for a start', () => {
  const kept = { menu: { tabbar: [{ id: 1, label: 'A' }] } as Menu };
  expect(hasValidData(persistorTransform.afterRead(kept))).toBe(true);
});
