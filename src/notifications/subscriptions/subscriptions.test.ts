/*
 * Runs the subscription actions against a fake site with member 1 logged in, and checks both the
 * store and the site's data. The tests dispatch an action, wait until the store shows that it
 * ended, and then compare. They cover removal, paging after removals, a failing pull and the
 * coupling of a forum with its group.
 */
import { getApi } from '@/api';
import { forumsActions } from '@/forums/forum/actions';
import { refused, setUpMember, until } from '../testing';
import { subscriptionActions as actions } from './actions';
import { getNotificationSubscriptionsTypes, getSubscriptions } from './selectors';

const app = setUpMember();
const state = () => app.store.getState();
const list = (type: string) => getSubscriptions(type)(state());
/**
 * Names no type, so it relies on forums being the first type of the site. The list is loaded as a
 * consequence of the types, and a page number other than 0 shows that it has arrived.
 */
const loadForums = async () => {
  app.store.dispatch(actions.requestNotificationSubscriptionTypes(true, undefined, true));
  await until(() => list('forum').lastLoadedPage);
};

test('the first type is listed, and a subscription without a title can be removed', async () => {
  await loadForums();
  const { count, data } = list('forum');
  app.store.dispatch(actions.requestNotificationSubscriptionRemove(data[0]!.id, '', 'forum'));
  await until(() => !list('forum').deleteLoading);
  expect(list('forum').data).toEqual(data.slice(1));
  // The count in the filters goes down with the removal, without the types being asked for again.
  expect(getNotificationSubscriptionsTypes(state()).details.filters.forum).toEqual({ count: count - 1 });
  expect(app.site.db.forums.find(({ id }) => id === data[0]!.item_id)?.subscribers).not.toContain(1);
});

test('no subscription is left out of the next page after others were removed', async () => {
  // Member 1 follows 30 topics, which makes one page of 20 and one of 10. After 3 removals 27 must
  // remain, and both a skipped and a doubled row would change that number.
  for (const [at, topic] of app.site.db.topics.entries()) topic.subscribers = at < 30 ? [1] : [];
  app.store.dispatch(actions.requestNotificationSubscriptionsByType(true, 'topic'));
  await until(() => list('topic').lastLoadedPage);
  for (const { id } of list('topic').data.slice(0, 3)) {
    app.store.dispatch(actions.requestNotificationSubscriptionRemove(id, '', 'topic'));
    await until(() => !list('topic').deleteLoading);
  }
  while (!list('topic').isLastPage) {
    app.store.dispatch(actions.requestNotificationSubscriptionsByType(false, 'topic'));
    await until(() => list('topic').loadingState === 'idle');
  }
  expect(list('topic').data).toHaveLength(27);
});

test('a pull ends when the types fail', async () => {
  await loadForums();
  app.site.fail('GET tessarine/v1/subscription-types', refused);
  app.store.dispatch(actions.requestNotificationSubscriptionTypes(true, 'forum', true));
  // The list itself is never requested here, since that waits for the types to succeed. Its
  // loading state therefore has to be reset by the failure of the types.
  await until(() => list('forum').loadingState === 'idle');
  expect(list('forum').data).not.toEqual([]);
});

test.each([
  ['a member follows and leaves the group with it', true],
  ['anybody else only follows the forum', false],
])('a group’s forum: %s', async (_, isMember) => {
  const { db } = app.site;
  const group = db.groups.find(({ forum }) => forum)!;
  // Someone who isn't in the group yet borrows the entry of its last member, so the record has a
  // valid shape.
  if (isMember) group.members[1] ??= Object.values(group.members).at(-1)!;
  else delete group.members[1];
  db.forums.find(({ id }) => id === group.forum)!.subscribers = [];
  const forum = async () =>
    (await getApi(state().config).fetchForumsFull({ _embed: true, per_page: 100, include: group.forum })).data.find(
      ({ id }) => id === group.forum,
    )!;
  // The types come late, so the subscription arrives before its type has a list.
  const types = app.site.hold('GET tessarine/v1/subscription-types');

  app.store.dispatch(forumsActions.subscribeForum(await forum()));
  await until(() => app.types.includes('FORUM_SUBSCRIBE_SUCCESS') && (!isMember || list('group').count === 1));
  expect(db.subscriptions.map(({ item }) => item)).toEqual(isMember ? [group.id] : []);
  if (!isMember) return;
  await types.release();

  // The forum is fetched again because leaving the group needs the is_subscribed and subscribed_id
  // that its embedded group has by now.
  app.store.dispatch(forumsActions.unsubscribeForum(await forum()));
  await until(() => app.types.includes('NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_SUCCESS'));
  // No success text is kept, since the group was left for the forum's sake.
  expect([db.subscriptions, list('group').deleteSuccess]).toEqual([[], null]);
});
