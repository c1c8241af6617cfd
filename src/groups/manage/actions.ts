/*
 * Builds the actions for creating or editing a group, loading its editable details, changing a
 * member's role and deleting the group. Each of these flows has a loading, a success and a failure
 * action, and failures fall back on the code "default". The creators only pack their arguments, so
 * the field names chosen here are the ones that effects and reducers read.
 */
import type { Fields } from '@/api/types';
import type { Group, GroupMember, GroupSetting, SavedGroupSettings } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

/** An act, and after the underscore the role that it gives. */
export type RoleAction = 'ban' | 'unban' | 'promote_admin' | 'promote_mod' | 'demote_member' | 'remove';

export const manageActions = {
  /** `tab` is "create" or the section that is saved. */
  groupUpdateRequested: (tab: string, data: Fields, groupId: Id | null, created: Id | null) =>
    makeAction(ActionTypes.GROUP_UPDATE_REQUESTED, { tab, data, groupId, created }),
  resetCreatedGroup: () => makeAction(ActionTypes.RESET_CREATED_GROUP),
  groupUpdateLoading: () => makeAction(ActionTypes.GROUP_UPDATING),
  // `data` may be a whole group or just saved settings; with `id` beside it, a reader needn't know
  // which to tell the group.
  groupUpdateSuccess: (tab: string, data: Group | SavedGroupSettings, id: Id) =>
    makeAction(ActionTypes.GROUP_UPDATE_SUCCESS, { tab, data, id }),
  groupUpdateFailure: (errorCode = 'default') => makeAction(ActionTypes.GROUP_UPDATE_FAILURE, { errorCode }),
  groupEditDetailsLoading: () => makeAction(ActionTypes.GROUP_SINGLE_EDIT_DETAILS_LOADING),
  groupEditDetailsSuccess: (data: GroupSetting[] | undefined, groupId: Id) =>
    makeAction(ActionTypes.GROUP_SINGLE_EDIT_DETAILS_SUCCESS, { data, groupId }),
  groupEditDetailsFailure: (errorCode = 'default') =>
    makeAction(ActionTypes.GROUP_SINGLE_EDIT_DETAILS_FAIL, { errorCode }),

  // Both ids have the same type, so the compiler won't notice if they are swapped: the group comes
  // first.
  groupPromote: (groupId: Id, memberId: Id, action: RoleAction) =>
    makeAction(ActionTypes.PROMOTING_REQUESTED, { groupId, memberId, action }),
  groupPromoteLoading: (groupId: Id, memberId: Id) => makeAction(ActionTypes.PROMOTING_LOADING, { groupId, memberId }),
  // The returned member may be partial or absent, so `memberId` and `action` travel along to say
  // who was changed and how.
  groupPromoteSuccess: (
    groupId: Id,
    member: Partial<GroupMember> | null | undefined,
    memberId: Id,
    action: RoleAction,
  ) => makeAction(ActionTypes.PROMOTING_SUCCESS, { groupId, member, memberId, action }),
  groupPromoteFailure: (errorCode = 'default') => makeAction(ActionTypes.PROMOTING_FAILURE, { errorCode }),

  // `forumDelete` travels on the request only; the actions that follow carry the group's id or an
  // error code.
  groupDeleteRequested: (groupId: Id, forumDelete: boolean) =>
    makeAction(ActionTypes.GROUP_DELETE_REQUESTED, { groupId, forumDelete }),
  groupDeleteLoading: (groupId: Id) => makeAction(ActionTypes.GROUP_DELETE_LOADING, { groupId }),
  groupDeleteSuccess: (groupId: Id) => makeAction(ActionTypes.GROUP_DELETE_SUCCESS, { groupId }),
  groupDeleteFailure: (errorCode = 'default') => makeAction(ActionTypes.GROUP_DELETE_FAILURE, { errorCode }),
};

/**
 * Makes the payloads above known to the store's typed actions.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof manageActions> {}
}
