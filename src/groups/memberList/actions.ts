/*
 * Makes the actions that load a group's members, with lists kept apart by groupId; the reducers
 * and the loading effect both build on this family, so its fields must suit both.
 */
import type { Query } from '@/api';
import type { GroupMember } from '@/api/records';
import { listFamily } from '@/store/families';

export const groupMembersList = listFamily('GROUP_MEMBERS_FETCH', (response: GroupMember[]) => ({ response }), {
  parent: 'groupId',
  extra: (invitingToGroup?: boolean, additionalRequestParams: Query = {}) => ({
    invitingToGroup,
    additionalRequestParams,
  }),
});

export const {
  requested: groupMembersRequested,
  loading: groupMembersLoading,
  fail: groupMembersFail,
} = groupMembersList;

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof groupMembersList> {}
}
