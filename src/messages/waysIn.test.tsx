/*
 * Takes one member to the same conversation by each entry in `ways`, once for each starting state
 * in `before`. A single test starts the app once and goes through the ways in turn: put the
 * starting state in place, come to Jonas, look at the messages and the draft, send, close
 * everything. The site's threads therefore grow from round to round, and the editor and the
 * screens have to be emptied before the next one. What is guarded is that a draft or a sent
 * message never lands with the wrong people.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { StackActions } from '@react-navigation/native';
import { press, pressButton, setUpScreens } from '@/activity/testing';
import { stripHTMLTags } from '@/lib/text';
import { getNavigationService } from '@/navigation';
import { playPhone } from '@/platform/testing';
import { buildConfig } from '@/store/config';
import { sitesWillChange } from '@/store/slices/sites';
import { messagesSetThread } from './actions';

// The editor and the messages are laid out unseen for some seconds.
jest.mock('@/ui/react/useIsDue', () => ({ useIsDue: () => true }));

const { app, open, start } = setUpScreens();
beforeEach(() => {
  // Set before each test, so that both are in place when `start()` runs and the push message can
  // be shown.
  buildConfig.firebase.is_enabled_ios = buildConfig.push_notifications.is_enabled_ios = true;
  playPhone.setTraits({ pushService: 'on' });
});
// A store that stays would go on listening to the phone.
afterEach(() => void app.store.dispatch(sitesWillChange()));
const [JONAS, STRANGER] = [2, 30];
const jonas = { id: JONAS, text: 'Jonas Weber' };

/** Covered screens stay, below the one in view. */
const editor = async () => (await screen.findAllByPlaceholderText('Write a message...')).at(-1)!;
/**
 * The value is compared as plain text, so tags are taken out, and an editor without a value counts
 * as empty.
 */
const written = async () => stripHTMLTags((await editor()).props.value ?? '');
const write = async (text: string) => fireEvent.changeText(await editor(), text);
/**
 * Drops every screen above the first one. Without it the screens of one way would still lie under
 * the next, and its starting state would be a different one.
 */
const closeAll = () => act(async () => getNavigationService().getNavigator()?.dispatch(StackActions.popToTop()));

const begin = async (params: object, text: string) => {
  await open('MessagesCreatePostScreen', params);
  await write(text);
};

/** What is open, with a text in it, before the member comes to Jonas. */
const before: Record<string, () => unknown> = {
  nothing: () => undefined,
  'the same conversation': () => begin({ threadId: 2 }, 'For Jonas'),
  'another one': () => begin({ threadId: 4 }, 'For Lena'),
  'a first message to somebody else': () =>
    begin({ isNewMessage: true, initialUsers: [{ id: STRANGER, text: 'Somebody' }] }, 'For somebody'),
  'another one above the same': async () => {
    // The order matters: Jonas's conversation has to lie beneath Lena's. A way to him must then
    // find the draft "For Jonas", not the "For Lena" that was in view.
    await begin({ threadId: 2 }, 'For Jonas');
    await begin({ threadId: 4 }, 'For Lena');
  },
};

const link = () => `${app.site.url}/members/mara/messages/view/2/`;

/** Each leads to Jonas. */
const ways: Record<string, () => unknown> = {
  'a row of the inbox': async () => {
    await open('MessagesScreen', {});
    await fireEvent.press(
      within((await screen.findAllByTestId('thread-2')).at(-1)!)
        .getAllByRole('button')
        .at(-1)!,
    );
  },
  'a push message': async () => {
    await act(async () => playPhone.push({ notification: { title: 'Jonas', body: 'Hello' }, data: { link: link() } }));
    // The notification has to be on the phone before it can be pressed.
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
    // The thread is set in the store first, and the screen is then opened with an `item_id`
    // instead of a `threadId`.
    await act(async () => app.store.dispatch(messagesSetThread(2)));
    await open('MessagesCreatePostScreen', { item_id: 2 });
  },
  'custom code for a new message': () =>
    open('MessagesCreatePostScreen', { isNewMessage: true, initialUsers: [jonas] }),
};

/** Those who choose the people first write beside the conversation that is open. */
const choosing = ['a new message in which he is chosen', 'custom code for a new message'];

test.each(Object.keys(before))(
  'with %s open, each way to a conversation shows and reaches its own people',
  async (name) => {
    await start();
    const thread = (id: number) => app.site.db.threads.find((one) => one.id === id)!;
    // Counted before the first round, since the thread may hold messages from the start.
    const hadFromMara = thread(4).messages.length;
    for (const [way, come] of Object.entries(ways)) {
      await before[name]!();
      await come();
      // Looks only in the last list of messages, the one in view, as covered screens keep theirs.
      await waitFor(() => within(screen.getAllByTestId('messages').at(-1)!).getByText('That one is a feature.'));
      // From "another one above the same", a link must show "For Jonas", while a new message with
      // him chosen must show an empty editor. From "another one" even the link finds it empty.
      const isOpen = name.includes('the same') && !choosing.includes(way);
      // The way stands on both sides only so that a failure names it.
      expect([way, await written()]).toEqual([way, isOpen ? 'For Jonas' : '']);

      const text = `By ${way}`;
      await write(text);
      await pressButton('Send');
      await waitFor(() => expect(thread(2).messages.at(-1)!.text).toContain(text));
      // Sending is over once the editor is empty. Text left behind could be taken for a draft in
      // the next round.
      await waitFor(async () => expect(await written()).toBe(''));
      await closeAll();
    }
    // Lena's thread is as long as before, so none of the texts went to her, even where her
    // conversation was open.
    expect(thread(4).messages).toHaveLength(hadFromMara);
  },
);
