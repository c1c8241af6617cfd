/*
 * Shows groups in the shared index screen and loads the group types when the site uses them. Each
 * row turns its record into a view model, adds the press handler and the allowed actions, and
 * passes them to the card. Paging and data come in through the props.
 */
import { useNavigation } from '@react-navigation/native';
import { memo, useEffect, useMemo } from 'react';
import type { Group } from '@/api/records';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { IndexScreen, type AppListProps, type IndexScreenProps, type ListSettings } from '@/ui/lists';
import { useRetryOnline } from '@/ui/react/useRetryOnline';
import { useLook } from '@/ui/theme/look';
import { groupActionButtons } from '../../actionButtons';
import { openGroup } from '../../openScreens';
import { useGroupViewModel } from '../../useGroupViewModel';
import { groupsActions } from '../actions';
import { areGroupTypesEnabled, getGroupTypes } from '../selectors';
import { GroupCard } from './GroupCard';

/**
 * `memo` skips a row whose record and index are unchanged. The memoized `item` and `actions`
 * likewise keep their identity until the group, the navigation or the permissions change.
 */
const Row = memo(({ record, index }: { record: Group; index: number }) => {
  const navigation = useNavigation();
  const group = useGroupViewModel(record);
  const permissions = useAppSelector((state) => state.permissions.data);
  const item = useMemo(() => ({ ...group, onClick: () => openGroup(navigation, record) }), [group, navigation, record]);
  const actions = useMemo(() => groupActionButtons({ group, permissions }), [group, permissions]);
  return <GroupCard {...{ item, index, actions }} />;
});

/**
 * Defined outside the component so that the list receives the same function on every render.
 */
const renderItem = ({ item, index }: { item: Group; index: number }) => <Row record={item} index={index} />;

interface Props extends Omit<IndexScreenProps<Group>, 'getListProps' | 'online'> {
  listProps?: AppListProps<Group>;
}

/** Every list of groups: the directory, a group's subgroups, a member's groups. `useListSource` feeds it. */
export const GroupsList = ({ listProps, ...props }: Props) => {
  const { t, colors } = useLook();
  const { groupTypesRequest } = useActions(groupsActions);
  const groupTypesEnabled = useAppSelector(areGroupTypesEnabled);
  // Runs on mount, and again if the setting is switched on later.
  useEffect(() => {
    if (groupTypesEnabled) groupTypesRequest();
  }, [groupTypesEnabled, groupTypesRequest]);
  // Null means that no types have been loaded. An empty list counts as loaded and isn't asked for
  // again.
  const lacksTypes = useAppSelector(getGroupTypes) === null;
  useRetryOnline(() => groupTypesEnabled && lacksTypes && groupTypesRequest());

  // `listProps` is spread last, so a screen can replace the empty text or the row renderer;
  // `emptyText` is then replaced as a whole.
  const getListProps = (settings: ListSettings<Group>): AppListProps<Group> => ({
    ...settings,
    emptyText: {
      title: t(props.filter === 'my-groups' ? 'empty:groupsMembershiptTitle' : 'empty:groupsInvitationsTitle'),
      webIcon: 'IconEmptyNotifications',
      icon: { fontIconName: 'user-friends-slash', weight: 300 },
      color: colors.borderColor,
    },
    renderItem,
    ...listProps,
  });
  return <IndexScreen<Group> {...props} getListProps={getListProps} />;
};
