/*
 * Fetches a requested link preview and turns the outcome into a success or failure action. Both
 * take the url from the request, not from the response, so that the reducer files the outcome
 * under the link that was asked for.
 */
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, stoppedBy } from '@/store/effects';
import { getErrorMessage } from '@/store/effects/errors';
import { previewDataFail, previewDataLoading, previewDataSuccess } from './actions';

/** Only the latest link is fetched. */
export const getPreviewData = createRequestEpic({
  ofType: ActionTypes.PREVIEW_DATA_REQUESTED,
  loadingActionBuilder: previewDataLoading,
  requestPromiseBuilder: ({ url, component }, _state, api) => api.getPreviewData(url, component),
  successActionBuilder: ({ url }, response) => previewDataSuccess(response, url),
  errorActionBuilder: (error, _state, { url }) => previewDataFail(getErrorMessage(error), url),
  afterModifications: stoppedBy(ActionTypes.PREVIEW_DATA_REQUESTED, ActionTypes.LOGOUT),
});
