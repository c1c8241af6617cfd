/*
 * Runs `http` against a real local server that leaves requests open, while `playPhone` plays the
 * network changes and Jest's fake clock plays the waiting. `send` returns only once the server has
 * the request, so a change made afterwards hits it in flight. Tests then advance the clock and
 * look at `outcome`. The variables `hear` and `answer` are shared and belong to the latest
 * request, so the order of steps matters.
 */
import { createServer, type IncomingMessage } from 'node:http';
import type { AddressInfo } from 'node:net';
import { playPhone } from '@/platform/testing';
import { http } from './http';

/**
 * Grows over all the tests and is never emptied, which is why `send` takes the last entry.
 */
const asked: IncomingMessage[] = [];
let hear = () => {};
/** Answers the last request. */
let answer = () => {};
/** It takes requests, and neither reads nor answers them by itself. */
const server = createServer((request, response) => {
  asked.push(request);
  answer = () => response.end();
  // Comes last, so that whoever waits for the arrival finds the request and its `answer` in place.
  hear();
});

/** A request that has reached the server. */
async function send(options: object = {}) {
  // Read anew for each request, since listening on port 0 gives each test a port of its own.
  const { port } = server.address() as AddressInfo;
  const arrived = new Promise<void>((resolve) => (hear = resolve));
  const outcome = jest.fn();
  const baseURL = `http://127.0.0.1:${port}`;
  // Success and failure both end in `outcome`, so `ended` never rejects and can be awaited either
  // way.
  const ended = http.request({ baseURL, url: '/', ...options }).then(() => outcome('answered'), outcome);
  await arrived;
  const isPending = async () => {
    // A real turn of the event loop lets an ending that is already under way reach `outcome`
    // before its calls are counted.
    await new Promise(setImmediate);
    return outcome.mock.calls.length === 0;
  };
  return { outcome, ended, isPending, request: asked.at(-1)! };
}

beforeEach(async () => {
  playPhone.reset();
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  // `setImmediate` must stay real, or `isPending` would never resolve.
  jest.useFakeTimers({ doNotFake: ['Date', 'nextTick', 'queueMicrotask', 'setImmediate'] });
});
afterEach(() => {
  jest.useRealTimers();
  // Requests left unanswered would otherwise hold their connections open after the test.
  server.closeAllConnections();
  server.close();
});

test.each([
  ['lost', playPhone.setOffline],
  ['changed', () => playPhone.setOnline('cellular')],
])('a change from before the network was %s ends five seconds later, as without one', async (_, change) => {
  const before = await send({ method: 'post' });
  // Listened for on the server's side, to show that the connection itself is closed and not just
  // the promise rejected.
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
  // `after` was sent when the change was over, so no timer runs for it, even a minute later.
  expect(await after.isPending()).toBe(true);
});

test.each([
  ['dies in silence', () => jest.advanceTimersByTime(5000)],
  ['is ended by the phone', () => server.closeAllConnections()],
])('what is being read when the network changes, and %s, comes over the new one', async (_, die) => {
  // Without a method axios sends a GET, the only kind that is asked for again.
  const { outcome, ended } = await send();
  playPhone.setOnline('cellular');
  // Must replace `hear` before `die`, as the repeated request reports through it. `answer` then
  // belongs to that second request.
  const askedAgain = new Promise<void>((resolve) => (hear = resolve));
  die();
  await askedAgain;
  answer();
  await ended;
  expect(outcome.mock.calls).toEqual([['answered']]);
});

test('the new tokens have a minute to come: the old ones are spent', async () => {
  const { isPending, ended } = await send({ url: '/wp-json/auth/v2/jwt/access-token', method: 'post' });
  playPhone.setOnline('cellular');
  jest.advanceTimersByTime(59_999);
  expect(await isPending()).toBe(true);
  jest.advanceTimersByTime(1);
  await ended;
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
  // The progress that follows restarts the five seconds: the request is still pending at 4999 +
  // 4999 = 9998 ms after the change, and ends one later.
  jest.advanceTimersByTime(4999);
  request.resume();
  await moved;
  jest.advanceTimersByTime(4999);
  expect(await isPending()).toBe(true);
  jest.advanceTimersByTime(1);
  await ended;
});
