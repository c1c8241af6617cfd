/*
 * Feeds the groups directory into the shared filtered list. The screen collects the filters, the
 * details with their request and the sub-filters, and hands them to FilteredListContainer with
 * DirectoryList as the renderer. DirectoryList passes the chosen filter to useListSource, which
 * works from the `directory` description, and spreads the result over GroupsList. Unless the
 * permission is refused, a plus button for a new group appears in two places.
 */
import { useNavigation } from '@react-navigation/native';
import { memberHasPermission, Permissions } from '@/members/permissions';
import { openScreen, type ScreenInputs } from '@/navigation';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { FilteredListContainer, type FilteredListProps } from '@/ui/filters';
import { IconButton } from '@/ui/icons';
import { useListSource } from '@/ui/lists';
import { useLook } from '@/ui/theme/look';
import { filters, groupsActions } from '../actions';
import { GroupsList } from '../components/GroupsList';
import { getDetails, getGroups, getGroupsSubFilters } from '../selectors';

/**
 * Kept outside the components so that useListSource gets the same object at each render.
 */
const directory = { slice: 'socialGroups', data: getGroups, request: groupsActions.groupsRequested } as const;

const DirectoryList = (props: FilteredListProps) => (
  <GroupsList {...props} {...useListSource(directory, props.filter)} />
);

/**
 * With no padding of its own, the button relies on `hitSlop` for a touch area 10 points wider on
 * each side.
 */
const CreateButton = ({ size }: { size: number }) => {
  const navigation = useNavigation();
  const { t, colors } = useLook();
  return (
    <GuestAuthWrapper>
      <IconButton
        icon={{ fontIconName: 'plus', weight: 200 }}
        size={size}
        tintColor={colors.headerIconColor}
        touchableStyle={{ padding: 0 }}
        hitSlop={10}
        accessibilityLabel={t('groups:create')}
        pressHandler={() => openScreen(navigation, 'GroupManageDetails', { create: true })}
      />
    </GuestAuthWrapper>
  );
};

/** It stands beside the large title, and in the bar that takes the title's place. */
const createButtons = {
  renderHeaderAction: () => <CreateButton size={28} />,
  headerProps: { headerRight: <CreateButton size={24} /> },
};

/** All groups of the site. */
export default function GroupsScreen({ navigation }: ScreenInputs) {
  // An explicit false hides the buttons; while the permission is undefined they show. Spreading
  // false adds no props.
  const canCreateGroup = useAppSelector((state) => memberHasPermission(state)(Permissions.canCreateGroup));
  return (
    <FilteredListContainer
      screenTitle="groups:headerTitle"
      showSearch
      {...(canCreateGroup !== false && createButtons)}
      navigation={navigation}
      filters={filters}
      filterType="groups"
      details={useAppSelector(getDetails)}
      detailsRequest={useActions(groupsActions).groupsDetailsRequest}
      subfilters={useAppSelector(getGroupsSubFilters)}
      defaultRenderer={DirectoryList}
    />
  );
}
