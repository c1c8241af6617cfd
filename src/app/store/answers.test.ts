/*
 * Checks that a change to a cached record survives an answer of the site that was asked for before
 * the change. Rows of `kinds` dispatch the finished change while a second loading of the same
 * record is held back; the `Pressing` rows send a real write and let loadings answer both before
 * and after it. Both tests tell that an answer has been taken in by the record becoming another
 * object. Two more tests cover a topic loaded under other rights, and the completeness of the
 * tables against the app's reducers.
 */
import { waitFor } from '@testing-library/react-native';
import { activityActions } from '@/activity/actions';
import { setUpApp } from '@/app/testing';
import { viewAsSwitchSuccess } from '@/auth/viewAs/actions';
import { bookmarkEvents } from '@/blog/bookmarks/actions';
import { blogList } from '@/blog/posts/actions';
import { postActions } from '@/blog/single/actions';
import { forumsActions, singleForumActions } from '@/forums/forum/actions';
import { itemActions, singleTopicActions, topicsActions } from '@/forums/topic/actions';
import { groupsList } from '@/groups/directory/actions';
import { groupActions } from '@/groups/group/actions';
import { courseActions } from '@/learn/course/actions';
import { courseList } from '@/learn/lists/actions';
import { albumActions } from '@/media/albums/actions';
import { documentsActions } from '@/media/documents/actions';
import { profileAlbumsList, profilePhotosList } from '@/media/owners/actions';
import { photoActions } from '@/media/photos/actions';
import { friendsActions, friendsList } from '@/members/connections/actions';
import { membersActions, membersList } from '@/members/directory/actions';
import { getAnyUserRequested } from '@/members/users/actions';
import { makeAction, type Action } from '@/store/action';
import type { ByIdCache } from '@/store/records/byIdCache';
import { defaultReducers } from './reducers';

/**
 * Registers the hooks that make a new site before a test and stop it afterwards, so it has to run
 * at the top level. `launch` replaces `app.store`, therefore the tests read it from `app` at each
 * use instead of keeping it.
 */
const app = setUpApp();

/**
 * The state is read anew at each call, so a caller sees the record as it is now. Keys of `byId`
 * are strings, also where the site's ids are numbers. A name that is no slice throws here.
 */
const recordsOf = (cache: string) =>
  (app.store.getState() as unknown as Record<string, ByIdCache<{ id: number }>>)[cache]!.byId;

/**
 * One change to one record, with the questions that load this record again. Each question becomes
 * a test of its own.
 */
interface Kind {
  /**
   * The key in the cache. `done` has to change this record and the questions in `asked` have to
   * return it, or the test waits in vain.
   */
  id: string;
  /** What the site says as soon as it has done it. It may have answered another question before. */
  done: Action | ((cached: never) => Action);
  /**
   * Part of the record after the change. The freshly loaded record must not match it, which the
   * test checks first; otherwise a lost change would go unnoticed.
   */
  kept: object;
  /** The ways in which the site sends the record: the route, and what asks for it. */
  asked: [route: string, question: Action][];
}

/**
 * `item_id` 1 points to the group with the key '1', and `id` 9 comes back in the row below as
 * `subscribed_id: 9`.
 */
const subscribed = { id: 9, item_id: 1 };

/**
 * Keyed by the name of the slice, which the last test compares with the reducers. The ids are
 * those of records in the site's data.
 */
const kinds: Record<string, Kind[]> = {
  usersCache: [
    {
      id: '4',
      done: membersActions.memberFollowSuccess(4, {} as never, 'follow'),
      kept: { is_following: true },
      asked: [
        ['GET tessarine/v1/members/:id', getAnyUserRequested(4)],
        ['GET tessarine/v1/members', friendsList.requested('friends', {}, true, '', 1)],
        ['GET tessarine/v1/members', membersList.requested('personal', {}, true)],
      ],
    },
    {
      id: '4',
      done: friendsActions.removeFriendSuccess(1, 4),
      kept: { friendship_status: 'not_friends' },
      asked: [['GET tessarine/v1/members/:id', getAnyUserRequested(4)]],
    },
  ],
  blogCache: [
    {
      id: '7001',
      done: bookmarkEvents.saved(7001, 9),
      kept: { tq_bookmark: { is_bookmarked: true, bookmark_id: 9 } },
      asked: [
        ['GET wp/v2/posts/:id', postActions.fetchPost(7001)],
        ['GET wp/v2/posts', blogList.requested('all', {}, true)],
      ],
    },
  ],
  groupsCache: [
    {
      id: '1',
      done: makeAction('NOTIFICATION_SUBSCRIPTION_ITEM_ADD_SUCCESS', { filter: 'group', subscription: subscribed }),
      kept: { is_subscribed: true, subscribed_id: 9 },
      asked: [
        ['GET tessarine/v1/groups/:id', groupActions.socialGroupRequested(1)],
        ['GET tessarine/v1/groups', groupsList.requested('all', {}, true, 'Balcony')],
      ],
    },
    {
      id: '11',
      done: makeAction('GROUP_INVITE_MODIFY_SUCCESS', { modifyAction: 'accept', parentId: 11 }),
      kept: { is_member: true, invite_id: 0 },
      asked: [['GET tessarine/v1/groups/:id', groupActions.socialGroupRequested(11)]],
    },
  ],
  forumsCache: [
    {
      id: '201',
      // A function, because the action takes the forum as it was loaded. As `kept` says false,
      // forum 201 has to be subscribed to at first.
      done: (forum) => forumsActions.unsubscribeForumLoading(forum),
      kept: { action_states: { subscribed: false } },
      asked: [
        ['GET tessarine/v1/forums/:id', singleForumActions.singleForumRequest(201)],
        ['GET tessarine/v1/forums', forumsActions.forumsLoadRequest('all', {}, true, 'Vegetable')],
      ],
    },
  ],
  topicCache: [
    {
      id: '1001',
      // Here the `loading` action alone must already change the record, and the older answer must
      // not undo it.
      done: (topic) => itemActions.unfavouriteTopic.loading(topic),
      kept: { action_states: { favorited: false } },
      asked: [['GET tessarine/v1/topics', topicsActions.topicsLoadRequest('all', {}, true, 'harvest', 201)]],
    },
  ],
  repliesCache: [
    {
      id: '5001',
      // The payload is the whole loaded reply with its `action_states` replaced. The question
      // loads the replies of topic 1001, so 5001 has to be one of them.
      done: (reply: object) => itemActions.spamReply.success({ ...reply, action_states: { spam: true } } as never),
      kept: { action_states: { spam: true } },
      asked: [['GET tessarine/v1/reply', singleTopicActions.replyRefresh({ id: 1001 })]],
    },
  ],
  activitiesCache: [
    {
      id: '2001',
      done: activityActions.activityCloseCommentSuccess(2001, 'Closed', 'close'),
      kept: { is_comment_closed: true },
      asked: [
        ['GET tessarine/v1/activity', activityActions.activitiesRequested('all', {}, true, '')],
        ['GET tessarine/v1/activity/:id', activityActions.activityFetchRequest({ id: 2001 })],
      ],
    },
  ],
  mediaCache: [
    {
      id: '301',
      done: (photo: object) => photoActions.mediaUpdateRequestSuccess({ ...photo, title: 'Mine' } as never),
      kept: { title: 'Mine' },
      asked: [['GET tessarine/v1/media', profilePhotosList.requested('all', {}, true, '', 1)]],
    },
  ],
  albumsCache: [
    {
      id: '71',
      done: (album: object) => albumActions.editAlbumSuccess(71, { ...album, title: 'Mine' } as never),
      kept: { title: 'Mine' },
      asked: [['GET tessarine/v1/media/albums', profileAlbumsList.requested('all', {}, true, '', 1)]],
    },
  ],
  documentsCache: [
    {
      id: 'f1',
      done: (folder: object) => documentsActions.documentUpdateRequestSuccess({ ...folder, title: 'Mine' } as never),
      kept: { title: 'Mine' },
      asked: [
        ['GET tessarine/v1/document', documentsActions.documentsRequested('all', {}, true)],
        ['GET tessarine/v1/document/folder/:id', documentsActions.getFolderRequest(1)],
      ],
    },
  ],
  coursesCache: [
    {
      id: '3001',
      done: courseActions.membersLoaded(3001, []),
      kept: { members: [] },
      asked: [['GET tessarine-app/learndash/v1/courses', courseList.requested('all', {}, true, 'vegetable')]],
    },
  ],
};

/** Of these, nothing is changed while they are loaded again, or the feature compares the copies itself. */
const others = ['messagesCache', 'notificationsCache', 'blogSingleCommentsCache', 'courseSingleCommentsCache'];

/**
 * One row for each pair of change and question: the two changes of `usersCache` have three
 * questions and one, which makes four rows. `asks` repeats the type of the question only for the
 * title of the test.
 */
const rows = Object.entries(kinds).flatMap(([cache, changes]) =>
  changes.flatMap(({ asked, ...change }) =>
    asked.map(([route, question]) => ({ cache, route, question, asks: question.type, ...change })),
  ),
);

// The steps depend on their order: load, hold the next answer, ask again, change, release. The
// first loading is needed because `done` may build its action from the record and because `kept`
// must be seen to be untrue before.
test.each(rows)(
  '$cache: what was done while the site answered $asks stays ($kept)',
  async ({ cache, id, done, kept, route, question }) => {
    const record = () => recordsOf(cache).get(id);
    await app.launch();
    await app.start();
    await app.logIn();
    app.store.dispatch(question);
    await waitFor(() => expect(record()).toBeDefined());
    expect(record()).not.toMatchObject(kept);

    // The hold is set before the question goes out, else the answer could slip through. Waiting
    // for `arrived` makes sure that the question reached the site before the change is dispatched.
    const late = app.site.holdAnswer(route, 1);
    app.store.dispatch(question);
    await late.arrived;
    app.store.dispatch(typeof done === 'function' ? done(record() as never) : done);
    // Kept for its identity: the next answer is known to be in the store when the cache holds
    // another object than this one.
    const changed = record();
    expect(changed).toMatchObject(kept);
    await late.release();
    // Without this wait the last expectation could run before the late answer is taken in, and
    // would pass on the state from before it.
    await waitFor(() => expect(record()).not.toBe(changed));
    expect(record()).toMatchObject(kept);
  },
);

/**
 * Unlike a `Kind`, this dispatches what a press dispatches, so the app sends the write itself and
 * the site really carries it out.
 */
interface Pressing {
  cache: string;
  id: string;
  /**
   * Gets the record as loaded; the rows that need only its id ignore it.
   */
  press: (record: never) => Action;
  /**
   * The route of the write, which is held while the first of the two later loadings is answered.
   */
  sent: string;
  route: string;
  question: Action;
  /**
   * Must be untrue after the first loading, and true from the press on, whichever answer comes
   * first.
   */
  shown: object;
}

test.each<Pressing>([
  {
    cache: 'forumsCache',
    id: '201',
    press: (forum) => forumsActions.subscribeForum(forum),
    sent: 'POST tessarine/v1/forums/subscribe/:id',
    route: 'GET tessarine/v1/forums',
    question: forumsActions.forumsLoadRequest('all', {}, true, 'Vegetable'),
    shown: { action_states: { subscribed: true } },
  },
  {
    cache: 'topicCache',
    id: '1001',
    press: (topic) => topicsActions.subscribeTopic(topic),
    sent: 'POST tessarine/v1/topics/action/:id',
    route: 'GET tessarine/v1/topics',
    question: topicsActions.topicsLoadRequest('all', {}, true, 'harvest', 201),
    shown: { action_states: { subscribed: true } },
  },
  {
    cache: 'activitiesCache',
    id: '2001',
    press: () => activityActions.activityFavoriteRequest(2001, 'reaction', true, 1),
    sent: 'POST tessarine/v1/activity/:id/favorite',
    route: 'GET tessarine/v1/activity',
    question: activityActions.activitiesRequested('all', {}, true, ''),
    shown: { reacted_id: 1 },
  },
  {
    cache: 'activitiesCache',
    id: '2001',
    press: (post) => activityActions.activityUpdateRequest(post, { privacy: 'onlyme' }),
    sent: 'PATCH tessarine/v1/activity/:id',
    route: 'GET tessarine/v1/activity',
    question: activityActions.activitiesRequested('all', {}, true, ''),
    shown: { privacy: 'onlyme' },
  },
])('$cache: what was pressed stays, though the site answers another question first', async (row) => {
  const { cache, id, press, sent, route, question, shown } = row;
  const record = () => recordsOf(cache).get(id);
  // Nobody subscribes to anything at first, so that `subscribed: true` can come only from the
  // press. It has to happen before the first question, whose answer shows this data.
  app.site.db.topics.forEach((topic) => (topic.subscribers.length = 0));
  app.site.db.forums.forEach((forum) => (forum.subscribers.length = 0));
  app.site.db.activity.find((post) => post.id === 2001)!.author = 1;
  await app.launch();
  await app.start();
  await app.logIn();
  app.store.dispatch(question);
  await waitFor(() => expect(record()).toBeDefined());
  expect(record()).not.toMatchObject(shown);

  // First round: the write waits at the site while a loading is answered. That answer can't know
  // of the press yet, and the record must show it all the same.
  const pressed = app.site.hold(sent, 1);
  app.store.dispatch(press(record() as never));
  await pressed.arrived;
  const early = app.site.holdAnswer(route, 1);
  app.store.dispatch(question);
  await early.arrived;
  // Taken after the press, so that the change made by the press itself isn't mistaken for the
  // arrival of the early answer.
  const before = record();
  await early.release();
  await waitFor(() => expect(record()).not.toBe(before));
  expect(record()).toMatchObject(shown);

  // Second round: this loading is asked for while the write is still held, but its answer is let
  // go only after the write has ended.
  const late = app.site.holdAnswer(route, 1);
  app.store.dispatch(question);
  await late.arrived;
  await pressed.release();
  // A record without a value in `told` counts as settled. `expect.anything()` matches neither null
  // nor undefined, so a missing field and an emptied one both end the wait.
  await waitFor(() => expect(record()).not.toHaveProperty('told', expect.anything()));
  // Read only now, because settling the write may replace the record too. Taken earlier, it would
  // end the next wait before the late answer is in.
  const settled = record();
  await late.release();
  await waitFor(() => expect(record()).not.toBe(settled));
  expect(record()).toMatchObject(shown);
});

test('a discussion that was loaded with the rights of somebody else is asked for again when it is opened', async () => {
  await app.launch();
  await app.start();
  await app.logIn(app.site.logins.administrator);
  app.store.dispatch(topicsActions.topicsLoadRequest('all', {}, true, 'harvest', 201));
  await waitFor(() => expect(recordsOf('topicCache').has('1001')).toBe(true));
  // Looks the topic up at each call, so that both openings pass on what the cache holds at that
  // moment.
  const open = () =>
    app.store.dispatch(singleTopicActions.singleTopicStarted({ topic: recordsOf('topicCache').get('1001') as never }));
  const route = 'GET tessarine/v1/topics/:id';
  open();
  // The list has just loaded the topic with the rights in force, so opening it needs no request.
  // Only the switch lies between this and the second opening, which must send one.
  expect(app.site.sent(route)).toHaveLength(0);
  app.store.dispatch(viewAsSwitchSuccess({ id: 3, name: 'Amina' }));
  open();
  await waitFor(() => expect(app.site.sent(route)).toHaveLength(1));
});

// A new slice whose name ends in `Cache` fails here until it gets rows in `kinds` or a place in
// `others`. Both sides are sorted, as order doesn't matter; a name in both tables fails as well.
test('each kind of record that the app caches has its row here', () => {
  const caches = Object.keys(defaultReducers).filter(
    (name) => name.endsWith('Cache') && name !== 'blockLoadableDataCache',
  );
  expect([...Object.keys(kinds), ...others].toSorted()).toEqual(caches.toSorted());
});
