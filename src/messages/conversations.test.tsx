/*
 * Checks through the rendered app that a text stays with the conversation it was written for and
 * reaches the right people, however the member gets there. The tests start the app against a
 * simulated site, open screens, write and send, then compare the editor with what the site
 * received or stored. Covered screens stay mounted, so the helpers look for the last match. Later
 * tests delay, refuse or lose answers, end the session or the app, and switch live messaging on,
 * to see that no text is lost or saved twice.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { StackActions } from '@react-navigation/native';
import { press, pressButton, setUpScreens } from '@/activity/testing';
import { answer } from '@/app/testing/person';
import { restoreDrafts } from '@/content/composer/drafts';
import { picked } from '@/content/composer/testing';
import { stripHTMLTags } from '@/lib/text';
import { getNavigationService, openConversation, unlistedRoute } from '@/navigation';
import { realtimeService } from '@/platform/realtime/library.fake';
import { playPhone, waitForAlert } from '@/platform/testing';
import { buildConfig } from '@/store/config';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { storeClosed } from '@/store/lifecycle/closing';
import { AppStorage } from '@/store/persistence/storage';
import { sitesWillChange } from '@/store/slices/sites';
import { messagesSetThread, threadRequested } from './actions';
import { isSentLive } from './realtime/manager';

// The editor and the messages are laid out unseen for some seconds.
jest.mock('@/ui/react/useIsDue', () => ({ useIsDue: () => true }));

const { app, open, start } = setUpScreens();
// The way through a push message needs the two switches as well as a phone with a push service.
beforeEach(() => {
  buildConfig.firebase.is_enabled_ios = buildConfig.push_notifications.is_enabled_ios = true;
  playPhone.setTraits({ pushService: 'on' });
});
// A store that stays would go on listening to the phone.
afterEach(() => {
  app.store.dispatch(sitesWillChange());
  // The fake service is shared by all tests here. Left reachable, it would give live messaging to
  // a later test that expects none.
  realtimeService.isReachable = false;
});
/**
 * These are ids of members. The thread with Jonas happens to be 2 as well, so `{ threadId: 2 }`
 * means the conversation and `{ id: JONAS }` the person.
 */
const [JONAS, CHLOE, LEILA, GRACE] = [2, 15, 30, 33];
/**
 * Replies and first messages both go here. Messages to members of a group go to the same path with
 * `/group` after it.
 */
const SEND = 'POST tessarine/v1/messages';
const jonas = { id: JONAS, text: 'Jonas Weber' };

/** Covered screens stay, below the one in view. */
const editor = async () => (await screen.findAllByPlaceholderText('Write a message...')).at(-1)!;
/**
 * The editor holds HTML, so the tags are stripped before comparing. An editor without a value
 * counts as empty.
 */
const written = async () => stripHTMLTags((await editor()).props.value ?? '');
/**
 * Replaces the whole text, it doesn't add to it.
 */
const write = async (text: string) => fireEvent.changeText(await editor(), text);
/**
 * Goes back to the first screen of the stack. A text that is found after this comes from the kept
 * draft and not from a screen that was still mounted.
 */
const closeAll = () => act(async () => getNavigationService().getNavigator()?.dispatch(StackActions.popToTop()));

/**
 * Leaves the conversation open with an unsent text in it.
 */
const begin = async (params: object, text: string) => {
  await open('MessagesCreatePostScreen', params);
  await write(text);
};

/**
 * The big test below recognizes this pair by identity, with `includes` and `!==`. An equal copy in
 * the table would not be taken for Jonas's conversation.
 */
const toJonas: [object, string] = [{ threadId: 2 }, 'For Jonas'];
const toLena: [object, string] = [{ threadId: 4 }, 'For Lena'];
const toLeila: [object, string] = [
  { isNewMessage: true, initialUsers: [{ id: LEILA, text: 'Leila Mansour' }] },
  'For Leila',
];

/** What is open, with a text in it, before the member comes to Jonas. The last one is on top. */
const before: [what: string, ...conversations: [object, string][]][] = [
  ['nothing'],
  ['the same conversation', toJonas],
  ['another one', toLena],
  ['a first message to somebody else', toLeila],
  ['another one above the same', toJonas, toLena],
];

/**
 * A function, so that the site's address is read only while a test runs.
 */
const link = () => `${app.site.url}/members/mara/messages/view/2/`;

/** Each leads to Jonas. */
const ways: Record<string, () => unknown> = {
  'a row of the inbox': async () => {
    // An inbox further down in the stack can hold the same row, hence the last one.
    await open('MessagesScreen', {});
    await fireEvent.press(
      within((await screen.findAllByTestId('thread-2')).at(-1)!)
        .getAllByRole('button')
        .at(-1)!,
    );
  },
  'a push message': async () => {
    await act(async () => playPhone.push({ notification: { title: 'Jonas', body: 'Hello' }, data: { link: link() } }));
    // The notification has to be there before it can be pressed.
    await waitFor(() => expect(playPhone.notifications()).not.toEqual([]));
    await act(async () => playPhone.pressNotification('Hello'));
  },
  'a link': () => act(async () => playPhone.openLink(link())),
  '“Message” on his profile': async () => {
    await open('ProfileScreen', { user: { id: JONAS } });
    await pressButton('Message');
  },
  'a new message in which he is chosen': async () => {
    await open('MessagesScreen', {});
    await pressButton('New Message');
    await press('Jonas Weber');
  },
  'custom code': async () => {
    // The thread is set in the store first, and the screen gets it as `item_id` instead of
    // `threadId`.
    await act(async () => app.store.dispatch(messagesSetThread(2)));
    await open('MessagesCreatePostScreen', { item_id: 2 });
  },
  'custom code for a new message': () =>
    open('MessagesCreatePostScreen', { isNewMessage: true, initialUsers: [jonas] }),
};

/** Those who choose the people first write beside the conversation that is open. */
const choosing = ['a new message in which he is chosen', 'custom code for a new message'];

// Takes all ways in one run of the app, so each round has to leave the conversation with Jonas
// without a draft. Example: with Lena's conversation above his, a link must show “For Jonas”, a
// new message must show nothing, and “For Lena” must still be in her editor after either.
test.each(before)('with %s open, each way to a conversation shows and reaches its own people', async (_, ...begun) => {
  await start();
  // This is the site's own array, so its last entry further down is the newest message saved.
  const { messages } = app.site.db.threads.find(({ id }) => id === 2)!;
  for (const [way, come] of Object.entries(ways)) {
    // The round before has sent Jonas's text and closed the screens, so all is opened and written
    // again.
    for (const conversation of begun) await begin(...conversation);
    await come();
    // This sentence stands in the thread with Jonas. Finding it in the topmost list shows that his
    // messages have loaded before the editor is read.
    await waitFor(() => within(screen.getAllByTestId('messages').at(-1)!).getByText('That one is a feature.'));
    // The draft appears only if one was begun for Jonas and the way leads into the open
    // conversation, not to a message for which people are chosen first.
    const isFound = begun.includes(toJonas) && !choosing.includes(way);
    // The way is part of both sides so that a failure names it.
    expect([way, await written()]).toEqual([way, isFound ? 'For Jonas' : '']);

    await write(`By ${way}`);
    await pressButton('Send');
    await waitFor(() => expect(messages.at(-1)!.text).toContain(`By ${way}`));
    await waitFor(async () => expect(await written()).toBe(''));
    // Sending to Jonas must not have touched what was begun for others.
    for (const [params, text] of begun.filter((other) => other !== toJonas)) {
      await open('MessagesCreatePostScreen', params);
      expect([way, await written()]).toEqual([way, text]);
    }
    await closeAll();
  }
  // Seven ways make seven requests, so none of the drafts for others went out with them.
  expect(app.site.sent(SEND)).toHaveLength(Object.keys(ways).length);
});

test('custom code opens a conversation that it names in the store alone, also from another one', async () => {
  await start();
  await begin(...toLena);
  // Both steps share one `act`, and the screen is opened without parameters. Only the store says
  // which thread is meant, while Lena's screen is still on top.
  await act(async () => {
    app.store.dispatch(messagesSetThread(2));
    getNavigationService().navigate('MessagesCreatePostScreen');
  });
  await waitFor(() => within(screen.getAllByTestId('messages').at(-1)!).getByText('That one is a feature.'));
  expect(await written()).toBe('');
  await write('For Jonas');
  await pressButton('Send');
  // `sentTo` is defined further down. That works because this body runs only after the whole
  // module has been evaluated.
  await waitFor(() => expect(sentTo()).toEqual([2]));
  // The route has been given the thread's id, although `navigate` passed none.
  expect(getNavigationService().getCurrentRoute()?.params).toMatchObject({ threadId: 2 });
});

test('with a tab bar on all screens, a link returns to the conversation in the tab where it is open', async () => {
  // Has to be set before `start`, so that the app finds it when it loads the settings.
  for (const menu of Object.values(app.site.db.settings.app_menu)) menu.show_tabbar_on_all_screens = true;
  await start();
  await begin({ threadId: 2 }, 'For Jonas');
  await open(unlistedRoute('ForumsScreenTabRoute1'));
  // Makes sure the conversation is out of view, or the return to it would prove nothing.
  expect(getNavigationService().getCurrentRoute()?.name).not.toBe('MessagesCreatePostScreen');
  await ways['a link']!();
  await waitFor(() => expect(getNavigationService().getCurrentRoute()?.name).toBe('MessagesCreatePostScreen'));
  expect(await written()).toBe('For Jonas');
  // A single editor means the link went back to the open screen and put no second one on top.
  expect(screen.getAllByPlaceholderText('Write a message...')).toHaveLength(1);
});

test('a message to members of a group stands beside their conversations, and beside messages to others', async () => {
  await start();
  const toGroup = (groupId: number, ...initialUsers: object[]) =>
    open('GroupMessageCreatePostScreen', { groupId, initialUsers, isAllSelected: false, isNewMessage: true });
  await toGroup(1, jonas);
  await write('In the group');
  // Three near misses: the same member in another group, one member more in the same group, and
  // the direct conversation with Jonas. Each must start empty.
  for (const come of [() => toGroup(14, jonas), () => toGroup(1, jonas, { id: CHLOE }), ways['a link']!]) {
    await come();
    await waitFor(async () => expect(await written()).toBe(''));
  }
  // The same group with the same member gives the same draft again.
  await toGroup(1, jonas);
  expect(await written()).toBe('In the group');
  await pressButton('Send');
  await waitFor(() => expect(app.site.sent('POST tessarine/v1/messages/group')).toHaveLength(1));
  expect(app.site.sent('POST tessarine/v1/messages/group')[0]?.body).toMatchObject({
    group_id: 1,
    users_list: [JONAS],
  });
});

test('a message to members of a group goes on when others are added, and starts empty for others', async () => {
  await start();
  await open('GroupMessages', { groupId: 1 });
  // Members whose checkbox is disabled can't be chosen, so they are left out.
  const [first, second] = (await screen.findAllByRole('checkbox')).filter(({ props }) => !props.disabled);
  const back = () => act(async () => getNavigationService().getNavigator()?.goBack());
  /** Ticks them, or takes their tick away. */
  const writeTo = async (...members: (typeof first)[]) => {
    for (const member of members) await fireEvent.press(member!);
    await press('Next');
    return written();
  };
  expect(await writeTo(first)).toBe('');
  await write('Bring gloves');
  await back();
  // The first member is still ticked, so the message is now for both and the text goes on with it.
  expect(await writeTo(second)).toBe('Bring gloves');
  await back();
  // This press takes the first tick away and leaves only the second member. The text was begun for
  // somebody else, so the editor is empty.
  expect(await writeTo(first)).toBe('');
});

test('“Select all” among a group’s members reaches those who aren’t loaded yet', async () => {
  const route = 'POST tessarine/v1/messages/group';
  const members = Object.keys(app.site.db.groups.find(({ id }) => id === 14)!.members).map(Number);
  await start();
  await open('GroupMessageOptionsScreen', { groupId: 14 });
  await press('Send Individual Messages');
  // Anchored at both ends, so that only a label consisting of just these words matches.
  await press(/^Select all$/i);
  await press('Next');
  await write('Seed swap on Sunday');
  await pressButton('Send');
  await waitFor(() => expect(app.site.sent(route)).toHaveLength(1));
  const { users_list, type } = app.site.sent(route)[0]!.body;
  // The request must name the group's members less one, however many of them the list had loaded.
  expect([type, users_list.length]).toEqual(['private', members.length - 1]);
});

/**
 * A first message names its `recipients`, a reply the `id` of its thread. So a message to Leila
 * gives `[30]` and a reply to Jonas gives `2`.
 */
const sentTo = () => app.site.sent(SEND).map(({ body }) => body.recipients ?? body.id);
/** As “Message” on their profile does. */
const messageTo = async (id: number, text = '') => {
  await act(async () => {
    openConversation(getNavigationService(), { initialUsers: [{ id, text }], isNewMessage: true });
    app.store.dispatch(threadRequested(id, 'recipientId'));
  });
  await editor();
};
/**
 * Removes the present recipient with Backspace, types the first five letters of the name, such as
 * “Grace” for “Grace Kim”, and presses the last match.
 */
const replaceBy = async (name: string) => {
  const field = screen.getAllByLabelText('Recipients').at(-1)!;
  for (let press = 0; press < 2; press++) await fireEvent(field, 'keyPress', { nativeEvent: { key: 'Backspace' } });
  await fireEvent.changeText(field, name.slice(0, 5));
  await fireEvent.press((await screen.findAllByText(name)).at(-1)!);
  await editor();
};

test('what is written to somebody who was chosen in another’s place is theirs, also when an answer comes late', async () => {
  await start();
  await messageTo(LEILA);
  await replaceBy('Chloé Martin');
  await write('For Chloé');
  await closeAll();
  await messageTo(LEILA);
  // The text moved to Chloé together with the recipient, so nothing is left for Leila.
  expect(await written()).toBe('');
  await write('For Leila');
  const late = app.site.hold(SEND, 1);
  await pressButton('Send');
  // The recipient may be replaced only once Leila's message is under way. Otherwise the answer
  // wouldn't come late.
  await late.arrived;
  await replaceBy('Grace Kim');
  await write('For Grace');
  await act(late.release);
  // Leila's success arrives while the editor already belongs to Grace. The send after it shows
  // that the answer didn't clear Grace's text.
  await waitFor(() => expect(app.types).toContain('MESSAGE_NEW_SUCCESS'));
  await pressButton('Send');
  await waitFor(() => expect(sentTo()).toEqual([[LEILA], [GRACE]]));
  await closeAll();
  await messageTo(CHLOE);
  expect(await written()).toBe('For Chloé');
});

const logInAgain = async () => {
  // Logs out through the store, then waits for the login form and afterwards for the tab bar, so
  // that the caller continues in a loaded app.
  await act(async () => void app.store.dispatch(makeAction(ActionTypes.LOGOUT)));
  await screen.findByPlaceholderText('Username or email');
  await app.logIn();
  await waitFor(() => screen.getAllByLabelText('Forums'));
};

test('what the session ended over is in the editor of its own conversation after the login', async () => {
  await start();
  await messageTo(LEILA);
  await write('Hello');
  await pressButton('Send');
  await waitFor(async () => expect(await written()).toBe(''));
  await write('Half a thought');
  await logInAgain();
  await open('MessagesCreatePostScreen', { threadId: 4 });
  expect(await written()).toBe('');
  // The first message created this thread, which is the site's newest. “Half a thought” was
  // written before the login and must be found under the id the conversation has now.
  await open('MessagesCreatePostScreen', { threadId: app.site.db.threads.at(-1)!.id });
  expect(await written()).toBe('Half a thought');
});

/** The phone ends it behind others: the next start finds what was stored by then. */
const startAnew = async () => {
  await act(async () => playPhone.setAppState('background'));
  // Read while the app is in the background, since this is the state the next start is to find.
  const stored = await AppStorage.getItem('drafts');
  await act(async () => playPhone.setAppState('active'));
  // Here it wasn't ended, and still shows what it will send itself.
  await closeAll();
  await open('MessagesCreatePostScreen', { threadId: 2 });
  expect(await written()).toBe('');

  // The order matters: the old app and its store have to be gone before the snapshot is put back,
  // or they could still write over it. The drafts are restored before the new start, so that its
  // editors find them.
  await screen.unmount();
  app.store.dispatch(storeClosed());
  await AppStorage.setItem('drafts', stored!);
  await restoreDrafts();
  await start();
};

// The site answers “Refused” with an error and stores “Saved”, whose answer is held back. After
// the end both come back into the editor one after the other and are sent again. The thread must
// then end with “Saved”, “Refused”: had “Saved” been stored a second time, it would stand last.
test.each([
  ['session', logInAgain],
  ['app', startAnew],
])(
  'with live messages, what the site doesn’t have outlasts the end of the %s; what it has is not sent twice',
  async (_, end) => {
    realtimeService.isReachable = true;
    await start();
    await open('MessagesScreen', {});
    // The conversation is opened only once its thread is sent live, because sending works
    // differently without that.
    await waitFor(() => expect(isSentLive(app.store.getState(), 2)).toBe(true));
    await open('MessagesCreatePostScreen', { threadId: 2 });
    app.site.fail(SEND, { status: 500 }, 1);
    await write('Refused');
    await pressButton('Send');
    await screen.findByText('Not delivered');
    // Unlike `hold`, this lets the site store the message and keeps back only the answer.
    const late = app.site.holdAnswer(SEND, 1);
    await write('Saved');
    // Tried repeatedly, as the button ignores presses for a while after the last one.
    await waitFor(async () => {
      await pressButton('Send');
      expect(await written()).toBe('');
    });
    await late.arrived;
    await end();
    // The editor offers one text at a time; the second appears after the first has been sent.
    for (const text of ['Refused', 'Saved']) {
      await open('MessagesCreatePostScreen', { threadId: 2 });
      expect(await written()).toBe(text);
      await pressButton('Send');
      await waitFor(async () => expect(await written()).toBe(''));
      await closeAll();
    }
    await late.release();
    const said = app.site.db.threads[1]!.messages.slice(-2).map(({ text }) => stripHTMLTags(text));
    expect(said).toEqual(['Saved', 'Refused']);
  },
);

test('with live messages, the next one goes out with its photo while the one before is still being saved', async () => {
  realtimeService.isReachable = true;
  await start();
  await open('MessagesScreen', {});
  await waitFor(() => expect(isSentLive(app.store.getState(), 2)).toBe(true));
  await open('MessagesCreatePostScreen', { threadId: 2 });
  const send = (text: string) =>
    waitFor(async () => {
      await pressButton('Send');
      expect(await written()).not.toContain(text);
    });
  const late = app.site.holdAnswer(SEND, 1);
  await write('Look');
  await send('Look');
  // The picker's result has to be set before “Add photo” leads to it.
  playPhone.willPick([await picked('slug.png')]);
  await pressButton('Add photo');
  await waitForAlert();
  await answer('Gallery');
  await screen.findByLabelText('Remove photo');
  await write('A slug');
  await send('A slug');
  // The photo must leave the editor together with its text.
  expect(screen.queryByLabelText('Remove photo')).toBeNull();
  // Both requests have arrived although the answer to the first is still held.
  await waitFor(() => expect(app.site.sent(SEND)).toHaveLength(2));
  await act(late.release);
  // Checks the order and that the photo went with the second message.
  const said = app.site.db.threads[1]!.messages.slice(-2);
  expect(said).toMatchObject([
    { text: expect.stringContaining('Look') },
    { text: expect.stringContaining('A slug'), media: [expect.any(Number)] },
  ]);
});

const inGroup = { groupId: 1, isAllSelected: false, initialUsers: [jonas] };

test.each([
  ['a reply', 'MessagesCreatePostScreen', { threadId: 2 }],
  ['a first message', 'MessagesCreatePostScreen', toLeila[0]],
  ['a message to members of a group', 'GroupMessageCreatePostScreen', inGroup],
] as const)('without live messages, “Send” after a lost answer to %s asks first', async (_, route, params) => {
  await start();
  await open(route, params);
  // Counts over all threads, because a first message or one to a group needn't land in a thread
  // that existed before.
  const count = () => app.site.db.threads.flatMap(({ messages }) => messages).length;
  const hadBefore = count();
  // The site stores the message but the app hears nothing of it. Both routes are prepared, and
  // each case uses only its own.
  app.site.fail(SEND, 'lost answer', 1);
  app.site.fail(`${SEND}/group`, 'lost answer', 1);
  await write('Only once');
  await pressButton('Send');
  await waitFor(() => expect(app.types).toContain('MESSAGE_NEW_FAIL'));
  expect(await written()).toBe('Only once');
  // The button is deaf for a while after each press.
  const sendAgain = () =>
    waitFor(async () => {
      await pressButton('Send');
      expect(await written()).toBe('');
    });
  await sendAgain();
  // The second press emptied the editor without adding a message: the one saved at the first try
  // was recognized.
  expect(count() - hadBefore).toBe(1);
  await write('Only once');
  await sendAgain();
  // The same words written anew are a message of their own, so equal text alone must not keep it
  // from being sent.
  expect(count() - hadBefore).toBe(2);
});
