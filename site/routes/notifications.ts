/*
 * Serves a member's notifications and push settings. The notification routes start from the
 * signed-in member, and a single notice is looked up among that member's own before it is shown,
 * changed or deleted. Changes are made on the records in `call.db`, so the unread counts exported
 * here follow them at once. Lists go through one filter, sort and paging, and each notice is then
 * turned into the app's shape by the same function.
 */
import { seedPushSettings, type Notice } from '../data/notifications.ts';
import { address, type Db, type Member } from '../data/index.ts';
import { avatarOf, fullName, showMember } from './members.ts';
import { find, isOn, newestFirst, paged, signedIn, type Call, type Fields, type Routes } from '../server/route.ts';
import { rendered } from '../server/text.ts';

export const unreadNotices = (db: Db, { id }: Member) =>
  db.notices.filter(({ to, isNew }) => to === id && isNew).length;
/**
 * `unread` is keyed by member id, so a thread counts once however many messages wait in it.
 */
export const unreadMessages = (db: Db, { id }: Member) =>
  db.threads.filter(({ members, unread }) => members.includes(id) && unread[id]).length;

function showNotice(notice: Notice, call: Call) {
  // A notice whose sender is not among the members is shown as the viewer's own, so that the
  // avatar and the name below have a member to read.
  const from = call.db.members.find(({ id }) => id === notice.from) ?? signedIn(call);
  // Accepting and rejecting a request share one address and differ by their method alone.
  const endpoint = (method: string) => ({
    endpoint: `${address}/wp-json/tessarine/v1/friends/${notice.request}`,
    method,
  });
  return {
    id: notice.id,
    user_id: notice.to,
    item_id: notice.from,
    component: notice.component,
    action: notice.action,
    object: 'user',
    object_id: notice.from,
    date: notice.created,
    is_new: notice.isNew ? 1 : 0,
    readonly: notice.isReadonly ?? false,
    title: notice.title,
    description: rendered(notice.text),
    link_url: notice.link,
    avatar_urls: avatarOf(from),
    user: { id: from.id, name: fullName(from) },
    ...(notice.request && {
      rest_actions: {
        status: notice.outcome ?? 'Pending',
        accept: endpoint('put'),
        reject: endpoint('delete'),
      },
    }),
    // A manual push embeds its receiver and its sender as one list.
    _embedded: {
      user: [
        notice.action === 'manual_push'
          ? [signedIn(call), from].map((one) => showMember(one, call))
          : showMember(from, call),
      ],
    },
  };
}

/**
 * `wanted` is the query of a GET but the body of the bulk PATCH, which is why it comes apart from
 * `call`.
 */
function listNotices(call: Call, wanted: Fields) {
  const { id } = signedIn(call);
  const found = call.db.notices
    .filter(({ to, isNew }) => to === id && (wanted.is_new === undefined || isNew === isOn(wanted.is_new)))
    .toSorted(newestFirst);
  return paged({ ...call, query: wanted }, found, 15).map((notice) => showNotice(notice, call));
}

/** Nobody gets to see another member's notices, or to know that they exist. */
function ownNotice(call: Call) {
  const { id } = signedIn(call);
  return find(
    call.db.notices.filter(({ to }) => to === id),
    call.params.id,
    'notification',
  );
}

/**
 * The first call for a member stores fresh settings under their id; later calls get that same
 * object, so changes to it last.
 */
const pushSettingsOf = (call: Call) => (call.db.pushSettings[signedIn(call).id] ??= seedPushSettings());

export const notifications: Routes = {
  'GET tessarine-app/v1/notifications': (call) => listNotices(call, call.query),
  'PATCH tessarine-app/v1/notifications/bulk/read': (call) => {
    const { id } = signedIn(call);
    // Marks every notice of the member, whatever the body asks for. The body then filters the
    // answer, so asking there for new ones gives an empty list.
    for (const notice of call.db.notices) if (notice.to === id) notice.isNew = false;
    return listNotices(call, call.body);
  },
  'GET tessarine-app/v1/notifications/:id': (call) => showNotice(ownNotice(call), call),
  'POST tessarine-app/v1/notifications/:id': (call) =>
    showNotice(Object.assign(ownNotice(call), { isNew: isOn(call.body.is_new) }), call),
  'DELETE tessarine-app/v1/notifications/:id': (call) => {
    const gone = ownNotice(call);
    call.db.notices = call.db.notices.filter((notice) => notice !== gone);
    return { deleted: true, previous: showNotice(gone, call) };
  },

  'GET tessarine-app/core/v1/notification/settings': pushSettingsOf,
  'POST tessarine-app/core/v1/notification/settings': (call) => {
    // The entries hold the stored setting objects themselves, so switching one below changes the
    // member's settings. Switches that the body doesn't name keep their state.
    const switches = pushSettingsOf(call).flatMap(({ settings }) => Object.entries(settings));
    for (const [name, setting] of switches) if (name in call.body) setting.enabled = isOn(call.body[name]);
    return pushSettingsOf(call);
  },
};
