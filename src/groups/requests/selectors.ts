import type { MembershipRequest } from '@/api/records';
import type { Id } from '@/lib/id';
import { initialListState, type DataListState } from '@/store/lists';
import type { RootState } from '@/store/state';

export const getGroupRequestListState = (
  { groupRequests }: RootState,
  { groupId }: { groupId: Id },
): DataListState<MembershipRequest> => groupRequests.listState.get(String(groupId), initialListState);

export const isRequestChanging = ({ groupRequests }: RootState, requestId: Id) =>
  groupRequests.modifyLoading.has(String(requestId));
