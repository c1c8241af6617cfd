import type { MessageThread, ThreadMessage } from '@/api/records';
import { isEqual } from '@/lib/equality';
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

/** The id of its newest message. Ids grow from message to message, in whatever thread. */
export const newestIn = ({ messages }: Partial<MessageThread> = {}) => messages?.at(-1)?.id ?? 0;

export const hashOf = (message?: Pick<ThreadMessage, 'hash'>) => Number(message?.hash) || 0;

/**
 * Puts a message after the last one that was sent before it, in a list with the oldest first. Messages from the site's
 * pages have no hash and count as older, unless their ids are above `after`; a new one without a hash is the newest. One
 * that is there already, by `sameBy`, leaves the very same list.
 */
export function insertByHash<Message extends ThreadMessage>(
  messages: readonly Message[],
  message: Message,
  sameBy: 'id' | 'hash',
  after = Infinity,
) {
  if (messages.some((other) => other[sameBy] === message[sameBy])) return messages;
  const sentAt = hashOf(message) || Infinity;
  const isBefore = (other: Message) => (hashOf(other) ? hashOf(other) < sentAt : other.id <= after);
  const place = messages.findLastIndex(isBefore) + 1;
  return [...messages.slice(0, place), message, ...messages.slice(place)];
}

/**
 * A conversation's messages, the oldest first, as the site's newest page has them: what that page leaves out has been
 * deleted. What is older than the page stays, and of what has come `since` it was asked for, all that is newer.
 */
export function withNewestPage<Message extends ThreadMessage>(
  held: readonly Message[],
  page: readonly Message[],
  since: readonly Message[] = [],
) {
  const [oldest = 0, newest = 0] = [page[0]?.id, page.at(-1)?.id];
  const current = page.map((message) => {
    const before = held.find(({ id }) => id === message.id);
    // Messages are ordered by it, and known by it in the list on the screen.
    const next = before?.hash ? { ...message, hash: before.hash } : message;
    return before && isEqual(before, next) ? before : next;
  });
  return [...held.filter(({ id }) => id < oldest), ...current, ...since.filter(({ id }) => id > newest)];
}

/** The site answers as of when it was asked: what has come into the thread since then, or has been read, stays so. */
export function withNews(answered: MessageThread, asked?: MessageThread, now?: MessageThread): MessageThread {
  if (!now || now === asked) return answered;
  const { messages: page = [], unread_count: told } = answered;
  const before = new Set(asked?.messages?.map(({ id }) => id));
  const since = now.messages?.filter(({ id }) => !before.has(id)) ?? [];
  const messages = withNewestPage([], page, since);
  const isCounted = now.messages?.some(({ id }) => id === page.at(-1)?.id);
  const unread_count = isCounted && now.unread_count !== asked?.unread_count ? now.unread_count : told;
  if (messages.length === page.length) return unread_count === told ? answered : { ...answered, unread_count };
  const { date, excerpt, last_sender_id, liveMessage } = now;
  return { ...answered, date, excerpt, last_sender_id, liveMessage, messages, unread_count };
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
