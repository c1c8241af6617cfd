/*
 * Shows the member directory with its filters, search and orders. The container holds the choice
 * of filter and draws `DirectoryList` for it, which connects that filter to the `members` slice
 * and passes the result to `MembersList`.
 */
import type { ScreenInputs } from '@/navigation';
import { getPlatformSettings, Settings } from '@/store/config';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { FilteredListContainer, type FilteredListProps } from '@/ui/filters';
import { useListSource } from '@/ui/lists';
import { filters, membersActions, membersRequested } from '../actions';
import { MembersList } from '../components/MembersList';
import { getAdvancedSearchState, getDetails, getMembers, getMemberSubFilters } from '../selectors';

/**
 * Ties the slice to its selector and its request; the filter handed over beside it picks the list
 * within the slice.
 */
const directory = { slice: 'members', data: getMembers, request: membersRequested } as const;

/**
 * Defined outside the screen because React would take a component made anew at each draw for a
 * different one and mount the list again, losing its scroll position. What comes from the source
 * replaces props of the same name.
 */
const DirectoryList = (props: FilteredListProps) => (
  <MembersList
    {...props}
    {...useListSource(directory, props.filter)}
    advancedSearchState={useAppSelector((state) => getAdvancedSearchState(state, 'members'))}
    fetchAdvancedSearchForm={useActions(membersActions).fetchMembersAdvancedSearchForm}
  />
);

/** All members of the site. */
export default function MembersScreen({ navigation }: ScreenInputs) {
  const { membersDetailsRequest } = useActions(membersActions);
  const settings = useAppSelector(getPlatformSettings);
  return (
    <FilteredListContainer
      screenTitle="members:headerTitle"
      showSearch
      showAdvancedSearch={Boolean(settings[Settings.ENABLE_PROFILE_SEARCH])}
      navigation={navigation}
      filters={filters}
      filterType="members"
      details={useAppSelector(getDetails)}
      detailsRequest={membersDetailsRequest}
      subfilters={useAppSelector(getMemberSubFilters)}
      defaultRenderer={DirectoryList}
    />
  );
}
