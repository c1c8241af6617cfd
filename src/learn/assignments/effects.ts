/*
 * Turns assignment actions into requests to the site and their outcomes back into actions. Lists
 * are loaded in pages, with the next page worked out from the store, and deletions run until
 * logout. The upload effect is built elsewhere and only joined to the others here.
 */
import { isSameId } from '@/lib/id';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, untilLogout, untilRepeated } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import type { RootState } from '@/store/state';
import { assignmentActions as actions } from './actions';
import { getAssignmentsListState } from './selectors';
import { uploadAssignment } from './upload';

const PER_PAGE = 10;

/**
 * Called for the request and again on success, so `lastLoadedPage` must not change in between.
 * After page 2 it gives 3, or 1 on a refresh.
 */
const pageOf = (refresh: boolean, state: RootState) =>
  refresh ? 1 : getAssignmentsListState(state).lastLoadedPage + 1;

const loadAssignmentsRequest = createRequestEpic({
  ofType: ActionTypes.ASSIGNMENT_REQUEST,
  // A refresh may start at any time; a further page waits until the list is idle and stops after
  // the last one.
  trigger: ({ refresh }, state) => {
    const { loadingState, isLastPage } = getAssignmentsListState(state);
    return refresh || (loadingState === 'idle' && !isLastPage);
  },
  loadingActionBuilder: ({ refresh }) => actions.assignmentRequestLoading(refresh),
  requestPromiseBuilder: ({ course_id, lesson_topic_id, refresh }, state, api, token = '', appId, appVersion) => {
    const query = { per_page: PER_PAGE, page: pageOf(refresh, state), course_id, lesson_topic_id };
    return api.fetchAssignments(token, query, appId, appVersion);
  },
  // Fewer than 10 records mark the last page. Exactly 10 do not, so one more request may come back
  // empty.
  successActionBuilder: ({ course_id, lesson_topic_id, refresh }, data, state) =>
    actions.assignmentRequestSuccess(
      data,
      course_id,
      lesson_topic_id,
      pageOf(refresh, state),
      data.length < PER_PAGE,
      refresh,
    ),
  errorActionBuilder: (error) => errorToAction(error, actions.assignmentRequestFail),
  // A later refresh, or a request for another step, ends this one so that its late answer cannot
  // replace the newer list. Asking for a further page of the same step does not.
  afterModifications: (output$, action$, _store, { lesson_topic_id }) =>
    untilRepeated(
      output$,
      action$,
      ActionTypes.ASSIGNMENT_REQUEST,
      (later) => later.refresh || !isSameId(later.lesson_topic_id, lesson_topic_id),
    ),
});

const deleteAssignment = createRequestEpic({
  ofType: ActionTypes.ASSIGNMENT_DELETE,
  loadingActionBuilder: ({ id }) => actions.deleteAssignmentLoading(id),
  requestPromiseBuilder: ({ id, lesson_topic_id }, _state, api) => api.deleteAssignment(id, lesson_topic_id),
  // The id is kept as `previous` unless the answer brings its own, which wins because it is spread
  // last.
  successActionBuilder: ({ id }, answer) => actions.deleteAssignmentSuccess({ previous: { id }, ...answer }),
  errorActionBuilder: (error) => errorToAction(error, actions.deleteAssignmentFailure),
  afterModifications: untilLogout,
});

export const assignmentEffects = { loadAssignmentsRequest, uploadAssignment, deleteAssignment };
