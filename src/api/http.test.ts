import { createServer, type IncomingMessage } from 'node:http';
import type { AddressInfo } from 'node:net';
import { playPhone } from '@/platform/testing';
import { http } from './http';

const asked: IncomingMessage[] = [];
let hear = () => {};
/** It takes requests, and neither reads nor answers them by itself. */
const server = createServer((request) => {
  asked.push(request);
  hear();
});

/** A request that has reached the server. */
async function send(options: object = {}) {
  const { port } = server.address() as AddressInfo;
  const arrived = new Promise<void>((resolve) => (hear = resolve));
  const outcome = jest.fn();
  const ended = http.request({ url: `http://127.0.0.1:${port}/`, ...options }).then(() => outcome('answered'), outcome);
  await arrived;
  const isPending = async () => {
    await new Promise(setImmediate);
    return outcome.mock.calls.length === 0;
  };
  return { outcome, ended, isPending, request: asked.at(-1)! };
}

beforeEach(async () => {
  playPhone.reset();
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  jest.useFakeTimers({ doNotFake: ['Date', 'nextTick', 'queueMicrotask', 'setImmediate'] });
});
afterEach(() => {
  jest.useRealTimers();
  server.closeAllConnections();
  server.close();
});

test.each([
  ['lost', playPhone.setOffline],
  ['changed', () => playPhone.setOnline('cellular')],
])('a request from before the network was %s ends five seconds later, as without one', async (_, change) => {
  const before = await send();
  const closed = new Promise((resolve) => before.request.on('close', resolve));
  change();
  const after = await send();
  jest.advanceTimersByTime(4999);
  expect(await before.isPending()).toBe(true);
  jest.advanceTimersByTime(1);
  await before.ended;
  expect(before.outcome.mock.lastCall).toMatchObject([
    { isAxiosError: true, message: 'Network Error', code: 'ERR_NETWORK' },
  ]);
  await closed;
  jest.advanceTimersByTime(60_000);
  expect(await after.isPending()).toBe(true);
});

test('what the phone only says again changes nothing', async () => {
  playPhone.setOnline('unknown');
  const { isPending } = await send();
  playPhone.setOnline();
  playPhone.setOnline();
  jest.advanceTimersByTime(60_000);
  expect(await isPending()).toBe(true);
});

test('an upload goes on over a change of network as long as it moves', async () => {
  let move = () => {};
  const moved = new Promise<void>((resolve) => (move = resolve));
  const { request, isPending, ended } = await send({
    method: 'post',
    data: 'x'.repeat(20_000_000),
    onUploadProgress: () => move(),
  });
  playPhone.setOnline('cellular');
  jest.advanceTimersByTime(4999);
  request.resume();
  await moved;
  jest.advanceTimersByTime(4999);
  expect(await isPending()).toBe(true);
  jest.advanceTimersByTime(1);
  await ended;
});
