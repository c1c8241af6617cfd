/*
 * Runs the uploads of photos, videos and documents through the app's store against a test site.
 * `kinds` gives the three the same shape, so that the shared tests can start, remove and inspect
 * any of them without knowing which it is. Tests that need an upload to be still running hold the
 * site's answer, look at or stop the upload, and then release it.
 */
import { waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { messagesSetThread } from '@/messages/actions';
import { cacheDirectory, writeFile } from '@/platform/files';
import { makeAction } from '@/store/action';
import * as uploads from './actions';

const app = setUpApp();
const state = () => app.store.getState();
const dispatch = (action: { type: string }) => app.store.dispatch(action);
const pathOf = (name: string) => `${cacheDirectory}${name}`;
const preview = 'data:image/png;base64,AAAA';
const size = { width: 40, height: 30 };

/**
 * `running` and `done` count entries in the store, and `error` reads the last message. The names
 * that `pick` takes by default are the ones that `remove` removes.
 */
const kinds = {
  photo: {
    route: 'POST tessarine/v1/media/upload/',
    pick: (name = 'a.png') =>
      uploads.mediaUploadRequested(pathOf(name), 'image/png', name, 'uri', 'activity', undefined, size),
    // Gives the path and not a record, as for an upload that hasn't ended.
    remove: () => uploads.mediaRemoved(pathOf('a.png'), 'uri'),
    running: () => state().media.mediaLoading.size,
    done: () => state().media.mediaResult.size,
    error: () => state().media.mediaErrorMessageCode?.errorCode,
  },
  video: {
    route: 'POST tessarine/v1/video/upload/',
    pick: (name = 'a.mp4') => uploads.videoUploadRequested(pathOf(name), 'video/mp4', name, preview, 'uri'),
    remove: () => uploads.videoRemoved(pathOf('a.mp4'), 'uri'),
    running: () => state().videos.mediaLoading.size,
    done: () => state().videos.mediaResult.size,
    error: () => state().videos.mediaErrorMessageCode?.errorCode,
  },
  document: {
    route: 'POST tessarine/v1/document/upload/',
    pick: (name = 'a.pdf') => uploads.documentUploadRequested({ uri: pathOf(name), name }),
    remove: () => uploads.documentRemoved({ uri: pathOf('a.pdf') }),
    running: () => state().files.documentLoading.size,
    done: () => state().files.documentResult.size,
    error: () => state().files.documentErrorMessageCode,
  },
};
const { photo, video, document } = kinds;

beforeEach(async () => {
  // The uploads read from the cache directory, so the files have to be there before a test picks
  // them.
  for (const name of ['a.png', 'b.png', 'a.mp4', 'a.pdf', 'b.pdf']) await writeFile(pathOf(name), name);
  await app.launch();
  await app.logIn();
});

test('photos upload side by side, and removing one leaves the other', async () => {
  dispatch(photo.pick('a.png'));
  dispatch(photo.pick('b.png'));
  // Both count as running right after the dispatches, before any answer is awaited.
  expect(photo.running()).toBe(2);
  await waitFor(() => expect(photo.done()).toBe(2));
  // The dimensions are for the app's own use and aren't sent.
  expect(Object.keys(app.site.sent(photo.route)[0]!.body)).toEqual(['file', 'component']);

  const first = state().media.mediaResult.find(({ path }) => path === pathOf('a.png'))!;
  expect(first.media).toMatchObject({ name: 'a.png', local_dimensions: size, upload_id: expect.any(Number) });
  // Takes the record this time, so the finished upload is found by its id.
  dispatch(uploads.mediaRemoved(first.media, 'media'));
  expect(
    state()
      .media.mediaResult.map(({ path }) => path)
      .toArray(),
  ).toEqual([pathOf('b.png')]);
});

test('what is uploaded in a chat belongs to that one, or to the open one if the composer names none', async () => {
  dispatch(messagesSetThread(1));
  const file = { uri: pathOf('a.pdf'), name: 'a.pdf' };
  for (const component of ['messages', 'activity', undefined])
    dispatch(uploads.documentUploadRequested(file, component));
  // An explicit thread wins over the open one: 2 is sent as it is, and `null` sends no thread
  // although thread 1 is open. Leaving the thread out, as in the loop above, falls back to thread
  // 1, but only for `messages`.
  for (const thread of [2, null]) dispatch(uploads.documentUploadRequested(file, 'messages', undefined, thread));
  await waitFor(() => expect(app.site.sent(document.route)).toHaveLength(5));
  const sent = app.site.sent(document.route).map(({ body }) => `${body.component} ${body.thread_id}`);
  // Sorted, because the five requests needn't arrive in the order they were dispatched in.
  expect(sent.sort()).toEqual([
    'activity undefined',
    'messages 1',
    'messages 2',
    'messages undefined',
    'undefined undefined',
  ]);
});

test('a document arrives under its own name', async () => {
  dispatch(document.pick('Prüfung "A".pdf'));
  await waitFor(() => expect(document.done()).toBe(1));
  // Quotes would end the file name in the form's header, so they are sent as %22. The umlaut
  // arrives unchanged.
  expect(app.site.db.uploads.at(-1)?.name).toBe('Prüfung %22A%22.pdf');
});

test("removing a document by the site's record leaves the others", async () => {
  dispatch(document.pick('a.pdf'));
  dispatch(document.pick('b.pdf'));
  await waitFor(() => expect(document.done()).toBe(2));
  // The record has no `uri`, so this goes by `id`.
  dispatch(uploads.documentRemoved(state().files.documentResult.first()!.document));
  expect(document.done()).toBe(1);
});

test("a video reports its progress, also while a chat's pages load, and keeps its own preview", async () => {
  // While the answer is held, the video has been sent but not finished, which is the moment to
  // check.
  const held = app.site.hold(video.route);
  dispatch(video.pick());
  await held.arrived;
  // The percentage is about sending, so it reaches 100 before the site has answered.
  await waitFor(() => expect(state().videos.progress.get(pathOf('a.mp4'))).toBe(100));
  // A loaded thread resets the slice of videos, and the one that runs has to survive that with its
  // percentage.
  dispatch(makeAction('THREAD_SUCCESS', { response: { id: 1 } }));
  expect([video.running(), state().videos.progress.size]).toEqual([1, 1]);

  await held.release();
  // The picture that was made on the phone stays in the result.
  await waitFor(() => expect(state().videos.mediaResult.first()?.media.upload_thumb).toBe(preview));
  // Success takes the path out of both, so no percentage outlives its upload.
  expect([video.running(), state().videos.progress.size]).toEqual([0, 0]);
});

test.each([
  ['photo', 'its removal'],
  ['photo', 'LOGOUT_SUCCESS'],
  ['video', 'its removal'],
  ['video', 'LOGOUT_SUCCESS'],
  ['document', 'its removal'],
  ['document', 'LOGOUT_SUCCESS'],
] as const)('a %s stopped by %s no longer counts as uploading and gives no result', async (name, stop) => {
  const kind = kinds[name];
  const held = app.site.hold(kind.route);
  dispatch(kind.pick());
  // Without this wait, the stop could come before the request has reached the site, and the test
  // would check less than it says.
  await held.arrived;
  dispatch(stop === 'its removal' ? kind.remove() : makeAction(stop));
  await held.release();
  // `error` gives `undefined` for photos and videos without an error but `null` for documents, so
  // both become `null`.
  expect([kind.running(), kind.done(), kind.error() ?? null]).toEqual([0, 0, null]);
});

describe.each(Object.entries(kinds))('a %s', (_name, kind) => {
  test.each([
    ['a refusal', { status: 400, message: 'Too big.' }, 'Too big.'],
    ['a refusal with status 200', { body: { code: 'no', message: 'Not here.' } }, 'Not here.'],
  ])('fails with %s, and can be sent again', async (_what, reply, message) => {
    // Refuses one request, so that the second try below goes through.
    app.site.fail(kind.route, reply, 1);
    dispatch(kind.pick());
    await waitFor(() => expect(kind.error()).toBe(message));
    expect([kind.running(), kind.done()]).toEqual([0, 0]);

    dispatch(kind.pick());
    // A new start clears the old message at once, not when the answer comes.
    expect(kind.error() ?? null).toBeNull();
    await waitFor(() => expect(kind.done()).toBe(1));
  });
});
