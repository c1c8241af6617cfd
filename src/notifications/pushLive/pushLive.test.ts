/*
 * Runs announcements of signed configurations against a test site and checks what ends up in
 * storage. An announcement arrives either in reply headers or through `announce`, and passes the
 * version check, the download and the signature check before anything is stored.
 */
import { getApi } from '@/api';
import { buildConfig, defaultAppConfig } from '@/store/config';
import { signingKeys } from '../../../site/routes/devices';
import { setUpMember, until } from '../testing';
import { getLastPushLive, onNewPushLive } from './pushLive';

const app = setUpMember();
const DOWNLOAD = 'GET /push-live/:version';
const announce = (version: string) => onNewPushLive(version, `${app.site.url}/push-live/${version.split('/')[0]}`);

beforeEach(() => {
  // Set before each test, as the last test overwrites the key in the shared `buildConfig`.
  buildConfig.service_keys.public_key = signingKeys().publicKey;
});

test('a signed configuration that replies announce is downloaded once, and read over the defaults', async () => {
  Object.assign(app.site.signals, { 'app-update': '12/2.2.0', 'app-update-android': `${app.site.url}/push-live/12` });
  const api = getApi(app.store.getState().config);
  // Calls for a version that is still pending share one check, and later ones find 12 stored,
  // which is not below 12.
  await Promise.all(Array.from({ length: 20 }, () => api.getAccountSettingsTabs().promise));
  await until(() => app.site.sent(DOWNLOAD).length);
  await announce('12/2.2.0');

  expect(app.site.sent(DOWNLOAD).map(({ headers }) => headers.accesstoken)).toEqual([undefined]);
  expect(await getLastPushLive()).toMatchObject({
    version: '12/2.2.0',
    data: { config: { app_name: 'Orvane, édition 12', styles: { colors: defaultAppConfig.styles.colors } } },
  });
});

test('only a newer version for this core replaces the stored one, also when they come at once', async () => {
  // Build numbers don't count: 13/2.2.95 is no newer than 13/2.2.91. Core parts are compared as
  // text, so "02" isn't "2", and "14" names no core at all.
  const versions = ['13/2.2.91', '12/2.2.91', '13/2.2.95', '14/2.3.91', '14/02.2.91', '14'];
  const outcomes = await Promise.all(versions.map(announce));
  expect(outcomes).toEqual(['stored', 'old version', 'old version', ...Array<string>(3).fill('unsupported version')]);
  expect((await getLastPushLive())?.version).toBe('13/2.2.91');
});

test('a configuration under the signature of another one is not stored', async () => {
  const { data } = await getApi(app.store.getState().config).customRequest<object>(
    `${app.site.url}/push-live/11`,
    'get',
    {},
    undefined,
    undefined,
    true,
  ).promise;
  // The signature stays that of version 11 while the text under it changes.
  app.site.fail(DOWNLOAD, { status: 200, body: { ...data, data: '{"config":{}}' } });
  await expect(announce('12/2.2.91')).rejects.toThrow('Push live validation failed');
  expect(await getLastPushLive()).toBeNull();
});

// Without a key the check ends before any download. With an unusable one the download happens, but
// its signature doesn't verify.
test.each([undefined, 'no key'])('nothing verifies with the key %s', async (key) => {
  buildConfig.service_keys.public_key = key;
  await expect(announce('12/2.2.91')).rejects.toThrow('Push live validation failed');
});
