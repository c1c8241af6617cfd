/*
 * Checks which texts people get when their requests end. Actions go into the app's store, the
 * component made by `withToasts` picks the outcome up from there, and `said` reads the result:
 * from the alerts on the screen on iOS, from the calls to the mocked `showToast` elsewhere. Some
 * tests send a request to a simulated site that can hold or fail its answer, others dispatch the
 * finished outcome themselves. As `said` gives the whole list, an expectation on it also proves
 * that nothing else was told.
 */
import { act, render, screen, waitFor, within } from '@testing-library/react-native';
import { View } from 'react-native';
import { Provider } from 'react-redux';
import { forumsActions } from '@/forums/forum/actions';
import { initTranslations, staticTranslations } from '@/i18n';
import { showToast } from '@/platform/toast';
import { isIos } from '@/platform/os';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { changeNetworkStatus } from '@/store/slices/network';
import { withToasts } from '@/ui/toasts';
import { setUpApp } from '@/app/testing';

const app = setUpApp();
const App = withToasts(View);

/** Everything that was said, on iOS as long as it is to be seen. */
const said = () =>
  isIos
    ? screen.queryAllByRole('alert').map((toast) => within(toast).getByText(/./).props.children as string)
    : jest.mocked(showToast).mock.calls.map(([text]) => text);

/**
 * The awaited `act` lets the effect in `useToasts` run before a test reads `said`.
 */
const dispatch = (type: string, fields?: object) => act(async () => void app.store.dispatch(makeAction(type, fields)));

// The calls to `showToast` pile up across tests, so they are cleared first. Rendering comes last
// because `useToasts` only remembers the rows it finds on its first run: whatever launching and
// logging in left in the store is then not announced.
beforeEach(async () => {
  jest.mocked(showToast).mockClear();
  initTranslations('en_US', staticTranslations);
  await app.launch();
  await app.start();
  await app.logIn();
  await render(
    <Provider store={app.store}>
      <App />
    </Provider>,
  );
});

describe('a subscription', () => {
  /** Asks for it, and gives what waits for the answer. */
  const subscribe = () =>
    act(async () => void app.store.dispatch(forumsActions.subscribeForum(app.site.db.forums[0] as never)));
  const isOver = () => waitFor(() => expect(app.store.getState().forums.subscribe.loading).toBe(false));

  test('is announced when the site has answered', async () => {
    const held = app.site.hold('tessarine/v1/forums/subscribe/:id');
    await subscribe();
    // The answer is still held back here, so the empty list proves that nothing is told too early.
    expect(app.store.getState().forums.subscribe.loading).toBe(true);
    expect(said()).toEqual([]);
    await act(held.release);
    await isOver();
    expect(said()).toEqual(['You have subscribed to this forum']);
  });

  test("that fails gives the site's reason", async () => {
    app.site.fail('tessarine/v1/forums/subscribe/:id', { status: 403, message: 'This forum is private.' });
    await subscribe();
    await isOver();
    expect(said()).toEqual(['This forum is private.']);
  });
});

test('a forum that does not open says so at each press', async () => {
  const { id } = app.site.db.forums[0]!;
  app.site.fail('GET tessarine/v1/forums/:id', { status: 403, message: 'This forum is private.' });
  // The second press brings the very same text, which `findNews` takes for news only if the row
  // lost its message in between. The list has to grow from one entry to two.
  for (const times of [1, 2]) {
    await act(async () => void app.store.dispatch(forumsActions.navigateToForum(id)));
    await waitFor(() => expect(said()).toEqual(Array(times).fill('This forum is private.')));
  }
});

// Each row holds a name, an action type, the action's other fields and the expected text. A reason
// such as 'The disk is full.' comes out word for word, while 'default' stands for no reason and is
// replaced by the general text.
test.each<[string, string, object, string]>([
  [
    'a reply that was reported',
    'REPORT_CONTENT_SUCCESS',
    { response: { item_type: 'forum_reply' } },
    'Reply has been successfully reported',
  ],
  ['a member that was reported', 'REPORT_USER_SUCCESS', { response: {} }, 'Member has been successfully reported'],
  [
    'a deleted conversation',
    'DELETE_THREAD_SUCCESS',
    { response: { id: 1 }, data: { type: 'deleteThread', recipient: 'Ada' } },
    'The conversation with Ada has been deleted.',
  ],
  [
    'a saved post that was not',
    'BOOKMARK_NEW_FAILURE',
    { error: 'rest_error' },
    'There was a problem saving this post.',
  ],
  [
    'a video that could not be uploaded',
    'VIDEO_UPLOAD_FAILURE',
    { path: 'film', errorCode: 'The disk is full.' },
    'The disk is full.',
  ],
  [
    'a photo that could not be deleted',
    'PHOTOS_DELETE_FAILURE',
    { errorMessage: 'Not your photo.' },
    'Not your photo.',
  ],
  [
    'a group that could not be joined',
    'SOCIAL_GROUP_JOIN_FAILURE',
    { error: 'The group is full.', groupId: 1 },
    'The group is full.',
  ],
  [
    'a failure that gave no reason',
    'FRIEND_REMOVE_FAILURE',
    { error: 'default' },
    'Server error or connection is lost. Please try again later.',
  ],
])('tells of %s', async (_, type, fields, text) => {
  await dispatch(type, fields);
  expect(said()).toEqual([text]);
});

test('offline only what went well is told', async () => {
  // Being offline silences errors and warnings but not successes, so of the two outcomes below
  // only the second is told.
  await act(async () => void app.store.dispatch(changeNetworkStatus(false)));
  await dispatch('BOOKMARK_NEW_FAILURE', { error: 'rest_error' });
  await dispatch('REPORT_USER_SUCCESS', { response: {} });
  expect(said()).toEqual(['Member has been successfully reported']);
});

test('what was told is not told again when an earlier request finds no network', async () => {
  await dispatch('FRIEND_REMOVE_SUCCESS');
  // This failure must add nothing to the list, neither a text of its own nor the earlier success
  // once more.
  await dispatch(ActionTypes.FORUM_SUBSCRIBE_FAILURE, { error: 'no_connection', forum: { id: 1 } });
  expect(said()).toEqual(['Connection removed']);
});
