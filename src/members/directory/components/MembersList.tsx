/*
 * Fits the general `IndexScreen` to member records by supplying the row, the text for an empty
 * list and the headings of sections. Data, loading and refreshing come in through the props and
 * are passed on as they are. On mounting it also asks for the profile types, which it reads back
 * from the store to know whether they still have to be fetched.
 */
import { useEffect } from 'react';
import type { MemberRecord } from '@/api/records';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { IndexScreen, type AppListProps, type IndexScreenProps, type ListSection, type ListSettings } from '@/ui/lists';
import { SectionTitleHeader } from '@/ui/simpleList';
import { useRetryOnline } from '@/ui/react/useRetryOnline';
import { useLook } from '@/ui/theme/look';
import { membersActions } from '../actions';
import { MemberRow, type MemberRowProps } from './MemberRow';

export interface MembersListProps
  extends
    Omit<IndexScreenProps<MemberRecord>, 'getListProps' | 'online' | 'data'>,
    Pick<MemberRowProps, 'groupId' | 'actionsOf'> {
  data?: readonly MemberRecord[];
  /** The member whose profile holds the list. */
  profileUser?: object;
  /** Drawn in the place of `MemberItem`. */
  renderItem?: MemberRowProps['Item'];
  listProps?: AppListProps<MemberRecord>;
}

/** Members without a role stand under no heading. */
const renderSectionHeader = ({ section: { title, titlePlural, data } }: { section: ListSection<MemberRecord> }) => {
  // One member takes the singular and other counts the plural: with 'Admin' and 'Admins', one
  // gives ADMIN and three give ADMINS. Where no plural is given the singular serves for both.
  const shown: string | undefined = data.length === 1 ? title : (titlePlural ?? title);
  return shown ? <SectionTitleHeader title={shown.toUpperCase()} /> : null;
};

/** Every list of members: the directory, a member's connections, a group's members. `useListSource` feeds it. */
export const MembersList = (props: MembersListProps) => {
  const { data = [], groupId, actionsOf, profileUser, renderItem: Item, listProps } = props;
  const { t } = useLook();
  const { profileTypesRequested: fetchProfileTypes } = useActions(membersActions);
  // `void` matters because React would take a returned value for a cleanup function.
  useEffect(() => void fetchProfileTypes(), [fetchProfileTypes]);
  const lacksTypes = useAppSelector(({ members }) => members.profileTypes.data === null);
  // Does nothing once the types are in the store; null is what marks them as not yet loaded, so an
  // empty answer is not fetched again.
  useRetryOnline(() => lacksTypes && fetchProfileTypes());

  // In a list with sections the index is compared with the length of the row's own section: index
  // 2 of 3 is last there even if another section follows. `Item` may be undefined, in which case
  // `MemberRow` falls back to its default.
  const renderItem = ({
    item,
    index,
    section,
  }: {
    item: MemberRecord;
    index: number;
    section?: ListSection<MemberRecord>;
  }) => (
    <MemberRow
      {...{ index, groupId, actionsOf, Item }}
      record={item}
      lastItem={index === (section?.data ?? data).length - 1}
      isInProfile={Boolean(profileUser)}
    />
  );
  // Later entries win: the member row and empty text replace those in `settings`, and the caller's
  // `listProps` can replace any of them. Headings are set only when there are sections.
  const getListProps = (settings: ListSettings<MemberRecord>): AppListProps<MemberRecord> => ({
    ...settings,
    emptyText: {
      title: t(groupId ? 'empty:groupMembers' : 'empty:membersTitle'),
      webIcon: 'IconEmptyNotifications',
      icon: { fontIconName: 'user-friends-slash', weight: 300 },
    },
    renderItem,
    ...(props.sections && { renderSectionHeader }),
    ...listProps,
  });
  return <IndexScreen<MemberRecord> {...props} getListProps={getListProps} />;
};
