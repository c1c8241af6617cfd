/*
 * Shows the subgroups of one group as a searchable, filtered list. The tab hook turns the screen's
 * props into container props, and the container draws SubgroupsList, which joins the shared groups
 * list to the subgroups slice.
 */
import type { Id } from '@/lib/id';
import { useAppSelector } from '@/store/react/useAppSelector';
import { FilteredListContainer, type FilteredListProps } from '@/ui/filters';
import { useListSource } from '@/ui/lists';
import { GroupsList } from '../../directory/components/GroupsList';
import { getGroupsSubFilters } from '../../directory/selectors';
import { useGroupTab, type GroupTabInputs } from '../../useGroupTab';
import { filters, getSubgroups, subgroupsRequested } from '../subgroups';

/**
 * Kept outside the component so that the same object is passed on every draw.
 */
const source = { slice: 'subgroups', data: getSubgroups, request: subgroupsRequested } as const;

const SubgroupsList = (props: FilteredListProps & { groupId: Id }) => (
  <GroupsList {...props} {...useListSource(source, props.filter, props.groupId)} />
);

export default function GroupSubgroupsScreen(props: GroupTabInputs) {
  return (
    <FilteredListContainer
      {...useGroupTab(props, 'group:filterSubgroups')}
      showSearch
      filters={filters}
      filterType="groups"
      subfilters={useAppSelector(getGroupsSubFilters)}
      defaultRenderer={SubgroupsList}
    />
  );
}
