import { ActionTypes } from '@/store/actionTypes';
import { createListEpic } from '@/store/effects';
import type { Reply, Topic } from '@/store/records';
import { defaultReplyGetParam } from '../queries';
import { lookUpLinksInReplies } from '../reply/links';
import { getTopicsParamFactory, getTopicsRequestFactory } from '../topic/query';
import * as actions from './actions';

const loadProfileTopics = createListEpic<Topic>({
  request: ActionTypes.PROFILE_TOPICS_REQUEST,
  slice: 'profileTopics',
  parentOf: ({ userId }) => userId,
  params: (action, page) => getTopicsParamFactory(page, action),
  send: getTopicsRequestFactory,
  loading: ({ filter, refresh, userId }) => actions.profileTopicsLoading(filter, refresh, userId),
  success: ({ items, page, isLastPage, count }, { filter, refresh, userId, searchTerm }) =>
    actions.profileTopicsSuccess(items, filter, page, isLastPage, refresh, count, userId, searchTerm),
  failure: (message, { filter, userId }) => actions.profileTopicsFail(message, filter, userId),
});

const loadTagTopics = createListEpic<Topic>({
  request: ActionTypes.TAG_TOPICS_REQUEST,
  slice: 'tagTopics',
  parentOf: ({ tagId }) => tagId,
  isUnguarded: true,
  params: (action, page) => getTopicsParamFactory(page, action),
  send: getTopicsRequestFactory,
  loading: ({ filter, refresh, tagId }) => actions.tagTopicsLoading(filter, refresh, tagId),
  success: ({ items, page, isLastPage, count }, { filter, refresh, tagId, searchTerm }) =>
    actions.tagTopicsSuccess(items, filter, page, isLastPage, refresh, count, tagId, searchTerm),
  failure: (message, { filter, tagId }) => actions.tagTopicsFail(message, filter, tagId),
});

const loadProfileReplies = createListEpic<Reply>({
  request: ActionTypes.PROFILE_REPLIES_REQUEST,
  slice: 'profileReplies',
  parentOf: ({ userId }) => userId,
  params: ({ userId }, page) => ({
    ...defaultReplyGetParam,
    page,
    per_page: 15,
    author: String(userId),
    _embed: true,
    hierarchical: 0,
  }),
  send: (api, query) => api.fetchRepliesFull(query),
  loading: ({ filter, refresh, userId }) => actions.profileRepliesLoading(filter, refresh, userId),
  success: ({ items, page, isLastPage, count }, { filter, refresh, userId, searchTerm }) =>
    actions.profileRepliesSuccess(items, filter, page, isLastPage, refresh, count, userId, searchTerm),
  failure: (message, { filter, userId }) => actions.profileRepliesFail(message, filter, userId),
  andThen: lookUpLinksInReplies,
});

export const gatheredEpics = { loadProfileTopics, loadTagTopics, loadProfileReplies };
