import type { ForumReply } from '@/api/records';
import { listFamily } from '@/store/families';
import { normalize, repliesSchema } from '@/store/records/schemas';
import { asTopics } from '../topic/actions';

export const profileTopicsList = listFamily('PROFILE_TOPICS', asTopics, 'userId');
export const {
  requested: profileTopicsRequested,
  loading: profileTopicsLoading,
  success: profileTopicsSuccess,
  fail: profileTopicsFail,
} = profileTopicsList;

const asReplies = (replies: ForumReply[]) => normalize(replies, repliesSchema);

export const profileRepliesList = listFamily('PROFILE_REPLIES', asReplies, 'userId');
export const {
  requested: profileRepliesRequested,
  loading: profileRepliesLoading,
  success: profileRepliesSuccess,
  fail: profileRepliesFail,
} = profileRepliesList;
