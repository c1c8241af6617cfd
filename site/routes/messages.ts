/*
 * Handles private and group conversations: listing, searching, writing, hiding and deleting them.
 * Both ways of sending end in write, which checks the content, finds or opens the thread, stores
 * the message, raises unread counts, and then sends notices and live events. A conversation
 * without a group is identified by its exact set of members, so writing to the same people again
 * continues the same thread. Routes that take a thread id go through threadOf, which admits only
 * participants.
 */
import { address } from '../data/address.ts';
import type { Db } from '../data/index.ts';
import type { Message, Thread } from '../data/messages.ts';
import {
  find,
  forbidden,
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
import { addMessage, recipientsOf, tellOfNewThread, tellOfSavedMessage, tellThread } from './liveEvents.ts';
import { notify } from './notices.ts';
import { avatarOf, fullName } from './members.ts';
import { isAdministrator } from './rights.ts';
import { latest, restrictionOf, showMessage, showThread } from './threadRecord.ts';
import { recordIdsOf } from './uploads.ts';

/**
 * The id comes from the route unless one is passed, as send does with the id in the body.
 */
function threadOf(call: Call, id: unknown = call.params.id) {
  const thread = find(call.db.threads, id, 'thread');
  if (!thread.members.includes(signedIn(call).id)) throw forbidden('see this conversation');
  return thread;
}

function listThreads(call: Call) {
  const { db, query, reply } = call;
  const viewer = signedIn(call);
  // Threads without messages are left out, for instance after their only writer has deleted
  // everything.
  const mine = db.threads.filter(({ members, messages }) => members.includes(viewer.id) && messages.length > 0);
  const isHidden = ({ hiddenBy }: Thread) => hiddenBy.includes(viewer.id);
  // Counted before search, exclusion and paging, so the archive total doesn't shift with the
  // filters.
  reply.headers['x-wp-archivetotal'] = String(mine.filter(isHidden).length);
  const texts = ({ members, group, messages }: Thread) => [
    db.groups.find(({ id }) => id === group)?.name,
    ...db.members.filter(({ id }) => members.includes(id)).map(fullName),
    ...messages.map(({ text }) => text),
  ];
  // Without is_hidden, both hidden and visible threads are listed.
  const found = mine
    .filter(
      (thread) =>
        (query.is_hidden === undefined || isHidden(thread) === isOn(query.is_hidden)) &&
        !listOf(query.exclude).includes(String(thread.id)) &&
        matches(query.search, ...texts(thread)),
    )
    .toSorted((a, b) => latest(b).localeCompare(latest(a)));
  return paged(call, found).map((thread) => showThread(thread, call));
}

/**
 * Equal length plus every id present means the same set, provided neither list repeats an id.
 * Members 1 and 2 therefore don't match a thread of 1, 2 and 3, and group threads never match.
 */
const between = (db: Db, members: number[]) =>
  db.threads.find(
    (thread) =>
      !thread.group && thread.members.length === members.length && members.every((id) => thread.members.includes(id)),
  );

/** What the request says; only the sender's own uploads can go with it. */
function contentOf(call: Call) {
  const { db, body } = call;
  const sender = signedIn(call).id;
  // Rows are narrowed to the sender's before the lookup, so another member's upload is refused
  // just like an id that doesn't exist.
  const own = (rows: { id: number; author: number }[], ids: string[] | undefined) =>
    recordIdsOf(ids).map(
      (id) =>
        find(
          rows.filter(({ author }) => author === sender),
          id,
          'attachment',
        ).id,
    );
  const content = {
    sender,
    text: String(body.message ?? '').replaceAll('<p></p>', ''),
    media: own(db.media, body.bp_media_ids),
    videos: own(db.media, body.bp_videos),
    documents: own(db.documents, body.bp_documents),
    gif: body.media_gif?.url ? body.media_gif : undefined,
  };
  // The test runs on the plain text, so markup with no words in it counts as empty. A gif or a
  // single attachment is enough to send without text.
  if (
    !plainText(content.text) &&
    !content.gif &&
    [content.media, content.videos, content.documents].flat().length === 0
  ) {
    throw new Refusal(400, 'bp_rest_messages_create_failed', 'Please enter a message.');
  }
  return content;
}

/** Writes into a conversation, and opens it when these people have none yet. */
function write(call: Call, found: Thread | undefined, members: number[], more: Partial<Message> = {}, group = 0) {
  const { db } = call;
  // This must come before the thread is added: if the content is refused, no empty conversation is
  // left behind.
  const content = contentOf(call);
  const thread = found ?? { id: nextId(db.threads), members, group, messages: [], unread: {}, hiddenBy: [] };
  if (!found) db.threads.push(thread);
  const message = addMessage(db, thread, { ...content, ...more });
  // The sender's own count stays as it was; everyone else's goes up by one, starting from 0 when
  // there is none.
  for (const member of thread.members)
    if (member !== content.sender) thread.unread[member] = (thread.unread[member] ?? 0) + 1;
  const sender = signedIn(call);
  notify(db, sender, thread.members, {
    component: 'messages',
    action: 'new_message',
    text: 'sent you a message',
    link: `${address}/members/me/messages/view/${thread.id}/`,
  });

  const shown = showMessage(message, thread, call);
  const named = (ids: number[]) => ids.map((id) => ({ id }));
  // A new thread is announced before the message in it.
  if (!found) tellOfNewThread(call, thread);
  tellOfSavedMessage(call, thread, {
    id: message.id,
    thread_id: thread.id,
    sender_id: message.sender,
    sender_name: shown.sender_data.sender_name,
    content: shown.message.rendered,
    excerpt: excerpt(message.text, 60),
    date: message.created,
    media: named(content.media),
    video: named(content.videos),
    document: named(content.documents),
    gif: shown.media_gif,
    group_text: shown.group_text,
  });
  return showThread(thread, call);
}

function send(call: Call) {
  const { db, body } = call;
  const viewer = signedIn(call);
  // Recipients may be given by id or by username, with or without the @. Names that match nobody
  // and the viewer's own are dropped without an error.
  const to = listOf(body.recipients).flatMap((who) =>
    db.members
      .filter(({ id, username }) => id !== viewer.id && (id === Number(who) || username === who.replace('@', '')))
      .map(({ id }) => id),
  );
  if (!body.id && to.length === 0) throw new Refusal(404, 'bp_rest_messages_no_recipient', 'Please add a recipient.');
  // Someone named both by id and by username would appear twice, and between compares lengths.
  // With the Set, viewer 1 writing to 2 and 2 gives 1 and 2, which finds their existing thread.
  const members = [...new Set([viewer.id, ...to])];
  const thread = body.id ? threadOf(call, body.id) : between(db, members);
  // The restriction is checked before anything is written. When there is no thread yet, a bare
  // record with the intended members takes its place.
  const restriction = restrictionOf(db, viewer, thread ?? { members, group: 0, hiddenBy: [] });
  if (restriction) throw new Refusal(403, restriction.code, restriction.message);
  return write(call, thread, members);
}

function sendToGroup(call: Call) {
  const { db, body } = call;
  const { id: sender } = signedIn(call);
  const group = find(db.groups, body.group_id, 'group');
  if (!(sender in group.members)) throw forbidden('write to the members of this group');
  // Object keys are strings, while thread members are compared as numbers.
  const everybody = Object.keys(group.members).map(Number);
  const isToAll = body.users === 'all';
  const others = everybody.filter((id) => id !== sender && (isToAll || listOf(body.users_list).includes(String(id))));
  if (others.length === 0) throw new Refusal(400, 'bp_rest_messages_no_recipient', 'Please add a recipient.');

  const more = { through: { group: group.id, users: isToAll ? 'all' : 'individual' } };
  const writeTo = (members: number[]) => write(call, between(db, members), members, more);
  const threads = () => {
    // Private sending makes separate conversations: sender 1 writing to 2 and 3 uses one thread
    // for 1 and 2 and another for 1 and 3.
    if (body.type === 'private') return others.map((id) => writeTo([sender, id]));
    // Chosen members share one ordinary thread, while a message to all goes into the thread that
    // carries the group's id.
    if (!isToAll) return [writeTo([sender, ...others])];
    return [
      write(
        call,
        db.threads.find((thread) => thread.group === group.id),
        everybody,
        more,
        group.id,
      ),
    ];
  };
  return { message: 'Group message was sent successfully.', data: threads() };
}

export const messages: Routes = {
  'GET tessarine/v1/messages': listThreads,
  'POST tessarine/v1/messages': send,
  'POST tessarine/v1/messages/group': sendToGroup,
  'GET tessarine/v1/messages/search-thread': (call) => {
    // An absent or unreadable recipient becomes NaN, which is in no member list, so the request
    // ends in the 404 below.
    const thread = between(call.db, [signedIn(call).id, Number(call.query.recipient_id)]);
    if (!thread) throw new Refusal(404, 'bp_rest_invalid_id', 'There is no conversation with this member yet.');
    return showThread(thread, call);
  },
  'GET tessarine/v1/messages/search-recipients': (call) => {
    const { db, query } = call;
    const viewer = signedIn(call);
    const left = [viewer.id, ...viewer.blocked, ...listOf(query.exclude).map(Number)];
    return db.members
      .filter((member) => !left.includes(member.id) && matches(query.term, fullName(member), member.username))
      .slice(0, 20)
      .map((member) => ({
        id: member.id,
        display_id: `@${member.username}`,
        text: fullName(member),
        image: avatarOf(member).thumb,
      }));
  },
  'GET tessarine/v1/messages/:id': (call) => showThread(threadOf(call), call),
  'DELETE tessarine/v1/messages/:id': (call) => {
    const gone = threadOf(call);
    // Administrators must also take part in the conversation, because threadOf has already refused
    // anyone who doesn't.
    if (!isAdministrator(call.viewer)) throw forbidden('delete this conversation');
    // The reply is built while the thread is still stored.
    const previous = showThread(gone, call);
    call.db.threads = call.db.threads.filter((thread) => thread !== gone);
    tellThread(call, gone, gone.group ? 'group-thread-deleted' : 'thread-delete', {
      recipients: recipientsOf(call, gone),
    });
    return { deleted: true, previous };
  },
  'POST tessarine/v1/messages/action/:id': (call) => {
    const thread = threadOf(call);
    const { id } = signedIn(call);
    const { action, value } = call.body;
    // Marking as unread sets the count to 1 and doesn't add to it; marking as read clears it.
    if (action === 'unread') thread.unread[id] = isOn(value) ? 1 : 0;
    else if (action === 'hide_thread') thread.hiddenBy = toggled(thread.hiddenBy, id, isOn(value));
    else if (action === 'delete_messages') {
      // Only the caller's own messages go; those of the others and the thread itself remain.
      thread.messages = thread.messages.filter(({ sender }) => sender !== id);
      tellThread(call, thread, 'thread-delete-message', { thread_id: thread.id });
    } else throw new Refusal(400, 'rest_invalid_param', 'Invalid parameter(s): action');
    return showThread(thread, call);
  },
};
