/*
 * Creates the actions for fetching GIFs: the request, two separate loading flags, and the outcome
 * as a response or an error message.
 */
import type { GifPage } from '@/api/records';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

/** Without a query: the trending ones. */
export const requestGifs = (offset?: number, searchQuery?: string) =>
  makeAction(ActionTypes.GIFS_FETCH_REQUEST, { offset, searchQuery });
export const gifsFetchLoading = (loading: boolean) => makeAction(ActionTypes.GIFS_FETCH_LOADING, { loading });
export const gifsPaginationLoading = (loading: boolean) => makeAction(ActionTypes.GIFS_PAGINATION_LOADING, { loading });
export const gifsFetchSuccess = (response: Partial<GifPage>) =>
  makeAction(ActionTypes.GIFS_FETCH_SUCCESS, { response });
export const gifsFetchFail = (errorMessage: string) => makeAction(ActionTypes.GIFS_FETCH_FAILURE, { errorMessage });

/**
 * Declaration merging adds these creators' fields to the store's shared ActionFields. A new
 * creator has to join this union for its fields to be known there.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<
    | typeof requestGifs
    | typeof gifsFetchLoading
    | typeof gifsPaginationLoading
    | typeof gifsFetchSuccess
    | typeof gifsFetchFail
  > {}
}
