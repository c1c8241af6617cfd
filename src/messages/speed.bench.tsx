/*
 * Counts what live messaging costs, in requests, deliveries, connections, restarts and drawn
 * items, and hands each count to `tell`. The channel tests drive a fake service through
 * `app.site.live` and read the recorded action types, from a remembered index on where earlier
 * actions would spoil the count. The screen tests share one set of drawn ids, which has to be
 * emptied just before the step that is measured.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { setUpScreens } from '@/activity/testing';
import { tell } from '@/app/testing/bench';
import { setUpApp } from '@/app/testing';
import { getExternalCodeSetup } from '@/hooks';
import { threadSuccess } from './actions';
import { MessageThreadItem } from './inbox/components/MessageThreadItem';
import {
  retryPusherConnectionAction,
  threadLiveMessageAfterAjaxReceived,
  threadLiveMessageReceived,
  threadMessageTypingStarted,
} from './realtime/actions';
import { messagesOf } from './testing';
import { Profiler } from 'react';

// Its gestures need more of the animation library than jest's stand-in has.
jest.mock('react-native-gesture-handler/ReanimatedSwipeable', () => ({
  __esModule: true,
  default: ({ children }: { children: unknown }) => children,
}));

describe('the realtime channels', () => {
  const app = setUpApp();
  const { after, start, say } = messagesOf(app);

  test('cost one request a page, and deliver once after ten reconnections', async () => {
    // Nine more threads, with ids 13 to 21. Each gets a `hiddenBy` of its own, as the spread alone
    // would share one array among the copies.
    for (let id = 13; id < 22; id++) app.site.db.threads.push({ ...app.site.db.threads[10]!, id, hiddenBy: [] });
    await start({ isLive: true });
    // Requests for channels without 'thread' in their name are left out.
    const asked = app.site
      .sent('POST tessarine/v1/pusher/auth')
      .filter(({ body }) => String(body.channel_name).includes('thread'));
    tell('requests that authorise a page of 20 threads', asked.length, 1, '');

    // `after` accepts only an action recorded since its own call, so each round waits for a new
    // subscription before the next one drops the connection.
    for (let round = 0; round < 10; round++)
      await after('PUSHER_THREAD_CHANNEL_SUBSCRIBED', () => app.site.live.stop());
    // Handlers left over from earlier rounds would show here as more than one listener, and would
    // multiply the deliveries counted below.
    await waitFor(() => expect(app.site.live.listeners('private-tq-message-thread-1')).toBe(1));
    // The end is said after the start, so by the time its action arrives the start's deliveries
    // can be counted.
    await after('TYPING_ENDED_ON_THREAD', () =>
      ['typing-start', 'typing-end'].map((event) => say(1, event, { thread_id: 1, user_id: 5 })),
    );
    tell(
      'deliveries of one event after ten reconnections',
      app.types.filter((type) => type === 'TYPING_STARTED_ON_THREAD').length,
      1,
      '',
    );
  });

  test('are left alone for a while by a phone that the service refuses', async () => {
    await start({ isLive: true });
    app.store.dispatch(retryPusherConnectionAction());
    // The refusal is set before the connection is stopped, so that the attempts to reconnect
    // already meet it.
    app.site.live.refuse();
    app.site.live.stop();
    // The count includes the connection made at the start, so only the difference tells what the
    // five seconds cost.
    const before = app.site.live.connections();
    await new Promise((resolve) => setTimeout(resolve, 5000));
    tell('connections in 5 s to a service that refuses the phone', app.site.live.connections() - before, 5, '');
    // Once it is accepted again, the phone has to subscribe without being told to. The longer
    // timeout leaves room for a pause between its attempts.
    app.site.live.refuse(false);
    await waitFor(() => expect(app.site.live.listeners('private-tq-message-thread-1')).toBe(1), { timeout: 10_000 });
  });

  test('don’t bring all phones to the site at once when its settings change', async () => {
    await start({ isLive: true });
    const before = app.types.length;
    // Each of them stands for a phone.
    for (let phone = 0; phone < 100; phone++) {
      app.site.live.say('private-tq-pro-global', 'client-tq-pro-pusher-settings-change', {});
    }
    // The second starts with the first restart rather than with the signals, so a delay before
    // that restart doesn't use it up.
    await waitFor(() => expect(app.types.slice(before)).toContain('APP_INITIALISATION_REQUESTED'));
    await new Promise((resolve) => setTimeout(resolve, 1000));
    const restarts = app.types.slice(before).filter((type) => type === 'APP_INITIALISATION_REQUESTED');
    tell('phones of 100 that load changed realtime settings within a second', restarts.length, 15, '');
  });
});

describe('the screens', () => {
  const { app, open, start } = setUpScreens();
  // A set, so an item that is drawn several times counts once.
  const drawn = new Set<unknown>();

  test('draw one item for a live message in a thread of 1,000', async () => {
    getExternalCodeSetup().messagesSingleScreenApi.setThreadItemHeader(({ item }) => {
      // The hash comes before the id, so the live message is noted as the string '5', which the
      // filter at the end looks for. The header draws nothing and serves only to notice the
      // drawing.
      drawn.add(item.hash ?? item.id);
      return null;
    });
    await start();
    await open('MessagesCreatePostScreen', { threadId: 2 });
    await screen.findByText('That one is a feature.');
    // Ids run from 1000 to 1999, well away from the 5 of the live message.
    const messages = Array.from({ length: 1000 }, (_, id) => ({ id: 1000 + id, sender_id: 2, content: `No. ${id}` }));
    await act(async () => app.store.dispatch(threadSuccess({ id: 2, messages }, true, 'start', true, true)));

    // Only the new message and items drawn before it count. If an item from before were drawn
    // again along with the new one, the result would be 2.
    const before = new Set(drawn);
    drawn.clear();
    const message = { id: 5, hash: '5', sender_id: 2, content: 'Hi' };
    // The message arrives in two steps, first live and then with the server's answer. Both carry
    // the hash '5', so they count as one item.
    await act(async () => app.store.dispatch(threadLiveMessageReceived(2, message)));
    await act(async () =>
      app.store.dispatch(threadLiveMessageAfterAjaxReceived(2, { thread_id: 2, hash: '5', message })),
    );
    // The list may meanwhile draw older items for the first time.
    tell('items drawn for a live message', [...drawn].filter((id) => id === '5' || before.has(id)).length, 1, '');
  });

  test('draw one row for a typing signal', async () => {
    // The profiler reports when something inside its row has rendered, so a row that the signal
    // leaves alone doesn't get into the set.
    getExternalCodeSetup().messagesScreenApi.setMessageSingleComponent((props) => (
      <Profiler id="row" onRender={() => drawn.add(props.item.id)}>
        <MessageThreadItem {...props} />
      </Profiler>
    ));
    await start();
    await open('MessagesScreen', {});
    await screen.findByText(/That one is a feature/);
    // The arrival of who is online may draw rows too. It has to be over, and a frame passed,
    // before the set is emptied, or those rows would be counted with the signal's.
    await waitFor(() => expect(app.store.getState().userPresence.onlineUsers.size).toBeGreaterThan(0));
    await act(() => new Promise(requestAnimationFrame));
    drawn.clear();
    await act(async () =>
      app.store.dispatch(threadMessageTypingStarted(2, { id: 2, name: 'Jonas' }, false, Date.now())),
    );
    // Throws if the signal hasn't reached the screen, so the count below is never that of a signal
    // without effect.
    screen.getByText('Jonas is typing...');
    tell('rows drawn for a typing signal', drawn.size, 1, '');
  });
});
