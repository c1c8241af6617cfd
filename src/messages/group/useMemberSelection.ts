import type { List } from 'immutable';
import { useEffect, useState } from 'react';
import { useDispatch } from 'react-redux';
import type { GroupMember } from '@/api/records';
import type { Id } from '@/lib/id';
import { useAppSelector } from '@/store/react/useAppSelector';
import { groupMessageSelectAllMembers, groupMessageSelectMember, groupMessageUnselectAllMembers } from './actions';

const receivers = (members: List<GroupMember>) => members.filter((member) => member.send_group_message).toArray();

/** Who of the loaded members is chosen. Once all are, those of further pages join them. */
export function useMemberSelection(groupId: Id, members: List<GroupMember>, isSearching: boolean) {
  const dispatch = useDispatch();
  const chosen = useAppSelector(({ groupMessages }) => groupMessages.membersToMessage.get(String(groupId)));
  const [isAllSelected, setAllSelected] = useState(false);
  const size = chosen?.size ?? 0;

  useEffect(() => () => void dispatch(groupMessageUnselectAllMembers(groupId)), [dispatch, groupId]);

  // What a search finds is not all of them.
  useEffect(() => {
    if (isAllSelected && !isSearching && receivers(members).length > size)
      dispatch(groupMessageSelectAllMembers(groupId, receivers(members)));
  }, [dispatch, groupId, isAllSelected, isSearching, members, size]);

  return {
    chosen,
    isAllSelected,
    toggle: (member: GroupMember) => {
      const isAdded = !chosen?.has(String(member.id));
      setAllSelected(isAdded && !isSearching && size + 1 === members.size);
      dispatch(groupMessageSelectMember(groupId, member));
    },
    toggleAll: () => {
      setAllSelected(!isAllSelected);
      if (isAllSelected) dispatch(groupMessageUnselectAllMembers(groupId));
    },
  };
}
