/*
 * Tracks one change at a time to a group: a request clears the last outcome, a loading action sets
 * updating, and success or failure ends it with either updated or an error code. Beside that it
 * holds the settings of one group for the details form, with the id of the group being loaded. The
 * id of a newly created group is kept apart, so that the later steps of the wizard can tell that
 * they work on a new group.
 */
import type { GroupSetting } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';
import { ActionTypes } from '@/store/actionTypes';
import { on, slice } from '@/store/slice';

interface State {
  /** The form with the name and description of one group. */
  details: { groupId: Id; fields: GroupSetting[] };
  /** The group whose form is being loaded. */
  loading: Id | null;
  /**
   * Shared by changes to photos, members, settings and the group itself, so it doesn't tell which
   * of them is running.
   */
  updating: boolean;
  /** The last change succeeded. Creating a group doesn't count, so that it shows no toast. */
  updated: boolean;
  /** The group that the wizard has created. */
  created: Id | null;
  /**
   * Stays after a failure until the next request clears it.
   */
  updatingErrorCode: string | null;
}

/**
 * The id -1 with no fields means that no form is held. A failed load returns to this value as
 * well.
 */
const initialState: State = {
  details: { groupId: -1, fields: [] },
  loading: null,
  updating: false,
  updated: false,
  created: null,
  updatingErrorCode: null,
};

/**
 * Leaves updating alone, since the loading action that follows a request sets it.
 */
const started = (state: State) => ({ ...state, updatingErrorCode: null, updated: false });
/**
 * Doesn't touch the error code, which the request has cleared already.
 */
const succeeded = (state: State) => ({ ...state, updating: false, updated: true });

/** The progress of whatever an organizer does to a group. */
export const singleGroup = slice(initialState, {
  ...on(
    [
      ActionTypes.GROUP_IMAGE_UPLOAD_REQUESTED,
      ActionTypes.GROUP_COVER_UPLOAD_REQUESTED,
      ActionTypes.DELETE_PHOTO_REQUESTED,
      ActionTypes.DELETE_COVER_REQUESTED,
      ActionTypes.PROMOTING_REQUESTED,
      ActionTypes.GROUP_DELETE_REQUESTED,
    ],
    started,
  ),
  ...on(
    [
      ActionTypes.GROUP_IMAGE_UPLOADING,
      ActionTypes.GROUP_COVER_UPLOADING,
      ActionTypes.DELETE_PHOTO_LOADING,
      ActionTypes.DELETE_COVER_LOADING,
      ActionTypes.PROMOTING_LOADING,
      ActionTypes.GROUP_DELETE_LOADING,
      ActionTypes.GROUP_UPDATING,
      ActionTypes.GROUP_SINGLE_EDIT_DETAILS_LOADING,
    ],
    (state: State) => ({ ...state, updating: true }),
  ),
  ...on(
    [
      ActionTypes.GROUP_IMAGE_UPLOAD_SUCCESS,
      ActionTypes.GROUP_COVER_UPLOAD_SUCCESS,
      ActionTypes.DELETE_PHOTO_SUCCESS,
      ActionTypes.DELETE_COVER_SUCCESS,
      ActionTypes.PROMOTING_SUCCESS,
      ActionTypes.GROUP_DELETE_SUCCESS,
    ],
    succeeded,
  ),
  ...on(
    [
      ActionTypes.GROUP_IMAGE_UPLOAD_FAILURE,
      ActionTypes.GROUP_COVER_UPLOAD_FAILURE,
      ActionTypes.DELETE_PHOTO_FAILURE,
      ActionTypes.DELETE_COVER_FAILURE,
      ActionTypes.PROMOTING_FAILURE,
      ActionTypes.GROUP_DELETE_FAILURE,
      ActionTypes.GROUP_UPDATE_FAILURE,
      ActionTypes.GROUP_SINGLE_EDIT_DETAILS_FAIL,
    ],
    (state: State, { errorCode }) => ({ ...state, updating: false, updatingErrorCode: errorCode }),
  ),

  // The request carries the created id, and that value replaces the stored one. A later step must
  // therefore pass the id on to keep it; null clears it, as when a creation starts.
  [ActionTypes.GROUP_UPDATE_REQUESTED]: (state, { created }) => ({ ...started(state), created }),
  // A creation doesn't go through succeeded, so updated stays false as the request left it. Saves
  // from other tabs leave created as it is.
  [ActionTypes.GROUP_UPDATE_SUCCESS]: (state, { tab, id }) =>
    tab === 'create' ? { ...state, updating: false, created: id } : succeeded(state),
  // The change counts as a success in any case, but the reply replaces the fields only if it is a
  // list and the form held is that of the same group. Otherwise the form stays as it was.
  [ActionTypes.GROUP_SINGLE_EDIT_DETAILS_SUCCESS]: (state, { data, groupId }) => ({
    ...succeeded(state),
    details:
      Array.isArray(data) && isSameId(groupId, state.details.groupId)
        ? { ...state.details, fields: data }
        : state.details,
  }),
  [ActionTypes.RESET_CREATED_GROUP]: (state) => ({ ...state, created: null }),

  // There is room for one form, so a late answer about another group is ignored.
  [ActionTypes.GROUP_SINGLE_DETAILS_LOADING]: (state, { groupId }) => ({ ...state, loading: groupId }),
  // With loading at 7, an answer about group 5 returns the very same state, so nothing renders
  // again.
  [ActionTypes.GROUP_SINGLE_DETAILS_SUCCESS]: (state, { groupId, response }) =>
    isSameId(groupId, state.loading) ? { ...state, loading: null, details: { groupId, fields: response } } : state,
  // Drops the form held before as well, so that the fields of another group aren't taken for those
  // of the group that failed to load.
  [ActionTypes.GROUP_SINGLE_DETAILS_FAILURE]: (state, { groupId }) =>
    isSameId(groupId, state.loading) ? { ...state, loading: null, details: initialState.details } : state,
});
