/*
 * Keeps reply records by id, filled from the replies of topics and of profiles alike. Moderation,
 * reports and blocks then change the stored records in place of a new request.
 */
import { ActionTypes } from '@/store/actionTypes';
import { onBlock, onReport } from '@/store/lists';
import type { ForumReply } from '@/api/records';
import { createByIdCache, type ByIdCache } from '@/store/records/byIdCache';
import { on } from '@/store/slice';

type Replies = ByIdCache<ForumReply>['byId'];

/**
 * Spam, unspam and trash lay the action's fields over the stored record, so fields that the action
 * lacks survive. Ids are turned into strings because the map is keyed by them. An unknown id gets
 * an entry with just the action's fields.
 */
export const repliesCache = createByIdCache<ForumReply>('repliesCache', ['action_states', 'content'], (answered) => ({
  ...answered(
    [ActionTypes.REPLIES_LOADING_SUCCESS, ActionTypes.PROFILE_REPLIES_REQUEST_SUCCESS],
    ({ response }) => response.entities.replies,
  ),
  ...on(
    [ActionTypes.REPLY_SPAM_SUCCESS, ActionTypes.REPLY_UNSPAM_SUCCESS, ActionTypes.REPLY_TRASH_SUCCESS],
    (replies: Replies, { reply }) => replies.set(String(reply.id), { ...replies.get(String(reply.id)), ...reply }),
  ),
  ...onReport<ForumReply>('forum_reply', 'reply'),
  ...onBlock<ForumReply>(({ _embedded }) => _embedded?.user?.[0]?.id),
}));
