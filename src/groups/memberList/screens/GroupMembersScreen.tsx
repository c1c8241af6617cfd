/*
 * Shows a group's members without passing any actions for them; search is on unless showSearch is
 * false.
 */
import { useGroupTab, type GroupTabInputs } from '../../useGroupTab';
import { GroupMembersList } from '../components/GroupMembersList';

export default function GroupMembersScreen({ showSearch = true, ...props }: GroupTabInputs & { showSearch?: boolean }) {
  return <GroupMembersList {...useGroupTab(props, 'group:filterMembers')} showSearch={showSearch} />;
}
