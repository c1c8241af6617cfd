/*
 * Runs the app for tests of the forums' screens. `setUpForums` builds it without logging in, so a
 * test can first change `app.site` and then call `start`. The other helpers work on that same app:
 * topics are opened through its store, replies are seeded into its site's database, and the press
 * helpers act on what is on screen.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { setUpOpening } from '@/app/testing/openApp';
import { go } from '@/app/testing/person';
import { getNavigationService } from '@/navigation';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { showMember } from '../../site/routes/members';
import { topicsActions } from './topic/actions';

/** The whole app, for the tests of the forums' screens. The site may be changed before `start`. */
export function setUpForums() {
  const app = setUpApp();
  const openAsMember = setUpOpening(app);
  return {
    app,
    start: async (role: 'member' | 'administrator' = 'member') => {
      await openAsMember(app.site.logins[role]);
      // A test's login knows only the member's id.
      const { db } = app.site;
      // The `!` presumes that the site's members include the login's username.
      const viewer = db.members.find(({ username }) => username === app.site.logins[role].username)!;
      const user = showMember(viewer, { db, viewer });
      await act(async () => app.store.dispatch(makeAction(ActionTypes.GET_USER_SUCCESS, { user })));
    },
    open: go,
    openTopic: async (id: number, replyId?: number) => {
      // Resolves only once `singleTopic` holds this id and its `replies` are neither null nor
      // undefined.
      await act(async () => app.store.dispatch(topicsActions.navigateToTopic(id, replyId)));
      await waitFor(() =>
        expect(app.store.getState().singleTopic).toMatchObject({ windowTopicId: id, replies: expect.anything() }),
      );
    },
    /** Gives a seeded discussion exactly these replies, all by another member. */
    seedReplies: (topic: number, texts: string[]) => {
      const { db } = app.site;
      // Ids follow the highest one in use: after 40, three texts get 41, 42 and 43. The seed must
      // hold at least one reply, since `Math.max()` of nothing is -Infinity.
      const first = Math.max(...db.replies.map(({ id }) => id)) + 1;
      const replies = texts.map((text, at) => ({
        ...db.replies[0]!,
        id: first + at,
        topic,
        author: 7,
        replyTo: 0,
        content: `<p>${text}</p>`,
        created: new Date(Date.UTC(2020, 0, 1, 0, at)).toISOString().slice(0, 19),
      }));
      // Replies of other topics stay. The new ones are dated a minute apart, in the order of the
      // texts.
      db.replies = [...db.replies.filter((reply) => reply.topic !== topic), ...replies];
      return replies;
    },
  };
}

/**
 * Waits until a button matches, and rejects if none appears in time.
 */
export const pressFirst = async (name: string | RegExp) =>
  fireEvent.press((await screen.findAllByRole('button', { name }))[0]!);
export const pressLast = async (name: string | RegExp) =>
  fireEvent.press((await screen.findAllByRole('button', { name })).at(-1)!);
export const routeName = () => getNavigationService().getCurrentRoute()?.name;
