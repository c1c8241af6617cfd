/*
 * Two list epics fetch the pages of hosted photos and videos; they share one builder of query
 * params and differ in their slice, rules and API call.
 */
import type { Id } from '@/lib/id';
import { createListEpic } from '@/store/effects';
import { getPhotoParamFactory } from '../params';
import { withMediaNews } from '../records/selectors';
import { hostedPhotosList, hostedVideosList } from './actions';

/**
 * A group id overrides the filter as the scope: filter 'personal' with groupId 7 asks for scope
 * 'groups', without it for 'personal'.
 */
const params = ({ filter, userId, groupId }: { filter: string; userId?: Id; groupId?: Id }, page: number) =>
  getPhotoParamFactory({
    page,
    per_page: 40,
    _embed: false,
    albumId: 0,
    userId,
    groupId,
    scope: groupId ? 'groups' : filter,
  });

export const hostedEffects = {
  loadHostedPhotos: createListEpic({
    ...hostedPhotosList.rules,
    slice: 'hostedPhotos',
    params,
    withNews: withMediaNews,
    send: (api, query) => api.getPhotos(query),
  }),
  loadHostedVideos: createListEpic({
    ...hostedVideosList.rules,
    slice: 'hostedVideos',
    params,
    withNews: withMediaNews,
    send: (api, query) => api.getVideos(query),
  }),
};
