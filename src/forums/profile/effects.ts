/*
 * Loads the topics and replies of a member's profile page by page. Both epics take their action
 * types from the list's rules and write to the slice they name.
 */
import { createListEpic } from '@/store/effects';
import { defaultReplyGetParam, getTopicsParamFactory, getTopicsRequestFactory } from '../queries';
import { lookUpLinksInReplies } from '../reply/links';
import { withTopicNews } from '../topic/selectors';
import { profileRepliesList, profileTopicsList } from './actions';

const loadProfileTopics = createListEpic({
  ...profileTopicsList.rules,
  slice: 'profileTopics',
  withNews: withTopicNews,
  params: (action, page) => getTopicsParamFactory(page, action),
  send: getTopicsRequestFactory,
});

const loadProfileReplies = createListEpic({
  ...profileRepliesList.rules,
  slice: 'profileReplies',
  // The defaults come first so that the later keys win: per_page is 15 here, not the default 10.
  params: ({ userId }, page) => ({
    ...defaultReplyGetParam,
    page,
    per_page: 15,
    author: String(userId),
    _embed: true,
    hierarchical: 0,
  }),
  send: (api, query) => api.fetchRepliesFull(query),
  andThen: lookUpLinksInReplies,
});

export const profileEpics = { loadProfileTopics, loadProfileReplies };
