/*
 * Sends reports to the site, fetches their categories, and reloads conversations after a
 * successful report, since these carry marks about their participants. Each epic turns a request
 * action into a loading action and then success or failure, and stops at logout. The refresh
 * covers the message list under its current filter, plus the open thread if there is one.
 */
import { mergeMap } from 'rxjs/operators';
import { messagesRequested, threadRequested } from '@/messages/actions';
import { getMessagesCache } from '@/messages/selectors';
import { isOfType, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, untilLogout } from '@/store/effects';
import { errorToAction, errorToActionWithMessage } from '@/store/effects/errors';
import type { RootState } from '@/store/state';
import { reportActions as actions } from './actions';

export const loadReportCategories = createRequestEpic({
  ofType: ActionTypes.REPORT_CONTENT_CATEGORIES_REQUEST,
  loadingActionBuilder: actions.fetchCategoriesLoading,
  requestPromiseBuilder: (_action, _state, api) => api.getReportCategories(),
  successActionBuilder: (_, categories) => actions.fetchCategoriesLoaded(categories),
  errorActionBuilder: (error) => errorToActionWithMessage(error, actions.fetchCategoriesFailure),
  afterModifications: untilLogout,
});

/**
 * Failures go through the helper that passes both a code and a message, as the creator expects.
 */
export const reportContentRequest = createRequestEpic({
  ofType: ActionTypes.REPORT_CONTENT_REQUEST,
  loadingActionBuilder: actions.reportContentLoading,
  requestPromiseBuilder: (action, _state, api) => api.postReport(action.reportContentRequest),
  // Success comes first in the array, so the refreshes follow the change it makes. If no
  // conversations were cached there is nothing to restore, and success goes out alone.
  successActionBuilder: (_, response, state) => [
    actions.reportContentSuccess(response),
    // This report empties the phone's copies of conversations.
    ...(getMessagesCache(state).isEmpty() ? [] : messageRefreshes(state)),
  ],
  errorActionBuilder: (error) => errorToActionWithMessage(error, actions.reportContentFailure),
  afterModifications: untilLogout,
});

/** Conversations tell of each participant whether they were reported. */
const messageRefreshes = ({ messages, thread }: RootState): Action[] => [
  messagesRequested(messages.currentFilter, undefined, true),
  ...(thread.currentId === null ? [] : [threadRequested(thread.currentId, 'threadId', true)]),
];

/**
 * Unlike a content report, this one refreshes conversations whether or not the cache is empty.
 */
export const reportUser = createRequestEpic({
  ofType: ActionTypes.REPORT_USER_REQUEST,
  loadingActionBuilder: actions.reportUserLoading,
  requestPromiseBuilder: ({ params }, _state, api) => api.postReport(params),
  successActionBuilder: (_, response) => actions.reportUserSuccess(response),
  // The creator takes the message as its first argument, so this uses the helper without a code.
  errorActionBuilder: (error) => errorToAction(error, actions.reportUserFailure),
  // The state is read when the success action passes, not when the request began, so the thread
  // refreshed is the one open by then.
  afterModifications: (output$, action$, { getState }) => {
    const withRefreshes = (action: Action) =>
      isOfType(action, ActionTypes.REPORT_USER_SUCCESS) ? [action, ...messageRefreshes(getState())] : [action];
    // Each action becomes an array that mergeMap emits in order; loading and failure pass through
    // as arrays of one. The logout guard wraps the result, so it covers the added refreshes as
    // well.
    return untilLogout(output$.pipe(mergeMap(withRefreshes)), action$);
  },
});
