/*
 * Turns two request actions into API calls and reports their outcome through further actions.
 * Fetching a post also announces that it is loading, so its progress can be followed; the related
 * posts report only success or failure.
 */
import { isSameId } from '@/lib/id';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, untilLogout, untilRepeated } from '@/store/effects';
import { errorToAction, getErrorMessage } from '@/store/effects/errors';
import { postActions } from './actions';

const fetchPost = createRequestEpic({
  ofType: ActionTypes.POST_FETCH_REQUEST,
  loadingActionBuilder: ({ id }) => postActions.fetchPostLoading(id),
  requestPromiseBuilder: ({ id }, _state, api) => api.getPostFull(id, { _embed: true }),
  successActionBuilder: ({ id }, { data }) => postActions.fetchPostSuccess(id, data),
  errorActionBuilder: (error, _state, { id }) => postActions.fetchPostFailure(id, getErrorMessage(error)),
  // The test on the id lets fetches of different posts run side by side: a later request for 12
  // ends an earlier one for 12, but not one for 7.
  afterModifications: (output$, action$, _store, { id }) =>
    untilRepeated(output$, action$, ActionTypes.POST_FETCH_REQUEST, (later) => isSameId(later.id, id)),
});

const loadBlogRelatedPosts = createRequestEpic({
  ofType: ActionTypes.BLOG_SINGLE_RELATED_POSTS_REQUEST,
  requestPromiseBuilder: ({ id }, _state, api) => api.getSingleBlogRelatedPosts(id, { _embed: true }),
  successActionBuilder: ({ id }, { data }) => postActions.relatedPostsSuccess(id, data),
  errorActionBuilder: (error) => errorToAction(error, postActions.relatedPostsFailure),
  afterModifications: untilLogout,
});

export const singleEffects = { fetchPost, loadBlogRelatedPosts };
