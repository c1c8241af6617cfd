/*
 * Builds the actions for loading and saving a member's profile fields and for adding, deleting and
 * reordering the sets of a repeater group. An operation starts with a request action and ends in a
 * success or a failure action, and the payloads all carry `userId`. The two curried helpers cover
 * the outcomes that share a payload shape.
 */
import type { Fields } from '@/api/types';
import type { ProfileFieldGroup as Group, ProfileSaveResult } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

/**
 * Given a type, returns the creator for it. A call without an error puts the text 'default' in the
 * payload, so `error` is not missing by omission.
 */
const failure =
  <Type extends string>(type: Type) =>
  (userId: Id, error = 'default') =>
    makeAction(type, { userId, error });

/**
 * These outcomes carry a whole group, while the requests that lead to them name it only by `id`.
 */
const groupChanged =
  <Type extends string>(type: Type) =>
  (userId: Id, group: Group) =>
    makeAction(type, { userId, group });

export const xProfileActions = {
  loadRequest: (userId: Id) => makeAction(ActionTypes.MEMBER_PROFILE_INFO_REQUEST, { userId }),
  loadSuccess: (userId: Id, response: Group[]) =>
    makeAction(ActionTypes.MEMBER_PROFILE_INFO_REQUEST_SUCCESS, { userId, response }),
  loadFailure: failure(ActionTypes.MEMBER_PROFILE_INFO_REQUEST_FAILURE),

  saveRequest: (userId: Id, fields: FormData | Fields) =>
    makeAction(ActionTypes.MEMBER_PROFILE_INFO_EDIT_REQUEST, { userId, fields }),
  saveSuccess: (userId: Id, response: ProfileSaveResult) =>
    makeAction(ActionTypes.MEMBER_PROFILE_INFO_EDIT_REQUEST_SUCCESS, { userId, response }),
  saveFailure: failure(ActionTypes.MEMBER_PROFILE_INFO_EDIT_REQUEST_FAILURE),

  // `id` is the group's.
  addRepeater: (userId: Id, id: Id) => makeAction(ActionTypes.ADD_REPEATER, { userId, id }),
  addRepeaterSuccess: groupChanged(ActionTypes.ADD_REPEATER_SUCCESS),
  addRepeaterFailure: failure(ActionTypes.ADD_REPEATER_FAILURE),

  // `fields` lists the field ids of the set to delete, for example [3009, 3010, 3019] for a set
  // with three fields.
  deleteRepeater: (userId: Id, id: Id, fields: number[]) =>
    makeAction(ActionTypes.DELETE_REPEATER, { userId, id, fields }),
  deleteRepeaterSuccess: groupChanged(ActionTypes.DELETE_REPEATER_SUCCESS),
  deleteRepeaterFailure: failure(ActionTypes.DELETE_REPEATER_FAILURE),

  /** The entries in `thenDelete` are deleted once the site has taken the new order. */
  reorderRepeaters: (userId: Id, id: Id, payload: FormData | Fields, thenDelete?: number[]) =>
    makeAction(ActionTypes.REORDER_REPEATERS, { userId, id, payload, thenDelete }),
  reorderRepeatersSuccess: groupChanged(ActionTypes.REORDER_REPEATERS_SUCCESS),
  reorderRepeatersFailure: failure(ActionTypes.REORDER_REPEATERS_FAILURE),
};

declare module '@/store/action' {
  // Declaration merging adds these payload types to the store's own interface, so a creator added
  // above is typed there without a second entry.
  interface ActionFields extends FieldsOf<typeof xProfileActions> {}
}
