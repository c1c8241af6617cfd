import { useState } from 'react';
import type { GroupMember } from '@/api/records';
import type { Id } from '@/lib/id';
import { getNestedLoadingState } from '@/store/lists';
import { useAppSelector } from '@/store/react/useAppSelector';

/** The group's members as they were first loaded: searching or paging the member list doesn't change these faces. */
export const useMemberSnapshot = (groupId: Id) => {
  const [members, setMembers] = useState<GroupMember[]>([]);
  const isTaken = members.length > 0;
  const loaded = useAppSelector((state) =>
    isTaken ? undefined : state.groupMembers.all.unsearched.get(String(groupId)),
  );
  const isLoading = useAppSelector(
    (state) => !isTaken && getNestedLoadingState(state, 'groupMembers', groupId)('all') !== 'idle',
  );
  if (loaded?.size) setMembers(loaded.toArray());
  return { members, isLoading };
};
