import type * as Phone from './index';

/** Files that have come and are not acknowledged: as long as there is one, iOS lets the app run. */
let mockUnacknowledged = 0;

jest.mock('expo/fetch', () => ({}));
jest.mock('../files', () => ({ moveFile: async () => {} }));
jest.mock('expo-file-system', () => ({
  Paths: {},
  File: class {
    static createDownloadTask = (
      _url: string,
      _to: object,
      options: { deferBackgroundSessionCompletion?: boolean },
    ) => ({
      async downloadAsync() {
        if (options.deferBackgroundSessionCompletion) mockUnacknowledged += 1;
      },
      async acknowledgeBackgroundCompletionAsync() {
        mockUnacknowledged -= 1;
      },
    });
  },
}));

const { downloadWithoutApp, letAppSleep } = jest.requireActual<typeof Phone>('./index');

test('an app that iOS woke for a file stays awake until it says that no further one follows', async () => {
  const download = () =>
    downloadWithoutApp('https://site.test/', 'file:///a', {}, new AbortController().signal, () => {});
  await download();
  expect(mockUnacknowledged).toBe(1);
  await download();
  letAppSleep();
  expect(mockUnacknowledged).toBe(0);
});
