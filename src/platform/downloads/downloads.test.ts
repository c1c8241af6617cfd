/*
 * Runs downloads against a local HTTP server whose first answer promises 8 bytes, sends 4 and then
 * hangs. The server notes the Range header of every request in `asked` and keeps the response in
 * `answers`, so a test can break the first connection and afterwards see where the next one went
 * on. A test gets its task from `beginDownload`, which returns only when the first 4 bytes are in
 * the file; a break before that would change the offset asked for.
 */
import { createServer, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { deleteFile, documentDirectory, getFileInfo, readText } from '../files';
import { playPhone } from '../testing';
import { download } from './index';

const file = `${documentDirectory}file`;
const answers: ServerResponse[] = [];
const asked: (string | undefined)[] = [];

/** Its first answer stops in the middle. */
const server = createServer(({ headers }, answer) => {
  asked.push(headers.range);
  // `push` gives the new length, so 1 means the first request since the arrays were emptied.
  if (answers.push(answer) === 1) answer.writeHead(200, { 'content-length': 8 }).write('half');
  else answer.writeHead(206).end('done');
});

beforeEach(async () => {
  answers.length = asked.length = 0;
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
});
afterEach(async () => {
  jest.restoreAllMocks();
  playPhone.setAppState('active');
  server.closeAllConnections();
  server.close();
  await deleteFile(file);
});

async function beginDownload() {
  const { port } = server.address() as AddressInfo;
  const task = download(`http://127.0.0.1:${port}/`, file, { resume: true });
  // Waits until "half" is on disk. The immediates between two looks let the server and the
  // download do their work.
  while ((await getFileInfo(file)).size < 4) await new Promise(setImmediate);
  return task;
}

/** Lets the wait for a sign of life pass at once. */
function skipSilence() {
  const { setTimeout: wait } = globalThis;
  // Only the wait of 5000 ms is cut to 0; the one of 60,000 ms keeps its length, so a connection
  // isn't cut off before the app or network has changed.
  const atOnce = (run: () => void, delay?: number) => wait(run, delay === 5000 ? 0 : delay);
  jest.spyOn(globalThis, 'setTimeout').mockImplementation(atOnce as typeof wait);
}

test.each([
  ['broken', () => answers[0]!.destroy()],
  ['dead', skipSilence],
])('a connection that is %s after the app was left is replaced, and the file goes on where it ends', async (_, end) => {
  const { result } = await beginDownload();
  playPhone.setAppState('background');
  // Comes before the return to the front, because that return starts the wait which `skipSilence`
  // shortens.
  end();
  playPhone.setAppState('active');
  await result;
  expect([await readText(file), asked]).toEqual(['halfdone', ['bytes=0-', 'bytes=4-']]);
});

test('a connection that dies with its network is replaced soon', async () => {
  skipSilence();
  const { result } = await beginDownload();
  playPhone.setOnline('cellular');
  await result;
  expect([await readText(file), asked]).toEqual(['halfdone', ['bytes=0-', 'bytes=4-']]);
});

test('a connection that breaks while the app is used is a failure', async () => {
  const { result } = await beginDownload();
  answers[0]!.destroy();
  await expect(result).rejects.toThrow('aborted');
  expect(asked).toHaveLength(1);
});

test('a connection that dies while the app is used is replaced too', async () => {
  const { setTimeout: wait } = globalThis;
  const silences: (() => void)[] = [];
  // Keeps the 60-second waits instead of starting them, so the test decides when one runs out.
  const hold = (run: () => void, delay?: number) => (delay === 60_000 ? silences.push(run) : wait(run, delay));
  jest.spyOn(globalThis, 'setTimeout').mockImplementation(hold as typeof wait);
  const { result } = await beginDownload();
  // Arriving bytes start a new wait, so the last one held is the one in force.
  silences.at(-1)!();
  await result;
  expect([await readText(file), asked]).toEqual(['halfdone', ['bytes=0-', 'bytes=4-']]);
});
