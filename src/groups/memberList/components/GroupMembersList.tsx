/*
 * Ties the member list of one group to the store. useListSource reads the role sections for the
 * filter 'all' and asks for pages, and MembersList then gets the same members twice: as sections
 * and as one flat array in the same order.
 */
import { useMemo } from 'react';
import { MembersList, type MembersListProps } from '@/members/directory/components/MembersList';
import { useListSource } from '@/ui/lists';
import type { useGroupTab } from '../../useGroupTab';
import { groupMembersRequested } from '../actions';
import { getMembers } from '../selectors';

const source = { slice: 'groupMembers', data: getMembers(true), request: groupMembersRequested } as const;

type Props = ReturnType<typeof useGroupTab> & Pick<MembersListProps, 'showSearch' | 'actionsOf'>;

/** A group's members under their roles. */
export const GroupMembersList = (props: Props) => {
  const { data: sections, ...list } = useListSource(source, 'all', props.groupId);
  const members = useMemo(() => sections.flatMap(({ data }) => data), [sections]);
  return <MembersList {...props} {...list} sections={sections} data={members} />;
};
