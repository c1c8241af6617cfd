/*
 * Draws the connections tab of a profile, where the chosen filter decides between a list of
 * friends and a list of requests. Both lists get their data through `useListSource`, which is
 * handed a slice name, a selector and a request. Friends are member records and go to
 * `MembersList`; requests are friendship records, so each row first looks up the member who sent
 * it.
 */
import type { FriendshipRecord, MemberRecord } from '@/api/records';
import { useTranslation } from '@/i18n';
import type { ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { MemberViewModel } from '@/store/viewModels';
import { FilteredListContainer, type FilteredListProps } from '@/ui/filters';
import { IndexScreen, useListSource, type EmptyText } from '@/ui/lists';
import { friendshipRequestActionButtons } from '../../actionButtons';
import { MemberRow } from '../../directory/components/MemberRow';
import { MembersList } from '../../directory/components/MembersList';
import { getMemberSubFilters } from '../../directory/selectors';
import { useProfileTab } from '../../tabs/useProfileTab';
import { getCachedUser } from '../../users/selectors';
import { fetchFriendRequests, filters, friendsRequested } from '../actions';
import { getFriendRequests, getUsersFriends } from '../selectors';

type ListProps = FilteredListProps & { profileUser?: MemberRecord };

const friends = { slice: 'profileFriends', data: getUsersFriends, request: friendsRequested } as const;

/**
 * While the profile's member is unknown, 0 stands in for the id.
 */
const FriendsList = (props: ListProps) => (
  <MembersList {...props} {...useListSource(friends, props.filter, props.profileUser?.id ?? 0)} />
);

/**
 * Kept outside the components so that it stays the same function: `MemberRow` is memoized on its
 * props, and a new function at each draw would make it draw again.
 */
const actionsOf = (member: MemberViewModel) => friendshipRequestActionButtons({ member });

const RequestRow = ({ item, index }: { item: FriendshipRecord; index: number }) => {
  // A request holds just the sender's id. Until that member is in the cache the row draws nothing,
  // though the request still counts as an item of the list.
  const sender = useAppSelector((state) => getCachedUser(state, item.initiator_id));
  return sender ? <MemberRow record={sender} index={index} actionsOf={actionsOf} /> : null;
};

const renderRequest = (row: { item: FriendshipRecord; index: number }) => <RequestRow {...row} />;

const RequestsList = (props: ListProps) => {
  const { t } = useTranslation();
  const source = useListSource(
    {
      slice: 'friendRequests',
      data: getFriendRequests,
      // Built inside the component because the request needs the profile's id; subfilters are left
      // out, as this tab has none.
      request: (filter, _subFilters, refresh) => fetchFriendRequests(filter, props.profileUser?.id ?? 0, refresh),
    },
    props.filter,
  );
  const emptyText: EmptyText = {
    title: t('empty:membersFriendsTitle'),
    text: t('empty:membersText'),
    webIcon: 'IconEmptyNotifications',
    icon: { fontIconName: 'user-plus', weight: 400 },
  };
  return (
    <IndexScreen {...props} {...source} getListProps={(list) => ({ ...list, renderItem: renderRequest, emptyText })} />
  );
};

/**
 * Keyed by filter: 'requests' gets its own list, while 'friends' has no entry and falls to
 * `defaultRenderer`.
 */
const rendererMap = { requests: RequestsList };
const onlyFriends = ['friends'];
const withoutSubFilters = ['requests'];

/** A member's connections; on one's own profile also the requests that wait for an answer. */
export default function ProfileFriendsScreen(props: ScreenInputs<'ProfileFriends'>) {
  const tab = useProfileTab(props, 'profile:filterFriends');
  // The route's `tab` is looked up among the offered filters, so 'requests' on another member's
  // profile finds nothing and `initialTab` stays undefined.
  const offered: readonly string[] = tab.isOwnAccount ? filters : onlyFriends;
  return (
    <FilteredListContainer
      {...tab}
      filters={offered}
      initialTab={offered.find((filter) => filter === props.route.params?.tab)}
      filterType="members"
      subfilters={useAppSelector(getMemberSubFilters)}
      withoutSubFilters={withoutSubFilters}
      defaultRenderer={FriendsList}
      rendererMap={rendererMap}
    />
  );
}
