/*
 * Two questions are asked of plain state objects, with no client running: does the state want
 * another connection than the one last noted, and does its key give a connection at all. The noted
 * options outlive a call of `noteRealtimeOptions`, so the first test depends on its order: nothing
 * noted, then noted, then cleared.
 */
import { config, settings, type AppConfig } from '@/store/config';
import type { RootState } from '@/store/state';
import { getPusherConfig } from './realtime/manager';
import { hasPusherConfigChanged, noteRealtimeOptions, pusherSettings, realtimeOptionsOf } from './realtimeOptions';

const start = { type: 'start' };

const stateWith = (userObject?: object, alien_hash?: string, pusher_app_key = 'key') =>
  ({
    config: { ...config(undefined, start), settings: { platform: { pusher_app_key } } } as unknown as AppConfig,
    settings: settings(undefined, start),
    pusherSettings: { ...pusherSettings(undefined, start), alien_hash },
    user: { userObject },
    auth: {},
  }) as RootState;

const ada = { id: 4, name: 'Ada', avatar_urls: { thumb: 'ada.png' } };

test('another realtime connection is wanted whenever the member, their name or the service differ', () => {
  const state = stateWith(ada, 'hash');
  expect(hasPusherConfigChanged(state)).toBe(true);
  noteRealtimeOptions(realtimeOptionsOf(state));
  // A description is not among the options, so the comparison stays equal. Below, the member, the
  // name, the hash and the key differ in turn, each enough by itself.
  expect(hasPusherConfigChanged(stateWith({ ...ada, description: 'Mathematician' }, 'hash'))).toBe(false);
  for (const other of [
    stateWith(),
    stateWith({ ...ada, name: 'A.' }, 'hash'),
    stateWith(ada),
    stateWith(ada, 'hash', '2'),
  ])
    expect(hasPusherConfigChanged(other)).toBe(true);
  noteRealtimeOptions(undefined);
  expect(hasPusherConfigChanged(state)).toBe(true);
});

test.each([
  ['key', true],
  ['"key"', false],
  ['my key', false],
])('whether a service with the key %s is connected to: %s', (key, isConnected) => {
  expect(Boolean(getPusherConfig(stateWith(ada, 'hash', key)))).toBe(isConnected);
});
