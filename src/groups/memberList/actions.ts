import type { Query } from '@/api';
import type { GroupMember } from '@/api/records';
import type { Id } from '@/lib/id';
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

/** Unlike other lists, this one names the group before the count. */
export const groupMembersSuccess = (
  members: GroupMember[],
  filter: string,
  page: number,
  isLastPage: boolean,
  refresh: boolean,
  groupId: Id,
  count: number,
  searchTerm?: string,
) => groupMembersList.success(members, filter, page, isLastPage, refresh, count, groupId, searchTerm);

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof groupMembersList> {}
}
