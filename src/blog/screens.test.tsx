/*
 * Runs the post, comment, list and reply screens inside the whole app against a simulated site,
 * whose database, failures and held requests the tests steer. Before each test the app is
 * launched, logged in and opened. A test then opens a screen through the navigation service and
 * checks what is rendered, which actions were dispatched or what the site has stored. A held
 * request is awaited until it arrives and released later, so the steps in between happen while it
 * is under way.
 */
import { CommonActions, StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { setUpApp } from '@/app/testing';
import { openApp } from '@/app/testing/openApp';
import { getExternalCodeSetup } from '@/hooks';
import { getNavigationService, openBlogScreen, openScreen } from '@/navigation';
import { playPhone } from '@/platform/testing';
import { changeNetworkStatus } from '@/store/slices/network';
import { ago } from '../../site/data/time';

const app = setUpApp();
const navigation = getNavigationService();
const route = () => navigation.getCurrentRoute()?.name;

beforeEach(async () => {
  await app.launch();
  await app.logIn();
  await app.flush();
  // Swaps in the store of the app that is now open, so that tests read state and dispatch there.
  // The outer parentheses keep the brace from starting a block.
  ({ store: app.store } = await openApp(app.site));
  await screen.findAllByLabelText('More');
});

test('a post that failed is tried again, and shows custom parts around its body', async () => {
  const { blogSingleApi: hooks, screenHooksApi } = getExternalCodeSetup();
  // Only what is learnt has to be shown as blocks then.
  screenHooksApi.setForceShowBlocks(true);
  hooks.setAfterBlogSingleBody(({ blog }) => <Text>After {blog.id}</Text>);
  hooks.setBlogWebView(({ source }) => <Text>{source.uri}</Text>);
  hooks.setTransformBlogHeaderButtons((buttons) => buttons.slice(0, 2));
  // The failure rule reads this flag at each request, so flipping it heals the site without
  // removing the rule.
  let isDown = true;
  app.site.fail(({ path }) => isDown && path.endsWith('/posts/7002'), { status: 500 });
  openScreen(navigation, 'BlogSingleScreen', { id: 7002 });
  const retry = await screen.findByText('Retry');
  isDown = false;
  await fireEvent.press(retry);
  await screen.findByText('After 7002');
  expect(screen.getByText(/journal-2\/\?mobile-view-content=1$/)).toBeTruthy();
  // The hook kept the first two buttons. The header builds them in the order comments, bookmark,
  // share, so share is the one cut.
  expect([screen.queryAllByLabelText('Bookmark').length, screen.queryAllByLabelText('Share').length]).toEqual([1, 0]);
});

test('a page that has loaded stays for its reader without a network', async () => {
  openScreen(navigation, 'BlogSingleScreen', { id: 7002 });
  const page = await screen.findByTestId('web-view');
  const setOnline = (online: boolean) => act(async () => void app.store.dispatch(changeNetworkStatus(online)));
  // No load event has been fired yet, so going offline replaces the page with the notice.
  await setOnline(false);
  expect(screen.queryByTestId('web-view')).toBeNull();
  expect(screen.getByText('This content is not available offline')).toBeTruthy();

  await setOnline(true);
  await fireEvent(screen.getByTestId('web-view'), 'load');
  const loaded = screen.getByTestId('web-view');
  // Going offline unmounted the first web view, so this is a new instance. After its load event,
  // this same instance has to survive the next switch to offline and back.
  expect(loaded).not.toBe(page);
  for (const online of [false, true]) await setOnline(online);
  expect(screen.getByTestId('web-view')).toBe(loaded);
});

test('a post with a password shows its page, which asks for it', async () => {
  const link = 'https://club.example/secret/';
  // The content is empty and marked as protected, so the page can appear only through the password
  // case of the post's body.
  const body = { id: 7002, title: { rendered: 'Secret' }, link, content: { rendered: '', protected: true } };
  app.site.fail('GET wp/v2/posts/:id', { body });
  openScreen(navigation, 'BlogSingleScreen', { id: 7002 });
  expect(await screen.findByTestId('web-view')).toBeTruthy();
});

test('a restricted post keeps its comments closed, also for a link to them', async () => {
  openScreen(navigation, 'BlogSingleDeeplink', { id: 7009, openComments: true });
  await screen.findByText('For the committee');
  // No request for comments may go out, although the link asks to open them.
  expect(app.site.sent('GET wp/v2/comments')).toEqual([]);
});

test('a post without comments offers them only where one can be written', async () => {
  const { db } = app.site;
  const expectButtons = async ({ id, title }: (typeof db.posts)[number], count: number) => {
    openScreen(navigation, 'BlogSingleScreen', { id });
    await screen.findByRole('heading', { name: title });
    await screen.findByTestId('web-view');
    await waitFor(() => expect(screen.queryAllByRole('button', { name: 'Comments' })).toHaveLength(count));
    await act(async () => navigation.dispatch(CommonActions.goBack()));
    // The web view of this post has to be gone before the next one opens, or the next wait for a
    // web view could be met by the old one.
    await waitFor(() => expect(screen.queryByTestId('web-view')).toBeNull());
  };
  const [open, closed] = [db.posts[1]!, db.posts[3]!];
  // With no comments left on either post, what counts is whether one can be written: the open post
  // gives 2 buttons, the closed one 0. A single comment put on the closed post then gives it 2 as
  // well.
  db.comments = db.comments.filter(({ post }) => post !== open.id && post !== closed.id);
  await expectButtons(open, 2);
  await expectButtons(closed, 0);
  db.comments.push({ ...db.comments[0]!, id: 9001, post: closed.id, parent: 0 });
  await expectButtons(closed, 2);
});

test('a comment that waits for approval says so', async () => {
  openScreen(navigation, 'BlogSingleDeeplink', { id: 7001, openComments: true });
  await fireEvent.changeText(await screen.findByPlaceholderText('Write a response...'), 'My first one');
  const comment = {
    id: 9001,
    post: 7001,
    parent: 0,
    author_name: 'Mara',
    content: { rendered: '<p>My first one</p>' },
  };
  // The site's answer is replaced by a comment on hold, the status that has to show up as Pending.
  app.site.fail('POST wp/v2/comments', { body: { ...comment, date_gmt: '2026-12-01T08:00:00', status: 'hold' } });
  await fireEvent.press(screen.getByLabelText('Send'));
  await screen.findByText('My first one');
  expect(screen.getAllByText('Pending')).toHaveLength(1);
});

test("two quick presses open an author's profile once", async () => {
  openScreen(navigation, 'BlogSingleDeeplink', { id: 7001 });
  const author = (await screen.findAllByRole('link', { disabled: false }))[0]!;
  // However long a busy machine takes for them.
  const clock = jest.spyOn(performance, 'now').mockReturnValue(performance.now());
  // Both presses see the same frozen time, so the second one counts as quick.
  await fireEvent.press(author);
  await fireEvent.press(author);
  clock.mockRestore();
  expect(app.types.filter((type) => type === 'NAVIGATE_TO_PROFILE')).toHaveLength(1);
});

test('comments for which there was no network come when it is back', async () => {
  openScreen(navigation, 'BlogSingleDeeplink', { id: 7001 });
  const openComments = (await screen.findAllByRole('button', { name: 'Comments' })).at(-1)!;
  await act(async () => playPhone.setOffline());
  const heal = app.site.fail('GET wp/v2/comments', 'dropped connection');
  await fireEvent.press(openComments);
  await waitFor(() => expect(app.types).toContain('BLOG_SINGLE_COMMENTS_FAILURE'));
  // The site is healed before the phone is online again, so that the request which follows the
  // return can succeed.
  heal();
  await act(async () => playPhone.setOnline());
  await waitFor(() => expect(app.types).toContain('BLOG_SINGLE_COMMENTS_SUCCESS'));
});

test('after half an hour in the background, comments are half an hour older', async () => {
  // Six minutes of age plus the thirty that the clock jumps give the 36 expected below. The clock
  // moves before the app goes to the background, so no real waiting is needed.
  for (const comment of app.site.db.comments) comment.created = ago({ minutes: 6 });
  openScreen(navigation, 'BlogSingleDeeplink', { id: 7001, openComments: true });
  await screen.findAllByText('6 minutes ago');
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 30 * 60_000);
  await act(async () => playPhone.setAppState('background'));
  await act(async () => playPhone.setAppState('active'));
  expect((await screen.findAllByText('36 minutes ago')).length).toBeGreaterThan(0);
  jest.restoreAllMocks();
});

test('what is written while a comment is on its way stays in the bar', async () => {
  openScreen(navigation, 'BlogSingleDeeplink', { id: 7001, openComments: true });
  const bar = await screen.findByPlaceholderText('Write a response...');
  await fireEvent.changeText(bar, 'Happy birthday');
  const held = app.site.hold('POST wp/v2/comments', 1);
  await fireEvent.press(screen.getByLabelText('Send'));
  // Once the request has arrived, the text typed next falls between sending and the answer, which
  // is the moment under test.
  await held.arrived;
  await fireEvent.changeText(bar, 'Happy birthday! I bring cake.');
  await act(held.release);
  await waitFor(() => expect(app.store.getState().blogSingleComments.requests.commentState.loading).toBe(false));
  expect(bar.props.value).toBe('Happy birthday! I bring cake.');
});

test('"Reply" that is pressed while a comment is on its way still holds once that has gone', async () => {
  openScreen(navigation, 'BlogSingleDeeplink', { id: 7001, openComments: true });
  await fireEvent.changeText(await screen.findByPlaceholderText('Write a response...'), 'Happy birthday');
  const held = app.site.hold('POST wp/v2/comments', 1);
  await fireEvent.press(screen.getByLabelText('Send'));
  await held.arrived;
  await fireEvent.press((await screen.findAllByText('Reply'))[0]!);
  await act(held.release);
  // The bar empties because its text was sent, while the reply target chosen in the meantime
  // remains.
  await waitFor(() => expect(screen.getByPlaceholderText('Write a response...').props.value).toBe(''));
  screen.getByText(/^Replying to/);
});

test('a comment that was not posted is still in the bar when the comments are opened again', async () => {
  const bar = () => screen.findByPlaceholderText('Write a response...');
  const close = () => fireEvent.press(screen.getByText('Back'));
  const reopen = async () => fireEvent.press((await screen.findAllByRole('button', { name: 'Comments' }))[0]!);
  openScreen(navigation, 'BlogSingleDeeplink', { id: 7001, openComments: true });
  await fireEvent.press((await screen.findAllByText('Reply'))[0]!);
  await fireEvent.changeText(await bar(), 'To all of us');
  await close();
  // Closing without sending has to keep both the draft and the comment that it answers.
  await reopen();
  expect((await bar()).props.value).toBe('To all of us');
  await screen.findByText(/^Replying to/);

  // Closed while it is being sent, it comes back only if the site refuses it.
  for (const [status, left] of [
    [500, 'To all of us'],
    [undefined, ''],
  ] as const) {
    // The first round is refused with a 500, so the text has to return to the bar. The refusal
    // must not reach the second round, which succeeds and leaves the bar empty.
    if (status) app.site.fail('POST wp/v2/comments', { status }, 1);
    const held = app.site.hold('POST wp/v2/comments', 1);
    // The draft of the refused round is still in the bar, so the second round sends it without
    // typing it again.
    await fireEvent.press(screen.getByLabelText('Send'));
    await held.arrived;
    await close();
    await act(held.release);
    await waitFor(() => expect(app.store.getState().blogSingleComments.requests.commentState.loading).toBe(false));
    await reopen();
    expect((await bar()).props.value).toBe(left);
  }
  // The accepted comment still has the parent chosen at the start, 8001, so neither the closing
  // nor the refusal dropped the reply target.
  expect(app.site.db.comments.at(-1)).toMatchObject({ content: '<p>To all of us</p>', parent: 8001 });
});

test('comments are there again after those of another post were opened above them', async () => {
  const write = async (text: string) => {
    await fireEvent.changeText(await screen.findByPlaceholderText('Write a response...'), text);
    await fireEvent.press(screen.getByLabelText('Send'));
    await screen.findByText(text);
  };
  openScreen(navigation, 'BlogSingleDeeplink', { id: 7001, openComments: true });
  await write('Below');
  // Pushing puts a second instance of the same screen on top, where navigating could reuse the one
  // that is already open.
  await act(async () => navigation.dispatch(StackActions.push('BlogSingleDeeplink', { id: 7002, openComments: true })));
  await write('Above');
  await act(async () => navigation.dispatch(CommonActions.goBack()));
  expect(await screen.findByText('Below')).toBeOnTheScreen();
  await write('Once more');
});

test('the blog gets its own posts back from a filtered one that was opened over it', async () => {
  openScreen(navigation, 'BlogScreen', {});
  await screen.findByText('A quiet winter in the hive');
  openBlogScreen(navigation, { filter: { categories: { label: 'Soil', value: 602 } } }, 602);
  // Hidden elements count too, so the post must also be gone from the blog that lies underneath.
  await waitFor(() =>
    expect(screen.queryByText('A quiet winter in the hive', { includeHiddenElements: true })).toBeNull(),
  );
  navigation.dispatch(CommonActions.goBack());
  await screen.findByText('A quiet winter in the hive');
});

test('the comment screen keeps a refused text, and closes when it is posted', async () => {
  openScreen(navigation, 'BlogReplyScreen', { id: 7004 });
  await fireEvent.changeText(await screen.findByPlaceholderText('Write a response...'), 'Crocuses planted');
  // Waiting for an enabled button matters, as a press on a disabled one would do nothing.
  await fireEvent.press(await screen.findByRole('button', { name: 'Post', disabled: false }));
  // Android shows the toast outside the app's views.
  await waitFor(() => expect(app.store.getState().blogSingleComments.errorMessage).toMatch(/comments are closed/));
  // Opening the post on the site lets the comment through. The text is not typed again, which
  // proves that the refusal kept it.
  app.site.db.posts[3]!.isOpen = true;
  await fireEvent.press(await screen.findByRole('button', { name: 'Post', disabled: false }));
  await waitFor(() => expect(route()).not.toBe('BlogReplyScreen'));
  expect(app.site.db.comments.at(-1)).toMatchObject({ post: 7004, content: '<p>Crocuses planted</p>' });
});
