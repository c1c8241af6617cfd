/*
 * Keeps link previews by url, with the links still loading and the last error beside them. A
 * request marks its url, and success, failure or removal unmarks it. Leaving the post editor or
 * logging out empties everything.
 */
import { Map, Set } from 'immutable';
import type { LinkPreview } from '@/api/records';
import { ActionTypes } from '@/store/actionTypes';
import { on, slice } from '@/store/slice';

const initialState = {
  /** The links that were asked for and have no answer yet. */
  previewLoading: Set<string>(),
  previewResult: Map<string, LinkPreview>(),
  previewErrorMessageCode: null as string | null,
};

export const preview = slice(initialState, {
  [ActionTypes.PREVIEW_DATA_REQUESTED]: (state, { url }) => ({
    ...state,
    previewLoading: state.previewLoading.add(url),
    previewErrorMessageCode: null,
  }),
  // Names all three fields, so the old state needn't be spread; a field added to the state would
  // be lost here.
  [ActionTypes.PREVIEW_DATA_SUCCESS]: (state, { url, response }) => ({
    previewLoading: state.previewLoading.delete(url),
    previewResult: state.previewResult.set(url, response),
    previewErrorMessageCode: null,
  }),
  // An earlier result for the same url stays.
  [ActionTypes.PREVIEW_DATA_FAILURE]: (state, { url, error }) => ({
    ...state,
    previewLoading: state.previewLoading.delete(url),
    previewErrorMessageCode: error,
  }),
  [ActionTypes.PREVIEW_DATA_REMOVED]: (state, { url }) => ({
    ...state,
    previewLoading: state.previewLoading.delete(url),
    previewResult: state.previewResult.delete(url),
  }),
  ...on([ActionTypes.ACTIVITY_POST_EXIT, ActionTypes.LOGOUT], () => initialState),
});
