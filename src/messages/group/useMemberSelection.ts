import type { List } from 'immutable';
import { useEffect, useState } from 'react';
import { useDispatch } from 'react-redux';
import type { GroupMember } from '@/api/records';
import type { Id } from '@/lib/id';
import { useAppSelector } from '@/store/react/useAppSelector';
import { getListUtils, type useListSource } from '@/ui/lists';
import { alertFailure } from '@/ui/lists/listRequests';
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

/** Loads all pages of a list of members while they are wanted, and says whether some are still missing. */
export function useAllPages(isWanted: boolean, list: ReturnType<typeof useListSource>) {
  const isLastPage = list.getIsLastPage(list.filter);
  const hasFailed = Boolean(list.getErrorMessage(list.filter));
  const [hasAll, setHasAll] = useState(isLastPage);
  // What a search finds has pages of its own.
  if (!list.getSearchTerm(list.filter) && hasAll !== isLastPage) setHasAll(isLastPage);
  const isMissing = isWanted && !hasAll;
  useEffect(() => {
    if (isMissing) getListUtils(list).listLoadMore();
  });
  useEffect(() => {
    if (isMissing && hasFailed) alertFailure();
  }, [isMissing, hasFailed]);
  return isMissing;
}
