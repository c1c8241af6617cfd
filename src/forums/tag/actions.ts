import { listFamily } from '@/store/families';
import { asTopics } from '../topic/actions';

export const tagTopicsList = listFamily('TAG_TOPICS', asTopics, 'tagId');
export const {
  requested: tagTopicsRequested,
  loading: tagTopicsLoading,
  success: tagTopicsSuccess,
  fail: tagTopicsFail,
} = tagTopicsList;
