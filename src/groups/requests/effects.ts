/*
 * Turns the requested actions for membership requests into calls to the site and their answers
 * into actions for the reducer. Loading a list has an epic of its own, since it must choose the
 * page, fetch the requesters and give way to a newer load; asking and answering are built with
 * createRequestEpic. A page becomes a success only after the members behind its requests have come
 * too, because a row is drawn from the member's record.
 */
import { catchError, concat, filter, map, mergeMap, of, takeUntil } from 'rxjs';
import type { SiteApiClient } from '@/api';
import type { MembershipRequest } from '@/api/records';
import { isSameId } from '@/lib/id';
import { verbOf } from '@/members/connections/modify';
import { withMembers } from '@/members/users/withMembers';
import type { ActionOf } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { asAnswerTo, asObservable, createRequestEpic, ofType, type Epic } from '@/store/effects';
import { errorToAction, errorToActionWithMessage } from '@/store/effects/errors';
import { pageAfterRemovals } from '@/store/lists';
import type { RootState } from '@/store/state';
import { requestActions } from './actions';
import { getGroupRequestListState } from './selectors';

/**
 * Serves as the size asked for, as the measure of a short last page and in the sum for the next
 * page. These three must agree.
 */
const PER_PAGE = 10;

const loadRequesters = withMembers((requests: MembershipRequest[]) => requests.map(({ user_id }) => user_id));

/**
 * state is the snapshot from before the loading action, as the arguments of concat are evaluated
 * before it emits.
 */
const loadPage = (
  { groupId, refresh }: ActionOf<'GROUP_REQUESTS_FETCH_REQUESTED'>,
  state: RootState,
  api: SiteApiClient,
) => {
  const { data, lastLoadedPage, answeredCount } = getGroupRequestListState(state, { groupId });
  // A refresh replaces the list, so nothing counts as held and no request is dropped as a
  // duplicate.
  const held = refresh ? [] : data.toArray();
  // Answered requests leave the site's list, and the later ones move up. After 3 answers on page 1
  // the former numbers 11 to 13 are on page 1, and plainly asking for page 2 would skip them.
  const page = refresh ? 1 : pageAfterRemovals(lastLoadedPage, answeredCount, PER_PAGE);
  return asObservable(api.fetchGroupRequests({ per_page: PER_PAGE, page, group_id: groupId })).pipe(
    mergeMap((requests) =>
      loadRequesters(requests, state, api).pipe(
        map(({ members }) => {
          // A page that is asked for again can bring requests that the list already has.
          const isHeld = (request: MembershipRequest) => held.some(({ id }) => isSameId(id, request.id));
          // A request whose member did not come is left out as well, since its row would have
          // nothing to show.
          const shown = requests.filter(
            (request) => !isHeld(request) && members.some(({ id }) => isSameId(id, request.user_id)),
          );
          // The last page is told by the unfiltered answer: 10 requests of which 2 are dropped
          // still mean that more may follow, while 9 or fewer end the list. With exactly 10 in
          // all, the next page comes empty and ends it.
          return requestActions.fetchGroupRequestSuccess(
            shown,
            members,
            page,
            requests.length < PER_PAGE,
            groupId,
            refresh,
          );
        }),
      ),
    ),
    catchError((error: unknown) =>
      of(errorToAction(error, (text) => requestActions.fetchGroupRequestsFailure(text, groupId))),
    ),
    asAnswerTo(state),
  );
};

/**
 * The catchError sits inside loadPage, so a failed page becomes an action and the epic goes on
 * listening.
 */
const loadGroupRequests: Epic = (action$, { getState }, io) => {
  // Used twice below, to start a load and to end the running one. An action that this filter drops
  // therefore does neither.
  const asked$ = action$.pipe(
    ofType(ActionTypes.GROUP_REQUESTS_FETCH_REQUESTED),
    filter((action) => {
      // A next page is loaded only when nothing else is loading and more is left; a refresh always
      // passes.
      const { loadingState, isLastPage } = getGroupRequestListState(getState(), action);
      return action.refresh || (loadingState === 'idle' && !isLastPage);
    }),
  );
  // Loads of different groups run side by side. For the same group a later accepted action ends
  // the earlier load, so that an old answer can't land on top of a refreshed list. A logout ends
  // them all.
  return asked$.pipe(
    mergeMap((action) =>
      concat(
        of(requestActions.fetchGroupRequestsLoading(action.groupId, action.refresh)),
        loadPage(action, getState(), io.getApi(getState().config)),
      ).pipe(
        takeUntil(asked$.pipe(filter((later) => isSameId(later.groupId, action.groupId)))),
        takeUntil(action$.pipe(ofType(ActionTypes.LOGOUT))),
      ),
    ),
  );
};

/**
 * The group's id is taken from the requested action for each outcome, so a failure also tells
 * which group it belongs to.
 */
const groupRequestCreate = createRequestEpic({
  ofType: ActionTypes.GROUP_REQUEST_CREATE_REQUESTED,
  loadingActionBuilder: ({ groupId }) => requestActions.groupRequestCreateLoading(groupId),
  requestPromiseBuilder: ({ groupId }, _state, api) => api.groupRequestCreate({ group_id: groupId }),
  successActionBuilder: ({ groupId }, request) => requestActions.groupRequestCreateSuccess(request, groupId),
  errorActionBuilder: (error, _state, { groupId }) =>
    errorToAction(error, (text) => requestActions.groupRequestCreateFailure(text, groupId)),
});

const groupRequestModify = createRequestEpic({
  ofType: ActionTypes.GROUP_REQUEST_MODIFY_REQUESTED,
  loadingActionBuilder: ({ modifyAction, groupId, groupRequestId }) =>
    requestActions.groupRequestModifyLoading(modifyAction, groupId, groupRequestId),
  requestPromiseBuilder: ({ modifyAction, groupRequestId }, _state, api) =>
    api.groupRequestModify(groupRequestId, verbOf(modifyAction)),
  successActionBuilder: ({ modifyAction, groupId, groupRequestId }, request) =>
    requestActions.groupRequestModifySuccess(groupId, groupRequestId, modifyAction, request),
  // Passes the error's code on besides its text, for the reducer to recognize a request that no
  // longer exists.
  errorActionBuilder: (error, _state, { modifyAction, groupId, groupRequestId }) =>
    errorToActionWithMessage(error, (code, message) =>
      requestActions.groupRequestModifyFailure(code, message, groupId, groupRequestId, modifyAction),
    ),
});

export const requestEpics = { loadGroupRequests, groupRequestCreate, groupRequestModify };
