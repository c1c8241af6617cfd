import type { MessageThread, ThreadMessage } from '@/api/records';
import type { Id } from '@/lib/id';
import { isSameId } from '@/lib/id';
import type { ThreadAction } from './types';

export const CONVERSATION_ROUTE = 'MessagesCreatePostScreen';

export const recipientsOf = ({ recipients }: Pick<MessageThread, 'recipients'>) =>
  Object.values(recipients ?? {}).filter(Boolean);

export const othersIn = (thread: Pick<MessageThread, 'recipients'>, userId: Id | undefined) =>
  recipientsOf(thread).filter(({ user_id }) => !isSameId(user_id, userId));

/** As the site lists them: what phones say of a participant, any other one may have said. */
export const participantOf = (thread: MessageThread | undefined, id: unknown, userId: Id | undefined) =>
  isSameId(userId, String(id)) ? undefined : thread?.recipients?.[String(id)];

export const isOneToOne = ({ recipients_count, is_group_thread }: MessageThread) =>
  recipients_count === 2 && !is_group_thread;

export const includes = ({ recipients }: MessageThread, { id }: { id: Id }) => Boolean(recipients?.[String(id)]);

/** Whether a thread is that of the member and these people, and of nobody else. */
export const isBetween = (thread: MessageThread, people: { id: Id }[]) =>
  !thread.is_group_thread &&
  thread.recipients_count === people.length + 1 &&
  people.every((person) => includes(thread, person));

/** What the search on the phone looks through. */
export const searchContentOf = (thread: MessageThread) =>
  [
    thread.group_name ?? '',
    recipientsOf(thread)
      .map(({ name }) => name)
      .join(' '),
    (thread.messages ?? []).map(({ message, content }) => message?.raw ?? content).join(' '),
  ]
    .join(' ')
    .toLowerCase();

/** The member has deleted their messages, and nobody else had written any. */
export const isEmptied = ({ message_id }: MessageThread, action: ThreadAction | undefined) =>
  action === 'delete_messages' && Number(message_id) === 0;

export const hashOf = (message?: Pick<ThreadMessage, 'hash'>) => Number(message?.hash) || 0;

/**
 * Puts a message after the last one that was sent before it, in a list with the oldest first. Messages from the site's
 * pages have no hash and count as older. One that is there already, by `sameBy`, leaves the very same list.
 */
export function insertByHash<Message extends ThreadMessage>(
  messages: readonly Message[],
  message: Message,
  sameBy: 'id' | 'hash',
) {
  if (messages.some((other) => other[sameBy] === message[sameBy])) return messages;
  const place = messages.findLastIndex((other) => hashOf(other) < hashOf(message)) + 1;
  return [...messages.slice(0, place), message, ...messages.slice(place)];
}

/** Adds what follows in the other list after the last message that both hold; if they share none, all of it. */
export function withNewer<Message extends ThreadMessage>(held: readonly Message[], others: readonly Message[]) {
  const ids = new Set(held.map(({ id }) => id));
  return [...held, ...others.slice(others.findLastIndex(({ id }) => ids.has(id)) + 1)];
}

/**
 * Brings a list up to date with the site's newest page. What that page leaves out between its first and its last message
 * has been deleted; what is newer came after it was asked for.
 */
export function withNewestPage<Message extends ThreadMessage>(held: readonly Message[], page: readonly Message[]) {
  const ids = new Set(page.map(({ id }) => id));
  const [oldest = 0, newest = 0] = [page[0]?.id, page.at(-1)?.id];
  return withNewer(
    held.filter(({ id }) => ids.has(id) || id < oldest || id > newest),
    page,
  );
}

export const restrictionsTypes = Object.freeze({
  authenticationRequired: 'bp_rest_authorization_required',
  friendshipRequired: 'bp_rest_friendship_required',
  userBlocked: 'bp_rest_user_blocked',
  userSuspended: 'bp_rest_user_suspended',
  archivedConversation: 'bp_rest_archived_conversation',
});

/** Why nothing can be written into a thread. A plain `false` is no reason. */
export function restrictionOf(canSendMessage: MessageThread['can_send_message']) {
  if (!canSendMessage || canSendMessage === true) return undefined;
  const [code, texts] = Object.entries(canSendMessage.errors ?? {})[0] ?? [];
  return { code, message: texts?.[0] ?? '' };
}
