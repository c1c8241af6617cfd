/*
 * Asks the video service for the height and width of a video and keeps the answers in a slice of
 * their own. A request action starts the effect, which reports loading and then either success,
 * which appends the size, or failure, which stores a message.
 */
import { List } from 'immutable';
import { toCancelable, type SiteResponse } from '@/api';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { slice } from '@/store/slice';

// For custom code: the size of a video, from the video service.

const VIDEO_SERVICE = 'https://api.vimeo.com';

type Size = { height?: number; width?: number };

const fetchVideoApiLoading = () => makeAction(ActionTypes.VIDEO_API_FETCH_LOADING);
const fetchVideoApiSuccess = (id: Id, response: Size) =>
  makeAction(ActionTypes.VIDEO_API_FETCH_SUCCESS, { id, response });
const fetchVideoApiFail = (errorMessage: string) => makeAction(ActionTypes.VIDEO_API_FETCH_FAIL, { errorMessage });

/**
 * Adds the fields of these actions to the store's own type, so that reducers and effects get them
 * typed. The request has no builder here, so its fields are written out.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof fetchVideoApiSuccess | typeof fetchVideoApiFail> {
    VIDEO_API_FETCH_REQUESTED: { id: Id; provider?: string };
  }
}

/**
 * `videos` and `ids` grow together, so the same index means the same video in both. An id that is
 * asked for twice is in them twice.
 */
export const videoApi = slice(
  { videos: List<Size & { id: Id }>(), ids: List<Id>(), isLoading: false, errorMessage: '' },
  {
    [ActionTypes.VIDEO_API_FETCH_LOADING]: (state) => ({ ...state, isLoading: true }),
    [ActionTypes.VIDEO_API_FETCH_SUCCESS]: (state, { id, response: { height, width } }) => ({
      ...state,
      isLoading: false,
      videos: state.videos.push({ id, height, width }),
      ids: state.ids.push(id),
    }),
    [ActionTypes.VIDEO_API_FETCH_FAIL]: (state, { errorMessage }) => ({ ...state, isLoading: false, errorMessage }),
  },
);

export const loadVideoApi = createRequestEpic({
  ofType: ActionTypes.VIDEO_API_FETCH_REQUESTED,
  loadingActionBuilder: fetchVideoApiLoading,
  requestPromiseBuilder: ({ id }, { settings }, api) => {
    const code = settings.settings?.vimeo?.auth_code;
    // Stops before a request is made, since the service needs the code. An empty string counts as
    // none.
    if (typeof code !== 'string' || !code) throw new TypeError('The site has no access code for the video service');
    // Encoded so that the id stays one part of the path: 'a/b' becomes 'a%2Fb'.
    const url = `${VIDEO_SERVICE}/videos/${encodeURIComponent(id)}`;
    // Not as a custom request, which would tell the service which app asks.
    const headers = { Authorization: `bearer ${code}` };
    const answer = api.request('get', url, undefined, undefined, undefined, headers, true);
    // There is nothing to cancel here, so a request that was sent runs to its end.
    return toCancelable(() => {}, answer as Promise<SiteResponse<Size | null>>);
  },
  // An answer without data still adds an entry for the id, with `height` and `width` undefined.
  successActionBuilder: ({ id }, { data }) => fetchVideoApiSuccess(id, data ?? {}),
  errorActionBuilder: (error) => errorToAction(error, fetchVideoApiFail),
});
