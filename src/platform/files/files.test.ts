/*
 * Tests files, archives and downloads with real content and a local HTTP server. The server looks
 * up `answer` at every request, so a download test sets it first and may change it between two
 * downloads. `sendParts` is the well-behaved answer, which honours a Range header; the other
 * answers stop early, fail, ignore the range or redirect.
 */
import { createServer, type RequestListener, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { strToU8, zipSync } from 'fflate';
import { download } from '../downloads';
import { fileIn } from './names';
import { deleteFile, documentDirectory, getFileInfo, listDirectory, moveFile, readText, writeFile } from './index';
import { playPhone } from '../testing';
import { extractZip } from '../zip';

beforeEach(() => playPhone.reset());

describe('files', () => {
  const notes = `${documentDirectory}notes/`;

  test('are written, moved, listed and deleted, with missing folders made on the way', async () => {
    await writeFile(`${notes}a/one.txt`, 'Grüße');
    await writeFile(`${notes}two.txt`, new Uint8Array([50]));
    // The target exists already with one byte, so this also shows that moving replaces a file.
    await moveFile(`${notes}a/one.txt`, `${notes}two.txt`);
    expect(await readText(`${notes}two.txt`)).toBe('Grüße');
    // The folder "a" stays, although its only file was moved away.
    expect(await listDirectory(notes)).toEqual(['a', 'two.txt']);
    // Five letters, but 7 bytes: "ü" and "ß" take two each in UTF-8.
    expect(await getFileInfo(`${notes}two.txt`)).toMatchObject({ exists: true, isDirectory: false, size: 7 });
    expect(await getFileInfo(notes)).toMatchObject({ exists: true, isDirectory: true });

    await deleteFile(notes);
    // The second call finds nothing and must still succeed.
    await deleteFile(notes);
    expect((await getFileInfo(notes)).exists).toBe(false);
    expect(await listDirectory(notes)).toEqual([]);
  });

  // Each row has a name and what the folder must list afterwards. Slashes become underscores, so
  // "../../evil.txt" is one file name and not a path, and ".." alone becomes "_".
  test.each([
    ['Über mich #1?.pdf', ['Über mich #1?.pdf']],
    ['../../evil.txt', ['.._.._evil.txt']],
    ['..', ['_']],
  ])('a name from outside stays in its folder: %s', async (name, names) => {
    await writeFile(fileIn(notes, name), 'x');
    expect(await listDirectory(notes)).toEqual(names);
  });

  test('an archive is unpacked, but not outside its folder', async () => {
    const archive = `${documentDirectory}a.zip`;
    await writeFile(archive, zipSync({ 'img/a b.txt': strToU8('picture'), 'empty/': new Uint8Array() }));
    await extractZip(archive, `${notes}assets`);
    // The entry is called "a b.txt"; in an address its blank is written as %20.
    expect(await readText(`${notes}assets/img/a%20b.txt`)).toBe('picture');

    // The harmless entry comes first, so the empty listing below shows that nothing of a refused
    // archive is left, not even what was fine.
    await writeFile(archive, zipSync({ 'fine.txt': strToU8('x'), '../../evil.txt': strToU8('x') }));
    await expect(extractZip(archive, `${notes}other`)).rejects.toThrow('outside its folder');
    expect(await listDirectory(`${notes}other`)).toEqual([]);
  });
});

describe('downloads', () => {
  const target = `${documentDirectory}course/video.mp4`;
  // 100,000 characters of one byte each, so a byte offset from a Range header can be used directly
  // in `slice`.
  const content = 'a'.repeat(50_000) + 'b'.repeat(50_000);
  let server: Server;
  let answer: RequestListener;
  const url = () => `http://127.0.0.1:${(server.address() as AddressInfo).port}/video.mp4`;

  beforeAll(async () => {
    server = createServer((request, response) => answer(request, response));
    await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  });
  // Some answers never end, and their open connections would keep `server.close` from finishing.
  afterEach(() => server.closeAllConnections());
  afterAll(() => server.close());

  const sendParts: RequestListener = ({ headers }, response) => {
    // "bytes=60000-" gives 60000, which leaves 40,000 bytes to send; without the header the start
    // is 0.
    const start = Number(/bytes=(\d+)-/.exec(headers.range ?? '')?.[1] ?? 0);
    // Nothing is left from the end on. A download that holds all 100,000 bytes knows by this
    // length that its file is whole.
    if (start >= content.length) return response.writeHead(416, { 'content-range': `bytes */${content.length}` }).end();
    response.writeHead(headers.range ? 206 : 200, { 'content-length': content.length - start });
    return response.end(content.slice(start));
  };

  test('tells its progress in steps and sends what it is given', async () => {
    let token: unknown;
    answer = (request, response) => {
      token = request.headers.accesstoken;
      sendParts(request, response);
    };
    const steps: number[] = [];
    const options = { headers: { accessToken: 't' }, onProgress: (percent: number) => steps.push(percent) };
    expect(await download(url(), target, options).result).toMatchObject({ uri: target, status: 200 });
    expect(token).toBe('t');
    expect(await readText(target)).toBe(content);
    expect(steps.length).toBeLessThanOrEqual(10);
    // The last step must be the full 100 percent, not merely the last tenth begun.
    expect(steps.at(-1)).toBe(100);
  });

  test('goes on where a stopped one ended, and sees that a whole one is whole', async () => {
    answer = (_request, response) => {
      // Promises 100,000 bytes but sends 60,000 and never ends, so that only the cancel stops this
      // download.
      response.writeHead(206, { 'content-length': content.length });
      response.write(content.slice(0, 60_000));
    };
    // `stopped` can be used inside its own options because progress is told only after bytes have
    // come, when it has long been assigned.
    const stopped = download(url(), target, { resume: true, onProgress: () => stopped.cancel() });
    await expect(stopped.result).rejects.toThrow('canceled');
    expect((await getFileInfo(target)).size).toBeGreaterThan(0);

    answer = sendParts;
    await download(url(), target, { resume: true }).result;
    expect(await readText(target)).toBe(content);
    // The file is complete by now, so the server answers 416, which the download turns into a
    // status of 200.
    expect((await download(url(), target, { resume: true }).result).status).toBe(200);
    expect(await readText(target)).toBe(content);
  });

  test('starts anew where the server sends no parts', async () => {
    await writeFile(target, 'old');
    // Ignores the range and sends all with status 200. Adding that to what is held would give
    // "old" followed by the content.
    answer = (_request, response) => response.end(content);
    await download(url(), target, { resume: true }).result;
    expect(await readText(target)).toBe(content);
  });

  test.each([
    ['an error page', (_: unknown, response: Parameters<RequestListener>[1]) => response.writeHead(500).end('Sorry')],
    [
      'a broken connection',
      (_: unknown, response: Parameters<RequestListener>[1]) => {
        response.writeHead(200, { 'content-length': 10 });
        // Breaks off once the 4 bytes are handed over, 6 short of the length promised.
        response.write('half', () => response.destroy());
      },
    ],
  ])('%s leaves no file', async (_name, fail) => {
    answer = fail;
    // An error page ends the download normally and a broken connection makes it fail; here only
    // the folder matters.
    await download(url(), target).result.catch(() => {});
    // An empty list also rules out a leftover "video.mp4.part".
    expect(await listDirectory(`${documentDirectory}course`)).toEqual([]);
  });

  test('an address that leads in a circle is named', async () => {
    // "/again" gets the same answer, so the redirects never end.
    answer = (_request, response) => response.writeHead(302, { location: '/again' }).end();
    await expect(download(url(), target).result).rejects.toThrow('too many HTTP redirects');
  });
});
