/*
 * Runs whole composers against a simulated site and phone: what may be submitted and when, how
 * attachments upload, fail and get removed, how link previews load, and how mentions are offered.
 * `show` gives a handle whose `page()` tells the composer's present state and whose `submissions`
 * collects what was posted. Many tests hold an answer of the site, act while it is outstanding,
 * and release it afterwards, so the order of these steps is what they test. Uploads and previews
 * live in the app's one store, which is why several tests look there too.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { AxiosError } from 'axios';
import { Text } from 'react-native';
import { activityActions } from '@/activity/actions';
import { http } from '@/api/http';
import { getExternalCodeSetup } from '@/hooks';
import { mediaUploadRequested } from '@/media/uploads/actions';
import { playPhone, shownAlert, waitForAlert } from '@/platform/testing';
import { makeAction } from '@/store/action';
import { changeNetworkStatus } from '@/store/slices/network';
import { getInitialGif, unfinishedOf } from './attachments/stored';
import { answer, picked, press, setUpComposer } from './testing';
import { KeyboardOptions } from './toolbar/KeyboardOptions';

const { app, show } = setUpComposer();
const button = (name: string) => screen.getByRole('button', { name });
const PREVIEW = 'GET tessarine/v1/activity/link-preview';
const MENTION = 'GET tessarine/v1/mention';

/**
 * The codes of photos, videos and documents in one list. Those that are unset drop out, so its
 * length is the number of kinds that have failed.
 */
function errors() {
  const { media, videos, files } = app.store.getState();
  return [media.mediaErrorMessageCode, videos.mediaErrorMessageCode, files.documentErrorMessageCode].filter(Boolean);
}

/**
 * Goes the way of a user: the button of the kind, then the menu that it opens. Both pickers get
 * the file beforehand, since the kind decides which of them opens. It returns without waiting for
 * the upload.
 */
async function add(kind: string, name: string) {
  const file = await picked(name);
  playPhone.willPick([file]);
  playPhone.willPickDocuments([file]);
  await press(`Add ${kind}`);
  await answer(kind === 'document' ? 'Browse...' : 'Gallery');
}

describe('submitting', () => {
  test('empty lines are refused, a GIF alone is not', async () => {
    const composer = await show();
    // A line break and a space are text, but nothing that could be posted.
    await composer.type('\n ');
    await press('Post');
    expect(await waitForAlert()).toMatchObject({ title: 'Empty Post', buttons: ['Ok'] });
    expect(composer.submissions).toEqual([]);

    const withGif = await show({ initialGifValue: getInitialGif({ preview_url: 'still', video_url: 'film' }) });
    await press('Post');
    await waitFor(() => expect(withGif.submissions).toMatchObject([{ gifParam: { url: 'still', mp4: 'film' } }]));
  });

  test('a double tap on "Post" posts once', async () => {
    const composer = await show();
    await composer.type('Hi');
    // Nothing is awaited between the two calls, so the second comes before a redraw. A guard that
    // lived only in a disabled button would let both through.
    composer.page().handleSubmit();
    composer.page().handleSubmit();
    await waitFor(() => expect(composer.submissions).toHaveLength(1));
  });

  test('"Post" is disabled offline', async () => {
    await show();
    await act(async () => app.store.dispatch(changeNetworkStatus(false)));
    expect(button('Post')).toBeDisabled();
  });

  test('an edited comment can be saved once its text or an attachment has changed, also without previews', async () => {
    // Nothing has changed yet, so there is nothing to save.
    const composer = await show({ isEditComment: true }, '<div>Hi</div>');
    expect(button('Post')).toBeDisabled();
    await composer.type('Hi!');
    expect(button('Post')).toBeEnabled();

    // Here the text stays as it was, and only the removal of the photo makes the comment worth
    // saving.
    await show({ isEditComment: true, initialMediaState: [{ upload_id: 1 }] });
    await press('Remove photo');
    await answer('Yes');
    expect(button('Post')).toBeEnabled();
  });

  test('what is attached while a message is being sent stays for the next one', async () => {
    const composer = await show();
    await add('photo', 'first.png');
    // The first photo must be uploaded before the sending starts, else it wouldn't belong to the
    // message that is sent.
    await waitFor(() => expect(composer.page().tqMedia).toHaveLength(1));
    await composer.change({ isSending: true });
    await add('photo', 'second.png');
    await waitFor(() => expect(composer.page().tqMedia).toHaveLength(2));
    // The success takes away only what was there when `isSending` became true, so the second photo
    // stays.
    await composer.change({ isSending: false, createSuccess: 'first' });
    await waitFor(() => expect(composer.page().tqMedia).toMatchObject([{ name: 'second.png' }]));
  });

  test('each success empties the composer', async () => {
    const composer = await show({ previewData: '<a href="https://a.org/x">', initialMediaState: [{ upload_id: 1 }] });
    await screen.findByText('A.ORG');
    // The values differ because a success is noticed by the change of this prop. The second round
    // shows that emptying works more than once.
    for (const createSuccess of ['first', 'second']) {
      await composer.type('Hi');
      await composer.change({ createSuccess });
      expect(composer.html()).toBe('<p><br></p>');
    }
    // The photo and the preview that the composer started with have gone along with the text.
    expect(composer.page().tqMedia).toEqual([]);
    expect(screen.queryByText('A.ORG')).toBeNull();
  });
});

/** What screens with a composer say when they close, or when it has sent something. */
const exits = [
  'ACTIVITY_POST_EXIT',
  'NEW_TOPIC_EXIT',
  'NEW_REPLY_EXIT',
  'PHOTO_CREATION_EXIT',
  'DOCUMENT_POST_EXIT',
  'MESSAGE_NEW_LOADING',
];

describe('attachments', () => {
  test.each([
    ['photo', 'a.png', 'media', 'tqMedia'],
    ['video', 'a.mp4', 'video', 'tqVideos'],
    ['document', 'a.pdf', 'document', 'tqFiles'],
  ] as const)('a %s holds the post back while it uploads, and then goes with it', async (kind, name, path, list) => {
    const route = `POST tessarine/v1/${path}/upload/`;
    // With the answer held, "Post" below is pressed while the file is certainly on its way.
    const held = app.site.hold(route);
    const composer = await show({ componentType: 'activity' });
    await composer.type('Hi');
    await add(kind, name);
    await held.arrived;
    await press('Post');
    await act(held.release);
    await waitFor(() => expect(composer.page()[list]).toHaveLength(1));
    // Checked once the upload is complete: the early press isn't remembered and sent later, so a
    // second one is needed.
    expect(composer.submissions).toEqual([]);

    await press('Post');
    await waitFor(() => expect(composer.submissions).toMatchObject([{ text: '<p>Hi</p>', [list]: [{}] }]));
    // The composer's `componentType` travels with the upload as `component`.
    expect(app.site.sent(route)[0]?.body).toMatchObject({ component: 'activity' });
  });

  test('a custom button may hand its press event to a picker', async () => {
    const composer = await show();
    playPhone.willPick([await picked('one.png')]);
    // The cast lets the test pass an argument, as a button does whose `onPress` is the picker
    // itself.
    const { pickImage } = composer.page() as { pickImage: (event: object) => void };
    // The event must not be taken for options of the picker. The photo then uploads as usual and
    // no alert appears.
    await act(async () => pickImage({ nativeEvent: {} }));
    await waitFor(() => expect(composer.page()).toMatchObject({ isUploading: false, tqMedia: [{}] }));
    expect(shownAlert()).toBeUndefined();
  });

  test('photos that were just picked hold the post back until the phone has made them ready', async () => {
    const composer = await show();
    let finish!: () => void;
    const files = [await picked('one.png'), await picked('two.png')];
    // A promise runs its function at once, so `finish` is set before anybody calls it. Until then
    // the phone has named two files but not handed them over.
    playPhone.willPick(files, new Promise<void>((resolve) => (finish = resolve)));
    await press('Add photo');
    await answer('Gallery');
    // Both tiles are there before the phone has finished, so the user sees what holds the post
    // back.
    await waitFor(() => expect(screen.getAllByLabelText('Uploading')).toHaveLength(2));
    // A second look into the gallery, which is closed again.
    await act(async () => composer.page().pickImage());
    expect(screen.getAllByLabelText('Uploading')).toHaveLength(2);
    await press('Post');
    await act(async () => finish());
    await waitFor(() => expect(composer.page().tqMedia).toHaveLength(2));
    // The press during the preparation has posted nothing, even now that both photos are uploaded.
    expect(composer.submissions).toEqual([]);
    await press('Post');
    await waitFor(() => expect(composer.submissions).toMatchObject([{ tqMedia: [{}, {}] }]));
  });

  test('a film that the phone still converts is seen and holds the post back; a closed picker doesn’t', async () => {
    const composer = await show();
    let finish!: () => void;
    // As with the photos, the film is handed over only when `finish` is called.
    playPhone.willPick([await picked('film.mp4')], new Promise<void>((resolve) => (finish = resolve)));
    await press('Add video');
    await answer('Gallery');
    // Opens the picker again during the conversion. This must neither add a second tile nor take
    // the first one away.
    await act(async () => composer.page().pickVideo());
    expect(screen.getAllByLabelText('Uploading')).toHaveLength(1);
    // The app can't tell it from a picker that is only open.
    expect(unfinishedOf(composer.page())).toBeUndefined();
    await press('Post');
    await act(async () => finish());
    await waitFor(() => expect(composer.page()).toMatchObject({ isUploading: false, tqVideos: [{}] }));
    expect(composer.submissions).toEqual([]);

    // No film is readied this time, so the picker closes empty. "Post" goes through at once, with
    // the one video from before.
    await press('Add video');
    await answer('Gallery');
    await press('Post');
    await waitFor(() => expect(composer.submissions).toMatchObject([{ tqVideos: [{}] }]));
  });

  test.each([
    ['photo', 'png', 'media', 'tqMedia'],
    ['video', 'mp4', 'video', 'tqVideos'],
    ['document', 'pdf', 'document', 'tqFiles'],
  ] as const)('a composer that closes stops its own %s, not that of the one below', async (kind, type, path, list) => {
    const route = `POST tessarine/v1/${path}/upload/`;
    const below = await show();
    // Holds a single request, so that the uploads of the two composers can be released one by one.
    const first = app.site.hold(route, 1);
    await add(kind, `below.${type}`);
    await first.arrived;
    const above = await show();
    const second = app.site.hold(route, 1);
    await add(kind, `above.${type}`);
    await second.arrived;

    await above.close();
    // These actions reach the store that both composers share. The upload below must survive them,
    // although they tell of screens that have closed.
    for (const exit of exits) await act(async () => app.store.dispatch(makeAction(exit)));
    expect(below.page().isUploading).toBe(true);
    // The answer for the closed composer comes first. Were it still accepted, it would be counted
    // in the sum at the end.
    await act(second.release);
    await act(first.release);
    await waitFor(() => expect(below.page()[list]).toHaveLength(1));
    const { media, videos, files } = app.store.getState();
    // One result in the three slices together: the file from below. The one from above has left
    // nothing behind.
    expect(media.mediaResult.size + videos.mediaResult.size + files.documentResult.size).toBe(1);
  });

  test('a photo dims the other kinds until it is removed, and picked again it is there once', async () => {
    const composer = await show();
    const held = app.site.hold('POST tessarine/v1/media/upload/', 1);
    await add('photo', 'a.png');
    await held.arrived;
    await press('Stop uploading');
    await answer('Yes');
    // The answer arrives after the upload was stopped, and must not bring the photo back.
    await act(held.release);
    expect(composer.page()).toMatchObject({ isUploading: false, tqMedia: [] });

    await add('photo', 'a.png');
    await press('Remove photo');
    // The question is still open here, so the photo counts as attached. Only "Yes" frees the other
    // kinds.
    expect(button('Add video')).toBeDisabled();
    await answer('Yes');
    expect(button('Add video')).toBeEnabled();

    // The same file for the third time, after one upload was stopped and one finished photo
    // removed. Neither may block it or make it appear twice.
    await add('photo', 'a.png');
    await screen.findByLabelText('Remove photo');
    expect(composer.page().tqMedia).toHaveLength(1);
  });

  test('uploads of other composers are neither shown nor taken', async () => {
    const composer = await show();
    const { path } = await picked('other.png');
    // Starts an upload in the store directly, so that no composer owns it.
    await act(async () => app.store.dispatch(mediaUploadRequested(path, 'image/png', 'other.png')));
    expect(composer.page()).toMatchObject({ tqMediaLocal: [], isUploading: false });
    // Waits for the result first, since an empty list would prove nothing while the upload is
    // still running.
    await waitFor(() => expect(app.store.getState().media.mediaResult.size).toBe(1));
    expect(composer.page().tqMedia).toEqual([]);
  });

  test('a refused upload and a removed video no longer hold the post back', async () => {
    app.site.fail('POST tessarine/v1/media/upload/', { status: 500, message: 'Not today' });
    const held = app.site.hold('POST tessarine/v1/video/upload/');
    const composer = await show();
    await add('photo', 'a.png');
    // The refusal has to be in the store before the video is added, so that the two cases don't
    // mix.
    await waitFor(() => expect(app.store.getState().media.mediaErrorMessageCode).not.toBeNull());
    await add('video', 'a.mp4');
    await held.arrived;
    await screen.findByText(/\d+% Uploaded/);
    await press('Remove video');
    await answer('Yes');
    // Released only after the removal, so this late answer must not count as an upload or take up
    // room again.
    await act(held.release);
    expect(composer.page()).toMatchObject({ isUploading: false, mediaViewHeight: 0 });
  });

  test.each([
    ['photo', 'before', 'a.png', 'media', 'tqMedia'],
    ['photo', 'after', 'a.png', 'media', 'tqMedia'],
    ['video', 'after', 'a.mp4', 'video', 'tqVideos'],
    ['document', 'before', 'a.pdf', 'document', 'tqFiles'],
    ['document', 'long after', 'a.pdf', 'document', 'tqFiles'],
  ] as const)(
    'a %s waits for the network, whose loss is noticed %s the failure',
    async (kind, noticed, name, path, list) => {
      const route = `POST tessarine/v1/${path}/upload/`;
      // Only the first request fails. The second one succeeds, which makes the two requests
      // counted at the end.
      app.site.fail(route, 'dropped connection', 1);
      const composer = await show();
      const goOffline = () => act(async () => app.store.dispatch(changeNetworkStatus(false)));
      // In the "before" rows the store knows that it is offline when the upload fails. In the
      // "after" rows it learns this only once the error is there.
      if (noticed === 'before') await goOffline();
      await add(kind, name);
      await waitFor(() => expect(errors()).toHaveLength(1));
      if (noticed === 'after') await goOffline();
      // The error is recorded, yet the file still counts as uploading and goes on holding the post
      // back.
      expect(composer.page().isUploading).toBe(true);

      // Else the phone doesn't tell of it at all, and the file is sent again by itself.
      if (noticed !== 'long after') await act(async () => app.store.dispatch(changeNetworkStatus(true)));
      await waitFor(() => expect(composer.page()[list]).toHaveLength(1));
      expect(app.site.sent(route)).toHaveLength(2);
    },
  );

  test.each(['Network Error', 'timeout exceeded'])(
    'a photo whose connection breaks each time ("%s") is dropped after a while',
    async (message) => {
      const route = 'POST tessarine/v1/media/upload/';
      const heal = app.site.fail(route, 'dropped connection');
      // Whatever error a request ends with, callers get this message instead, so one failing route
      // can play both kinds of broken connection.
      const break_ = http.interceptors.response.use(undefined, () => Promise.reject(new AxiosError(message)));
      // Kept before it is replaced, since `soon` would otherwise call itself.
      const { setTimeout: wait } = globalThis;
      // Delays from two seconds on pass a hundred times faster, so 5000 becomes 50. Shorter ones
      // keep their length.
      const soon = (run: () => void, delay = 0) => wait(run, delay < 2000 ? delay : delay / 100);
      globalThis.setTimeout = soon as typeof wait;
      const composer = await show();
      await add('photo', 'a.png');
      // One request and five repetitions, after which the photo is given up.
      await waitFor(() => expect(app.site.sent(route)).toHaveLength(6));
      await waitFor(() => expect(composer.page().isUploading).toBe(false));
      expect(errors()).toEqual([{ path: expect.any(String), errorCode: message }]);

      http.interceptors.response.eject(break_);
      heal();
      // A network that goes and comes back would restart a waiting upload. This one was dropped,
      // so it stays away although the site would answer now.
      for (const online of [false, true]) await act(async () => app.store.dispatch(changeNetworkStatus(online)));
      expect(composer.page().isUploading).toBe(false);
      // The function is global, so the tests that follow would run with the shortened delays too.
      globalThis.setTimeout = wait;
    },
  );

  test('a video without a thumbnail is dropped with an alert', async () => {
    const composer = await show();
    await add('video', 'broken.mp4');
    expect(await waitForAlert()).toMatchObject({ title: 'Unsupported Media', message: 'Please try again later.' });
    await waitFor(() => expect(composer.page().videoActive).toBe(false));
  });

  test('custom code replaces the buttons and what stands above them', async () => {
    const { addActivityScreenApi } = getExternalCodeSetup();
    // Registers what replaces the defaults. The composer and its `KeyboardOptions` both get the
    // name of this API as `hookApi`.
    addActivityScreenApi.setToolbarHeader(() => <Text>Above</Text>);
    addActivityScreenApi.setKeyboardOptionsButtons(({ photosEnabled }) => photosEnabled && <Text>Mine</Text>);
    const hookApi = 'addActivityScreenApi';
    await show({ hookApi, renderKeybordOptions: (api) => <KeyboardOptions {...api} hookApi={hookApi} /> });
    // Exactly the two custom texts: one above the buttons, one in their place.
    expect(screen.getAllByText(/Above|Mine/)).toHaveLength(2);
    expect(screen.queryByLabelText('Add photo')).toBeNull();
  });
});

describe('link previews', () => {
  test('a typed link is previewed and posted decoded, and its card stays until it is closed', async () => {
    const held = app.site.hold(PREVIEW);
    const composer = await show({ previewEnabled: true });
    await composer.type('https://www.a.org/?b=1&c=2');
    await screen.findByText('Loading preview...');
    // Pressed while the preview is loading, this must post nothing: the single submission expected
    // below carries the preview.
    await press('Post');
    await held.arrived;
    await act(held.release);
    await screen.findByText('A.ORG');

    // A post that was opened above has closed.
    await act(async () => app.store.dispatch(activityActions.activityPostExit()));
    // The link is gone from the text but its card stays, and that is enough to post without any
    // text.
    await composer.type('');
    await press('Post');
    // The address goes out with a plain "&", although the editor's HTML writes it as an entity.
    const previewParams = { link_url: 'https://www.a.org/?b=1&c=2', link_title: 'A page of www.a.org', link_embed: 0 };
    await waitFor(() => expect(composer.submissions).toMatchObject([{ previewParams }]));
    await press('Remove link preview');
    expect(screen.queryByText('A.ORG')).toBeNull();
  });

  test.each([
    ['an embed', 'https://youtube.com/watch?v=x', { link_url: 'https://youtube.com/watch?v=x', link_embed: 1 }],
    ['a link that the site refuses', 'mailto:mara', {}],
  ])('the stored link of an edited post: %s', async (_name, linkEmbedUrl, previewParams) => {
    const held = app.site.hold(PREVIEW);
    // The link isn't in the text here; it comes from `linkEmbedUrl` alone.
    const composer = await show({ previewData: null, linkEmbedUrl }, '<div>Hi</div>');
    await held.arrived;
    await screen.findByText('Loading preview...');
    await act(held.release);
    await waitFor(() => expect(screen.queryByText('Loading preview...')).toBeNull());
    await press('Post');
    // An embed is sent with its address and `link_embed` 1. After a refusal the parameters are
    // empty, and the post still goes out.
    await waitFor(() => expect(composer.submissions[0]?.previewParams).toEqual(previewParams));
  });

  test('a later link takes the place of one that has no answer yet', async () => {
    // Only the first request is held, so the answer for b.org overtakes the one for a.org.
    const held = app.site.hold(PREVIEW, 1);
    const composer = await show({ previewEnabled: true, previewData: '<a href="https://a.org/x">' });
    await held.arrived;
    await composer.type('https://b.org/x');
    await screen.findByText('B.ORG');
    await act(held.release);
    // The late answer for a.org is thrown away, not stored beside the newer one.
    expect([...app.store.getState().preview.previewResult.keys()]).toEqual(['https://b.org/x']);
  });
});

describe('mentions', () => {
  test('"@" offers members, typing narrows them, and the chosen one replaces the word', async () => {
    // Holds the search for the bare "@", while the one for "jona" is answered at once.
    const held = app.site.hold(MENTION, 1);
    const composer = await show();
    await composer.type('Hi @');
    await screen.findByText('Searching for members');
    await held.arrived;
    await composer.type('Hi @jona');
    await screen.findByText('Jonas Weber');
    // The older and wider answer comes last. Amina would be listed if it replaced the newer one.
    await act(held.release);
    expect(screen.queryByText('Amina Haddad')).toBeNull();

    await press(/@jonas/);
    const mention = '<a class="bp-suggestions-mention" data-value="jonas" data-denotation-char="@">@jonas</a>';
    await waitFor(() => expect(composer.html()).toBe(`<p>Hi ${mention} </p>`));
    expect(screen.queryByText('Jonas Weber')).toBeNull();
  });

  test('the list says when nobody matches, and closes after a space or a failure', async () => {
    const composer = await show({}, '<div>Thanks @mara</div>');
    await composer.type('@zzz');
    await screen.findByText('No members found');
    await composer.type('@zzz ');
    expect(screen.queryByText('No members found')).toBeNull();
    await composer.type('@zzz @1');

    app.site.fail(MENTION, { status: 500 });
    await composer.type('@zzz @a');
    await waitFor(() => expect(screen.queryByText(/Searching for/)).toBeNull());
    expect(app.site.sent(MENTION).map(({ query }) => query.term)).toEqual(['zzz', 'a']);
  });

  test.each([
    ['public', 10],
    ['private', 1],
  ])('in a %s group %i are offered', async (status, count) => {
    const group = app.site.db.groups[0]!;
    // Leaves the group a single member, so a private group can offer one person, while a public
    // one offers people from outside it too.
    group.members = { [app.site.db.members[1]!.id]: 'admin' };
    const composer = await show({ groupInfo: { id: group.id, status } });
    await composer.type('@');
    expect(await screen.findAllByRole('button', { name: /@/ })).toHaveLength(count);
  });
});
