/*
 * Turns the permissions and states on a topic or reply into the rows of its action sheet. Both
 * functions list their rows from top to bottom and leave the filtering to one helper. A missing
 * permission counts as a refusal.
 */
import type { ForumReply, ForumTopic } from '@/api/records';
import type { Translate } from '@/i18n';
import { titleTrim } from '@/lib/text';

// What the two sheets offer: the site's flags decide alone.

export type TopicActionKey = 'edit' | 'close' | 'stick' | 'merge' | 'spam' | 'report' | 'trash';
export type ReplyActionKey = 'edit' | 'move' | 'split' | 'spam' | 'report' | 'trash';

/** The keys of the offered rows from top to bottom, and the label of each key. */
const offered = <Key>(rows: [key: Key, isOffered: boolean | undefined, label: string][]) => ({
  order: rows.flatMap(([key, isOffered]) => (isOffered ? [key] : [])),
  labels: new Map(rows.map(([key, , label]) => [key, label])),
});

/**
 * One permission, moderate, governs closing, sticking, merging and spam together. Labels name what
 * a press will do, so an open topic offers "close".
 */
export function initTopicOptions(topic: ForumTopic, t: Translate) {
  const { edit, moderate, trash } = topic.current_user_permissions ?? {};
  const { open, sticky, spam } = topic.action_states ?? {};
  return offered<TopicActionKey>([
    ['edit', edit, t('topic:edit')],
    ['close', moderate, t(open ? 'topic:close' : 'topic:open')],
    ['stick', moderate, t(sticky ? 'topic:unstick' : 'topic:stick')],
    ['merge', moderate, t('topic:merge')],
    ['spam', moderate, t(spam ? 'topic:unspam' : 'topic:spam')],
    ['report', topic.can_report, titleTrim(topic.report_button_text) || t('topic:report')],
    ['trash', trash, t('topic:trash')],
  ]);
}

/**
 * Accepts an empty reply, which offers nothing. Spam and trash exclude each other: a trashed reply
 * can be restored but not marked as spam, and one marked as spam must be unmarked before it can be
 * trashed.
 */
export function initReplyOptions(reply: Partial<ForumReply>, t: Translate) {
  const may = reply.current_user_permissions ?? {};
  const is = reply.action_states ?? {};
  return offered<ReplyActionKey>([
    ['edit', may.edit, t('topic:edit')],
    ['move', may.move, t('topic:move')],
    ['split', may.split, t('topic:split')],
    ['spam', may.spam && !is.trash, t(is.spam ? 'topic:unspam' : 'topic:spam')],
    ['report', reply.can_report && !reply.reported, titleTrim(reply.report_button_text) || t('topic:report')],
    ['trash', may.trash && !is.spam, t(is.trash ? 'topic:restore' : 'topic:trash')],
  ]);
}
