/*
 * Lists, counts, adds and removes the signed-in member's subscriptions to forums, discussions and
 * groups. Reading goes through subscriptionsOf, which merges two kinds of storage into one list;
 * showSubscription then completes each record with what describe finds about its item. Writing
 * goes through follow, which changes either the item's own subscriber list or db.subscriptions, so
 * the merged list has to be built anew after a change.
 */
import { address, type Db } from '../data/index.ts';
import type { Subscription } from '../data/notifications.ts';
import { find, nextId, paged, Refusal, signedIn, toggled, type Call, type Routes } from '../server/route.ts';
import { showForum, showTopic } from './forums.ts';
import { wideScene } from './pictures.ts';

const labels = { forum: 'Forums', topic: 'Discussions', group: 'Groups' };

/** Forums and discussions keep their subscribers themselves, so those subscriptions get ids made from the item's. */
const firstIds = { forum: 1_000_000, topic: 2_000_000 };
const itemsOf = (db: Db, type: keyof typeof firstIds) => (type === 'forum' ? db.forums : db.topics);

function subscriptionsOf(call: Call): Subscription[] {
  const member = signedIn(call).id;
  // Forum 12 gives the id 1000012 and discussion 12 gives 2000012, so the two can't collide while
  // item ids stay below a million.
  const inItems = (['forum', 'topic'] as const).flatMap((type) =>
    itemsOf(call.db, type).flatMap(({ id, subscribers }) =>
      subscribers.includes(member) ? [{ id: firstIds[type] + id, member, type, item: id }] : [],
    ),
  );
  // A subscription whose group is gone drops out here, because describe needs the group's name and
  // slug.
  const toGroups = call.db.subscriptions.filter(
    (one) => one.member === member && call.db.groups.some(({ id }) => id === one.item),
  );
  return [...inItems, ...toGroups];
}

function describe({ type, item }: Subscription, call: Call) {
  const { db } = call;
  if (type === 'group') {
    const { name, slug } = find(db.groups, item, 'group');
    return { title: name, link: `${address}/groups/${slug}/` };
  }
  if (type === 'forum') {
    const forum = showForum(find(db.forums, item, 'forum'), call);
    return { title: forum.title.rendered, link: forum.link, _embedded: { forum: [forum] } };
  }
  const topic = find(db.topics, item, 'topic');
  const forum = find(db.forums, topic.forum, 'forum');
  const author = db.members.find(({ id }) => id === topic.author);
  return {
    title: topic.title,
    link: `${address}/forums/discussion/${topic.id}/`,
    parent_html: `<a href="${address}/forums/forum/${forum.key}/"><strong>${forum.title}</strong></a>`,
    description_html: author ? `Posted by <strong>${author.first} ${author.last}</strong>` : '',
    _embedded: { topic: [showTopic(topic, call)] },
  };
}

/**
 * The empty texts stand before the spread so that describe can replace them, which it does for
 * discussions.
 */
const showSubscription = (one: Subscription, call: Call) => ({
  id: one.id,
  type: one.type,
  item_id: one.item,
  icon: { thumb: wideScene(one.item, 200), full: wideScene(one.item, 600) },
  description_html: '',
  parent_html: '',
  ...describe(one, call),
});

/**
 * Membership of a group is checked only for subscribing, so someone who has left it can still
 * unsubscribe. Subscribing to a type other than the three ends in the refusal.
 */
function follow({ db }: Call, { member, type, item }: Omit<Subscription, 'id'>, isFollowed: boolean) {
  if (type === 'forum' || type === 'topic') {
    const followed = find<{ id: number; subscribers: number[] }>(itemsOf(db, type), item, type);
    followed.subscribers = toggled(followed.subscribers, member, isFollowed);
  } else if (!isFollowed) {
    db.subscriptions = db.subscriptions.filter((one) => one.member !== member || one.item !== item);
  } else if (type === 'group' && member in find(db.groups, item, 'group').members) {
    db.subscriptions.push({ id: nextId(db.subscriptions), member, type, item });
  } else {
    throw new Refusal(403, 'bp_rest_subscription_not_allowed', 'Sorry, you are not allowed to subscribe to this.');
  }
}

export const subscriptions: Routes = {
  'GET tessarine/v1/subscription-types': (call) => {
    const mine = subscriptionsOf(call);
    return Object.entries(labels).map(([type, label]) => ({
      type,
      label,
      count: mine.filter((one) => one.type === type).length,
    }));
  },
  'GET tessarine/v1/subscriptions': (call) => {
    const found = subscriptionsOf(call).filter(({ type }) => !call.query.type || type === call.query.type);
    // Paging comes first, so that items are looked up only for the records on the page.
    return paged(call, found).map((one) => showSubscription(one, call));
  },
  'POST tessarine/v1/subscriptions': (call) => {
    const wanted = { member: signedIn(call).id, type: String(call.body.type), item: Number(call.body.item_id) };
    // This is a function because it runs twice: before follow to refuse a duplicate, and after it
    // to fetch the new record with its id.
    const existing = () => subscriptionsOf(call).find(({ type, item }) => type === wanted.type && item === wanted.item);
    if (existing()) throw new Refusal(400, 'bp_rest_subscription_exists', 'You are subscribed already.');
    follow(call, wanted, true);
    return showSubscription(existing()!, call);
  },
  'DELETE tessarine/v1/subscriptions/:id': (call) => {
    // The search covers only the member's own subscriptions. The record is taken before follow
    // removes it, since the answer still shows it.
    const gone = find(subscriptionsOf(call), call.params.id, 'subscription');
    follow(call, gone, false);
    return { deleted: true, previous: showSubscription(gone, call) };
  },
};
