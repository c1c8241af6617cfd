/*
 * Builds the epic that loads a tag's discussions for the `tagTopics` slice from the tag's list
 * rules and the shared topic queries.
 */
import { createListEpic } from '@/store/effects';
import { getTopicsParamFactory, getTopicsRequestFactory } from '../queries';
import { withTopicNews } from '../topic/selectors';
import { tagTopicsList } from './actions';

const loadTagTopics = createListEpic({
  ...tagTopicsList.rules,
  slice: 'tagTopics',
  withNews: withTopicNews,
  isUnguarded: true,
  // The factory takes the page first, so the arguments change places here.
  params: (action, page) => getTopicsParamFactory(page, action),
  send: getTopicsRequestFactory,
});

export const tagEpics = { loadTagTopics };
