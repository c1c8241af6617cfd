import { Map, Set } from 'immutable';
import type { ProfileFieldGroup, ProfileSaveResult } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';
import { ActionTypes } from '@/store/actionTypes';
import { on, slice } from '@/store/slice';
import { userKey } from './selectors';

export interface XProfileState {
  /** Each member's field groups. */
  info: Map<number, ProfileFieldGroup[]>;
  /** The members with a load, a save, a deletion or a new order under way. */
  loading: Set<number>;
  addRepeaterLoading: Set<number>;
  /** The members whose groups couldn't be loaded. */
  failed: Set<number>;
  error: string | null;
  /** After a save: true, or the errors of the fields that the site refused. */
  editSuccess: ProfileSaveResult['updated'] | null;
}

const initialState: XProfileState = {
  info: Map(),
  loading: Set(),
  addRepeaterLoading: Set(),
  failed: Set(),
  error: null,
  editSuccess: null,
};

const begun = (state: XProfileState, { userId }: { userId: Id }): XProfileState => ({
  ...state,
  loading: state.loading.add(userKey(userId)),
  failed: state.failed.remove(userKey(userId)),
  error: null,
});

const ended = (state: XProfileState, userId: Id, groups?: ProfileFieldGroup[]): XProfileState => ({
  ...state,
  loading: state.loading.remove(userKey(userId)),
  info: Array.isArray(groups) ? state.info.set(userKey(userId), groups) : state.info,
});

const setsEnded: typeof ended = (state, userId, groups) => ({
  ...ended(state, userId, groups),
  addRepeaterLoading: state.addRepeaterLoading.remove(userKey(userId)),
});

export const xProfile = slice(initialState, {
  ...on([ActionTypes.MEMBER_PROFILE_INFO_REQUEST, ActionTypes.DELETE_REPEATER, ActionTypes.REORDER_REPEATERS], begun),
  [ActionTypes.MEMBER_PROFILE_INFO_EDIT_REQUEST]: (state, action) => ({ ...begun(state, action), editSuccess: null }),
  [ActionTypes.ADD_REPEATER]: (state, { userId }) => ({
    ...state,
    addRepeaterLoading: state.addRepeaterLoading.add(userKey(userId)),
    error: null,
  }),

  [ActionTypes.MEMBER_PROFILE_INFO_REQUEST_SUCCESS]: (state, { userId, response }) => ended(state, userId, response),
  [ActionTypes.MEMBER_PROFILE_INFO_REQUEST_FAILURE]: (state, { userId, error }) => ({
    ...ended(state, userId),
    failed: state.failed.add(userKey(userId)),
    error,
  }),
  [ActionTypes.MEMBER_PROFILE_INFO_EDIT_REQUEST_SUCCESS]: (state, { userId, response }) => ({
    ...ended(state, userId, response.data),
    editSuccess: response.updated,
  }),
  ...on(
    [ActionTypes.ADD_REPEATER_SUCCESS, ActionTypes.DELETE_REPEATER_SUCCESS, ActionTypes.REORDER_REPEATERS_SUCCESS],
    (state: XProfileState, { userId, group }) => {
      const groups = state.info.get(userKey(userId)) ?? [];
      const replaced = groups.map((one) => (isSameId(one.id, group.id) ? group : one));
      return setsEnded(state, userId, groups.length ? replaced : [group]);
    },
  ),

  [ActionTypes.MEMBER_PROFILE_INFO_EDIT_REQUEST_FAILURE]: (state, { userId, error }) => ({
    ...ended(state, userId),
    error,
  }),
  ...on(
    [ActionTypes.ADD_REPEATER_FAILURE, ActionTypes.DELETE_REPEATER_FAILURE, ActionTypes.REORDER_REPEATERS_FAILURE],
    (state: XProfileState, { userId, error }) => ({ ...setsEnded(state, userId), error }),
  ),
  [ActionTypes.LOGOUT]: () => initialState,
});
