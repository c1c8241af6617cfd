/*
 * Tells phones over private realtime channels, one for each member and one for each thread, what
 * has changed in threads, blocks, connections and group membership. Messages are composed here and
 * handed to the call's `say`. Most functions only announce, so the change itself has to be made
 * before they are called. `addMessage` and `followMembership` also write to the thread, and the
 * latter does so before it announces anything.
 */
import type { Group } from '../data/groups.ts';
import type { Db } from '../data/index.ts';
import type { Message, Thread } from '../data/messages.ts';
import { now } from '../data/time.ts';
import { hashOf } from '../server/realtime.ts';
import { nextId, toggled, type Call } from '../server/route.ts';
import { fullName } from './members.ts';

// What the site says on its realtime channels after a change.

const PIECE_LENGTH = 4000;

/**
 * The word in front of the id keeps member 5 and thread 5 from sharing a hash.
 */
const userHash = ({ sessions }: Call, id: number) => hashOf(sessions, `user ${id}`);
const threadHash = ({ sessions }: Call, { id }: Thread) => hashOf(sessions, `thread ${id}`);

/**
 * The channel is named by the plain id, while payloads mostly carry hashes.
 */
const tellMember = ({ say }: Call, id: number, event: string, data: object) =>
  say(`private-tq-user-${id}`, `client-tq-pro-${event}`, data);
/**
 * The prefix goes in front of the whole event name, as in `chunked-client-tq-pro-…`.
 */
export const tellThread = ({ say }: Call, { id }: Thread, event: string, data: object, prefix = '') =>
  say(`private-tq-message-thread-${id}`, `${prefix}client-tq-pro-${event}`, data);

/** The participants by their hashes, each with their number of unread threads. */
export const recipientsOf = (call: Call, { members }: Thread) =>
  Object.fromEntries(
    call.db.members
      .filter(({ id }) => members.includes(id))
      .map((member) => {
        // Counts threads and not messages, over all threads and not just this one: threads with 3,
        // 0 and 1 unread messages count as 2.
        const inbox_unread_count = call.db.threads.filter(({ unread }) => unread[member.id]).length;
        return [
          userHash(call, member.id),
          { user_id: userHash(call, member.id), name: fullName(member), inbox_unread_count },
        ];
      }),
  );

/**
 * Every participant gets the same data, the sender too. Only the event's name depends on whether
 * the thread belongs to a group.
 */
export function tellOfNewThread(call: Call, thread: Thread) {
  const data = { thread_id: threadHash(call, thread), recipients: recipientsOf(call, thread) };
  for (const id of thread.members) tellMember(call, id, thread.group ? 'new-group-message' : 'new-thread-create', data);
}

/** `hash` is the one that the sender posted, by which phones find the copy that they show already. */
export function tellOfSavedMessage(call: Call, thread: Thread, message: object) {
  const event = 'after-message-ajax-complete';
  // Without a posted hash the present time serves as one.
  const notice = { thread_id: thread.id, hash: String(call.body.hash ?? Date.now()), message };
  const text = JSON.stringify(notice);
  // The limit is in bytes, since a character can take several, while the pieces below are cut by
  // string length.
  if (Buffer.byteLength(text) <= 8000) return tellThread(call, thread, event, notice);
  // A text of 9500 characters gives 3 pieces, of 4000, 4000 and 1500. They share one random id, by
  // which a receiver can tell them from the pieces of another message.
  const [message_chunk_id, message_total_chunk] = [Math.random(), Math.ceil(text.length / PIECE_LENGTH)];
  // A piece is a cut from the JSON text and can't be parsed alone; the text is whole again only
  // when all are joined by index, from 0 to the one marked final.
  for (let at = 0; at < message_total_chunk; at++) {
    const piece = {
      message_chunk_id,
      message_total_chunk,
      message_chunk_index: at,
      message_chunk_final: at === message_total_chunk - 1,
      message_chunk: text.slice(at * PIECE_LENGTH, (at + 1) * PIECE_LENGTH),
    };
    tellThread(call, thread, event, piece, 'chunked-');
  }
}

/**
 * Threads count as shared when both members are in them, group threads included. Both members get
 * the same list along with the event.
 */
function tellBoth(call: Call, pair: number[], event: string, data: object) {
  const shared = call.db.threads.filter(({ members }) => pair.every((id) => members.includes(id)));
  const thread_ids = shared.map((thread) => threadHash(call, thread));
  for (const id of pair) tellMember(call, id, `member-${event}`, { ...data, thread_ids });
}

/**
 * The changed member's key follows the event: `blocked_id` or `unblocked_id`.
 */
export const tellOfBlock = (call: Call, change: 'blocked' | 'unblocked', creator: number, member: number) =>
  tellBoth(call, [creator, member], change, { creator_id: creator, [`${change}_id`]: member });

export const tellOfConnection = (call: Call, change: string, from: number, to: number) =>
  tellBoth(call, [from, to], change, { initiator_user_id: from, friend_user_id: to });

/** Older pages are asked for by time, so no two messages of a thread share a second. */
export function addMessage(db: Db, thread: Thread, fields: Omit<Message, 'id' | 'created'>) {
  // In an empty thread this is an empty string, which sorts before any time, so the first message
  // gets the present time.
  const last = thread.messages.at(-1)?.created ?? '';
  // Times in this format sort as text. If the last message is from 12:00:05 and it is still that
  // second, the new one gets 12:00:06, and a quick series runs ahead of the clock. The `Z` makes
  // the stored time parse as UTC, not as local time.
  const created = last < now() ? now() : new Date(Date.parse(`${last}Z`) + 1000).toISOString().slice(0, 19);
  // The next id is taken over the messages of all threads, so ids are unique beyond this one.
  const message = { id: nextId(db.threads.flatMap(({ messages }) => messages)), created, ...fields };
  thread.messages.push(message);
  return message;
}

/** A group's own thread is for those who are in the group now. */
export function followMembership(call: Call, group: Group, member: number, action: string) {
  // Groups without a thread of their own have nothing to follow.
  const thread = call.db.threads.find((one) => one.group === group.id);
  if (!thread) return;
  const isIn = member in group.members;
  // Compares before it writes, so calling this twice for the same state adds no second notice of
  // joining or leaving.
  if (isIn !== thread.members.includes(member)) {
    thread.members = toggled(thread.members, member, isIn);
    addMessage(call.db, thread, {
      sender: member,
      text: '',
      change: { type: isIn ? 'join' : 'left', members: [member] },
    });
  }
  // Sent whether or not the list changed. The member is also told on their own channel, besides
  // the thread's.
  const data = { action, sender_id: member, thread_id: threadHash(call, thread) };
  tellMember(call, member, 'group-message-group-update-notify', data);
  tellThread(call, thread, 'group-message-group-update-notify', data);
}
