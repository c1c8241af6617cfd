import { address, type Db } from '../data/index.ts';
import type { Thread } from '../data/messages.ts';
import { now } from '../data/time.ts';
import { showGroup } from './groups.ts';
import { avatarOf, fullName, showMember } from './members.ts';
import {
  find,
  isOn,
  listOf,
  matches,
  nextId,
  paged,
  Refusal,
  signedIn,
  toggled,
  type Call,
  type Routes,
} from '../server/route.ts';
import { excerpt, plainText } from '../server/text.ts';

const PER_PAGE = 10;

const latest = (thread: Thread) => thread.messages.at(-1)?.created ?? '';

const recipient = (db: Db, id: number, thread: Thread, viewer: number) => {
  const member = db.members.find((one) => one.id === id);
  return {
    id,
    user_id: id,
    name: member ? fullName(member) : 'Deleted User',
    user_link: member ? `${address}/members/${member.username}/` : '',
    user_avatars: member ? avatarOf(member) : { thumb: '', full: '' },
    inbox_unread_count: thread.unread[id] ?? 0,
    current_user_permissions: { can_report: id !== viewer, reported: false, can_block: id !== viewer },
  };
};

function showThread(thread: Thread, call: Call) {
  const { db, query } = call;
  const viewer = signedIn(call);
  const others = thread.members.filter((id) => id !== viewer.id);
  const older = query.before ? thread.messages.filter(({ created }) => created < query.before) : thread.messages;
  const messages = older.slice(-PER_PAGE);
  const last = thread.messages.at(-1);
  const group = db.groups.find(({ id }) => id === thread.group);
  const avatars = others.slice(0, 2).flatMap((id) => db.members.filter((member) => member.id === id).map(avatarOf));
  return {
    id: thread.id,
    message_id: last?.id ?? 0,
    last_sender_id: last?.sender ?? 0,
    excerpt: { raw: excerpt(last?.text ?? '', 60), rendered: excerpt(last?.text ?? '', 60) },
    date: latest(thread),
    start_date: thread.messages[0]?.created ?? '',
    unread_count: thread.unread[viewer.id] ?? 0,
    is_hidden: thread.hiddenBy.includes(viewer.id),
    is_group_thread: Boolean(group),
    is_group: thread.group,
    group_name: group?.name ?? '',
    avatar: avatars,
    current_user: viewer.id,
    recipients: Object.fromEntries(thread.members.map((id) => [id, recipient(db, id, thread, viewer.id)])),
    recipients_count: thread.members.length,
    recipients_per_page: 20,
    recipients_total_pages: 1,
    can_send_message: true,
    loggedin_user_permissions: { delete_messages: true, delete_thread: true, hide_thread: true, unread: true },
    messages: messages.map(({ id, sender, text, created }) => ({
      id,
      thread_id: thread.id,
      sender_id: sender,
      message: { raw: text, rendered: `<p>${text}</p>` },
      date_sent: created,
      display_date: created,
    })),
    messages_count: thread.messages.length,
    messages_per_page: PER_PAGE,
    next_messages_timestamp: messages[0]?.created ?? '',
    _embedded: { group: group ? [showGroup(group, call)] : [] },
  };
}

const threadOf = (call: Call) => {
  const thread = find(call.db.threads, call.params.id, 'thread');
  if (!thread.members.includes(signedIn(call).id)) {
    throw new Refusal(403, 'bp_rest_authorization_required', 'Sorry, you are not allowed to see this conversation.');
  }
  return thread;
};

function listThreads(call: Call) {
  const { db, query, reply } = call;
  const viewer = signedIn(call);
  const mine = db.threads.filter(({ members }) => members.includes(viewer.id));
  const isHidden = ({ hiddenBy }: Thread) => hiddenBy.includes(viewer.id);
  reply.headers['x-wp-archivetotal'] = String(mine.filter(isHidden).length);
  const names = ({ members }: Thread) => db.members.filter(({ id }) => members.includes(id)).map(fullName);
  const found = mine
    .filter(
      (thread) =>
        isHidden(thread) === isOn(query.is_hidden) &&
        !listOf(query.exclude).includes(String(thread.id)) &&
        matches(query.search, ...names(thread), ...thread.messages.map(({ text }) => text)),
    )
    .toSorted((a, b) => latest(b).localeCompare(latest(a)));
  return paged(call, found).map((thread) => showThread(thread, call));
}

const between = (db: Db, members: number[]) =>
  db.threads.find(
    (thread) =>
      !thread.group && thread.members.length === members.length && members.every((id) => thread.members.includes(id)),
  );

/** Writes into a conversation, and opens it when these people have none yet. */
function write(call: Call, members: number[], group = 0) {
  const { db, body } = call;
  const sender = signedIn(call).id;
  if (!plainText(body.message ?? '') && !listOf(body.bp_media_ids).length && !body.media_gif) {
    throw new Refusal(400, 'bp_rest_messages_create_failed', 'Please enter a message.');
  }
  let thread = body.id ? db.threads.find(({ id }) => id === Number(body.id)) : group ? undefined : between(db, members);
  if (!thread) {
    thread = { id: nextId(db.threads), members, group, messages: [], unread: {}, hiddenBy: [] };
    db.threads.push(thread);
  }
  const id = nextId(db.threads.flatMap(({ messages }) => messages));
  thread.messages.push({ id, sender, text: body.message ?? '', created: now() });
  for (const member of thread.members) if (member !== sender) thread.unread[member] = (thread.unread[member] ?? 0) + 1;
  return showThread(thread, call);
}

export const messages: Routes = {
  'GET tessarine/v1/messages': listThreads,
  'POST tessarine/v1/messages': (call) => {
    const { db, body } = call;
    const to = listOf(body.recipients).map(
      (who) => db.members.find(({ id, username }) => id === Number(who) || username === who.replace('@', ''))?.id ?? 0,
    );
    if (!body.id && !to.some(Boolean))
      throw new Refusal(404, 'bp_rest_messages_no_recipient', 'Please add a recipient.');
    return write(call, [...new Set([signedIn(call).id, ...to.filter(Boolean)])]);
  },
  'POST tessarine/v1/messages/group': (call) => {
    const group = find(call.db.groups, call.body.group_id, 'group');
    const chosen = listOf(call.body.users_list).map(Number);
    const members = chosen.length ? chosen : Object.keys(group.members).map(Number);
    return {
      message: 'Group message was sent successfully.',
      data: [write(call, [...new Set([signedIn(call).id, ...members])], group.id)],
    };
  },
  'GET tessarine/v1/messages/search-thread': (call) => {
    const members = [signedIn(call).id, Number(call.query.recipient_id)];
    const thread = between(call.db, members);
    return showThread(thread ?? { id: 0, members, group: 0, messages: [], unread: {}, hiddenBy: [] }, call);
  },
  'GET tessarine/v1/messages/search-recipients': (call) => {
    const { db, query } = call;
    const viewer = signedIn(call);
    const found = db.members.filter(
      (one) => one !== viewer && matches(query.term ?? query.search, fullName(one), one.username),
    );
    return found
      .slice(0, 20)
      .map((member) => ({ ...showMember(member, call), display_id: member.username, image: avatarOf(member).thumb }));
  },
  'GET tessarine/v1/messages/:id': (call) => showThread(threadOf(call), call),
  'DELETE tessarine/v1/messages/:id': (call) => {
    const gone = threadOf(call);
    const previous = showThread(gone, call);
    call.db.threads = call.db.threads.filter((thread) => thread !== gone);
    return { deleted: true, previous };
  },
  'POST tessarine/v1/messages/action/:id': (call) => {
    const thread = threadOf(call);
    const { id } = signedIn(call);
    const { action, value } = call.body;
    if (action === 'unread') thread.unread[id] = isOn(value) ? 1 : 0;
    if (action === 'hide_thread') thread.hiddenBy = toggled(thread.hiddenBy, id, isOn(value));
    if (action === 'delete_messages') thread.messages = thread.messages.filter(({ sender }) => sender !== id);
    return showThread(thread, call);
  },
};
