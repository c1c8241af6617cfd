/*
 * Turns the site-wide requests into API calls and their answers into actions. The two list epics
 * join the rules of their action family with the shared `paging` and differ in slice and endpoint;
 * the two details epics come from `detailsEpic`.
 */
import type { CancelableRequest, SiteApiClient } from '@/api';
import type { MediaDetails } from '@/api/records';
import type { Action } from '@/store/action';
import { createListEpic, createRequestEpic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import type { ListRequest } from '@/store/lists';
import { getGlobalPhotoParamFactory } from '../params';
import { withMediaNews } from '../records/selectors';
import { globalPhotosDetails, globalPhotosList, globalVideosDetails, globalVideosList } from './actions';

const PER_PAGE = 24;

/**
 * For page 2 of `groups` with the search "sea", the factory gets page 2, 24 per page, scope
 * `groups` and search "sea". Subfilters are spread last, so they win over a key of the same name.
 * As for cancelling, that search stops a running load of `all`, but this rule leaves one of
 * `groups` itself alone, and an empty search stops nothing.
 */
const paging = {
  params: ({ filter, searchTerm, subfilters }: ListRequest & { subfilters?: object }, page: number) => ({
    per_page: PER_PAGE,
    ...getGlobalPhotoParamFactory({
      page,
      per_page: PER_PAGE,
      search: searchTerm,
      scope: filter,
      _embed: true,
      ...subfilters,
    }),
  }),
  /** A search also stops what the other tabs are loading. */
  isCancelledBy: (later: Action & Partial<ListRequest>, { type, filter }: ListRequest) =>
    later.type === type && Boolean(later.searchTerm) && later.filter !== filter,
  withNews: withMediaNews,
};

/**
 * Takes the type to listen for from the action that `details.request` makes, so the two can't
 * drift apart.
 */
const detailsEpic = (
  details: typeof globalPhotosDetails | typeof globalVideosDetails,
  send: (api: SiteApiClient) => CancelableRequest<MediaDetails>,
) =>
  createRequestEpic({
    ofType: details.request().type,
    loadingActionBuilder: () => details.loading(),
    requestPromiseBuilder: (_action, _state, api) => send(api),
    successActionBuilder: (_action, answer) => details.success(answer),
    errorActionBuilder: (error) => errorToAction<Action>(error, details.fail),
  });

export const siteWideEffects = {
  loadGlobalPhotosToList: createListEpic({
    ...globalPhotosList.rules,
    ...paging,
    slice: 'globalPhotos',
    send: (api, query) => api.getPhotos(query),
  }),
  loadGlobalVideosToList: createListEpic({
    ...globalVideosList.rules,
    ...paging,
    slice: 'globalVideos',
    send: (api, query) => api.getVideos(query),
  }),
  loadGlobalPhotosDetails: detailsEpic(globalPhotosDetails, (api) => api.getGlobalPhotosDetails()),
  loadGlobalVideosDetails: detailsEpic(globalVideosDetails, (api) => api.getGlobalVideosDetails()),
};
