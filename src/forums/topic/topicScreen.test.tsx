/*
 * Runs the forum screens with their real store against a simulated site. Each test prepares the
 * site's data, starts the app, opens a screen and acts as a member or administrator would, then
 * checks the text on the screen, the site's records or the requests sent. Where the order of
 * events matters, a route is held or made to fail, so that a press or a change of network falls
 * between a request and its answer.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { Text } from 'react-native';
import { getExternalCodeSetup } from '@/hooks';
import { getNavigationService } from '@/navigation';
import { playPhone } from '@/platform/testing';
import { block } from '../../../site/data/blocks';
import { showForum, showTopic } from '../../../site/routes/forums';
import { pressFirst, pressLast, routeName, setUpForums } from '../testing';
import { moderationActions } from '../moderation/actions';
import { singleTopicActions } from './actions';
import { loadTopic } from './loadTopic';
import { getTopicsMap } from './selectors';

const { app, start, open, openTopic, seedReplies } = setUpForums();
/**
 * Gives the site's own record, not a copy: assigning to it changes what the site answers next. The
 * id must exist.
 */
const topicOf = (id: number) => app.site.db.topics.find((topic) => topic.id === id)!;
/**
 * The database and the member who looks at it, which `showTopic` and `showForum` need to give a
 * record as that member would receive it.
 */
const eyesOf = (role: 'member' | 'administrator') => {
  const { db } = app.site;
  return { db, viewer: db.members.find(({ username }) => username === app.site.logins[role].username)! };
};
/**
 * Waits for the highlighted row and searches only inside it, so the same text elsewhere does not
 * count.
 */
const pending = async () => within(await screen.findByTestId('pending-reply'));

test('a topic opened over another has its own replies, and the first gets its own back', async () => {
  seedReplies(1001, ['About the first']);
  seedReplies(1002, ['About the second']);
  await start();
  await openTopic(1001);
  await openTopic(1002);
  await screen.findByText('About the second');
  expect(screen.queryByText('About the first')).toBeNull();

  // Added only after the first topic was left, so it can appear only if going back loads the
  // replies anew.
  seedReplies(1001, ['Meanwhile']);
  await act(async () => getNavigationService().getNavigator()?.goBack());
  await screen.findByText('Meanwhile');
});

test("a link opens its reply's page, and each own reply after it is highlighted in turn", async () => {
  // Texts run from "Answer 0" to "Answer 16", more than one page holds. Opening at the last one
  // must therefore show it without the first.
  const replies = seedReplies(
    1001,
    Array.from({ length: 17 }, (_, at) => `Answer ${at}`),
  );
  await start();
  await openTopic(1001, replies[16]!.id);
  (await pending()).getByText('Answer 16');
  expect(screen.queryByText('Answer 0')).toBeNull();

  // The second round shows that the highlight passes on from one own reply to the next.
  for (const text of ['Once', 'Twice']) {
    await pressFirst('Reply');
    await fireEvent.changeText(await screen.findByPlaceholderText('Message'), text);
    await pressLast('Submit');
    await waitFor(async () => (await pending()).getByText(text));
    // The form has to be gone before the next round, which would otherwise find the old input.
    await waitFor(() => expect(screen.queryByPlaceholderText('Message')).toBeNull());
  }
  // The highlight ends only after the scroll.
  await waitFor(() => expect(screen.queryByTestId('pending-reply')).toBeNull());
});

test('replies stay where they are when the site sends the topic with another state', async () => {
  const replies = seedReplies(
    1001,
    Array.from({ length: 17 }, (_, at) => `Answer ${at}`),
  );
  await start();
  await openTopic(1001, replies[16]!.id);
  (await pending()).getByText('Answer 16');
  // Counted before the topic is loaded again, so that any further request for replies would show
  // up in the comparison.
  const { length } = app.site.sent('GET tessarine/v1/reply');
  // Flips the favorite of member 1 on the site alone, so the next answer differs from the cached
  // record.
  topicOf(1001).favorites = topicOf(1001).favorites.includes(1) ? [] : [1];
  await act(async () => app.store.dispatch(loadTopic(1001)));
  expect(screen.getByText('Answer 16')).toBeOnTheScreen();
  expect(app.site.sent('GET tessarine/v1/reply')).toHaveLength(length);
});

test('a discussion that is taken back from spam, and one made by moving a reply, are in the open list of their forum', async () => {
  const topic = topicOf(1001);
  const [reply] = seedReplies(topic.id, ['Better on its own']);
  await start('administrator');
  await open('ForumsSingleScreen', { forum: { id: topic.forum } });
  await screen.findByText(topic.title);
  const { store } = app;
  const cached = () => getTopicsMap(store.getState()).get(String(topic.id))!;
  // Kept from before the request, since the later record may lack some of these fields.
  const spam = cached();
  await act(async () => store.dispatch(singleTopicActions.spamTopic(spam)));
  // The topic must be seen to leave the list first; otherwise finding it later would not prove
  // that it came back.
  await waitFor(() => expect(screen.queryByText(topic.title)).toBeNull());
  // The newer state wins, and fields it lacks come from the earlier record. Spreading undefined
  // adds nothing, so this also works if the cache no longer has the topic.
  await act(async () => store.dispatch(singleTopicActions.unspamTopic({ ...spam, ...cached() })));
  await screen.findByText(topic.title);

  // With 0 as destination and a title, the reply becomes a topic of its own.
  const move = { sourceReplyId: reply!.id, destinationTopicId: 0, destinationTopicTitle: 'A discussion of its own' };
  await act(async () => store.dispatch(moderationActions.moveReply(move)));
  await screen.findByText('A discussion of its own');
});

test('HTML that a member put into a topic runs apart from the site', async () => {
  topicOf(1001).blocks = [block('core/html', { render: '<script>x()</script>' })];
  await start();
  await openTopic(1001);
  const { source } = (await screen.findByTestId('web-view')).props;
  // The web view gets a base URL on a host other than the site's, so the script does not run under
  // the site's origin.
  expect(source.baseUrl).toBe('http://post.invalid');
});

test('a reply is counted in a topic that came with a link', async () => {
  seedReplies(1001, ['One']);
  await start();
  const current_user_permissions = { show_replies: true, reply: true };
  // Only a few fields, with the count as a string. One more reply must turn "1" into "2", not
  // "11".
  const topic = { id: 1001, total_reply_count: '1', current_user_permissions, _embedded: {} };
  await open('TopicsSingleScreen', { topic });
  await screen.findByText(/• 1 Reply$/);
  await pressFirst('Reply');
  await fireEvent.changeText(await screen.findByPlaceholderText('Message'), 'Two');
  await pressLast('Submit');
  expect(await screen.findByText(/• 2 Replies$/)).toBeTruthy();
});

test('a topic that came with a link keeps its author when it is closed', async () => {
  seedReplies(1001, ['One']);
  await start('administrator');
  // The full record with its embedded author, as the site shows it to an administrator. Closing
  // the topic stores the answer over it, and the author's name must still be there.
  const topic = showTopic(topicOf(1001), eyesOf('administrator'));
  await open('TopicsSingleScreen', { topic });
  await pressLast('More');
  await pressLast(/^Close, /);
  await screen.findByText('Closed');
  expect(screen.getByText(topic._embedded.user[0]!.name)).toBeTruthy();
});

test('a forum that came with a link shows that the member follows it', async () => {
  await start();
  const { forums } = app.site.db;
  // A forum that member 1 does not follow yet, so that the menu offers to subscribe.
  const forum = forums.find(({ subscribers }) => !subscribers.includes(1))!;
  await open('ForumsSingleScreen', { forum: showForum(forum, eyesOf('member')) });
  await pressLast('More');
  await pressLast(/Subscribe$/);
  await screen.findByText('Subscribed');
  // The label alone could change without the site knowing, so the site's record is checked as
  // well.
  await waitFor(() => expect(forum.subscribers).toContain(1));
});

test('replies that failed to load can be asked for again', async () => {
  seedReplies(1001, ['At last']);
  await start();
  // Fails a single time, so the retry gets its answer without any further step.
  app.site.fail('GET tessarine/v1/reply', { status: 500, message: 'Down' }, 1);
  await open('TopicsSingleScreen', { topic: { id: 1001 } });
  await pressFirst(/Retry|Try Again/i);
  expect(await screen.findByText('At last')).toBeTruthy();
});

test('the next replies that did not come for want of a network come with it', async () => {
  const texts = Array.from({ length: 17 }, (_, at) => `Answer ${at}`);
  seedReplies(1001, texts);
  await start();
  // Holding the first page leaves time to break the connection for the second one, which the list
  // asks for as soon as the first is shown.
  const firstPage = app.site.holdAnswer('GET tessarine/v1/reply');
  await open('TopicsSingleScreen', { topic: { id: 1001 } });
  // The first request must have reached the site before the failure is set up, or it would be
  // dropped itself.
  await firstPage.arrived;
  const heal = app.site.fail('GET tessarine/v1/reply', 'dropped connection');
  await act(async () => playPhone.setOffline());
  await firstPage.release();
  await screen.findByText('Answer 0');
  await screen.findByRole('button', { name: 'Retry' });
  // The route has to work before the phone is online again, because that is what sets off the
  // retry.
  heal();
  await act(async () => playPhone.setOnline());
  // All 17 replies are in the window once the missing page has come, without a press on the
  // button.
  await waitFor(() => expect(app.store.getState().singleTopic.replies?.size).toBe(texts.length));
  expect(screen.queryByText('Retry')).toBeNull();
});

test('a member may not read a private topic, nor answer a closed one', async () => {
  topicOf(1001).status = 'closed';
  await start();
  const hidden = app.site.db.topics.find(({ isPrivate }) => isPrivate)!;
  await openTopic(hidden.id);
  await screen.findByText('Private discussion');
  screen.getByRole('heading', { name: hidden.title });

  await openTopic(1001);
  await pressFirst('Reply');
  await screen.findByText('Discussion Closed');
  // The notice appears in place: no reply form was opened.
  expect(routeName()).toBe('TopicsSingleScreen');
});

test('a moderator closes, still answers, restores a reply and trashes the topic', async () => {
  seedReplies(1001, ['One', 'Two']);
  await start('administrator');
  await openTopic(1001);
  // Opens a menu and picks an action, then waits until no "Edit" button is left. With the menu
  // still open, the next press could land in it.
  const choose = async (opener: string | RegExp, action: string | RegExp) => {
    await pressLast(opener);
    await pressLast(action);
    await waitFor(() => expect(screen.queryAllByRole('button', { name: 'Edit' })).toEqual([]));
  };

  // Presses the last match, so the last reply is trashed. The count goes from 2 to 1, and back to
  // 2 when it is restored.
  await choose(/^More: /, 'Trash');
  await screen.findByText(/• 1 Reply$/);
  await choose('More', /^Close, /);
  await screen.findByText('Closed');
  await choose(/^More: /, 'Restore');
  await screen.findByText(/• 2 Replies$/);
  // The topic is still closed here, yet an administrator gets the form that a member is refused.
  await pressFirst('Reply');
  await screen.findByText('Reply to:');
  await pressLast('Cancel');

  await choose('More', /^Open, /);
  await waitFor(() => expect(screen.queryByText('Closed')).toBeNull());
  await choose('More', 'Trash');
  await waitFor(() => expect(routeName()).not.toBe('TopicsSingleScreen'));
  expect(topicOf(1001).status).toBe('trash');
});

test('"Trash" leaves a discussion in the trash that somebody else has put there meanwhile', async () => {
  topicOf(1001).status = 'trash';
  await start('administrator');
  await openTopic(1001);
  await pressLast('More');
  await pressLast('Trash');
  // The status was "trash" from the start, so checking it at once would pass before the request
  // had run. Waiting for the action makes the check mean something.
  await waitFor(() => expect(app.types).toContain('TOPIC_TRASH_SUCCESS'));
  expect(topicOf(1001).status).toBe('trash');
});

test('a moderator who is quick trashes both replies, and a second press on one restores nothing', async () => {
  seedReplies(1001, ['One', 'Two']);
  await start('administrator');
  await openTopic(1001);
  // While answers are held, all three presses are made before the app learns the result of the
  // first.
  const held = app.site.hold('POST tessarine/v1/reply/action/:id');
  const rows = await screen.findAllByRole('button', { name: /^More: / });
  // The second row is pressed twice. As the same request also restores, a repeat taken as a toggle
  // would bring that reply back.
  for (const row of [rows[0]!, rows[1]!, rows[1]!]) {
    await fireEvent.press(row);
    await pressLast('Trash');
  }
  await held.release();
  // Two replies and three presses must end at 0, so the repeated press is not counted.
  await screen.findByText(/• 0 Replies$/);
  const replies = app.site.db.replies.filter(({ topic }) => topic === 1001);
  expect(replies.map(({ status }) => status)).toEqual(['trash', 'trash']);
});

test("custom code's parts get the extended models, and the screen's slot wins", async () => {
  const { topicSingleApi, topicsApi } = getExternalCodeSetup();
  topicSingleApi.setTopicTitleComponent(({ topic }) => (
    <Text onPress={topic.favourite}>{`Liked: ${topic.actionStates.favorited}`}</Text>
  ));
  // Both setups offer a reply header. "Depth 2" on the screen shows that the one for the single
  // topic is used.
  topicsApi.setReplyItemHeader(() => <Text>General</Text>);
  topicSingleApi.setReplyItemHeader(({ reply }) => <Text>{`Depth ${reply.depth}`}</Text>);
  const [first, second] = seedReplies(1002, ['One', 'Two']);
  // An answer to the first reply, which puts the second at depth 2.
  second!.replyTo = first!.id;
  await start();
  await openTopic(1002);
  await screen.findByText('Depth 2');
  await fireEvent.press(screen.getByText('Liked: false'));
  expect(await screen.findByText('Liked: true')).toBeTruthy();
});

test("the profile's tab opens on its replies, which lead to their topic", async () => {
  const [reply] = seedReplies(1001, ['Mine']);
  // Author 1 makes the reply the member's own, so it belongs on this profile tab.
  Object.assign(reply!, { author: 1, created: '2099-01-01T00:00:00' });
  await start();
  await open('ProfileForums', { isOwnAccount: true, tab: 'allProfileReplies' });
  await fireEvent.press(await screen.findByText('Mine'));
  // The press must lead to the topic with this reply highlighted, not merely to the topic.
  expect((await pending()).getByText('Mine')).toBeTruthy();
});
