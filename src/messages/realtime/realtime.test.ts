/*
 * Drives the app against a simulated site and socket, and checks what live messaging leaves in the
 * store, on the channels and among the requests sent. Each test begins with live messages on and
 * thread 1 loaded as the current one. A step is an action dispatched as the member, a deed of
 * somebody else through `asMember`, or a raw event put on a channel with `say` or `announce`.
 * `after` ties a step to the action type that ends it, so the order of awaited steps matters.
 * Failures, held requests and mocked clocks or random numbers bring about the races.
 */
import { CommonActions } from '@react-navigation/native';
import { waitFor } from '@testing-library/react-native';
import { io, setUpApp } from '@/app/testing';
import { profilePictureActions } from '@/members/photo/actions';
import { getAnyUserRequested } from '@/members/users/actions';
import { getCachedUser } from '@/members/users/selectors';
import { t } from '@/i18n';
import { makeAction } from '@/store/action';
import { playPhone } from '@/platform/testing';
import { settingsRequested } from '@/store/config';
import { storeClosed } from '@/store/lifecycle/closing';
import { uploadIdOf } from '../../../site/routes/uploads';
import type { Trouble } from '../../../site/server';
import { messagesRequested, messagesSetThread, newMessageRequest, threadRequested } from '../actions';
import { getMessageById } from '../selectors';
import { messagesOf } from '../testing';
import { messageToViewModel, threadMessageToViewModel } from '../viewModels';
import { pusherSettingsRequested } from './actions';
import { getPusherConnectionState, getPusherManager, isSentLive } from './manager';
import { inPieces } from './pieces';
import {
  getCurrentUserThreadHashById,
  getLiveMessagesByThreadId,
  getTypingListByThreadId,
  isLiveMessagingOn,
} from './selectors';

const app = setUpApp();
const { state, after, start, inbox, loadInbox, asMember, say } = messagesOf(app);
const [SEND, AUTH] = ['POST tessarine/v1/messages', 'POST tessarine/v1/pusher/auth'];
/**
 * BEFORE marks a message that came straight from a phone and is kept apart in the live list; SAVED
 * marks the one that the site has stored, which takes its place. Tests that wait for the wrong one
 * look at the store too early.
 */
const [BEFORE, SAVED] = ['LIVE_MESSAGE_RECEIVED_BEFORE_AJAX', 'LIVE_MESSAGE_RECEIVED_AFTER_AJAX'];
const LIVE = 'before-message-ajax-send';

/**
 * A thread without live messages may have no entry at all, hence the fallback to an empty list. An
 * empty result therefore means that nothing is waiting to be replaced by a saved message.
 */
const live = (id: number) => [...(getLiveMessagesByThreadId(state(), id)?.values() ?? [])];
const newest = () => state().thread.currentMessages.data.last();
/** As if its conversation screen were open before the member. */
async function look(id: number) {
  // Being current in the store is not enough to count as on screen; the route decides that too.
  // Without this mock, tests of what happens before the member's eyes would take the path of a
  // thread that is merely loaded.
  jest.spyOn(io.navigationService, 'getCurrentRoute').mockReturnValue({ key: 'x', name: 'MessagesCreatePostScreen' });
  app.store.dispatch(messagesSetThread(id));
  await after('THREAD_SUCCESS', threadRequested(id));
}
/**
 * Overrides are spread last, so a test can replace any field. Id and hash are both 77 by default:
 * a later `asMember` post with hash '77' is taken for the same message, and one with another hash
 * for a different one.
 */
const fromRosa = (more: object = {}) => ({ thread_id: 1, id: 77, hash: '77', sender_id: 5, content: 'Hi', ...more });

beforeEach(async () => {
  await start({ isLive: true });
  app.store.dispatch(messagesSetThread(1));
  await after('THREAD_SUCCESS', threadRequested(1));
});

// The 11 counts channels, not characters: one name such as private-tq-message-thread-1 is already
// 27 characters long, so `channel_name` has to be a list here. One row in the result means one
// request for the whole page.
test('a page of threads is authorised in one request, without the token', () => {
  const ofThreads = app.site.sent(AUTH).filter(({ body }) => String(body.channel_name).includes('thread'));
  expect(ofThreads.map(({ body, headers }) => [body.channel_name.length, headers['accesstoken']])).toEqual([
    [11, undefined],
  ]);
});

// The second argument is both the hash and the time of sending: 1,700,000,000,000 ms is
// 2023-11-14T22:13:20 in UTC, which is what the request must carry as `send_at`.
test('the member’s reply shows at once, and is replaced by the saved one with its photo', async () => {
  const sending = after(
    SAVED,
    newMessageRequest({ id: 1, message: '<p>Yes</p>', medias: [{ upload_id: uploadIdOf(301) }] }, 1_700_000_000_000),
  );
  // Checked before `sending` is awaited, so the reply must be in the live list as soon as the
  // action is dispatched, without any answer from the site.
  expect(live(1)).toMatchObject([{ content: '<p>Yes</p>', sender_is_you: true }]);
  await sending;
  expect(app.site.sent(SEND)[0]?.body).toMatchObject({ hash: '1700000000000', send_at: '2023-11-14T22:13:20' });
  expect(live(1)).toEqual([]);
  expect(newest()).toMatchObject({ content: '<p>Yes</p>', media: [{ id: 301, user_id: 1 }] });
});

// The phone runs an hour ahead, so by its own clock the member's question is later than the answer
// that follows. Sorting or counting by the phone's time would put the answer above the question,
// or treat it as read already.
test('with a clock that is ahead, an answer stands below what it answers and counts as unread', async () => {
  // Kept from before the spy, `now` still tells the real time. The answer's hash is thus real time
  // plus one second, almost an hour behind what the phone believes.
  const now = Date.now;
  jest.spyOn(Date, 'now').mockImplementation(() => now() + 3_600_000);
  await after(SAVED, newMessageRequest({ id: 1, message: 'Hello' }, 1));
  await after(SAVED, newMessageRequest({ id: 1, message: 'Is there tea?' }));
  // Thread 2 becomes current so that thread 1 is one the member isn't reading; only then can its
  // unread count rise by one.
  app.store.dispatch(messagesSetThread(2));
  const thread = () => getMessageById(state())(1)!;
  const before = Number(thread().unread_count);
  // The site tells its time in whole seconds.
  const hash = String(now() + 1000);
  await after(SAVED, () => asMember(5, 'POST messages', { id: 1, message: 'There is', hash }));
  expect(thread().messages?.at(-1)?.content).toContain('There is');
  expect(thread().unread_count).toBe(before + 1);
  jest.restoreAllMocks();
});

test('a refused reply outlasts a reload of its thread, and can be sent again without the channel', async () => {
  app.site.fail(SEND, { status: 500 }, 1);
  await after('LIVE_MESSAGE_AJAX_FAILED', newMessageRequest({ id: 1, message: 'Yes' }, 50));
  // A notice from another sender that bears the hash of the failed reply must not clear it away.
  // Were the hash alone enough, the member would lose a text that the site never stored.
  say(1, 'after-message-ajax-complete', { thread_id: 1, hash: '50', message: fromRosa({ id: 999 }) });
  await after('THREAD_SUCCESS', threadRequested(1));
  expect(live(1)).toMatchObject([{ ajaxFailed: true, params: { message: 'Yes' } }]);
  // With the channel gone no live notice can confirm the second attempt. It has to end with
  // MESSAGE_NEW_SUCCESS, from the answer to the request itself, and still leave the live list
  // empty.
  getPusherManager(state())?.unsubscribeChannel('private-tq-message-thread-1');
  await after('MESSAGE_NEW_SUCCESS', newMessageRequest(live(1)[0]!.params!, 50, true));
  expect([live(1), newest()?.message?.raw]).toEqual([[], 'Yes']);
});

// A dropped connection doesn't tell whether the site stored the reply. Before sending again, the
// app must therefore find out whether the thread already has it.
test('a reply whose answer was lost is neither shown nor sent twice', async () => {
  const { messages } = app.site.db.threads[0]!;
  const failing = async (hash: number) => {
    app.site.fail(SEND, 'dropped connection', 1);
    const medias = [{ upload_id: uploadIdOf(301) }];
    await after('LIVE_MESSAGE_AJAX_FAILED', newMessageRequest({ id: 1, message: '<p>Yes &amp; no</p>', medias }, hash));
  };
  // Pushes straight into the site's own data, so no event reaches the phone: this is the state
  // after a request that arrived but whose answer didn't. The date in 2030 makes the message the
  // newest of the thread.
  const save = (id: number) =>
    messages.push({ id, sender: 1, text: '<p>Yes &amp; no</p>', media: [301], created: '2030-01-01T00:00:00' });

  await failing(50);
  save(990);
  // The count is taken after the failed attempt. It must be the same after the retry, which proves
  // that the retry ended with the stored message 990 and without a second post.
  const asked = app.site.sent(SEND).length;
  await after(SAVED, newMessageRequest(live(1)[0]!.params!, 50, true));
  expect([live(1), newest()?.id, app.site.sent(SEND).length]).toEqual([[], 990, asked]);

  // Of two that say the same, the site has one.
  await failing(60);
  // Replies 60 and 70 have the same text and photo, and only 991 is new on the site. One stored
  // message may settle just one waiting reply. Message 990 says the same too, but was matched
  // earlier and must not settle the other, or the live list would be empty instead of holding one.
  await failing(70);
  save(991);
  await after('THREAD_SUCCESS', threadRequested(1));
  expect([live(1).length, newest()?.id]).toEqual([1, 991]);
});

// Each ü takes two bytes in UTF-8, so 10,000 of them make 20,000 bytes, and the seven characters
// of the paragraph tags come on top. The message with hash '5' lacks its second piece and must
// leave no trace, nor disturb the complete one that follows under hash '77'.
test('a message of 20,000 bytes arrives whole, live and saved; one that lacks a piece does not', async () => {
  const content = `<p>${'ü'.repeat(10_000)}</p>`;
  for (const piece of inPieces(fromRosa({ content, hash: '5' })).toSpliced(1, 1)) say(1, LIVE, piece);
  await after(BEFORE, () => inPieces(fromRosa({ content })).forEach((piece) => say(1, LIVE, piece)));
  expect(live(1)).toMatchObject([{ hash: '77', content }]);
  await after(SAVED, () => asMember(5, 'POST messages', { id: 1, message: content, hash: '77' }));
  expect([live(1), newest()?.content]).toEqual([[], content]);
});

// The JSON around the text, {"a":""}, is 8 characters long, so `size` is the length of the whole
// payload. The limit is inclusive: 8000 still goes in one piece, 8001 needs two, and 16,001 needs
// three.
test('a payload of 8000 bytes goes whole', () => {
  expect([8000, 8001, 16_001].map((size) => inPieces({ a: 'x'.repeat(size - 8) }).length)).toEqual([1, 2, 3]);
});

// The first three events come over the channel of thread 2 but name thread 1, so they must be
// dropped: the channel decides which thread is meant. The fourth can't be parsed and must not stop
// the listener.
test('a participant can neither reach into another thread nor pass for the member’s own phone', async () => {
  say(2, LIVE, fromRosa({ hash: '1' }));
  say(2, 'after-message-ajax-complete', { thread_id: 1, hash: '2', message: { id: 999 } });
  say(2, 'typing-start', { thread_id: 1, user_id: 2 });
  say(1, LIVE, 'no JSON');
  // This one comes over the right channel and is stored, but reduced to what a phone may say about
  // a message. `sender_is_you` and `ajaxFailed` are left out, since they would make it look like
  // the member's own reply, and content that isn't a string becomes undefined.
  await after(BEFORE, () => say(1, LIVE, fromRosa({ sender_is_you: true, ajaxFailed: true, content: {} })));
  expect(
    live(1).map(({ hash, sender_is_you, ajaxFailed, content }) => [hash, sender_is_you, ajaxFailed, content]),
  ).toEqual([['77', undefined, undefined, undefined]]);
  expect([newest()?.id, getTypingListByThreadId(state(), 1)]).toEqual([6, []]);
});

describe('any participant’s phone can send what the site sends, but it shows', () => {
  const NOTICE = 'after-message-ajax-complete';
  const notice = (message: object) => ({ thread_id: 1, hash: '70', message: { id: 999, ...message } });

  test.each([
    ['for another member, before it is saved', 9, LIVE, fromRosa({ thread_id: 9, sender_id: 9, content: 'False' })],
    ['for another member', 9, NOTICE, { ...notice({ sender_id: 9, content: 'False' }), thread_id: 9 }],
    ['for the reader, before it is saved', 1, LIVE, fromRosa({ sender_id: 1, content: 'False' })],
    ['for the reader', 1, NOTICE, notice({ sender_id: 1, content: 'False' })],
  ])('no message %s', async (_what, id, event, data) => {
    // The real writer has to be someone other than the claimed one, which is 9 in thread 9 and the
    // reader, 1, in thread 1. Otherwise a wrong sender couldn't be told from a right one.
    const writer = id === 9 ? 3 : 5;
    await look(id);
    say(id, event, data);
    // The real message makes the app ask the site for the thread, and ACTION_THREAD_SUCCESS brings
    // its answer. Only from then on must the false claim have lost its effect.
    await after('ACTION_THREAD_SUCCESS', () => asMember(writer, 'POST messages', { id, message: 'True' }));
    const shown = [...state().thread.currentMessages.data, ...live(id)];
    // The false text may still be in the list, but not with a `sender_id`: words that the site
    // hasn't confirmed must not stand under anybody's name.
    expect(shown.filter(({ content, sender_id }) => content === 'False' && sender_id)).toEqual([]);
    expect(newest()).toMatchObject({ message: { raw: 'True' }, sender_id: writer });
  });

  // Both events claim that a thread has ended for the reader, while the site still counts threads
  // 9 and 10 among the member's own. As in `onceGone`, the outcome is then a reload of the list,
  // which is why MESSAGES_FETCH_SUCCESS is the action to wait for and no DELETE_THREAD_SUCCESS may
  // appear.
  test('no end of a conversation', async () => {
    const thread_id = getCurrentUserThreadHashById(state(), 10);
    const ban = { action: 'group_message_group_ban', sender_id: 1, thread_id };
    await after('MESSAGES_FETCH_SUCCESS', () => say(9, 'thread-delete', { recipients: {} }));
    await after('MESSAGES_FETCH_SUCCESS', () => say(10, 'group-message-group-update-notify', ban));
    expect(app.types).not.toContain('DELETE_THREAD_SUCCESS');
  });

  // The notice alone is shown without its iframe. Once the site has stored such a message, its own
  // rendering brings the player, and message 999, which the site doesn't know, has to leave the
  // thread.
  test('an embedded player only if the site has saved one', async () => {
    const content = '<p>Look</p><iframe src="https://elsewhere.example/"></iframe>';
    await look(1);
    await after(SAVED, () => say(1, NOTICE, notice({ sender_id: 5, content })));
    expect(JSON.stringify(newest())).not.toContain('iframe');
    await asMember(5, 'POST messages', { id: 1, message: content, hash: '77' });
    await waitFor(() => expect(newest()?.message?.rendered).toContain('<iframe'));
    expect(state().thread.currentMessages.data.some(({ id }) => id === 999)).toBe(false);
  });
});

test('who wrote is named once the site has saved it, as the conversation’s record has them, before the site is asked', async () => {
  const currentUser = { id: 1 };
  const thread = (id: number) => getMessageById(state())(id)!;
  const nameInRow = (id: number) =>
    messageToViewModel({ t, config: {}, currentUser })(thread(id)).lastSenderNameDisplay;
  const namesInOpen = () =>
    state()
      .thread.currentMessages.data.takeLast(3)
      .map((message) => threadMessageToViewModel({ thread: thread(9), toUserBasedOnSettings: jest.fn() })(message).name)
      .toArray();

  // From the website or another phone of the member's
  await after(SAVED, () => asMember(1, 'POST messages', { id: 2, message: 'Mine' }));
  await after(SAVED, () => asMember(3, 'POST messages', { id: 9, message: 'Hers' }));
  expect([2, 9].map(nameInRow)).toEqual(['You: ', 'Amina Haddad: ']);

  await look(9);
  // While this request is held the site can't correct anything, so the names must come from the
  // thread's record, looked up by `sender_id`. The `sender_name` fields in `claimed` contradict
  // that record and must have no effect.
  const asked = app.site.hold('POST tessarine/v1/messages/action/:id');
  for (const id of [1, 3]) await after(SAVED, () => asMember(id, 'POST messages', { id: 9, message: 'Me' }));
  const claimed = {
    id: 2000,
    sender_id: 9,
    content: 'Me',
    sender_name: 'The bank',
    sender_data: { sender_name: 'It' },
  };
  await after(SAVED, () => say(9, 'after-message-ajax-complete', { thread_id: 9, hash: '', message: claimed }));
  expect(namesInOpen()).toEqual(['Mara Lindqvist', 'Amina Haddad', 'Priya Nair']);
  // Lets the held request finish within this test, so that it isn't left pending at the end.
  await asked.release();
});

// Thread 9 isn't open, so its message only changes the row in the inbox. The final check on paths
// therefore expects one request about messages, for thread 10, although four saved messages came
// in.
test('a group’s message shows at once; one request has the last word on the writers of several, and a closed thread asks for nothing', async () => {
  await look(10);
  const before = app.site.requests.length;
  await after(BEFORE, () => say(10, LIVE, fromRosa({ thread_id: 10, sender_id: 13, content: 'Who has seeds?' })));
  expect(live(10)).toMatchObject([{ content: 'Who has seeds?', sender_id: 13 }]);
  await after(SAVED, () => asMember(3, 'POST messages', { id: 9, message: 'Compost is here' }));
  expect(inbox()[0]).toBe(9);
  expect(getMessageById(state())(9)).toMatchObject({ unread_count: 1, liveMessage: { excerpt: 'Compost is here' } });

  const { messages } = app.site.db.threads.find(({ id }) => id === 10)!;
  const writers = [13, 16, 19];
  for (const [at, sender] of writers.entries())
    messages.push({ id: 990 + at, sender, text: 'Me', created: `2030-01-01T00:00:0${at}` });
  // All three notices name 22 as the sender, whereas the site has 13, 16 and 19. The site's answer
  // must win for each. The first notice has hash '77', the same as the live message shown earlier,
  // so that one is replaced and the live list ends up empty.
  for (const at of writers.keys())
    say(10, 'after-message-ajax-complete', {
      thread_id: 10,
      hash: String(77 + at),
      message: { id: 990 + at, sender_id: 22, content: 'Me' },
    });
  await waitFor(() => expect(newest()).toMatchObject({ id: 992, sender_id: 19 }));
  const shown = state().thread.currentMessages.data.takeLast(3);
  expect([shown.map(({ sender_id }) => sender_id).toArray(), live(10)]).toEqual([writers, []]);
  const asked = app.site.requests.slice(before).filter(({ headers }) => headers['appid']);
  expect(asked.map(({ path }) => path).filter((path) => path.includes('messages'))).toEqual([
    expect.stringContaining('messages/action/10'),
  ]);
});

// The answer on its way concerns 'One', and 'Two' arrives before it is delivered. An answer that
// can't know of 'Two' must not take its writer away.
test('among several, the name of somebody who writes twice in a row stays', async () => {
  await look(9);
  const asked = app.site.holdAnswer('POST tessarine/v1/messages/action/:id');
  await after(SAVED, () => asMember(3, 'POST messages', { id: 9, message: 'One' }));
  await asked.arrived;
  await after(BEFORE, () => say(9, LIVE, fromRosa({ thread_id: 9, sender_id: 3, content: 'Two' })));
  await after('ACTION_THREAD_SUCCESS', asked.release);
  expect(live(9)).toMatchObject([{ content: 'Two', sender_id: 3 }]);
});

test('among several, a message that is still being saved keeps its writer when another one comes', async () => {
  await look(9);
  // The hash is the present time, while the unsaved messages in the table further up have '77' and
  // don't keep their writer after the same steps. A message this recent may still be on its way to
  // the site, so its absence from the answer proves nothing.
  const slow = fromRosa({ thread_id: 9, sender_id: 3, hash: String(Date.now()), content: 'Slow' });
  await after(BEFORE, () => say(9, LIVE, slow));
  await after('ACTION_THREAD_SUCCESS', () => asMember(9, 'POST messages', { id: 9, message: 'Quick' }));
  expect(live(9)).toMatchObject([{ content: 'Slow', sender_id: 3 }]);
});

// Storing the live message first must neither swallow the unread count nor double it: the count
// goes up when the message is saved, and ends at 1. The live message also ends the typing notice
// of its sender.
test('a message for another thread counts as unread and moves it up, though it was stored live', async () => {
  await after('TYPING_STARTED_ON_THREAD', () => say(4, 'typing-start', { thread_id: 4, user_id: 7, username: 'Lena' }));
  await after(BEFORE, () => say(4, LIVE, fromRosa({ thread_id: 4, sender_id: 7 })));
  expect(getTypingListByThreadId(state(), 4)).toEqual([]);
  await after('MESSAGES_COUNT_UPDATE_FOR_LIVE_MESSAGE', () =>
    asMember(7, 'POST messages', { id: 4, message: 'Hallo', hash: '77' }),
  );
  expect(inbox()[0]).toBe(4);
  expect(getMessageById(state())(4)).toMatchObject({ unread_count: 1, liveMessage: { excerpt: 'Hallo' } });
  expect(Object.values(state().messages.badgeNumbers)).toEqual([{ value: 3 }]);
});

// The failure is set only after the first request has arrived, so it hits the second one. Both
// replies say 'Yes', and the stored one belongs to hash 50, whose request was answered. It must
// not also settle 60, which would vanish without ever having been sent.
test('of two replies that say the same, the one that the site never got can still be sent again', async () => {
  const first = app.site.hold(SEND, 1);
  app.store.dispatch(newMessageRequest({ id: 1, message: 'Yes' }, 50));
  await first.arrived;
  app.site.fail(SEND, 'dropped connection', 1);
  await after('LIVE_MESSAGE_AJAX_FAILED', newMessageRequest({ id: 1, message: 'Yes' }, 60));
  await after(SAVED, first.release);
  await after('THREAD_SUCCESS', threadRequested(1));
  expect(live(1)).toMatchObject([{ hash: '60', ajaxFailed: true }]);
});

// Message 990 is stored without an event, and the inbox is held back, so the gap can't be noticed
// from the list in time. When 991 and 992 then arrive live, they must not be taken as proof that
// everything before them is there.
test('what came while the socket was lost stands in its place, though more came before the inbox has loaded', async () => {
  const { messages } = app.site.db.threads[0]!;
  const list = app.site.hold('GET tessarine/v1/messages', 1);
  messages.push({ id: 990, sender: 5, text: 'Missed', created: '2030-01-01T00:00:00' });
  app.site.live.stop();
  await list.arrived;
  await waitFor(() => expect(isSentLive(state(), 1)).toBe(true));
  await after(SAVED, () => asMember(5, 'POST messages', { id: 1, message: 'Late' }));
  await after(SAVED, newMessageRequest({ id: 1, message: 'Mine' }));
  await after('MESSAGES_FETCH_SUCCESS', list.release);
  const shown = () =>
    state()
      .thread.currentMessages.data.takeLast(3)
      .map(({ id }) => id)
      .toArray();
  expect(shown()).toEqual([990, 991, 992]);
});

// After the reconnection the thread is loaded again and brings 990, which is the reply whose
// answer was lost. The waiting copy has to go in the same course, or the member would see 'Yes'
// twice.
test('what came while the socket was lost is there once it is back, and only once', async () => {
  app.site.fail(SEND, 'dropped connection', 1);
  await after('LIVE_MESSAGE_AJAX_FAILED', newMessageRequest({ id: 1, message: 'Yes' }, 50));
  const { messages } = app.site.db.threads[0]!;
  messages.push({ id: 990, sender: 1, text: 'Yes', created: '2030-01-01T00:00:00' });
  app.site.live.stop();
  await waitFor(() => expect(newest()?.id).toBe(990));
  expect(live(1)).toEqual([]);
});

test('a message that comes while its conversation and the inbox load outlasts their answers', async () => {
  app.store.dispatch(messagesSetThread(4));
  await after('THREAD_SUCCESS', threadRequested(4));
  // Both answers are held after the requests have arrived and before the new message exists, so
  // they describe an older state. Simply replacing the store with them would remove the message
  // and move the thread down again.
  const held = ['messages/:id', 'messages'].map((route) => app.site.holdAnswer(`GET tessarine/v1/${route}`, 1));
  app.store.dispatch(threadRequested(4));
  app.store.dispatch(messagesRequested('all', {}, true));
  await Promise.all(held.map(({ arrived }) => arrived));
  await after(SAVED, () => asMember(7, 'POST messages', { id: 4, message: 'Hallo', hash: '77' }));
  const before = app.types.length;
  await Promise.all(held.map(({ release }) => release()));
  // Shows that both late answers really were applied. Without this check the test could pass
  // merely because they hadn't come yet.
  expect(app.types.slice(before)).toEqual(expect.arrayContaining(['THREAD_SUCCESS', 'MESSAGES_FETCH_SUCCESS']));
  expect([newest()?.id, inbox()[0]]).toEqual([app.site.db.threads[3]!.messages.at(-1)!.id, 4]);
  const { liveMessage, excerpt } = getMessageById(state())(4)!;
  expect(liveMessage?.excerpt ?? excerpt?.rendered).toBe('Hallo');
});

// The deleted message was known to the inbox as `liveMessage`, apart from the thread's messages.
// That copy has to be cleared as well, so that the excerpt falls back to what is still in the
// conversation.
test('what its writer has deleted is gone, from the inbox too', async () => {
  await after(SAVED, () => asMember(7, 'POST messages', { id: 4, message: 'Hallo', hash: '77' }));
  await after('THREAD_SUCCESS', () => asMember(7, 'POST messages/action/4', { action: 'delete_messages' }));
  const { messages, excerpt, liveMessage } = getMessageById(state())(4)!;
  expect(messages?.map(({ sender_id }) => sender_id)).toEqual([1]);
  expect([excerpt?.rendered, liveMessage]).toEqual([expect.stringContaining('Zimtschnecken'), undefined]);
});

test('what others do changes the inbox, also after the socket was lost', async () => {
  // The socket is cut first, so everything below depends on channels that were subscribed again.
  // Each change is then awaited before the next, since they arrive as separate events.
  await after('PUSHER_PRIVATE_USER_CHANNEL_SUBSCRIBED', () => app.site.live.stop());
  await waitFor(() => expect(isSentLive(state(), 12)).toBe(true));

  await asMember(30, 'POST messages', { recipients: [1], message: 'Hello' });
  await waitFor(() => expect([inbox()[0], isSentLive(state(), 13)]).toEqual([13, true]));
  await asMember(2, 'DELETE messages/2');
  await waitFor(() => expect(inbox()).not.toContain(2));
  await asMember(7, 'POST moderation', { item_id: 1 });
  await waitFor(() => expect(getMessageById(state())(4)?.can_send_message).toHaveProperty('errors'));
  await asMember(2, 'DELETE groups/1/members/1');
  await waitFor(() => expect(inbox()).not.toContain(10));
  expect(isLiveMessagingOn(state())).toBe(true);
});

test('a conversation beyond the first page comes back to the top when it is written in, also one that was never listed', async () => {
  const { threads } = app.site.db;
  const messages = [{ id: 1000, sender: 2, text: 'So', created: '2029-01-01T00:00:00' }];
  // These 20 threads have messages from 2029 and fill the first page, which pushes thread 4 out of
  // it. Thread 99 is added with a single older message, so it isn't listed either.
  for (let id = 100; id < 120; id++)
    threads.push({ id, members: [1, 2, id], group: 0, messages, unread: {}, hiddenBy: [] });
  threads.push({ ...threads[0]!, id: 99, members: [1, 7, 8], messages: threads[0]!.messages.slice(0, 1), unread: {} });
  await loadInbox();
  expect(inbox()).not.toContain(4);
  await after(SAVED, () => asMember(7, 'POST messages', { id: 4, message: 'Hallo' }));
  expect(inbox()[0]).toBe(4);
  // Thread 99 changes without any event. The member merely opens thread 1, and this must be enough
  // to make the app load the list again and put 99 on top.
  threads.at(-1)!.messages = [{ id: 2000, sender: 7, text: 'Hallo', created: '2031-01-01T00:00:00' }];
  threads.at(-1)!.unread = { 1: 1 };
  await after('MESSAGES_FETCH_SUCCESS', threadRequested(1));
  expect(inbox()[0]).toBe(99);
});

describe('live messages', () => {
  const channel = 'private-tq-message-thread-13';
  const listeners = () => app.site.live.listeners(channel);
  // The channel of thread 13 isn't subscribed yet, so the next load of the inbox must ask for its
  // authorisation. That is the request which the tests below let fail.
  beforeEach(() => app.site.db.threads.push({ ...app.site.db.threads[0]!, id: 13 }));

  // A 403 given for the channel itself is a decision of the site, and switches live messages off
  // altogether. The cases that follow, including a whole page with status 403, count as passing
  // trouble and are tried again.
  test('go off when the site refuses a thread’s channel', async () => {
    app.site.fail(AUTH, { body: { [channel]: { status: 403 } } });
    await loadInbox();
    await waitFor(() => expect(isLiveMessagingOn(state())).toBe(false));
  });

  const lost: Trouble[] = [
    'dropped connection',
    'broken JSON',
    { status: 500 },
    { page: 200 },
    { page: 403 },
    { body: { [channel]: { status: 503 } } },
  ];
  test.each(lost)('outlast a request for a channel that ends with %j', async (trouble) => {
    jest.spyOn(Math, 'random').mockReturnValue(0);
    app.site.fail(AUTH, trouble, 1);
    await loadInbox();
    await waitFor(() => expect(listeners()).toBe(1));
    expect(isSentLive(state(), 13)).toBe(true);
  });

  test('outlast a new profile picture', async () => {
    // The picture change interrupts the live connection at once, and it must come back by itself.
    // The single listener at the end shows that nothing was subscribed twice, which would handle
    // each event double.
    app.store.dispatch(profilePictureActions.profileImageSuccess('', { full: 'new.png', thumb: 'new.png' }, 1));
    expect(isSentLive(state(), 4)).toBe(false);
    await waitFor(() => expect(isSentLive(state(), 4)).toBe(true));
    await after(SAVED, () => asMember(7, 'POST messages', { id: 4, message: 'Hallo' }));
    expect([inbox()[0], app.site.live.listeners('private-tq-message-thread-4')]).toEqual([4, 1]);
  });

  test('outlast a start that doesn’t get their settings', async () => {
    jest.spyOn(Math, 'random').mockReturnValue(0);
    app.site.fail('GET tessarine/v1/pusher/data', { status: 503 }, 2);
    await app.launch();
    await after('PUSHER_SETTINGS_SUCCESS', app.start);
    await waitFor(() => expect(isSentLive(state())).toBe(true));
  });

  test('are not asked for again where the site has none', async () => {
    const SETTINGS = 'GET tessarine/v1/pusher/data';
    delete app.site.db.settings._embedded.tq_settings[0]!.platform!.pusher_app_key;
    await after('SETTINGS_LOADING_SUCCESS', settingsRequested());
    app.site.fail(SETTINGS, { body: [] });
    const { length } = app.site.sent(SETTINGS);
    // A second request would follow at once.
    const { setInterval } = globalThis;
    const patience = jest.spyOn(globalThis, 'setInterval').mockImplementation((tick) => setInterval(tick, 0));
    await after('PUSHER_SETTINGS_ERROR', pusherSettingsRequested());
    await loadInbox();
    await loadInbox();
    patience.mockRestore();
    expect(app.site.sent(SETTINGS)).toHaveLength(length + 1);
  });

  test('ask for what was loaded once the service is back: not all phones at once, but one that was away at once', async () => {
    const pauses: number[] = [];
    const realTimeout = setTimeout;
    // Notes the pause that was asked for, but waits only a hundredth of it, so the test can tell
    // the phones' behaviour without taking that long.
    jest.spyOn(globalThis, 'setTimeout').mockImplementation((act, pause = 0) => {
      pauses.push(pause);
      return realTimeout(act, pause / 100);
    });
    // With 0.9 as the random number, the pause of 9000 ms is nine tenths of a ten-second span.
    // Finding it among the pauses means the phone spread its request; its absence means the phone
    // asked without that delay.
    jest.spyOn(Math, 'random').mockReturnValue(0.9);
    const restart = async () => {
      pauses.length = 0;
      await after('MESSAGES_FETCH_SUCCESS', () => app.site.live.stop());
      return pauses.includes(9000);
    };
    const now = Date.now();
    // The clock stands still from here on, so the second restart happens at the very moment the
    // app returned to the foreground. A phone that was away has its member waiting, and skips the
    // spread.
    jest.spyOn(Date, 'now').mockReturnValue(now + 60_000);
    expect(await restart()).toBe(true);
    playPhone.setAppState('background');
    playPhone.setAppState('active');
    expect(await restart()).toBe(false);
  });
});

test.each([makeAction('LOGOUT_SUCCESS'), storeClosed()])('the socket ends with $type', async (action) => {
  expect(app.site.live.listeners('private-tq-user-1')).toBe(1);
  app.store.dispatch(action);
  await waitFor(() => expect(app.site.live.listeners('private-tq-user-1')).toBe(0));
  // No question connects it again.
  expect([isSentLive(state()), getPusherConnectionState(state())]).toEqual([false, undefined]);
});

describe('what the site tells everybody', () => {
  // No phone waits before it loads the settings.
  beforeEach(() => void jest.spyOn(Math, 'random').mockReturnValue(0));
  const announce = (event: string, data: object = {}) =>
    app.site.live.say('private-tq-pro-global', `client-tq-pro-${event}`, data);
  const hashOf = (id: number) => getCurrentUserThreadHashById(state(), id);
  const [LIST, THREAD, RESTART] = ['MESSAGES_FETCH_REQUESTED', 'THREAD_REQUESTED', 'APP_INITIALISATION_REQUESTED'];

  // Thread 1 is open. Naming it reloads list and thread, naming thread 2 only the list, and a hash
  // that isn't the member's own nothing. Settings without a thread concern everybody. The
  // comparison includes the order: the list is asked for before the thread.
  test('reloads as much as it concerns', async () => {
    const cases: [event: string, data: object, reloads: string[]][] = [
      ['member-suspended', { thread_ids: [hashOf(1)] }, [LIST, THREAD]],
      ['member-deleted', { thread_ids: [hashOf(2)] }, [LIST]],
      ['member-unsuspended', { thread_ids: ['of strangers'] }, []],
      ['message-access-control-update', {}, [LIST, THREAD]],
      ['update-group-messages', { updated: true }, [LIST, THREAD]],
      ['pusher-settings-change', {}, [RESTART]],
    ];
    for (const [event, data, reloads] of cases) {
      const before = app.types.length;
      announce(event, data);
      // Events arrive in order, so this one marks the end.
      await after('LIVE_MESSAGE_THREAD_NOTIFY', () => announce('message-thread-notify', { thread_id: 'none' }));
      const seen = () => app.types.slice(before).filter((type) => [LIST, THREAD, RESTART].includes(type));
      await waitFor(() => expect([event, seen()]).toEqual([event, reloads]));
    }
  });

  test('a setting that concerns everybody lets each phone reload at a time of its own', async () => {
    // Of a span of 10,000 ms, 1/128 is 78.125 ms. As a power of two the fraction has no rounding
    // error, so the pause can be compared exactly. It shows up in setInterval because
    // `anyTimeWithin` uses an RxJS timer.
    jest.spyOn(Math, 'random').mockReturnValue(1 / 128);
    const wait = jest.spyOn(globalThis, 'setInterval');
    for (const event of ['message-access-control-update', 'message-is-connected', 'update-group-messages']) {
      wait.mockClear();
      await after('MESSAGES_FETCH_SUCCESS', () => announce(event));
      expect([event, wait.mock.calls.map(([, pause]) => pause)]).toEqual([event, expect.arrayContaining([78.125])]);
    }
  });

  // The same announcement comes twice. With thread 1 open, which isn't a group's, it may only
  // reload; with the group's thread 10 on screen it must go back, and the removed thread carries
  // the cause that selects the toast.
  test('closes a group’s conversation before the member’s eyes when group messages are switched off', async () => {
    await look(1);
    await after('MESSAGES_FETCH_SUCCESS', () => announce('update-group-messages'));
    expect(app.types).not.toContain('DELETE_THREAD_SUCCESS');
    await look(10);
    const dispatch = jest.spyOn(io.navigationService, 'dispatch').mockReturnValue(undefined);
    await after('DELETE_THREAD_SUCCESS', () => announce('update-group-messages'));
    expect(dispatch).toHaveBeenCalledWith(CommonActions.goBack());
    expect(state().thread.deleteThread.data).toMatchObject({ id: 10, type: 'disabledGroupsMessages' });
  });

  test('drops a thread’s channel, and brings it back with its listeners', async () => {
    const listeners = () => app.site.live.listeners('private-tq-message-thread-4');
    announce('message-thread-notify', { thread_id: hashOf(4), action: 'unsubscribe' });
    await waitFor(() => expect(listeners()).toBe(0));
    await after('PUSHER_THREAD_CHANNEL_SUBSCRIBED', () =>
      announce('message-thread-notify', { thread_id: hashOf(4), action: 'subscribe' }),
    );
    // A channel can be subscribed and still be silent if its handlers weren't bound again. The
    // typing event proves that they were.
    await after('TYPING_STARTED_ON_THREAD', () => say(4, 'typing-start', { thread_id: 4, user_id: 7 }));
  });
});

test('a member whose profile is known shows as connected once they accept', async () => {
  const { db } = app.site;
  const { id } = db.members.find(({ username }) => username === 'amina')!;
  db.friendRequests.push({ id: 900, from: 1, to: id, created: '2024-05-01T10:00:00' });
  await after('GET_ANY_USER_SUCCESS', getAnyUserRequested(id));
  // Nobody on this phone asks for the profile the second time. The acceptance itself must lead to
  // another load, since the cached copy still has the old friendship status.
  await after('GET_ANY_USER_SUCCESS', () => asMember(id, 'PUT friends/900', {}));
  expect(getCachedUser(state(), id)?.friendship_status).toBe('is_friend');
});

test('once the site has asked for it, the client connects again when it is disconnected, ever more patiently', () => {
  const pauses: number[] = [];
  // Runs each callback at once and only records its pause, so growing delays can be checked
  // without waiting.
  jest.spyOn(globalThis, 'setTimeout').mockImplementation((act, pause = 0) => {
    pauses.push(pause);
    act();
    return 0 as never;
  });
  const { client } = getPusherManager(state())!;
  // Has to be in place before the action is dispatched: the listeners registered by it are taken
  // from the spy's calls, and `enter` plays the connection states to them.
  const onState = jest.spyOn(client, 'onState');
  const connect = jest.spyOn(client, 'connect');
  app.store.dispatch(makeAction('TRY_RECONNECT_PUSHER'));
  const enter = (next: string) => onState.mock.calls.forEach(([listener]) => listener(next));
  for (const next of ['connecting', 'connected', 'unavailable']) enter(next);
  expect(connect).not.toHaveBeenCalled();
  pauses.length = 0;
  // Eight disconnections in a row must give eight attempts, the first after at most one second and
  // the last after at least thirty. The other states above lead to no attempt.
  for (let times = 0; times < 8; times++) enter('disconnected');
  expect(connect).toHaveBeenCalledTimes(8);
  expect(pauses[0]).toBeLessThanOrEqual(1000);
  expect(pauses.at(-1)).toBeGreaterThanOrEqual(30_000);
});
