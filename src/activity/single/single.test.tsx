/*
 * Drives a post's screen through the whole app, against a simulated site and phone. The tests
 * start the app, open a screen, then press, type or dispatch, and wait for the text, the route,
 * the store or the requests to show the result. With fail a route refuses, either for a given
 * number of requests or until the function it returns is called; with hold a request stays under
 * way until it is released. Changes to the site's data that the first load has to carry are made
 * before start.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { ComponentRef } from 'react';
import { AccessibilityInfo, DeviceEventEmitter, ScrollView, View } from 'react-native';
import { getExternalCodeSetup } from '@/hooks';
import { blockingActions } from '@/members/blocking/actions';
import { getNavigationService } from '@/navigation';
import { go } from '@/navigation/links/actions/link';
import { playPhone } from '@/platform/testing';
import { ago } from '../../../site/data/time';
import { activityActions } from '../actions';
import { idOfComment } from '../cache/record';
import { getActivityById } from '../cache/selectors';
import { press, setUpScreens } from '../testing';

const { app, start, open, openPost, postWith, routeName } = setUpScreens();
/**
 * Several tests count on this post's comments: ten come with the first page, four more with the
 * next, and one of them has three replies.
 */
const POPULAR = 'Open garden day';
const PAGES = 'GET tessarine/v1/activity/:id/comment';
/**
 * A function, so that each check looks at the editor as it is then.
 */
const editor = () => screen.getByPlaceholderText('Write a comment...');

test('a refused deletion leaves the screen open, and one that succeeds goes back', async () => {
  await start();
  await openPost('The heroic tomato');
  const { id } = postWith('The heroic tomato');
  const remove = () => act(async () => app.store.dispatch(activityActions.deleteActivityRequest(id)));

  // The 1 limits the refusal to one request, so the same deletion succeeds the second time.
  app.site.fail('DELETE tessarine/v1/activity/:id', { status: 500, message: 'The shed is locked.' }, 1);
  await remove();
  await waitFor(() => expect(app.store.getState().activities.deleteState.error).toBe('The shed is locked.'));
  // Going back by mistake would take a moment, so a frame passes before the route is checked.
  await act(() => new Promise(requestAnimationFrame));
  expect(routeName()).toBe('ActivitySingleScreen');
  await remove();
  await waitFor(() => expect(routeName()).not.toBe('ActivitySingleScreen'));
});

test("a post's screen closes once its author is blocked", async () => {
  await start();
  const { activity, members } = app.site.db;
  const { id, author } = activity.find(
    (post) =>
      !post.root &&
      !post.group &&
      members.some((one) => one.id === post.author && one.id > 2 && one.role === 'subscriber'),
  )!;
  await open('ActivitySingleScreen', { id });
  // The post has to be there first; otherwise the screen might close for another reason than the
  // block.
  await waitFor(() => expect(getActivityById(app.store.getState())(id)?.content).toBeDefined());
  await act(async () => app.store.dispatch(blockingActions.blockUser({ item_id: author, type: 'user' })));
  await waitFor(() => expect(routeName()).not.toBe('ActivitySingleScreen'));
});

test('a link to the post that is open asks for what is new there', async () => {
  await start();
  const { id } = postWith(POPULAR);
  const follow = () =>
    act(async () => {
      const link = {
        record: {},
        navigation: getNavigationService(),
        openProfile: () => {},
        isFeatureEnabled: () => true,
      };
      // The same name is used both times, as it is when a link leads to a screen that is already
      // open.
      go(link, 'ActivitySingleScreen', { id }, `ActivitySingle-${id}`);
    });
  // The route doesn't change with the second link, so the number of requests is what tells that it
  // had an effect.
  const loaded = () => app.site.sent('GET tessarine/v1/activity/:id').length;
  await follow();
  await waitFor(() => expect(loaded()).toBe(1));
  await follow();
  await waitFor(() => expect(loaded()).toBe(2));
});

test('comments that did not come for want of a network come with it', async () => {
  await start();
  const heal = app.site.fail(PAGES, 'dropped connection');
  await act(async () => playPhone.setOffline());
  await open('ActivitySingleScreen', { id: postWith(POPULAR).id });
  await screen.findByText('Retry');
  // The route works again before the network is back, so that the request which follows can
  // succeed. Retry isn't pressed: the comments have to come by themselves.
  heal();
  await act(async () => playPhone.setOnline());
  await waitFor(() => expect(screen.getAllByText('Reply').length).toBeGreaterThan(0));
});

test.each([
  ['a post', 'ActivitySingleScreen'],
  ['a notification', 'HomeNotificationsScreen'],
] as const)('after half an hour in the background, %s is half an hour older', async (_what, route) => {
  const post = postWith('The heroic tomato');
  const created = ago({ minutes: 6 });
  // The post and the notices get the same age, since the two cases look at one each.
  post.created = created;
  for (const notice of app.site.db.notices) notice.created = created;
  await start();
  await open(route, { id: post.id });
  // The word boundary before the 6 matters further down: without it, "36 minutes ago" would match
  // as well.
  expect((await screen.findAllByText(/\b6 minutes ago/)).length).toBeGreaterThan(0);

  const now = Date.now();
  // 30 * 60,000 ms is half an hour, so what was 6 minutes old is now 36. The clock alone is moved;
  // no timer runs because of it.
  jest.spyOn(Date, 'now').mockReturnValue(now + 30 * 60_000);
  // Coming back to the foreground is what makes the app work out the ages again.
  await act(async () => playPhone.setAppState('background'));
  await act(async () => playPhone.setAppState('active'));
  await waitFor(() => expect(screen.queryAllByText(/\b6 minutes ago/)).toEqual([]));
  expect(screen.queryAllByText(/36 minutes ago/).length).toBeGreaterThan(0);
  jest.restoreAllMocks();
});

test('a comment posted from another screen leaves this draft alone; its own empties it', async () => {
  await start();
  await openPost(POPULAR);
  await fireEvent.changeText(await screen.findByPlaceholderText('Write a comment...'), 'Lovely jars');
  const { id } = postWith('The heroic tomato');
  // Dispatched directly, as another screen would do it, so this screen's editor has no part in it.
  await act(async () => app.store.dispatch(activityActions.activityReplyRequest(id, id, 'Elsewhere')));
  // Success is the moment at which a draft is emptied, so the check that this one is kept has to
  // come after it.
  await waitFor(() => expect(app.types).toContain('ACTIVITY_REPLY_SUCCESS'));
  await screen.findByLabelText('Send');
  expect(editor().props.value).toContain('Lovely jars');

  const comments = () => app.site.sent('POST tessarine/v1/activity/:id/comment');
  // The comment from elsewhere is already among these, so the difference is what counts.
  const before = comments().length;
  const announce = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions').mockClear();
  // Looked up once for both taps, because a spinner takes the button's place while the comment is
  // being sent.
  const send = screen.getByLabelText('Send');
  // A double tap: the second one comes before the editor has handed its text over.
  await act(async () => {
    send.props.onClick();
    send.props.onClick();
  });
  await screen.findByText('Lovely jars');
  await waitFor(() => expect(editor().props.value).not.toContain('Lovely jars'));
  // Two taps make one request and, below, one announcement.
  expect(comments()).toHaveLength(before + 1);
  expect(announce.mock.calls.map(([text]) => text)).toEqual(['Sent']);
});

test('a reply that is begun while a comment is on its way leaves that text alone, should it fail', async () => {
  await start();
  await openPost(POPULAR);
  await fireEvent.changeText(await screen.findByPlaceholderText('Write a comment...'), 'Lovely jars');
  const route = 'POST tessarine/v1/activity/:id/comment';
  app.site.fail(route, { status: 500 }, 1);
  // The same request is both held and refused: it stays under way until the reply has been begun,
  // and the 500 arrives after that.
  const held = app.site.hold(route, 1);
  await fireEvent.press(screen.getByLabelText('Send'));
  // Waits until the request has reached the site, so that "Reply" is certain to be pressed while
  // it is under way.
  await held.arrived;
  await press('Reply');
  await act(held.release);
  await waitFor(() => expect(app.types).toContain('ACTIVITY_REPLY_FAIL'));
  // Had the reply replaced the text at once, the failed comment would be lost.
  expect(editor().props.value).toContain('Lovely jars');
});

test('a reply that is begun while a comment is on its way opens once that has gone', async () => {
  await start();
  await openPost(POPULAR);
  await fireEvent.changeText(await screen.findByPlaceholderText('Write a comment...'), 'Lovely jars');
  const held = app.site.hold('POST tessarine/v1/activity/:id/comment', 1);
  await fireEvent.press(screen.getByLabelText('Send'));
  await held.arrived;
  await press('Reply');
  await act(held.release);
  // The editor now holds the mention and nothing else: the sent text is gone, and the reply has
  // waited for that. A line break at the end is accepted as well.
  await waitFor(() => expect(editor().props.value).toMatch(/^<p><a [^>]*>@[^<]+<\/a> (<br>)?<\/p>$/));
});

test('a comment that is deleted while it is answered is answered no more', async () => {
  await start();
  await openPost(POPULAR);
  await press('Reply');
  await screen.findByText(/^Replying to/);
  // The first comment is the one whose "Reply" was pressed.
  const [first] = getActivityById(app.store.getState())(postWith(POPULAR).id)!.comments!;
  app.site.db.members[0]!.role = 'administrator';
  await act(async () => app.store.dispatch(activityActions.deleteActivityRequest(idOfComment(first!))));
  await waitFor(() => expect(screen.queryByText(/^Replying to/)).toBeNull());
  // The mention that the reply had put into the editor goes away with the line above it.
  expect(editor().props.value).not.toContain('@');
});

test('"Reply" puts the name before the text that was begun, one name in the place of another', async () => {
  await start();
  await openPost(POPULAR);
  await fireEvent.changeText(await screen.findByPlaceholderText('Write a comment...'), 'Lovely jars');
  // Takes the names from the mention links: a link with data-value="ann" gives ["ann"].
  const namesIn = (html: string) => [...html.matchAll(/data-value="([^"]+)"/g)].map(([, name]) => name);
  const replies = await screen.findAllByText('Reply');
  const names = new Set<string | undefined>();
  for (const reply of replies.slice(0, 2)) {
    await fireEvent.press(reply);
    // On the second round this waits until the first reply's name has given way to another.
    await waitFor(() => expect(names.has(namesIn(editor().props.value)[0])).toBe(false));
    // The pattern allows one mention at the very start, so a second name that was added to the
    // first would fail here.
    expect(editor().props.value).toMatch(/^<p><a [^>]*>@[^<]+<\/a> Lovely jars<\/p>$/);
    names.add(namesIn(editor().props.value)[0]);
  }
  await press('Cancel');
  // Cancelling takes out the name and its space, and leaves the text as it was begun.
  await waitFor(() => expect(editor().props.value).toBe('<p>Lovely jars</p>'));
});

test('"Reply" shows the comment once more when the keyboard has made room for it', async () => {
  await start();
  await openPost(POPULAR);
  // Keeps the times of both events, because the test is about the gap between them and not just
  // their order.
  const times = { opened: 0, scrolled: 0 };
  const watch = DeviceEventEmitter.addListener('keyboardDidShow', () => (times.opened = Date.now()));
  jest.spyOn(ScrollView.prototype, 'scrollTo').mockImplementation(() => (times.scrolled = Date.now()));
  // Places the comment 1000 down the page, 390 wide and 100 high, as the test has no real layout
  // to measure.
  jest
    .spyOn(View.prototype as ComponentRef<typeof View>, 'measureLayout')
    .mockImplementation((_page, onMeasured) => onMeasured(0, 1000, 390, 100));
  await press('Reply');
  await waitFor(() => expect(times.opened).toBeGreaterThan(0));
  // Each scroll overwrites the time, so the last one counts. It has to come more than 400 ms after
  // the keyboard; a scroll made at the press alone doesn't pass.
  await waitFor(() => expect(times.scrolled - times.opened).toBeGreaterThan(400));
  watch.remove();
  jest.restoreAllMocks();
});

test('what is written while a reply is on its way stays in the editor, and goes to the same comment', async () => {
  await start();
  await openPost(POPULAR);
  await screen.findByPlaceholderText('Write a comment...');
  await press('Reply');
  await fireEvent.changeText(editor(), 'Lovely jars');
  const held = app.site.hold('POST tessarine/v1/activity/:id/comment', 1);
  await fireEvent.press(screen.getByLabelText('Send'));
  await held.arrived;
  // The first text is already on its way, so what is added now can't be part of it.
  await fireEvent.changeText(editor(), 'Lovely jars. And the labels!');
  await act(held.release);
  await screen.findByText('Lovely jars');
  // Emptying the editor after the first reply must not take newer text along.
  expect(editor().props.value).toContain('And the labels!');
  await fireEvent.press(screen.getByLabelText('Send'));
  await screen.findByText('Lovely jars. And the labels!');
  const [first, second] = app.site.sent('POST tessarine/v1/activity/:id/comment').slice(-2);
  // "Reply" wasn't pressed a second time, so the target must have been kept from the first reply.
  expect(second!.body.parent_id).toBe(first!.body.parent_id);
});

test('a post that fails to load is no empty one, and can be tried again', async () => {
  await start();
  // The app has never seen it, as when a link names it.
  const { id } = postWith(POPULAR);
  // Removes the post from the app's store without a request. The site still has it, so a later
  // retry can bring it.
  await act(async () => app.store.dispatch(activityActions.deleteActivitySuccess(id, undefined, { deleted: true })));
  // Matches by path, so that the requests for the post and for its comments both fail.
  const mend = app.site.fail(({ path }) => path.includes(`/activity/${id}`), { status: 500 });
  await open('ActivitySingleScreen', { id });
  await screen.findByRole('button', { name: 'Retry' });
  // Without the post's data the number of comments is unknown, and saying that there are none
  // would be a guess.
  expect(screen.queryByText('No comments to show')).toBeNull();
  mend();
  await press('Retry');
  expect(await screen.findAllByTestId(/^comment-/)).toHaveLength(10);
});

test('comments that fail to load say so, and can be tried again', async () => {
  await start();
  // One request for comments fails while the post itself loads, unlike in the test before.
  app.site.fail(PAGES, { status: 500 }, 1);
  await open('ActivitySingleScreen', { id: postWith(POPULAR).id });
  await press('Retry');
  expect(await screen.findAllByTestId(/^comment-/)).toHaveLength(10);
  expect(screen.queryByText('Retry')).toBeNull();
});

test('a page of comments that fails is asked for again by a drag, not by every scroll event', async () => {
  await start();
  await openPost(POPULAR);
  // The offset of 1200 and the visible 800 add up to the content's 2000, so the page is scrolled
  // to its very end.
  const nativeEvent = { layoutMeasurement: { height: 800 }, contentOffset: { y: 1200 }, contentSize: { height: 2000 } };
  const atEnd = (event: string) => fireEvent(screen.getByTestId('comments-page'), event, { nativeEvent });

  app.site.fail(PAGES, { status: 500 }, 1);
  await atEnd('scroll');
  await waitFor(() => expect(app.types).toContain('ACTIVITY_COMMENT_FAILURE'));
  // The loading has to be over first; otherwise the next scroll might be ignored for that reason
  // alone.
  await waitFor(() => expect(screen.queryByTestId('comments-loading')).toBeNull());
  // At the end again, but a plain scroll event after a failure asks for nothing.
  await atEnd('scroll');
  expect(screen.queryByTestId('comments-loading')).toBeNull();
  await atEnd('scrollEndDrag');
  // The ten comments of the first page and four from the second.
  await waitFor(() => expect(getActivityById(app.store.getState())(postWith(POPULAR).id)?.comments).toHaveLength(14));
  // The first page, the failed one and the one after the drag make three, so the scroll in between
  // sent nothing.
  expect(app.site.sent(PAGES)).toHaveLength(3);
});

test('closed comments can be read and liked but not answered, and custom code can take a button away', async () => {
  // Set before the app starts, so that the post arrives with its comments closed.
  postWith(POPULAR).isClosed = true;
  getExternalCodeSetup().activitiesScreenApi.setActivityButtonsFilter((buttons) =>
    buttons.filter(({ id }) => id !== 'showmore'),
  );
  await start();
  await openPost(POPULAR);
  // The replies are opened too, so that the check below covers them as well as the first level.
  await press('View 3 replies');
  await waitFor(() => expect(screen.queryByText('View 3 replies')).toBeNull());
  expect([
    ...screen.queryAllByText(/^(Reply|Write a reply...)$/),
    ...screen.queryAllByPlaceholderText(/^Write/),
  ]).toEqual([]);
  expect(screen.getAllByLabelText('More').length).toBeLessThan(3);

  // The last button belongs to a comment, not to the post; the item_type in the request confirms
  // it.
  await fireEvent.press(screen.getAllByLabelText('Like').at(-1)!);
  await waitFor(() =>
    expect(app.site.sent('POST tessarine/v1/activity/:id/favorite')[0]?.body.item_type).toBe('activity_comment'),
  );
  expect(screen.getAllByLabelText('Like').at(-1)).toBeSelected();
});

test('replies that the site counts but keeps hidden are offered once', async () => {
  await start();
  await openPost(POPULAR);
  await screen.findByText('View 3 replies');
  // The site answers once with no replies and a count of 0, although it had announced three. The
  // offer has to go then, or it could be pressed again and again without result.
  app.site.fail(PAGES, { body: { comments: [], level_comment_count: 0 } }, 1);
  await press('View 3 replies');
  await waitFor(() => expect(screen.queryByText('View 3 replies')).toBeNull());
});

test('the comments stay when the feed behind them loads anew', async () => {
  await start();
  await openPost(POPULAR);
  // Changed on the site alone, so the new text on the screen proves that the feed has been loaded
  // again.
  postWith(POPULAR).content = '<p>Fresh</p>';
  await act(async () => app.store.dispatch(activityActions.activitiesRequested('all', {}, true, '')));
  await screen.findByText('Fresh');
  // The feed's record of the post replaces the old one, and the ten loaded comments have to
  // survive that.
  expect(screen.getAllByTestId(/^comment-/)).toHaveLength(10);
});

test("a link's record stays on the screen when the site doesn't answer", async () => {
  await start();
  // Without a number the failure lasts for the whole test, so the link's record is all that the
  // screen ever gets.
  app.site.fail('GET tessarine/v1/activity/:id', { status: 500 });
  const activity = { id: 99_999, content: { rendered: '<p>From the link</p>' }, activity_data: {} };
  await open('ActivitySingleScreen', { id: activity.id, activity });
  await waitFor(() => expect(app.types).toContain('ACTIVITY_COMMENT_FAILURE'));
  // The link's record counts as a post that has loaded, so its lack of comments is shown as such
  // and not as a failure.
  await screen.findByText('No comments to show');
  expect(screen.getByText('From the link')).toBeOnTheScreen();
});

// The last column is the number of "Retry" buttons: a missing route counts as a group without a
// feed and offers none, while a server error offers one.
test.each([
  ['rest_no_route', 404, 0],
  ['rest_error', 500, 1],
])("a group's page with a feed that fails by %s (%d) says so: %d", async (code, status, failures) => {
  await start();
  app.site.fail('GET tessarine/v1/activity', { status, code, message: 'No route' });
  await open('GroupsSingleScreen', { group: { id: 1, name: 'Seeds' } });
  await waitFor(() => expect(app.types).toContain('GROUP_ACTIVITIES_FETCH_FAIL'));
  // Lets the failure reach the screen; without this frame, the case that expects no button might
  // pass too early.
  await act(() => new Promise(requestAnimationFrame));
  expect(screen.queryAllByText('Retry')).toHaveLength(failures);
});
