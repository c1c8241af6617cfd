/*
 * Plays a member who uses the messaging screens, against a site whose records and answers the
 * tests control. A test opens a conversation, types, presses or dispatches, and then checks what
 * is drawn, what the store holds or what the site was sent. Answers can be held back or made to
 * fail, which fixes the order in which sending, loading and navigation meet. Changes to
 * `app.site.db` stand for what happens elsewhere, and the app learns of them only by a later
 * answer.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { press, pressButton, setUpScreens } from '@/activity/testing';
import { getUserRequested } from '@/members/users/actions';
import { blockingActions } from '@/members/blocking/actions';
import { getNavigationService, openConversation } from '@/navigation';
import { lookUpLink } from '@/navigation/links/siteLinks';
import { select } from '@/platform/os';
import { playPhone } from '@/platform/testing';
import { makeAction } from '@/store/action';
import { ago } from '../../site/data/time';
import { messagesRequested, newMessageRequest, threadRequested } from './actions';
import {
  threadLiveMessageAfterAjaxReceived,
  threadLiveMessageAjaxFailed,
  threadLiveMessageReceived,
  threadMessageTypingStarted,
} from './realtime/actions';
import { getNewestId } from './selectors';

const { app, open, start, routeName } = setUpScreens();

/**
 * The member's own record is awaited before the conversation opens. The messages are not, so a
 * caller that needs them waits for a text of the thread or for THREAD_SUCCESS.
 */
async function openThread(id: number) {
  await start();
  app.store.dispatch(getUserRequested(1));
  await waitFor(() => expect(app.store.getState().user.userObject?.name).toBeDefined());
  await open('MessagesCreatePostScreen', { threadId: id });
}

test('a reply that fails stays in the editor; a live message is drawn without its frames', async () => {
  await openThread(2);
  const editor = await screen.findByPlaceholderText('Write a message...');
  await fireEvent.changeText(editor, 'Still there');
  app.site.fail('POST tessarine/v1/messages', { status: 500, message: 'Not now.' }, 1);
  await pressButton('Send');
  await screen.findByText('Not now.');
  expect(editor.props.value).toContain('Still there');

  const content = '<p>Look</p><iframe src="https://elsewhere.example/"></iframe>';
  await act(async () => app.store.dispatch(threadLiveMessageReceived(2, { id: 5, hash: '5', sender_id: 2, content })));
  await screen.findByText('Look');
  // The search covers the `source` of every element, not just visible text. `JSON.stringify` gives
  // undefined for an element without one, hence the `?.`.
  expect(screen.container.queryAll(({ props }) => JSON.stringify(props.source)?.includes('elsewhere'))).toEqual([]);
});

test('what the site hasn’t got stays above what was written later when its conversation is loaded again', async () => {
  await openThread(2);
  await screen.findByText('That one is a feature.');
  // The site never had this message: it exists only as a live one marked as failed, so loading the
  // thread again can't bring it back. `after` holds the id that was newest when it was written,
  // and so its place: behind that message, but before 990.
  const unsent = { id: 50, hash: '50', sender_id: 1, content: 'Undelivered', sender_is_you: true, ajaxFailed: true };
  const after = getNewestId(app.store.getState());
  await act(async () => app.store.dispatch(threadLiveMessageReceived(2, { ...unsent, after })));
  const { messages } = app.site.db.threads.find(({ id }) => id === 2)!;
  messages.push({ id: 990, sender: 1, text: 'Written later', created: ago({ minutes: 1 }) });
  await act(async () => app.store.dispatch(threadRequested(2)));
  await screen.findByText('Written later');
  // The list is drawn upside down.
  const shown = within(screen.getByTestId('messages')).getAllByText(/^(Written later|Undelivered|That one.*)$/);
  // Read from the end, this is the order on the screen: the old message, the undelivered one below
  // it, and the later one at the bottom.
  expect(shown.map(({ props }) => props.children)).toEqual(['Written later', 'Undelivered', 'That one is a feature.']);
});

test('a screen reader goes through a conversation from old to new, each day’s name before its messages', async () => {
  jest.spyOn(AccessibilityInfo, 'isScreenReaderEnabled').mockResolvedValue(true);
  // Shortly after midnight, older ones are yesterday's.
  for (const message of app.site.db.threads.find(({ id }) => id === 2)!.messages) message.created = ago({});
  await openThread(2);
  await screen.findByText('That one is a feature.');
  const said = ['Today', /^Thank you/, /^Happy to/, 'That one is a feature.'];
  const texts = () =>
    within(screen.getByTestId('messages'))
      .getAllByText(/./)
      .map(({ props }) => String(props.children));
  // An index is the place of the first matching text in the tree, or -1 while it isn't drawn.
  // Android's places rise in reading order. On iOS the newest message comes first, so the three
  // messages stand at 9, 5 and 2 from old to new, while the day at 6 still precedes the oldest
  // message at 9.
  const places = () => said.map((words) => texts().findIndex((text) => text.match(words)));
  // iPhones go by what is seen, and draw the list upside down.
  const inOrder = select({ android: [0, 3, 6, 9], ios: [6, 9, 5, 2] });
  await waitFor(() => expect(places()).toEqual(inOrder));
  // It is a mock already, which keeps what it was told.
  jest.spyOn(AccessibilityInfo, 'isScreenReaderEnabled').mockResolvedValue(false);
});

test('a screen reader hears once what happens in the open conversation: typing, messages and failures', async () => {
  // Spying again on a method that is already mocked gives the same mock, so calls from earlier
  // tests have to be cleared before counting.
  const announce = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions').mockClear();
  const heard = () => announce.mock.calls.map(([text]) => text);
  await openThread(2);
  await waitFor(() => expect(app.types).toContain('THREAD_SUCCESS'));
  await fireEvent.changeText(await screen.findByPlaceholderText('Write a message...'), 'Mine');
  await pressButton('Send');
  await waitFor(() => expect(app.types).toContain('MESSAGE_NEW_SUCCESS'));

  // Until the site has given the message its id, the time serves as both id and hash. The second
  // action carries the same hash with the real id 900, which is how the two are known to be one
  // message.
  const hash = Date.now();
  const live = { id: hash, hash: String(hash), sender_id: 2, content: '<p>Tea &amp; cake?</p>' };
  await act(async () => app.store.dispatch(threadLiveMessageReceived(2, live)));
  const message = { id: 900, sender_id: 2, content: live.content };
  await act(async () =>
    app.store.dispatch(threadLiveMessageAfterAjaxReceived(2, { thread_id: 2, hash: live.hash, message })),
  );
  // The message arrived twice but is heard once. Its tags are gone and `&amp;` is read as a plain
  // ampersand. The member's own message is heard as "Sent", not by its content.
  expect(heard()).toEqual(['Sent', 'Jonas Weber: Tea & cake?']);

  const own = { id: 77, hash: '77', sender_id: 1, sender_is_you: true, content: 'Lost' };
  await act(async () => app.store.dispatch(threadLiveMessageReceived(2, own)));
  await act(async () => app.store.dispatch(threadLiveMessageAjaxFailed(2, '77', { sender_is_you: true })));
  // The first two announcements are skipped. The member's own live message made none when it
  // arrived, so only its failure is new.
  expect(heard().slice(2)).toEqual(['Not delivered']);
  // Its row is drawn anew, as after scrolling.
  await act(async () => getNavigationService().dispatch({ type: 'GO_BACK' }));
  await open('MessagesCreatePostScreen', { threadId: 2 });
  await screen.findByText('Not delivered');
  await act(async () => app.store.dispatch(threadMessageTypingStarted(2, { id: 2, name: 'Jonas' }, false, Date.now())));
  // Reopening the thread drew the failed row again. Had that been announced, a second "Not
  // delivered" would stand before the typing notice here.
  await waitFor(() => expect(heard().slice(3)).toEqual(['Jonas is typing...']));
});

test('the banner of a thread that needs a connection asks for one', async () => {
  // This has to be in place before `openThread` starts the app.
  app.site.db.settings._embedded.tq_settings[0]!.platform['bp-force-friendship-to-message'] = true;
  await openThread(4);
  await press('Send Connection Request');
  await screen.findByText('Request Sent');
  // Asking for a connection is not yet having one, so there is still no editor.
  expect(screen.queryByPlaceholderText('Write a message...')).toBeNull();
});

test('a send that waits in another conversation neither blocks this one nor empties its editor', async () => {
  await openThread(2);
  const editor = await screen.findByPlaceholderText('Write a message...');
  // A hold with 1 takes a single request. The earlier message must have arrived before the second
  // hold is set up, so that each hold gets the send it is meant for.
  const earlier = app.site.hold('POST tessarine/v1/messages', 1);
  await act(async () => app.store.dispatch(newMessageRequest({ id: 1, message: 'Earlier' }, 50)));
  await earlier.arrived;
  const own = app.site.hold('POST tessarine/v1/messages', 1);
  await fireEvent.changeText(editor, 'Mine');
  await pressButton('Send');
  await own.arrived;
  await earlier.release();
  // Only the earlier message has been answered at this point, so this success belongs to the other
  // conversation and must leave "Mine" alone.
  await waitFor(() => expect(app.types).toContain('MESSAGE_NEW_SUCCESS'));
  expect(editor.props.value).toContain('Mine');
  await own.release();
  await waitFor(() => expect(editor.props.value).not.toContain('Mine'));
});

test('what is written while a message is being sent stays in the editor', async () => {
  await openThread(2);
  const editor = await screen.findByPlaceholderText('Write a message...');
  const sending = app.site.hold('POST tessarine/v1/messages', 1);
  await fireEvent.changeText(editor, 'Hello');
  await pressButton('Send');
  await sending.arrived;
  // The text now differs from what was sent. Emptying the editor on success without regard to that
  // would lose the addition.
  await fireEvent.changeText(editor, 'Hello, and one thing more');
  await sending.release();
  // A string has to match the whole text of an element, so this finds the sent message and not the
  // longer text in the editor.
  await screen.findByText('Hello');
  expect(editor.props.value).toContain('one thing more');
});

test('a conversation that stays open overnight tells the days anew', async () => {
  const { messages } = app.site.db.threads.find(({ id }) => id === 2)!;
  // One minute old, so that the newest message falls under "Today" when the thread is first drawn.
  messages.at(-1)!.created = ago({ minutes: 1 });
  await openThread(2);
  await screen.findByText('Today');
  // The argument is worked out before the mock takes effect, so the clock stands still exactly
  // 86,400,000 ms, one day, ahead. Leaving the app and coming back then gives the screen its
  // occasion to name the days again.
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 24 * 3_600_000);
  await act(async () => playPhone.setAppState('background'));
  await act(async () => playPhone.setAppState('active'));
  await screen.findByText('Yesterday');
  expect(screen.queryByText('Today')).toBeNull();
  // Later tests need the real clock.
  jest.restoreAllMocks();
});

/** As a member does: by its row in the inbox. */
const pressThread = async (id: number) =>
  fireEvent.press(
    within(await screen.findByTestId(`thread-${id}`))
      .getAllByRole('button')
      .at(-1)!,
  );
/**
 * Gives null at once when there is no editor, so it can be used to wait for one to disappear,
 * which a `findBy` query can't.
 */
const composer = () => screen.queryByPlaceholderText('Write a message...');
/**
 * Going back takes a while to finish. Without the wait, the next search for an editor could find
 * the one on the closing screen.
 */
const leaveThread = async () => {
  await act(async () => getNavigationService().dispatch({ type: 'GO_BACK' }));
  await waitFor(() => expect(composer()).toBeNull());
};

test('a screen reader finds what lies behind a row in the menu of the row itself', async () => {
  await start();
  await open('MessagesScreen', {});
  // The row has to be the only button in it: a screen reader would stop at any further one, such
  // as those that a swipe uncovers.
  const [row, ...others] = within(await screen.findByTestId('thread-2')).getAllByRole('button');
  expect(others).toEqual([]);
  // The system reports a chosen accessibility action by its name in `nativeEvent`, which is
  // imitated here. The names sent below are the same words as the labels.
  const choose = (actionName: string) => fireEvent(row!, 'accessibilityAction', { nativeEvent: { actionName } });
  expect(row!.props.accessibilityActions.map(({ label }: { label: string }) => label)).toEqual(['More', 'Archive']);
  await choose('More');
  await screen.findByText('Mark as unread');
  await choose('Archive');
  await waitFor(() => expect(screen.queryByTestId('thread-2')).toBeNull());
});

test('what was written and not sent is there again when the conversation is next opened, and nowhere else', async () => {
  // Looks the editor up each time, because every reopened conversation has a new one.
  const written = async () => (await screen.findByPlaceholderText('Write a message...')).props.value;
  const reopen = async (id: number) => {
    await leaveThread();
    await pressThread(id);
  };
  await start();
  await open('MessagesScreen', {});
  await pressThread(2);
  await fireEvent.changeText(await screen.findByPlaceholderText('Write a message...'), 'Half a thought');
  await reopen(4);
  expect(await written()).not.toContain('Half');
  await reopen(2);
  expect(await written()).toContain('Half a thought');
  await pressButton('Send');
  await waitFor(async () => expect(await written()).not.toContain('Half'));
  // An empty field alone doesn't show that the kept draft is gone too. Opening the conversation
  // once more does.
  await reopen(2);
  expect(await written()).not.toContain('Half');
});

const SEND = 'POST tessarine/v1/messages';
const editor = () => screen.findByPlaceholderText('Write a message...');

test('each of two messages that wait is kept or forgotten by its own answer', async () => {
  await start();
  await open('MessagesScreen', {});
  // Resolves with the hold once the request has reached the site and the screen is closed, so two
  // sends can be under way and the test decides which is answered first.
  const send = async (id: number, text: string) => {
    await pressThread(id);
    await fireEvent.changeText(await editor(), text);
    const sending = app.site.hold(SEND, 1);
    await pressButton('Send');
    await sending.arrived;
    await leaveThread();
    return sending;
  };
  const refused = await send(2, 'Refused');
  const saved = await send(4, 'Saved');
  // Both requests have arrived but neither is answered. The single failure goes to whichever is
  // released first, so `refused` must be released before `saved`.
  app.site.fail(SEND, { status: 500, message: 'Not now.' }, 1);
  await act(refused.release);
  await screen.findByText('There was a problem sending your message');
  await act(saved.release);
  await pressThread(4);
  expect((await editor()).props.value).not.toContain('Saved');
  await leaveThread();
  await pressThread(2);
  expect((await editor()).props.value).toContain('Refused');
});

/** As "Message" on their profile does. */
const writeTo = (id: number, text: string) =>
  act(async () => {
    // Opens the screen for a person, not for a thread. The request that follows looks for a thread
    // with them, and its answer may come after the screen has been left.
    openConversation(getNavigationService(), { initialUsers: [{ id, text }], isNewMessage: true });
    app.store.dispatch(threadRequested(id, 'recipientId'));
  });

test('a conversation that is found late doesn’t take what is written to somebody else', async () => {
  await start();
  await open('MessagesScreen', {});
  const late = app.site.hold('GET tessarine/v1/messages/search-thread', 1);
  await writeTo(5, 'Rosa Oliveira');
  await late.arrived;
  await leaveThread();
  await writeTo(30, 'Somebody');
  // The answer for member 5 comes while the screen for member 30 is open. If it were taken as the
  // current conversation, the message below would go to the wrong person.
  await act(late.release);
  await fireEvent.changeText(await editor(), 'Hello');
  await pressButton('Send');
  await waitFor(() => expect(app.site.sent(SEND)[0]?.body).toMatchObject({ recipients: [30] }));
  // An `id` here would mean that the message was put into the thread that was found late.
  expect(app.site.sent(SEND)[0]?.body).not.toHaveProperty('id');
});

test('a first message that the site refuses after its screen was left is told of, and there again', async () => {
  await start();
  await open('MessagesScreen', {});
  await writeTo(30, 'Somebody');
  await fireEvent.changeText(await editor(), 'Hello');
  // Hold and failure meet in the same request: it arrives, waits until it is released, and is then
  // answered with 500.
  const sending = app.site.hold(SEND, 1);
  app.site.fail(SEND, { status: 500, message: 'Not now.' }, 1);
  await pressButton('Send');
  await sending.arrived;
  // The text is already on its way, so leaving by "Cancel" must not throw it away: the refusal has
  // to be able to bring it back.
  await press('Cancel');
  await waitFor(() => expect(composer()).toBeNull());
  await act(sending.release);
  await screen.findByText('There was a problem sending your message');
  await writeTo(30, 'Somebody');
  expect((await editor()).props.value).toContain('Hello');
  // The failure was good for one request, so this second one succeeds. After it the draft has to
  // be gone, also when the screen is opened anew.
  await pressButton('Send');
  await waitFor(() => expect(app.site.sent(SEND)).toHaveLength(2));
  await waitFor(async () => expect((await editor()).props.value).not.toContain('Hello'));
  await leaveThread();
  await writeTo(30, 'Somebody');
  expect((await editor()).props.value).not.toContain('Hello');
});

test('“Cancel” gives up what was begun, also while a message to somebody else is on its way', async () => {
  await start();
  await open('MessagesScreen', {});
  const elsewhere = app.site.hold(SEND, 1);
  // This send is for another conversation. That something is pending must not be mistaken for this
  // draft being sent, or "Cancel" would keep "Hello".
  await act(async () => app.store.dispatch(newMessageRequest({ id: 1, message: 'Earlier' }, 50)));
  await elsewhere.arrived;
  await writeTo(30, 'Somebody');
  await fireEvent.changeText(await editor(), 'Hello');
  await press('Cancel');
  await waitFor(() => expect(composer()).toBeNull());
  await writeTo(30, 'Somebody');
  expect((await editor()).props.value).not.toContain('Hello');
  await elsewhere.release();
});

test('a conversation opens again when its row is pressed while it is still closing', async () => {
  await start();
  await open('MessagesScreen', {});
  await pressThread(2);
  await waitFor(() => expect(composer()).not.toBeNull());
  await act(async () => getNavigationService().dispatch({ type: 'GO_BACK' }));
  // The row opens it in the next frame; the old screen goes before that.
  const frames: FrameRequestCallback[] = [];
  // `push` returns the new length, a number, which passes for the handle that
  // `requestAnimationFrame` returns.
  const hold = jest.spyOn(globalThis, 'requestAnimationFrame').mockImplementation((run) => frames.push(run));
  await pressThread(2);
  // Only the callbacks asked for during the press are kept back. Frames must run normally again
  // for the old screen to finish closing, and the collected ones are run by hand after that.
  hold.mockRestore();
  await waitFor(() => expect(composer()).toBeNull());
  await act(async () => frames.forEach((run) => run(performance.now())));
  await waitFor(() => expect(composer()).not.toBeNull());
});

test("the search for a recipient does not find every conversation by the member's own name", async () => {
  await start();
  app.store.dispatch(getUserRequested(1));
  await open('MessagesScreen', {});
  await screen.findByText('Rosa Oliveira');
  await open('MessagesCreatePostScreen', { isNewMessage: true });
  await fireEvent.changeText(await screen.findByLabelText('Recipients'), 'mar');
  await screen.findByText('Chloé Martin');
  expect(screen.getAllByText('Marta Kowalska').length).toBeGreaterThan(0);
  // The member takes part in each of their conversations, so if their own name counted, "mar"
  // would bring up this one too, though the other person's name doesn't contain it.
  expect(screen.queryByText('Kenji Mori')).toBeNull();
  // Typed without the accent, the name is still found.
  await fireEvent.changeText(screen.getByLabelText('Recipients'), 'chloe');
  await screen.findByText('Chloé Martin');
});

test('of several conversations with the same people, a new message opens only the one that was chosen', async () => {
  await start();
  app.store.dispatch(getUserRequested(1));
  const messages = [{ id: 900, sender: 1, text: 'Hello', created: new Date().toISOString() }];
  // Thread 100 is the one with member 5 alone, while 101 and 102 share the same three members.
  // Choosing member 5 has to lead to 100 and to neither of the larger ones.
  for (const [id, members] of [
    [100, [1, 5]],
    [101, [1, 2, 5]],
    [102, [1, 2, 5]],
  ] as const)
    app.site.db.threads.push({ id, members: [...members], group: 0, messages, unread: {}, hiddenBy: [] });
  app.store.dispatch(messagesRequested('all', {}, true));
  await waitFor(() => expect(app.types).toContain('MESSAGES_FETCH_SUCCESS'));
  await open('MessagesCreatePostScreen', { isNewMessage: true });
  let search = await screen.findByLabelText('Recipients');
  const currentId = () => app.store.getState().thread.currentId;

  await fireEvent.changeText(search, 'Rosa');
  await fireEvent.press((await screen.findAllByText('Rosa Oliveira'))[0]!);
  await waitFor(() => expect(currentId()).toBe(100));
  // Typing another name may mean a further recipient, so the thread is let go at once, before
  // anybody is chosen. Emptying the search brings 100 back, since the recipients haven't changed.
  await fireEvent.changeText(search, 'Ken');
  expect(currentId()).toBeNull();
  await fireEvent.changeText(search, '');
  expect(currentId()).toBe(100);

  await fireEvent.changeText(await editor(), 'Half a thought');
  await leaveThread();
  await waitFor(() => expect(currentId()).toBeNull());
  await open('MessagesCreatePostScreen', { isNewMessage: true });
  // No recipient is passed this time. The unfinished message brings its own back, and with it
  // thread 100.
  await waitFor(() => expect(currentId()).toBe(100));
  search = await screen.findByLabelText('Recipients');
  await fireEvent.changeText(search, 'Ken');
  await fireEvent.press(await screen.findByText('Kenji Mori'));
  // With a second recipient chosen, thread 100 no longer fits.
  expect(currentId()).toBeNull();
});

test('a conversation that is opened over another shows its own thread, and gives the first one back', async () => {
  await openThread(2);
  await screen.findByText('That one is a feature.');
  await act(async () => openConversation(getNavigationService(), { threadId: 4 }));
  await screen.findByText(/Kommst du/);
  await act(async () => getNavigationService().dispatch({ type: 'GO_BACK' }));
  await screen.findByText('That one is a feature.');
  // The store has one `currentId` for all open conversations, so the screen that comes to the
  // front again has to set it back from 4 to 2.
  expect(app.store.getState().thread.currentId).toBe(2);
});

test('a conversation that an old look-up of its link brings shows what has come since, also without an answer', async () => {
  await start();
  const link = `${app.site.url}/members/mara/messages/view/2/`;
  await lookUpLink(app.store, link);
  // These messages are as old as the look-up. The one pushed below is missing from them and
  // reaches the store only with the inbox.
  const { messages } = app.store.getState().urls.byUrl.get(link)!._embedded!;
  const { messages: stored } = app.site.db.threads.find(({ id }) => id === 2)!;
  stored.push({ id: 990, sender: 2, text: 'One thing more', created: '2026-12-28T00:00:00' });
  await act(async () => app.store.dispatch(messagesRequested('all', {}, true)));
  await waitFor(() => expect(app.types).toContain('MESSAGES_FETCH_SUCCESS'));
  // Given without a count, unlike the failures above. The refresh that is asked for can't supply
  // the new message, so the older copy passed to the screen must not hide what the store has.
  app.site.fail('GET tessarine/v1/messages/:id', { status: 500 });
  await open('MessagesCreatePostScreen', { threadId: 2, messages, forceRefresh: true });
  expect(await screen.findByText('One thing more')).toBeOnTheScreen();
});

test('what comes while the phone lies in a pocket counts as read once the app is in front again', async () => {
  await openThread(2);
  await editor();
  // Index 1 is thread 2. `unread` is keyed by member, so `unread[1]` is the count of the member
  // who uses the app.
  const thread = app.site.db.threads[1]!;
  thread.messages.push({ id: 990, sender: 2, text: 'Are you there?', created: '2030-01-01T00:00:00' });
  thread.unread[1] = 1;
  await act(async () => playPhone.setAppState('background'));
  const notification = { data: { component_name: 'messages' } };
  await act(async () => app.store.dispatch(makeAction('ON_RECEIVE_NOTIFICATION', { notification })));
  await screen.findByText('Are you there?');
  // The message has been loaded and drawn, but nobody is looking, so the site must not be told
  // that it was read before the app is active again.
  expect(app.site.sent('POST tessarine/v1/messages/action/:id')).toEqual([]);
  await act(async () => playPhone.setAppState('active'));
  await waitFor(() => expect(thread.unread[1]).toBe(0));
});

test.each([
  [2, 'That one is a feature.', 3],
  [8, 'They move in the wind!', 20],
])(
  'without live messages, what came into thread %i meanwhile is there once the app is in front again',
  async (id, newest, shown) => {
    const { messages } = app.site.db.threads.find((thread) => thread.id === id)!;
    await openThread(id);
    await screen.findByText(newest);
    const held = () => app.store.getState().thread.currentMessages;
    // Loads further messages until `shown` of them are held. Each request has to be finished
    // before the next, so the loop waits for `idle`.
    while (held().data.size < shown) {
      await act(async () => app.store.dispatch(threadRequested(id, 'threadId', false)));
      await waitFor(() => expect(held().loadingState).toBe('idle'));
    }
    messages.push({ id: 990, sender: 2, text: 'Are you there?', created: '2030-01-01T00:00:00' });
    // Marks the end of the requests made so far, so that the check below sees only those caused by
    // the changes of app state.
    const asked = app.site.requests.length;
    // The app is seen all the while, as behind a system alert.
    for (const state of ['inactive', 'active', 'background'] as const)
      await act(async () => playPhone.setAppState(state));
    expect(app.site.requests.slice(asked).filter(({ path }) => path.includes('messages'))).toEqual([]);
    await act(async () => playPhone.setAppState('active'));
    await screen.findByText('Are you there?');
    // The refresh adds one message and keeps those loaded earlier: 3 become 4, and 20 become 21.
    // Replacing the list by the newest page could lose some of the 20.
    expect(held().data.size).toBe(shown + 1);
  },
);

test('without live messages, what came while another screen lay above is there once the conversation is seen', async () => {
  await openThread(2);
  await screen.findByText('That one is a feature.');
  await open('ProfileScreen', { user: { id: 2 } });
  await act(async () => playPhone.setAppState('background'));
  const { messages } = app.site.db.threads[1]!;
  messages.push({ id: 990, sender: 2, text: 'Are you there?', created: '2030-01-01T00:00:00' });
  await act(async () => playPhone.setAppState('active'));
  // The app became active while the profile covered the conversation, so the missed message has to
  // be fetched now that it is seen again.
  await act(async () => getNavigationService().dispatch({ type: 'GO_BACK' }));
  expect(await screen.findByText('Are you there?')).toBeOnTheScreen();
});

test('a message that nobody had told the phone of counts as read once its conversation has loaded it', async () => {
  await start();
  await open('MessagesScreen', {});
  // The inbox must be loaded before the message is added. The app then knows of nothing unread in
  // this thread, and has to tell from the loaded messages that there is something to mark as read.
  await screen.findByTestId('thread-2');
  const thread = app.site.db.threads[1]!;
  thread.messages.push({ id: 990, sender: 2, text: 'Are you there?', created: '2030-01-01T00:00:00' });
  thread.unread[1] = 1;
  await pressThread(2);
  await screen.findByText('Are you there?');
  await waitFor(() => expect(thread.unread[1]).toBe(0));
});

test('a message that came with the answer to one’s own counts as read', async () => {
  await openThread(2);
  await screen.findByText('That one is a feature.');
  const thread = app.site.db.threads[1]!;
  thread.messages.push({ id: 990, sender: 2, text: 'Are you there?', created: '2030-01-01T00:00:00' });
  thread.unread[1] = 1;
  // Nothing here asks for the thread again: sending is what brings the other member's message
  // along, and that has to lead to the read mark as well.
  await fireEvent.changeText(await screen.findByPlaceholderText('Write a message...'), 'Mine');
  await pressButton('Send');
  await screen.findByText('Are you there?');
  await waitFor(() => expect(thread.unread[1]).toBe(0));
});

test('a question that was left open does not follow a block made elsewhere', async () => {
  await openThread(4);
  await fireEvent.press((await screen.findAllByRole('button', { name: 'More' })).at(-1)!);
  await press('Block Member');
  await screen.findByText('Confirm');
  await act(async () => app.store.dispatch(blockingActions.blockUser({ item_id: 5, type: 'user' })));
  await waitFor(() => expect(app.store.getState().blockUser.blocking.success).toBeTruthy());
  // A move to another screen may be put off to the next frame. Letting one pass makes sure that it
  // would have shown in the route by now.
  await act(() => new Promise(requestAnimationFrame));
  expect(routeName()).toBe('MessagesCreatePostScreen');
});

test('the options mark a thread unread and block its other member', async () => {
  await openThread(4);
  await screen.findByText(/Kommst du/);
  const options = async () => fireEvent.press((await screen.findAllByRole('button', { name: 'More' })).at(-1)!);
  await options();
  // The menu is opened once and serves both choices, so marking as unread must not close it.
  await press('Mark as unread');
  await waitFor(() => expect(app.site.db.threads[3]?.unread[1]).toBe(1));
  await press('Block Member');
  await press('Confirm');
  // Here the block was confirmed in this very conversation, so the app does move on, unlike in the
  // test above.
  await waitFor(() => expect(routeName()).toBe('BlockedUsers'));
  // The cache is keyed by strings, hence '4'. The blocked thread stays in it, but
  // `can_send_message` now carries errors.
  await waitFor(() =>
    expect(app.store.getState().messagesCache.byId.get('4')?.can_send_message).toHaveProperty('errors'),
  );
});
