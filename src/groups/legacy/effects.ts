/*
 * Runs the requests behind the older list of groups and reports their progress through the legacy
 * actions. One epic loads pages, and a small factory makes the epics for joining and leaving.
 */
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, stoppedBy } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { defaultGroupGetParam, GROUPS_PER_PAGE } from '../queries';
import { legacyActions, memberships } from './actions';

/**
 * The reducer answers these same actions by going idle or starting afresh, so a late answer must
 * not follow them.
 */
const untilDropped = stoppedBy(
  ActionTypes.GROUPS_EXIT,
  ActionTypes.GROUPS_CLEAR,
  ActionTypes.LOGOUT,
  ActionTypes.CHANGE_URL,
);

/**
 * The same query goes to the server and into the actions, where the reducer reads `page` and
 * `per_page` from it.
 */
const queryOf = (page: number) => ({ ...defaultGroupGetParam, page, per_page: GROUPS_PER_PAGE });

const loadGroups = createRequestEpic({
  ofType: ActionTypes.GROUPS_REQUESTED,
  // A refresh passes in any state; a further page needs an idle list that hasn't reached its end.
  trigger: ({ refresh }, { groups }) => refresh || (groups.groupsLoading === 'idle' && !groups.isLastPage),
  loadingActionBuilder: ({ requiredPage, refresh }) => legacyActions.groupsLoading(queryOf(requiredPage), refresh),
  requestPromiseBuilder: ({ requiredPage }, _state, api) => api.fetchSocialGroupsFull(queryOf(requiredPage)),
  successActionBuilder: ({ requiredPage, refresh }, { data }) =>
    legacyActions.groupsLoadingSuccess(queryOf(requiredPage), data, refresh),
  errorActionBuilder: (error, _state, { requiredPage }) =>
    errorToAction(error, (text) => legacyActions.groupsLoadingFailure(queryOf(requiredPage), text)),
  afterModifications: untilDropped,
});

const membershipEpic = (name: keyof typeof memberships) => {
  const { requestType, itemOf, loading, success, failure } = memberships[name];
  return createRequestEpic({
    ofType: requestType,
    // Joining and leaving group 7 both give "group 7", so they share one queue.
    queue: (action) => `group ${itemOf(action).id}`,
    ignoresRepeated: true,
    loadingActionBuilder: (action) => loading(itemOf(action)),
    // The keys of `memberships` must also be names of `api` methods.
    requestPromiseBuilder: (action, { user }, api, token) =>
      api[name](token, itemOf(action).id, user.userObject?.id ?? 0),
    // An answer without an embedded group falls back on the requested one, with `is_member` true
    // after joining and false after leaving.
    successActionBuilder: (action, { _embedded }) =>
      success(_embedded?.group?.[0] ?? { ...itemOf(action), is_member: name === 'joinGroup' }),
    errorActionBuilder: (error, _state, action) => errorToAction(error, (text) => failure(itemOf(action), text)),
    afterModifications: untilDropped,
  });
};

export const legacyEpics = {
  loadGroups,
  joinGroup: membershipEpic('joinGroup'),
  leaveGroup: membershipEpic('leaveGroup'),
};
