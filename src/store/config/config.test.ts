/*
 * Runs the config reducer over short lists of actions and looks at the states that come out. The
 * cases share one initial state, got by sending an action with an empty type, so a test can
 * compare by identity to show that an action replaced nothing. Where something did change, the
 * hash is the witness: it must differ when content differs and return to its old value when the
 * content does.
 */
import type { PlatformRecord } from '@/api/records';
import type { Action } from '../action';
import { makeAction } from '../action';
import { ActionTypes } from '../actionTypes';
import { changeUrl, config, configChanged, configItemChanged, hashFunction, insecureChangeUrl } from './config';
import { settingsLoadedFromCache, settingsLoadingSuccess } from './settings';

const initial = config(undefined, { type: '' });
const after = (...actions: Action[]) => actions.reduce(config, initial);
const withPlatform = (record: PlatformRecord) => ({ _embedded: { tq_settings: [record] } });

test('the hash names the content, not the moment', () => {
  expect(hashFunction('')).toBe(hashFunction(''));
  expect(hashFunction('orvane')).toMatch(/^[1-9a-f][\da-f]{0,7}$/);
  // Key order counts, because an object is hashed as its JSON text and the two texts differ.
  expect(hashFunction({ a: 1, b: 2 })).not.toBe(hashFunction({ b: 2, a: 1 }));
  const again = after(configItemChanged('language', 'de_DE'), configItemChanged('language', 'en_US'));
  // The default language is en_US, so the second action restores the starting content. The old
  // hash is left out of the text that is hashed; otherwise the detour over de_DE would leave a
  // trace.
  expect(again.hash).toBe(initial.hash);
});

test('the site moves, and a logout returns from a sub-site', () => {
  const moved = after(changeUrl('https://a.example'));
  expect(moved.server_url).toBe('https://a.example');
  expect(moved.hash).not.toBe(initial.hash);
  // An empty address is falsy, so the reducer hands back the very same state. A logout without a
  // root_server_url takes the same way out.
  expect(after(changeUrl(''))).toBe(initial);
  expect(after(makeAction(ActionTypes.LOGOUT))).toBe(initial);

  const onSubSite = after(configChanged({ root_server_url: 'https://root.example' }), insecureChangeUrl('https://sub'));
  expect(config(onSubSite, makeAction(ActionTypes.LOGOUT)).server_url).toBe('https://root.example');
});

test('one field changes along its path and the old record stays as it was', () => {
  const before = structuredClone(initial);
  const next = after(configItemChanged('styles.colors.headerBg', '#123456'));
  expect(next.styles.colors).toEqual({ ...initial.styles.colors, headerBg: '#123456' });
  // Only the objects along the path are copied; a sibling branch keeps its identity.
  expect(next.styles.typography).toBe(initial.styles.typography);
  expect(next.hash).not.toBe(initial.hash);
  expect(after(configItemChanged('vimeo.token', 'x')).vimeo).toEqual({ token: 'x' });
  expect(initial).toEqual(before);
});

test("the site's branding is laid over the defaults", () => {
  const next = after(configChanged({ styles: { colors: { bodyBg: '#000' } }, login_logo: 'https://a/logo.png' }));
  expect(next.styles).toEqual({ ...initial.styles, colors: { ...initial.styles.colors, bodyBg: '#000' } });
  expect(next.login_logo).toBe('https://a/logo.png');
});

test('platform settings are taken over, an error in their place is not', () => {
  const platform = { bbp_forums_per_page: '20' };
  const next = after(settingsLoadingSuccess(withPlatform({ platform })));
  expect(next.settings.platform).toEqual(platform);
  // This case spreads the state without hashing it again, so new platform settings leave the hash
  // alone.
  expect(next.hash).toBe(initial.hash);
  expect(config(next, settingsLoadedFromCache(withPlatform({ code: 'rest_no_route' })))).toBe(next);
});
