/*
 * Builds the actions for fetching, sending, answering and picking group invitations, and the key
 * under which a list of them is stored. Fetching, sending and answering each have a request, a
 * loading, a success and a failure action; the epics react to the first and produce the others.
 * Those carry the request's ids along, so the reducers can tell which list or invitation is meant.
 */
import type { GroupInvite, MemberRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

/** "pendingUsers" are the invitations that a group has sent, "pendingGroups" those that a member has received. */
export const filters = ['pendingUsers', 'pendingGroups'] as const;
export type InviteFilter = (typeof filters)[number];

type Key = Id | null | undefined;

/**
 * Picks the id that owns a list: the member's for "pendingGroups", the group's for any other
 * filter. With "pendingGroups", a null groupId and userId 7 it gives 7. An id of 0 is kept, since
 * only null and undefined fall through to the default. The fetching epic and the reducers share
 * this function, so both mean the same list.
 */
export const groupInviteKeyFromAction = ({
  filter,
  groupId,
  userId,
}: {
  filter?: string;
  groupId?: Key;
  userId?: Key;
}) => (filter === 'pendingGroups' ? userId : groupId) ?? '';

/** "cancel" both declines an invitation and withdraws one. */
type Answer = 'accept' | 'cancel';

/** What the invitation's screens need of a member's view model. */
export interface Invitee {
  id: Id;
  fullname?: string;
  avatarUrl?: string;
}

export const inviteActions = {
  // The screens here set one of the two ids and pass null for the other. With refresh, the stored
  // ids are dropped in favour of the page that arrives.
  fetchGroupInvites: (filter: InviteFilter, groupId: Key, userId: Key, refresh: boolean, searchTerm?: string) =>
    makeAction(ActionTypes.GROUP_INVITES_FETCH_REQUESTED, { filter, groupId, userId, refresh, searchTerm }),
  fetchGroupInvitesLoading: (filter: InviteFilter, groupId: Key, userId: Key, refresh: boolean) =>
    makeAction(ActionTypes.GROUP_INVITES_FETCH_LOADING, { filter, groupId, userId, refresh }),
  fetchGroupInvitesSuccess: (
    filter: InviteFilter,
    data: GroupInvite[],
    members: MemberRecord[],
    page: number,
    isLastPage: boolean,
    groupId: Key,
    userId: Key,
    refresh: boolean,
    count: number,
    searchTerm?: string,
  ) =>
    makeAction(ActionTypes.GROUP_INVITES_FETCH_SUCCESS, {
      filter,
      data,
      members,
      page,
      isLastPage,
      groupId,
      userId,
      refresh,
      count,
      searchTerm,
    }),
  fetchGroupInvitesFailure: (filter: InviteFilter, error: string, groupId: Key, userId: Key) =>
    makeAction(ActionTypes.GROUP_INVITES_FETCH_FAILURE, { filter, error, groupId, userId }),

  groupInviteCreate: (groupId: Id, message: string, memberIds: Id[]) =>
    makeAction(ActionTypes.GROUP_INVITE_CREATE_REQUESTED, { groupId, message, memberIds }),
  groupInviteCreateLoading: (groupId: Id) => makeAction(ActionTypes.GROUP_INVITE_CREATE_LOADING, { groupId }),
  groupInviteCreateSuccess: (data: GroupInvite[], groupId: Id) =>
    makeAction(ActionTypes.GROUP_INVITE_CREATE_SUCCESS, { data, groupId }),
  groupInviteCreateFailure: (error: string, groupId: Id) =>
    makeAction(ActionTypes.GROUP_INVITE_CREATE_FAILURE, { error, groupId }),

  /** `parentId` is the group's id. */
  groupInviteModify: (modifyAction: Answer, parentId: Id, groupInviteId: Id) =>
    makeAction(ActionTypes.GROUP_INVITE_MODIFY_REQUESTED, { modifyAction, parentId, groupInviteId }),
  groupInviteModifyLoading: (modifyAction: Answer, parentId: Id, groupInviteId: Id) =>
    makeAction(ActionTypes.GROUP_INVITE_MODIFY_LOADING, { modifyAction, parentId, groupInviteId }),
  // Takes the answer last, unlike the request and loading builders. Both ids have the same type,
  // so the compiler won't notice if they are swapped.
  groupInviteModifySuccess: (parentId: Id, groupInviteId: Id, modifyAction: Answer) =>
    makeAction(ActionTypes.GROUP_INVITE_MODIFY_SUCCESS, { parentId, groupInviteId, modifyAction }),
  groupInviteModifyFailure: (error: string, modifyAction: Answer, parentId: Id, groupInviteId: Id) =>
    makeAction(ActionTypes.GROUP_INVITE_MODIFY_FAILURE, { error, modifyAction, parentId, groupInviteId }),

  // A toggle: dispatched twice for the same user, it undoes itself. The reducer and the epic that
  // keeps the draft match the same literal type.
  groupSelectUser: (groupId: Id, user: Invitee) => makeAction('TOGGLE_SELECTED_USER', { groupId, user }),
};

/**
 * Merges the fields of these builders into the store's action type, so a builder added to
 * inviteActions needs no further entry here.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof inviteActions> {}
}
