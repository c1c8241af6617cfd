/*
 * Sets up one list epic for each of the three gathered lists. In each, params turns the triggering
 * action and a page number into a query, and send carries that query to the API. Replies differ in
 * having their query written out here and a link lookup after loading.
 */
import { createListEpic } from '@/store/effects';
import type { ForumReply, ForumTopic } from '@/api/records';
import { defaultReplyGetParam } from '../queries';
import { lookUpLinksInReplies } from '../reply/links';
import { getTopicsParamFactory, getTopicsRequestFactory } from '../topic/query';
import { profileRepliesList, profileTopicsList, tagTopicsList } from './actions';

const loadProfileTopics = createListEpic<ForumTopic>({
  ...profileTopicsList.rules,
  slice: 'profileTopics',
  params: (action, page) => getTopicsParamFactory(page, action),
  send: getTopicsRequestFactory,
});

const loadTagTopics = createListEpic<ForumTopic>({
  ...tagTopicsList.rules,
  slice: 'tagTopics',
  isUnguarded: true,
  params: (action, page) => getTopicsParamFactory(page, action),
  send: getTopicsRequestFactory,
});

const loadProfileReplies = createListEpic<ForumReply>({
  ...profileRepliesList.rules,
  slice: 'profileReplies',
  // The defaults are spread first so that the fields below override them. With 15 per page, page 2
  // asks for replies 16 to 30.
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

export const gatheredEpics = { loadProfileTopics, loadTagTopics, loadProfileReplies };
