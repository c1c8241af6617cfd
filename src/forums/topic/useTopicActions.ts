/*
 * Turns a topic and its screen's navigation into one memoised set of callbacks: a table for the
 * topic's own rows, a table for the rows of its replies, and a few buttons beside them. They
 * dispatch store actions, open other screens or start a report. Screens opened from here hand
 * their result back through the navigation params, so the topic that is on show changes by way of
 * setParams.
 */
import { useMemo } from 'react';
import { useReport } from '@/activity/reporting';
import type { ForumReply, ForumTopic } from '@/api/records';
import { useTranslation } from '@/i18n';
import { openScreen, type ParamsOf, type Target } from '@/navigation';
import { getPlatformSettings, Settings } from '@/store/config';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { singleTopicActions, topicsActions } from './actions';
import type { ReplyActionKey, TopicActionKey } from './options';

export type TopicParams = ParamsOf<'TopicsSingleScreen'>;
export type TopicNavigation = Target & { setParams: (params: Partial<TopicParams>) => void };

/** What each button and sheet row of a topic's screen does. */
export function useTopicActions(topic: ForumTopic, navigation: TopicNavigation, from?: string) {
  const { t } = useTranslation();
  const actions = useActions(singleTopicActions);
  const { navigateToAddTopic } = useActions(topicsActions);
  const reportTopic = useReport('forum_topic');
  const reportReply = useReport('forum_reply');
  const previewEnabled = useAppSelector((state) =>
    Boolean(getPlatformSettings(state)[Settings.ENABLE_FORUM_LINK_PREVIEW]),
  );

  return useMemo(() => {
    // A topic without action_states reads as false on all four, so its rows open it, stick it,
    // mark it as spam and make it a favourite.
    const { open, sticky, spam, favorited } = topic.action_states ?? {};
    // The two reply params are set to undefined by name because setParams merges. Left out, an
    // earlier reply or page would stay beside the new topic.
    const onActionComplete = (result: ForumTopic) =>
      navigation.setParams({ topic: result, replyId: undefined, replyPageNumber: undefined });
    const showReply = ({ id }: ForumReply) => navigation.setParams({ replyId: id, replyPageNumber: undefined });
    // Called without an argument it starts a reply to the topic itself, as spreading undefined
    // adds no fields. With a reply it answers that one, or changes it when edit is set.
    const write = (about?: { reply: ForumReply; edit?: true }) =>
      openScreen(navigation, 'NewReplyScreen', { topic, ...about, previewEnabled, onActionComplete: showReply });
    const moderation = { topic, from, onActionComplete };

    const ofTopic: Record<TopicActionKey, () => unknown> = {
      edit: () => navigateToAddTopic(topic.id, topic.forum_id ?? 0, onActionComplete, 'edit'),
      close: () => (open ? actions.closeTopic(topic) : actions.openTopic(topic)),
      stick: () => (sticky ? actions.unstickTopic(topic) : actions.stickTopic(topic)),
      merge: () => openScreen(navigation, 'MergeTopicScreen', moderation),
      spam: () => (spam ? actions.unspamTopic(topic) : actions.spamTopic(topic)),
      report: () => reportTopic(topic.id, { reported: topic.reported, report_type: topic.report_type }),
      // The request turns the state that it is given, and this row only ever says "Trash".
      trash: () => actions.trashTopic({ ...topic, action_states: { ...topic.action_states, trash: false } }),
    };
    // A reply's state is read from the reply passed in at the press. The topic's states were taken
    // when the memo ran, which is why topic has to be among the dependencies.
    const ofReply: Record<ReplyActionKey, (reply: ForumReply) => unknown> = {
      edit: (reply) => write({ reply, edit: true }),
      move: (reply) =>
        openScreen(navigation, 'MoveReplyScreen', { ...moderation, reply, prefix: t('topic:movePrefix') }),
      split: (reply) =>
        openScreen(navigation, 'SplitReplyScreen', { ...moderation, reply, prefix: t('topic:splitPrefix') }),
      spam: (reply) => (reply.action_states?.spam ? actions.unspamReply(reply) : actions.spamReply(reply)),
      report: ({ id }) => reportReply(id, {}),
      trash: actions.trashReply,
    };
    return {
      ofTopic,
      ofReply,
      newReply: () => write(),
      answer: (reply: ForumReply) => write({ reply }),
      favourite: () => (favorited ? actions.unfavouriteTopic(topic) : actions.favouriteTopic(topic)),
    };
  }, [topic, navigation, from, t, actions, navigateToAddTopic, reportTopic, reportReply, previewEnabled]);
}
