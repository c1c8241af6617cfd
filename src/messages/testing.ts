import { waitFor } from '@testing-library/react-native';
import type { setUpApp } from '@/app/testing';
import { realtimeService } from '@/platform/realtime/library.fake';
import type { Action } from '@/store/action';
import { messagesRequested } from './actions';
import { isSentLive } from './realtime/manager';

/** What the tests of messages do with an app that is set up. */
export function messagesOf(app: ReturnType<typeof setUpApp>) {
  afterEach(() => {
    realtimeService.isReachable = false;
  });
  const state = () => app.store.getState();

  /** Does something, and waits for an action that follows from it. */
  const after = async (type: string, act: Action | (() => unknown)) => {
    const before = app.types.length;
    await (typeof act === 'function' ? act() : app.store.dispatch(act));
    await waitFor(() => expect(app.types.slice(before)).toContain(type));
  };
  const loadInbox = () => after('MESSAGES_FETCH_SUCCESS', messagesRequested('all', {}, true));

  return {
    state,
    after,
    loadInbox,
    inbox: () => state().messages.all.ids.toArray(),
    /** Logged in, with the inbox loaded. */
    start: async ({ isLive = false } = {}) => {
      realtimeService.isReachable = isLive;
      await app.launch();
      await app.start();
      await app.logIn();
      await after('GET_USER_SUCCESS', app.start);
      if (isLive) await waitFor(() => expect(isSentLive(state())).toBe(true));
      await loadInbox();
      if (isLive) await waitFor(() => expect(isSentLive(state(), 12)).toBe(true));
    },
    /** A request by another member, from a phone of their own. */
    asMember: async (id: number, route: string, body: object = {}) => {
      const [method = '', path] = route.split(' ');
      const request = new XMLHttpRequest();
      request.open(method, `${app.site.url}/wp-json/tessarine/v1/${path}`);
      request.setRequestHeader('accessToken', app.site.sessions.open(id).access_token);
      request.setRequestHeader('Content-Type', 'application/json');
      await new Promise((resolve) => {
        request.addEventListener('loadend', resolve);
        request.send(JSON.stringify(body));
      });
      return request.status;
    },
    /** As a participant's phone would. */
    say: (threadId: number, event: string, data: unknown) =>
      app.site.live.say(`private-tq-message-thread-${threadId}`, `client-tq-pro-${event}`, data),
  };
}
