/*
 * Turns stored message threads into the records that the app receives, as seen by the signed-in
 * member. showThread combines the thread's summary, one page of messages and its recipients;
 * showMessage builds each message, and showRecipient supplies the people in both. restrictionOf
 * decides separately whether the viewer may write, and needs only the members, group and hiddenBy
 * of a thread. The code relies on thread.messages running from oldest to newest.
 */
import { address, type Db, type Member } from '../data/index.ts';
import type { Message, Thread } from '../data/messages.ts';
import { isOn, signedIn, type Call } from '../server/route.ts';
import { excerpt } from '../server/text.ts';
import { showGroup } from './groups.ts';
import { showAttachments } from './media.ts';
import { avatarOf, fullName } from './members.ts';
import { hasReported } from './reports.ts';
import { isAdministrator } from './rights.ts';

const MESSAGES_PER_PAGE = 10;
const RECIPIENTS_PER_PAGE = 20;

export const latest = (thread: Thread) => thread.messages.at(-1)?.created ?? '';

/**
 * An id without a member still gives a full record, with a placeholder name and empty links, so
 * threads with deleted people can be shown. Members can't report themselves or an administrator.
 * Note that "reported" tells whether the viewer has blocked this person, while "user_reported"
 * tells of an actual report.
 */
function showRecipient(id: number, call: Call) {
  const viewer = signedIn(call);
  const member = call.db.members.find((one) => one.id === id);
  const isReportable = Boolean(member) && member !== viewer && !isAdministrator(member);
  return {
    id,
    user_id: id,
    name: member ? fullName(member) : 'Deleted User',
    user_link: member ? `${address}/members/${member.username}/` : '',
    user_avatars: member ? avatarOf(member) : { thumb: '', full: '' },
    current_user_permissions: {
      can_report: isReportable,
      reported: viewer.blocked.includes(id),
      can_user_report: isReportable,
      user_reported: hasReported(call, 'user_report', id),
    },
  };
}

/** Why the member can't write to these people. */
export function restrictionOf(
  db: Db,
  viewer: Member,
  { members, group, hiddenBy }: Pick<Thread, 'members' | 'group' | 'hiddenBy'>,
) {
  // Only a conversation of exactly two people outside a group has an "other". Everywhere else this
  // is false or undefined, which switches off the first four reasons and leaves only the archive
  // check.
  const other = !group && members.length === 2 && db.members.find(({ id }) => id !== viewer.id && members.includes(id));
  const needsConnection = db.settings._embedded.tq_settings[0]?.platform?.['bp-force-friendship-to-message'];
  // The order is the priority, as the first reason that holds is the one given. For a member who
  // is both suspended and blocked, the answer is the suspension.
  const reasons: [holds: unknown, code: string, message: string][] = [
    [other && other.isSuspended, 'bp_rest_user_suspended', 'Unable to send new messages to this member.'],
    [
      other && viewer.blocked.includes(other.id),
      'bp_rest_user_blocked',
      'You can’t send messages to members you have blocked.',
    ],
    [
      other && other.blocked.includes(viewer.id),
      'bp_rest_authorization_required',
      'Unable to send new messages to this member.',
    ],
    [
      other && needsConnection && !viewer.friends.includes(other.id),
      'bp_rest_friendship_required',
      'You must be connected to this member to send them a message.',
    ],
    [
      hiddenBy.includes(viewer.id),
      'bp_rest_archived_conversation',
      'You can’t send messages in conversations you’ve archived.',
    ],
  ];
  const [, code, message] = reasons.find(([holds]) => holds) ?? [];
  return code && message ? { code, message } : undefined;
}

function groupTextOf({ through }: Message, { db }: Call) {
  const group = db.groups.find(({ id }) => id === through?.group);
  const whom = through?.users === 'all' ? 'all group members' : 'the people in this conversation';
  return group ? `Sent from group <a href="${address}/groups/${group.slug}/">${group.name}</a> to ${whom}.` : '';
}

/**
 * "Hi" is rendered as "<p>Hi</p>", while text that already starts with a tag, or is empty, stays
 * as it is.
 */
const textOf = (text = '') => ({ raw: text, rendered: !text || text.startsWith('<') ? text : `<p>${text}</p>` });

export function showMessage(message: Message, thread: Thread, call: Call) {
  const { id, sender, text, created, media = [], videos = [], documents = [], gif, through, change } = message;
  const attached = showAttachments({ media, videos, documents, gif }, call, 'bp');
  const { name, user_link, user_avatars } = showRecipient(sender, call);
  // A message without attachments of a kind gets null for it, not an empty list.
  const orNull = (list: unknown) => (Array.isArray(list) && list.length > 0 ? list : null);
  return {
    id,
    thread_id: thread.id,
    sender_id: sender,
    sender_data: { sender_name: name, user_link, user_avatars },
    message: textOf(text),
    date_sent: created,
    display_date: created,
    bp_media_ids: orNull(attached.bp_media),
    bp_videos: orNull(attached.bp_videos),
    bp_documents: orNull(attached.bp_documents),
    media_gif: gif ? attached.bp_media_gif : null,
    group_text: groupTextOf(message, call),
    group_message_users: through?.users ?? '',
    group_member_action_type: change?.type ?? '',
    group_message_left_join_memebers: change?.members.map((member) => showRecipient(member, call)) ?? [],
  };
}

export function showThread(thread: Thread, call: Call) {
  const { db, query } = call;
  const viewer = signedIn(call);
  // Takes the newest ten messages older than "before". With 25 messages the first page holds 16 to
  // 25; its oldest timestamp goes out as next_messages_timestamp, and sent back as "before" it
  // gives 6 to 15. The comparison is strict, so that the message at the border isn't repeated.
  const messages = thread.messages
    .filter(({ created }) => !query.before || created < query.before)
    .slice(-MESSAGES_PER_PAGE);
  // The last message of the whole thread, not of the page, so the summary stays the same while
  // older pages are loaded.
  const last = thread.messages.at(-1);
  const group = db.groups.find(({ id }) => id === thread.group);
  const shownGroup = group && showGroup(group, call);
  const restriction = restrictionOf(db, viewer, thread);
  const others = thread.members.filter((id) => id !== viewer.id);
  // Pages count from 1: page 2 starts at index 20. Without recipients_pagination all members are
  // listed, though the page totals are still given.
  const from = (Number(query.recipients_page ?? 1) - 1) * RECIPIENTS_PER_PAGE;
  const listed = isOn(query.recipients_pagination)
    ? thread.members.slice(from, from + RECIPIENTS_PER_PAGE)
    : thread.members;
  const summary = last?.change
    ? `${last.change.type === 'join' ? 'Joined' : 'Left'} the group`
    : excerpt(last?.text ?? '', 60);
  // In an empty thread these four stay undefined and so vanish from the JSON.
  const { bp_media_ids, bp_videos, bp_documents, media_gif } = last ? showMessage(last, thread, call) : {};
  return {
    id: thread.id,
    message_id: last?.id ?? 0,
    last_sender_id: last?.sender ?? 0,
    message: textOf(last?.text),
    excerpt: { raw: summary, rendered: summary },
    bp_media_ids,
    bp_videos,
    bp_documents,
    media_gif,
    date: latest(thread),
    start_date: thread.messages[0]?.created ?? '',
    unread_count: thread.unread[viewer.id] ?? 0,
    is_hidden: thread.hiddenBy.includes(viewer.id),
    is_group_thread: Boolean(group),
    is_group: thread.group,
    group_name: group?.name ?? '',
    avatar: shownGroup
      ? [shownGroup.avatar_urls]
      : others.slice(0, 2).map((id) => showRecipient(id, call).user_avatars),
    current_user: viewer.id,
    recipients: Object.fromEntries(listed.map((id) => [id, showRecipient(id, call)])),
    recipients_count: thread.members.length,
    recipients_per_page: RECIPIENTS_PER_PAGE,
    recipients_total_pages: Math.ceil(thread.members.length / RECIPIENTS_PER_PAGE),
    can_send_message: restriction ? { errors: { [restriction.code]: [restriction.message] } } : true,
    loggedin_user_permissions: {
      delete_messages: true,
      delete_thread: isAdministrator(viewer),
      hide_thread: true,
      unread: true,
    },
    messages: messages.map((message) => showMessage(message, thread, call)),
    messages_count: thread.messages.length,
    messages_per_page: MESSAGES_PER_PAGE,
    next_messages_timestamp: messages[0]?.created ?? '',
    _embedded: { group: shownGroup ? [shownGroup] : [] },
  };
}
