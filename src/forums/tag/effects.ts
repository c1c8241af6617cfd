import type { ForumTopic } from '@/api/records';
import { createListEpic } from '@/store/effects';
import { getTopicsParamFactory, getTopicsRequestFactory } from '../queries';
import { tagTopicsList } from './actions';

const loadTagTopics = createListEpic<ForumTopic>({
  ...tagTopicsList.rules,
  slice: 'tagTopics',
  isUnguarded: true,
  params: (action, page) => getTopicsParamFactory(page, action),
  send: getTopicsRequestFactory,
});

export const tagEpics = { loadTagTopics };
