import type { Notice, Subscription } from '../data/notifications.ts';
import { address, type Db, type Member } from '../data/index.ts';
import { avatarOf, fullName, showMember } from './members.ts';
import { wideScene } from './pictures.ts';
import {
  find,
  isOn,
  newestFirst,
  nextId,
  paged,
  signedIn,
  type Call,
  type Fields,
  type Routes,
} from '../server/route.ts';
import { rendered } from '../server/text.ts';

export const unreadNotices = (db: Db, { id }: Member) =>
  db.notices.filter(({ to, isNew }) => to === id && isNew).length;
export const unreadMessages = (db: Db, { id }: Member) =>
  db.threads.filter(({ members, unread }) => members.includes(id) && unread[id]).length;

function showNotice(notice: Notice, call: Call) {
  const from = call.db.members.find(({ id }) => id === notice.from)!;
  const endpoint = (method: string) => ({
    endpoint: `${address}/wp-json/tessarine/v1/friends/${notice.id}`,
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
    readonly: false,
    description: rendered(notice.text),
    link_url: notice.link,
    avatar_urls: avatarOf(from),
    user: { id: from.id, name: fullName(from) },
    ...(notice.action === 'friendship_request' && {
      rest_actions: {
        status: notice.isNew ? 'Pending' : 'Accepted',
        accept: endpoint('put'),
        reject: endpoint('delete'),
      },
    }),
    _embedded: { user: [showMember(from, call)] },
  };
}

function listNotices(call: Call, wanted: Fields) {
  const { id } = signedIn(call);
  const found = call.db.notices
    .filter(({ to, isNew }) => to === id && (wanted.is_new === undefined || isNew === isOn(wanted.is_new)))
    .toSorted(newestFirst);
  return paged({ ...call, query: wanted }, found, 15).map((notice) => showNotice(notice, call));
}

const subscriptionTypes = { forum: 'Forums', topic: 'Discussions', group: 'Groups' };

function showSubscription({ id, type, item }: Subscription, { db }: Call) {
  const title = {
    forum: db.forums.find((one) => one.id === item)?.title,
    topic: db.topics.find((one) => one.id === item)?.title,
    group: db.groups.find((one) => one.id === item)?.name,
  }[type];
  return {
    id,
    type,
    item_id: item,
    title: title ?? '',
    link: `${address}/${type}s/${item}/`,
    icon: { thumb: wideScene(item, 200), full: wideScene(item, 600) },
    description_html: '',
    parent_html: '',
    _embedded: {},
  };
}

/** Phones that want push messages, each with the secret it proves itself by. */
const register = (call: Call) => {
  const { db, body, params } = call;
  const known = db.devices.find(({ uuid, secret_key }) => uuid === params.uuid && secret_key === body.secret_key);
  const device = known ?? {
    uuid: `device-${db.devices.length + 1}`,
    secret_key: call.sessions.sign(String(Math.random())),
    device_token: '',
  };
  if (!known) db.devices.push(device);
  device.device_token = body.device_token;
  return device;
};

export const notifications: Routes = {
  'GET tessarine-app/v1/notifications': (call) => listNotices(call, call.query),
  'PATCH tessarine-app/v1/notifications/bulk/read': (call) => {
    const { id } = signedIn(call);
    for (const notice of call.db.notices) if (notice.to === id) notice.isNew = false;
    return listNotices(call, call.body);
  },
  'GET tessarine-app/v1/notifications/:id': (call) => {
    signedIn(call);
    return showNotice(find(call.db.notices, call.params.id, 'notification'), call);
  },
  'POST tessarine-app/v1/notifications/:id': (call) => {
    signedIn(call);
    const notice = find(call.db.notices, call.params.id, 'notification');
    notice.isNew = isOn(call.body.is_new);
    return showNotice(notice, call);
  },
  'DELETE tessarine-app/v1/notifications/:id': (call) => {
    signedIn(call);
    const gone = find(call.db.notices, call.params.id, 'notification');
    call.db.notices = call.db.notices.filter((notice) => notice !== gone);
    return { deleted: true, previous: showNotice(gone, call) };
  },

  'GET tessarine-app/core/v1/notification/settings': (call) => {
    signedIn(call);
    return call.db.pushSettings;
  },
  'POST tessarine-app/core/v1/notification/settings': (call) => {
    signedIn(call);
    const switches = call.db.pushSettings.flatMap(({ settings }) => Object.entries(settings));
    for (const [name, setting] of switches) if (name in call.body) setting.enabled = isOn(call.body[name]);
    return call.db.pushSettings;
  },

  'GET tessarine/v1/subscription-types': (call) => {
    const { id } = signedIn(call);
    const mine = call.db.subscriptions.filter(({ member }) => member === id);
    return Object.entries(subscriptionTypes).map(([type, label]) => ({
      type,
      label,
      count: mine.filter((one) => one.type === type).length,
    }));
  },
  'GET tessarine/v1/subscriptions': (call) => {
    const { id } = signedIn(call);
    const { type } = call.query;
    const mine = call.db.subscriptions.filter((one) => one.member === id && (!type || one.type === type));
    return paged(call, mine).map((one) => showSubscription(one, call));
  },
  'POST tessarine/v1/subscriptions': (call) => {
    const { db, body } = call;
    const one = {
      id: nextId(db.subscriptions),
      member: signedIn(call).id,
      type: body.type,
      item: Number(body.item_id),
    };
    db.subscriptions.push(one);
    return showSubscription(one, call);
  },
  'DELETE tessarine/v1/subscriptions/:id': (call) => {
    signedIn(call);
    const gone = find(call.db.subscriptions, call.params.id, 'subscription');
    call.db.subscriptions = call.db.subscriptions.filter((one) => one !== gone);
    return { deleted: true, previous: showSubscription(gone, call) };
  },

  'POST tessarine-app/core/v1/device_token': () => ({ success: true }),
  'POST tessarine-app/auth/v2/app-device': register,
  'POST tessarine-app/auth/v2/app-device/:uuid': register,
  'POST tessarine-app/auth/v2/delete-app-device': ({ db, body }) => {
    db.devices = db.devices.filter(({ uuid, secret_key }) => uuid !== body.uuid || secret_key !== body.secret_key);
    return { deleted: true };
  },
};
