/*
 * Runs the phone's own transfer code against mocks of the network, the file system and the moving
 * of files. The mocks record what the system is handed and count the downloads that wait to be
 * acknowledged. Both tests share that state and the module's own list, so the first must leave
 * nothing waiting for the second.
 */
import type * as Phone from './index';

/** Files that have come and are not acknowledged: as long as there is one, iOS lets the app run. */
let mockUnacknowledged = 0;

/**
 * Jest lifts the mocks above these variables and lets a factory refer to outside ones only if
 * their names begin with "mock". They are read when a mocked function runs, by which time they
 * have their values.
 */
const mockLeadsTo: Record<string, string> = {};
jest.mock('expo/fetch', () => ({
  // An address in the table answers with a redirect, any other with 206, as a server does when
  // asked for a part. There the location is undefined, but it is read only for a redirect status.
  fetch: async (url: string) => ({
    status: mockLeadsTo[url] ? 302 : 206,
    headers: new Map([['location', mockLeadsTo[url]]]),
  }),
}));
const mockHandedOver: unknown[] = [];
jest.mock('../files', () => ({ moveFile: async () => {} }));
jest.mock('expo-file-system', () => ({
  Paths: {},
  File: class {
    static createDownloadTask = (
      url: string,
      _to: object,
      options: { headers: object; deferBackgroundSessionCompletion?: boolean },
    ) => ({
      async downloadAsync() {
        mockHandedOver.push([url, options.headers]);
        // Without the deferral nothing would wait for letAppSleep, and the count would stay at 0.
        if (options.deferBackgroundSessionCompletion) mockUnacknowledged += 1;
      },
      async acknowledgeBackgroundCompletionAsync() {
        mockUnacknowledged -= 1;
      },
    });
  },
}));

/**
 * The module itself must be the real one, while its imports still resolve to the mocks above.
 */
const { downloadWithoutApp, letAppSleep } = jest.requireActual<typeof Phone>('./index');

test('iOS is handed the address where redirects end, with the token on the site only', async () => {
  const asked = 'https://site.test/files/7';
  mockLeadsTo[asked] = 'https://files.test/7.pdf';
  for (const url of [asked, 'https://site.test/8.pdf']) {
    await downloadWithoutApp(url, 'file:///a', { accessToken: 'secret' }, new AbortController().signal, () => {});
  }
  // The first address ends on another host and loses the token, the second stays where it was and
  // keeps it. Neither has the Range header, which followBeforehand adds for its own request and
  // takes off again.
  expect(mockHandedOver).toEqual([
    ['https://files.test/7.pdf', {}],
    ['https://site.test/8.pdf', { accessToken: 'secret' }],
  ]);
  // Acknowledges the two downloads of this test. Otherwise the next one would count 3 after its
  // first download where it expects 1.
  letAppSleep();
});

test('an app that iOS woke for a file stays awake until it says that no further one follows', async () => {
  const download = () =>
    downloadWithoutApp('https://site.test/', 'file:///a', {}, new AbortController().signal, () => {});
  await download();
  expect(mockUnacknowledged).toBe(1);
  await download();
  letAppSleep();
  // One call acknowledges both downloads. Nothing has to be awaited, since the mock lowers the
  // count before its promise is returned.
  expect(mockUnacknowledged).toBe(0);
});
