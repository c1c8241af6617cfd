/*
 * Runs downloads, sharing and previews against a real server on this machine, while a played phone
 * records alerts and opened addresses. Before each test a new server starts and member 1 is signed
 * in on it; a test swaps `answer` to change what the server sends. Files are really written, so
 * tests can look for them, change their dates and see them deleted. The same tests serve both
 * systems and branch on `isIos` where these differ.
 */
import { utimes } from 'node:fs/promises';
import { createServer, type RequestListener, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { fileURLToPath } from 'node:url';
import { resetAppData } from '@/app/failures/resetAppData';
import { getExternalCodeSetup } from '@/hooks';
import { t } from '@/i18n';
import { documentDirectory, getFileInfo, readText, writeFile } from '@/platform/files';
import { saveToDownloads } from '@/platform/gallery';
import { isIos } from '@/platform/os';
import { playPhone, pressAlert, shownAlert, waitForAlert } from '@/platform/testing';
import { documents } from '@/platform/testing/pickers.fake';
import * as transfer from '@/platform/transfer';
import { setGlobalStore } from '@/store/lifecycle/globalStore';
import { downloadSiteFile, findSiteFile, previewDocument, shareToFiles } from '.';
import { deleteOpenedFiles, passedOnDirectory, siteFileFolder } from './siteFiles';

// Only a phone has them.
jest.mock('@/platform/gallery', () => ({
  saveToGallery: jest.fn(async () => {}),
  saveToDownloads: jest.fn(async () => {}),
}));

let server: Server;
let host = '';
/**
 * The server looks this up at each request, so a test can replace it while the server runs.
 */
let answer: RequestListener;

/** Whoever uses the phone now, on the site or on one elsewhere. */
const play = (memberId: number, siteUrl = host) =>
  setGlobalStore({
    // Holds just the parts of the state that the code for site files reads: the site's address and
    // the member's id.
    getState: () => ({ config: { server_url: siteUrl }, user: { userObject: { id: memberId } } }),
  } as never);

beforeEach(async () => {
  jest.clearAllMocks();
  playPhone.reset();
  playPhone.setTraits({ permissions: 'granted' });
  // Each file contains the path it was asked for, which shows where it came from.
  answer = (request, response) => response.end(request.url);
  // Port 0 lets the system pick a free one. It is known only once the server listens, hence the
  // wait before `host` is set.
  server = createServer((request, response) => answer(request, response)).listen(0, '127.0.0.1');
  await new Promise((resolve) => server.once('listening', resolve));
  host = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  // Must come after `host` is set, as that is the default for the site's address.
  play(1);
});
afterEach(() => {
  // `close` alone would leave connections that are still in use open.
  server.closeAllConnections();
  server.close();
  setGlobalStore(null);
});

describe('a file of the site', () => {
  test('is kept by its address and for its member', async () => {
    // Both files have the same name, so only the folder made from the address keeps them apart.
    const spring = { url: `${host}/spring/plan.txt`, name: 'plan.txt' };
    const autumn = { url: `${host}/autumn/plan.txt`, name: 'plan.txt' };
    await Promise.all([spring, autumn].map(downloadSiteFile));
    expect(await readText((await findSiteFile(spring))!)).toBe('/spring/plan.txt');
    expect(await readText((await findSiteFile(autumn))!)).toBe('/autumn/plan.txt');
    // The folder's name is hashed from the member and the address, so the same address leads
    // member 2 to another, empty folder.
    play(2);
    expect(await findSiteFile(spring)).toBeUndefined();
  });

  // The second answer announces 9 bytes, sends the 4 of 'half' and then cuts the connection.
  test.each<[string, string, (response: ServerResponse) => unknown]>([
    ['an error page', '403', (response) => response.writeHead(403).end('Forbidden')],
    [
      'half a file',
      'aborted',
      (response) => response.writeHead(200, { 'content-length': 9 }).write('half', () => response.destroy()),
    ],
  ])('is not %s', async (_, reason, send) => {
    const file = { url: `${host}/plan.txt`, name: 'plan.txt' };
    answer = (_request, response) => void send(response);
    await expect(downloadSiteFile(file)).rejects.toThrow(reason);
    expect(await findSiteFile(file)).toBeUndefined();
  });

  test('gets the extension that its name lacks, and is found by either name', async () => {
    // Of this type only 'pdf' may become the extension: what follows the semicolon is cut off
    // first, then what precedes the slash.
    answer = (_, response) => response.setHeader('content-type', 'application/pdf; charset=utf-8').end('x');
    const file = { url: `${host}/report`, name: 'report' };
    const saved = await downloadSiteFile(file);
    expect(saved).toMatch(/\/report\.pdf$/);
    // 'report' has no dot, so a held name that starts with 'report.' counts as the same file.
    expect(await findSiteFile(file)).toBe(saved);
  });

  test('stays no longer than needed, unless it is a downloaded course’s', async () => {
    const opened = { url: `${host}/letter.pdf`, name: 'letter.pdf' };
    const passedOn = { ...opened, directory: passedOnDirectory };
    const course = { url: `${host}/lesson.pdf`, name: 'lesson.pdf' };
    // Written straight into the folder among the documents, where `findSiteFile` looks when
    // nothing was opened from that address.
    await writeFile(`${documentDirectory}${siteFileFolder(course.url, 1)}lesson.pdf`, 'lesson');
    const files = await Promise.all([downloadSiteFile(opened), downloadSiteFile(passedOn), findSiteFile(course)]);
    const areThere = async () =>
      (await Promise.all(files.map((file) => getFileInfo(file!)))).map(({ exists }) => exists);

    // All the files were made within the last minute, so none is old enough to go.
    await deleteOpenedFiles(Date.now() - 60_000);
    expect(await areThere()).toEqual([true, true, true]);
    await resetAppData();
    // The opened and the passed-on copy are gone whatever their age; the course's file lies
    // outside the folders that get emptied.
    expect(await areThere()).toEqual([false, false, true]);
  });

  test('that somebody reads again and again stays, however long ago it was fetched', async () => {
    const [read, forgotten] = ['plan', 'bill'].map((name) => ({ url: `${host}/${name}.pdf`, name: `${name}.pdf` }));
    // Dates both files to 1970, far older than the limit used below.
    for (const file of [read!, forgotten!]) await utimes(fileURLToPath(await downloadSiteFile(file)), 0, 0);
    // Finding the file writes a `last-use` mark with the present date beside it. A folder goes
    // only if everything in it is old, so this one mark keeps the plan.
    const saved = await findSiteFile(read!);
    await deleteOpenedFiles(Date.now() - 60_000);
    expect([await findSiteFile(read!), await findSiteFile(forgotten!)]).toEqual([saved, undefined]);
  });

  test('costs the member’s token on the site only', async () => {
    getExternalCodeSetup().appInitialisationApi.setSandboxSessionHeaders({ sandbox: 'box' });
    const asked: unknown[] = [];
    answer = ({ headers, url }, response) => {
      asked.push([url, headers.accesstoken, headers.sandbox]);
      response.end();
    };
    // The bare space gets encoded while the existing %20 stays, instead of turning into %2520.
    await downloadSiteFile({ url: `${host}/wp-json/a b%20c`, name: 'a', token: 'secret' });
    // With the site elsewhere, the test server becomes a foreign host, which must get neither the
    // token nor the sandbox header.
    play(1, 'http://site.example');
    await downloadSiteFile({ url: `${host}/b`, name: 'b', token: 'secret' });
    expect(asked).toEqual([
      ['/wp-json/a%20b%20c', 'secret', 'box'],
      ['/b', undefined, undefined],
    ]);
    // The headers live in the shared setup and would go along with the requests of later tests.
    getExternalCodeSetup().appInitialisationApi.setSandboxSessionHeaders({});
  });
});

// The first two addresses belong to the site and carry the token. The third is also moved to
// https, but its host is another, so it goes without.
test.each([
  ['http://site.example/plan.pdf', 'https://site.example/plan.pdf', 'secret'],
  ['//site.example/plan.pdf', 'https://site.example/plan.pdf', 'secret'],
  ['http://else.example/plan.pdf', 'https://else.example/plan.pdf', undefined],
])('%s is asked for as phones allow on a secure site', async (url, address, accessToken) => {
  // Nothing leaves the machine: the call is refused, but its address and headers are recorded.
  const openUrl = jest.spyOn(transfer, 'openUrl').mockRejectedValue(new Error('no network'));
  play(1, 'https://site.example');
  await expect(downloadSiteFile({ url, name: 'plan.pdf', token: 'secret' })).rejects.toThrow('no network');
  expect(openUrl).toHaveBeenCalledWith(address, accessToken ? { accessToken } : {}, expect.anything());
  // `clearAllMocks` forgets calls but keeps a spy's behaviour, so later downloads would be refused
  // too.
  openUrl.mockRestore();
});

test('an opened file is found again by a name as an iPhone lists it, and as its address has it', async () => {
  const url = `${host}/Gr%C3%B6%C3%9Fe%2F2.pdf`;
  // NFD splits "ö" into an "o" and its dots, and the underscore stands where the name had a slash.
  const listed = 'Größe_2.pdf'.normalize('NFD');
  await writeFile(documentDirectory + siteFileFolder(url, 1) + encodeURIComponent(listed), 'x');
  for (const name of ['Größe/2.pdf', 'Gr%C3%B6%C3%9Fe%2F2.pdf']) {
    // This address spells out what `url` has encoded, and must still lead to the same folder. Both
    // names come down to 'Größe_2.pdf' before they are compared.
    expect(await findSiteFile({ url: `${host}/Größe%2F2.pdf`, name })).toContain(encodeURIComponent(listed));
  }
  // Only the spelling in bytes may differ; other letters make another name.
  expect(await findSiteFile({ url, name: 'Grosse.pdf' })).toBeUndefined();
});

const listen = () => {
  const heard: string[] = [];
  // Writes down the word, followed by the value if there is one: 'done' for a plain call, 'done
  // file:…' when a picture's address comes along.
  const hear = (word: string) => (value?: unknown) => heard.push([word, value].filter(Boolean).join(' '));
  return {
    heard,
    callbacks: { beginCallback: hear('begin'), doneCallback: hear('done'), failCallback: hear('fail') },
  };
};

describe('sharing', () => {
  test('downloads once, and hands the file over in the way of the phone', async () => {
    const { heard, callbacks } = listen();
    const share = () => shareToFiles(`${host}/plan.pdf`, 'token', 'plan.pdf', true, callbacks);
    // On iOS the share sheet stays open until 'Close' is pressed, so the sharing is started first
    // and awaited only after that.
    for (const _ of [1, 2]) {
      const shared = share();
      // Android's viewer shows it at once.
      if (isIos) await waitForAlert().then(() => pressAlert('Close'));
      await shared;
    }
    // The second round finds the copy of the first, so there is no second 'begin'.
    expect(heard).toEqual(['begin', 'done', 'done']);
    expect(playPhone.openedUrls.length).toBe(isIos ? 0 : 2);
  });

  test('on Android saves what no app there shows, and opens nothing over it', async () => {
    const shared = shareToFiles(`${host}/notes.txt`, 'token', 'notes.txt');
    if (isIos) await waitForAlert().then(() => pressAlert('Close'));
    await shared;
    expect(jest.mocked(saveToDownloads)).toHaveBeenCalledTimes(isIos ? 0 : 1);
    // Being saved is enough: no viewer is tried for a txt file, and no failure is told.
    expect([shownAlert(), playPhone.openedUrls]).toEqual([undefined, []]);
  });

  test('asks iOS for the photo library only where the file goes there', async () => {
    if (!isIos) return;
    playPhone.setTraits({ permissions: 'refused' });
    const { heard, callbacks } = listen();
    await shareToFiles(`${host}/plan.png`, 'token', 'plan.png', true, callbacks);
    expect(shownAlert()?.title).toBe(t('media:tqMediaMissingPhotosPermissionTitle'));
    pressAlert('OK');
    const shared = shareToFiles(`${host}/plan.pdf`, 'token', 'plan.pdf', true, callbacks);
    await waitForAlert().then(() => pressAlert('Close'));
    await shared;
    // Both entries come from the pdf. The refused picture was stopped before any callback.
    expect(heard).toEqual(['begin', 'done']);
  });

  test('a photo with a long title is saved, and leaves no second copy in the app', async () => {
    // 20 times 26 bytes, as "ü" takes two, and 4 for '.png' make 524, well over the 200 that a
    // name may have.
    const name = `${'Die Bohnen über dem Zaun '.repeat(20)}.png`;
    const { heard, callbacks } = listen();
    await shareToFiles(`${host}/plan.png`, 'token', name, true, callbacks, true);
    expect(heard).toEqual(['begin', 'done']);
    expect(shownAlert()).toBeUndefined();
    const kept = { url: `${host}/plan.png`, name };
    // The first lookup covers opened files and courses, the next one the copies for passing on.
    expect(await findSiteFile(kept)).toBeUndefined();
    expect(await findSiteFile({ ...kept, directory: passedOnDirectory })).toBeUndefined();
    await downloadSiteFile(kept);
    // The title is shortened in the same way for saving and for finding, and its extension
    // survives.
    expect(await findSiteFile(kept)).toMatch(/\.png$/);
  });

  test('says that it failed', async () => {
    answer = (_, response) => response.writeHead(500).end();
    const { heard, callbacks } = listen();
    await shareToFiles(`${host}/plan.pdf`, 'token', 'plan.pdf', true, callbacks);
    // There is no 'done', since that is called only after a download that worked.
    expect(heard).toEqual(['begin', 'fail']);
    expect(shownAlert()).toMatchObject({ title: 'Download failed' });
  });
});

describe('a preview', () => {
  const preview = (name: string, callbacks: object, more = {}) =>
    previewDocument({ url: `${host}/${name}`, localName: name, t, ...callbacks, ...more });

  test('shows pages as text, and leaves small pictures to its caller', async () => {
    const { heard, callbacks } = listen();
    await preview('page.htm', callbacks);
    expect(playPhone.openedUrls.at(-1)).toMatch(/page\.txt$/);

    await preview('dot.png', callbacks, { skipOpeningImages: true });
    // The picture's address goes to the caller instead of the viewer, so the page remains the only
    // thing opened.
    expect(heard).toEqual(['begin', 'done', 'begin', expect.stringMatching(/^done file:.*dot\.png$/)]);
    expect(playPhone.openedUrls).toHaveLength(1);
  });

  test('fetches a file again whose copy on the phone can’t be opened', async () => {
    const { heard, callbacks } = listen();
    await preview('plan.pdf', callbacks);
    const asked = jest.fn();
    answer = (_, response) => {
      asked();
      response.end();
    };
    // Fails just the first opening. The message isn't the one for a missing app, so the held copy
    // is taken for damaged.
    jest.spyOn(documents, 'viewFile').mockRejectedValueOnce(new Error('damaged'));
    await preview('plan.pdf', callbacks);
    // One new request, but no further 'begin': the repeated download skips the step that announces
    // it.
    expect([heard, asked.mock.calls.length]).toEqual([['begin', 'done', 'begin', 'done'], 1]);
  });

  test('is tried three times, and then offers the download', async () => {
    answer = (_, response) => response.writeHead(500).end();
    const { heard, callbacks } = listen();
    await preview('plan.pdf', callbacks);
    // Starting from attempt 1 leaves 3 - 1 + 1 = 3 tries. Each one begins anew, and the failure is
    // told once, after the last.
    expect(heard).toEqual(['begin', 'begin', 'begin', 'fail']);
    expect(shownAlert()).toMatchObject({ title: 'Failed to show document', buttons: ['Download', 'Cancel'] });
  });
});
