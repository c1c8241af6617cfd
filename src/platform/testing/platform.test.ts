import { getAppState, onAppStateChange } from '../appState';
import { reportError, startCrashReporter } from '../crash';
import { openDatabase } from '../database';
import { restartApp, setScriptExceptionHandler } from '../exceptions';
import { allowRtl, forceRtl, isRtl } from '../layoutDirection';
import { getNetworkState, onNetworkChange } from '../network';
import { onShake } from '../shake';
import type * as SideScroll from '../sideScroll';
import { openStorage } from '../storage';
import { playPhone } from './index';

beforeEach(() => playPhone.reset());

test('the app hears of the network and of being left', async () => {
  const heard: unknown[] = [];
  // The first entry, wifi, comes without any change being played: a new listener also hears the
  // present state. The switch to cellular comes after `end()` and is missing from the list, though
  // `getNetworkState` knows it.
  const end = onNetworkChange(({ isConnected, type }) => heard.push([isConnected, type]));
  await getNetworkState();
  playPhone.setOffline();
  end();
  playPhone.setOnline('cellular');
  expect(heard).toEqual([
    [true, 'wifi'],
    [false, 'none'],
  ]);
  expect(await getNetworkState()).toEqual({ isConnected: true, type: 'cellular' });

  onAppStateChange((state) => heard.push(state));
  playPhone.setAppState('background');
  expect([heard.at(-1), getAppState()]).toEqual(['background', 'background']);
});

test('the storage is there again after a restart', async () => {
  (await openStorage('app', 'key')).set('token', 'secret');
  expect((await openStorage('app', 'key')).getString('token')).toBe('secret');
  expect(playPhone.storages.get('app')?.get('token')).toBe('secret');
  // Another id opens another storage, even with the same key.
  expect((await openStorage('other', 'key')).getString('token')).toBeUndefined();
});

describe('database', () => {
  const open = async () => {
    const database = await openDatabase('courses');
    await database.exec('CREATE TABLE IF NOT EXISTS seen (id INTEGER PRIMARY KEY, title TEXT)');
    return database;
  };

  test('a failed transaction leaves nothing, and others wait for its end', async () => {
    const database = await open();
    const failing = database.transaction(async (statements) => {
      await statements.run('INSERT INTO seen VALUES (1, ?)', ['half']);
      // Gives the waiting `run` below a chance to slip into the open transaction. If it did, its
      // row would be rolled back together with row 1.
      await Promise.resolve();
      throw new Error('no more');
    });
    const meanwhile = database.run('INSERT INTO seen VALUES (2, ?)', ["it's whole"]);

    await expect(failing).rejects.toThrow('no more');
    expect(await meanwhile).toEqual({ changes: 1, insertId: 2 });
    expect(await database.all('SELECT * FROM seen')).toEqual([{ id: 2, title: "it's whole" }]);
  });

  test('goes on after a statement that fails', async () => {
    const database = await open();
    await expect(database.exec('nonsense')).rejects.toThrow('syntax error');
    expect(await database.all('SELECT * FROM seen')).toEqual([]);
  });
});

test('the layout turns at the next start', () => {
  expect(allowRtl(false)).toBe(false);
  expect(allowRtl(true)).toBe(true);
  forceRtl(true);
  // Forcing a direction leaves the running layout as it is; `turnLayout` without an argument plays
  // the restart that applies it.
  expect(isRtl()).toBe(false);
  playPhone.turnLayout();
  expect(isRtl()).toBe(true);
});

test('a row that is read from right to left is told by the way from its right end', () => {
  playPhone.turnLayout(true);
  jest.isolateModules(() => {
    // The isolated `sideScroll` would otherwise load its own copy of the direction module. Handing
    // it this `isRtl` lets it see the direction played above.
    jest.doMock('../layoutDirection', () => ({ isRtl }));
    const { sideScroll } = require('../sideScroll') as typeof SideScroll;
    const sizes = { contentSize: { width: 900, height: 0 }, layoutMeasurement: { width: 300, height: 0 } };
    // The row can scroll by 900 - 300 = 600, so x = 600 is its right end and the distance from the
    // start is 0. In the same way, 100 from the start is the offset 600 - 100 = 500.
    expect(sideScroll.fromStart({ ...sizes, contentOffset: { x: 600, y: 0 } })).toBe(0);
    expect(sideScroll.toOffset(100, 600)).toBe(500);
  });
});

test('errors that nobody caught reach the crash reporter once it was started', async () => {
  // Passes on fatal errors alone. Of the three thrown here, the first comes before the reporter
  // has started and the second isn't fatal, so one report remains, with its own metadata merged
  // into that given at the start.
  setScriptExceptionHandler((error, isFatal) => isFatal && reportError(error, { place: 'somewhere' }));
  playPhone.throwError(new Error('too early'));
  await startCrashReporter({ user: { id: '1', name: 'app' }, codeVersion: '1', metadata: { appDetails: { a: 1 } } });
  jest.spyOn(console, 'error').mockImplementation(() => {});
  playPhone.throwError(new Error('not so bad'), false);
  playPhone.throwError(new Error('really'));
  expect(playPhone.crashReports).toEqual([
    { error: new Error('really'), metadata: { appDetails: { a: 1 }, place: 'somewhere' } },
  ]);
  restartApp();
  // Asking also sets the count back, hence 1 and then 0.
  expect([playPhone.takeRestarts(), playPhone.takeRestarts()]).toEqual([1, 0]);
});

test('a shake is felt until one stops listening', () => {
  const felt = jest.fn();
  const end = onShake(felt);
  playPhone.shake();
  end();
  playPhone.shake();
  expect(felt).toHaveBeenCalledTimes(1);
});
