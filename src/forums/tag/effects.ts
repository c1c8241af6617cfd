import { createListEpic } from '@/store/effects';
import { getTopicsParamFactory, getTopicsRequestFactory } from '../queries';
import { tagTopicsList } from './actions';

const loadTagTopics = createListEpic({
  ...tagTopicsList.rules,
  slice: 'tagTopics',
  isUnguarded: true,
  params: (action, page) => getTopicsParamFactory(page, action),
  send: getTopicsRequestFactory,
});

export const tagEpics = { loadTagTopics };
