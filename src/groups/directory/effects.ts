/*
 * Connects the directory's request actions to the API. Each epic waits for its request action,
 * makes the call and emits a success or failure action for the reducers. Group types and joining
 * also emit a loading action.
 */
import { catchError, map, of, switchMap, takeUntil } from 'rxjs';
import { ActionTypes } from '@/store/actionTypes';
import { asObservable, createListEpic, createRequestEpic, ofType, type Epic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { groupPages } from '../queries';
import { groupsActions, groupsList } from './actions';

const loadSocialGroups = createListEpic({ ...groupsList.rules, ...groupPages, slice: 'socialGroups' });

/**
 * `switchMap` drops an earlier request when a new one starts, and logging out cancels the one
 * under way, so a late answer isn't stored. The error is caught inside the inner stream; caught
 * outside, the first failure would end the epic.
 */
const groupsDetails: Epic = (action$, { getState }, io) =>
  action$.pipe(
    ofType(ActionTypes.GROUPS_DETAILS_REQUEST),
    switchMap(() =>
      asObservable(io.getApi(getState().config).groupsDetails()).pipe(
        map(groupsActions.groupsDetailsSuccess),
        catchError((error: unknown) => of(errorToAction(error, groupsActions.groupsDetailsFail))),
        takeUntil(action$.pipe(ofType(ActionTypes.LOGOUT))),
      ),
    ),
  );

const loadGroupTypes = createRequestEpic({
  ofType: ActionTypes.GROUP_TYPES_REQUEST,
  loadingActionBuilder: groupsActions.groupTypesRequestLoading,
  requestPromiseBuilder: (_action, _state, api) => api.getGroupTypes(),
  successActionBuilder: (_action, types) => groupsActions.groupTypesRequestSuccess(types),
  errorActionBuilder: (error) => errorToAction(error, groupsActions.groupTypesRequestFailure),
});

const joinSocialGroup = createRequestEpic({
  ofType: ActionTypes.SOCIAL_GROUP_JOIN_REQUEST,
  loadingActionBuilder: groupsActions.groupsJoinLoading,
  // Both API methods take the same arguments, so only the name is chosen. The user id is 0 while
  // no user is loaded.
  requestPromiseBuilder: ({ id, action }, { user }, api, token) =>
    api[action === 'join_group' ? 'joinGroup' : 'leaveGroup'](token, id, user.userObject?.id ?? 0),
  // An answer without an embedded group gives an undefined forum id, and success is still
  // reported.
  successActionBuilder: ({ id, action }, membership) =>
    groupsActions.groupJoinSuccess(id, membership._embedded?.group?.[0]?.forum, action, membership),
  errorActionBuilder: (error, _state, { id }) => errorToAction(error, (text) => groupsActions.groupJoinFail(text, id)),
});

export const directoryEpics = { loadSocialGroups, groupsDetails, loadGroupTypes, joinSocialGroup };
