import type { MembershipRequest } from '@/api/records';
import type { Id } from '@/lib/id';
import { initialListState, type DataListState } from '@/store/lists';
import type { RootState } from '@/store/state';

export interface GroupRequestList extends DataListState<MembershipRequest> {
  /** How many requests were answered since the last page came. The site's later ones have moved up by as many. */
  answeredCount: number;
}

export const noGroupRequests: GroupRequestList = { ...initialListState, answeredCount: 0 };

export const getGroupRequestListState = (
  { groupRequests }: RootState,
  { groupId }: { groupId: Id },
): GroupRequestList => groupRequests.listState.get(String(groupId), noGroupRequests);

export const isRequestChanging = ({ groupRequests }: RootState, requestId: Id) =>
  groupRequests.modifyLoading.has(String(requestId));
