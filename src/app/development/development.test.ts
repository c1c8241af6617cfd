import { waitFor } from '@testing-library/react-native';
import { WebSocket } from 'ws';
import { http } from '@/api';
import { getActiveBundle } from '@/platform/bundles';
import { documentDirectory, listDirectory, readText } from '@/platform/files';
import { isIos, os } from '@/platform/os';
import { closeAlerts, playPhone, waitForAlert } from '@/platform/testing';
import { buildConfig } from '@/store/config';
import { AppStorage } from '@/store/persistence/storage';
import { startBundler } from './bundler.fake';
import { DevSessionManager } from './devSessionManager';
import { getWebSocketManager, WebSocketManager } from './webSocketManager';

let bundler: Awaited<ReturnType<typeof startBundler>>;
let socket: WebSocketManager;
let manager: DevSessionManager;

const startApp = () => {
  socket = new WebSocketManager();
  manager = new DevSessionManager(socket);
};
const killApp = () => {
  socket.listeners.clear();
  socket.disconnect();
};

beforeAll(() => Object.assign(globalThis, { WebSocket }));
beforeEach(async () => {
  await AppStorage.clear();
  closeAlerts();
  playPhone.takeRestarts();
  buildConfig.app_type = 'dev';
  bundler = await startBundler();
  startApp();
});
afterEach(() => {
  killApp();
  bundler.stop();
});

const hears = (...codes: string[]) =>
  waitFor(() => expect(bundler.heard.map(({ code }) => code)).toEqual(codes), { interval: 5 });
const knows = (info: object) => waitFor(() => expect(manager.sessionInfo).toMatchObject(info), { interval: 5 });

const session = () => ({ sessionId: 'abc', host: '127.0.0.1', port: bundler.port });
const connect = async () => {
  manager.start(session());
  await hears('auth');
  bundler.say('authenticated');
  bundler.say('app_connected', '1');
  await hears('auth', 'app_connected', 'bundler_status', 'reload');
};
const addresses = () => ({ [`${os}_live`]: bundler.url('main.bundle'), [`${os}_assets`]: bundler.url('assets.zip') });

test('the app starts over with the bundle that the developer made, and goes on with the session', async () => {
  await connect();
  expect(bundler.heard).toContainEqual({ code: 'auth', msg: 'abc' });
  expect(bundler.heard).toContainEqual({ code: 'app_connected', msg: `${os}|live` });

  const downloads: number[] = [];
  manager.subscribeSessionInfo(({ downloadProgress }) => downloads.push(downloadProgress));
  bundler.say('bundler_status', 'generating');
  bundler.say('bundler_generating_percentage', 45);
  await knows({ appConnected: true, bundleSwitchInProgress: true, bundleProgress: 45 });
  bundler.say('bundle_url', addresses());

  await waitFor(() => expect(playPhone.takeRestarts()).toBe(1));
  expect(downloads).toContain(100);
  const name = await getActiveBundle();
  expect(await readText(`${documentDirectory}${name}.bundle`)).toBe('run()');
  const folder = isIos ? 'assets' : 'drawable-xxhdpi';
  expect(await readText(`${documentDirectory}${folder}/logo.png`)).toBe('picture');
  expect((await listDirectory(documentDirectory)).filter((file) => file.endsWith('.zip'))).toEqual([]);

  killApp();
  bundler.heard.length = 0;
  startApp();
  await hears('auth');
  bundler.say('authenticated');
  bundler.say('app_connected', '1');
  await knows({ appConnected: true, restored: true });
  await hears('auth', 'app_connected', 'bundler_status');
});

test('what the bundler says otherwise changes nothing', async () => {
  await connect();
  const before = manager.sessionInfo;
  const listener = jest.fn();
  socket.subscribe(listener);
  bundler.say('keepalive');
  bundler.sayRaw('{"code":');
  bundler.sayRaw('null');
  bundler.sayRaw(new Uint8Array([1, 2]));
  bundler.say('bundle_url', 'https://elsewhere.example');
  bundler.say('bundler_status', 'error');
  await knows({ bundlerStatus: 'error' });
  expect(listener.mock.calls.map(([{ code }]) => code)).toEqual(['bundle_url', 'bundler_status']);
  expect(manager.sessionInfo).toEqual({ ...before, bundlerStatus: 'error' });
});

test.each([
  ['Missing bundle or assets', () => ({ [`${os}_live`]: bundler.url('main.bundle') })],
  ['The bundler answered with status 404', () => ({ ...addresses(), [`${os}_assets`]: bundler.url('gone.zip') })],
])('a bundle that cannot be had is told, and the session goes on: %s', async (reason, payload) => {
  await connect();
  bundler.say('bundler_status', 'generating');
  bundler.say('bundle_url', payload());
  expect(await waitForAlert()).toMatchObject({
    title: 'Bundle Error',
    message: `Download failed. Please try again. (Error: ${reason})`,
  });
  expect(manager.sessionInfo).toMatchObject({ bundleSwitchInProgress: false, appConnected: true });
  expect(playPhone.takeRestarts()).toBe(0);
});

test.each([
  ['the developer ends it', () => manager.end()],
  ['the bundler refuses it', () => bundler.say('incorrect_auth')],
  ['the connection breaks', () => bundler.hangUp()],
])('a session is over when %s: the app starts once, as it was shipped', async (_when, end) => {
  await connect();
  await end();
  await waitFor(() => expect(playPhone.takeRestarts()).toBe(1));
  await waitFor(() => expect(socket.isConnected).toBe(false));
  expect(playPhone.takeRestarts()).toBe(0);
  expect(await getActiveBundle()).toBe('');
  expect(await AppStorage.getItem('tessarine-dev-session')).toBeUndefined();
  expect(manager.sessionInfo.sessionId).toBe('');
});

test('only test builds take part', async () => {
  await connect();
  killApp();
  bundler.heard.length = 0;
  buildConfig.app_type = 'live';
  startApp();
  expect(() => manager.start(session())).toThrow('Failed to start');
  // A connection made afterwards would arrive behind the app's own.
  const later = new WebSocketManager();
  later.connect('later', '127.0.0.1', bundler.port);
  await hears('auth');
  later.disconnect();
  expect(bundler.heard).toEqual([{ code: 'auth', msg: 'later' }]);
  expect(manager.sessionInfo.sessionId).toBe('');
});

test("the developer sees the app's requests", async () => {
  getWebSocketManager().connect('abc', '127.0.0.1', bundler.port);
  await hears('auth');
  await http.get(bundler.url('main.bundle'));
  await hears('auth', 'network_log', 'network_log');
  expect(bundler.heard[1]!.msg).toMatchObject({ request: { url: bundler.url('main.bundle') } });
  getWebSocketManager().disconnect();
});
