/*
 * Draws a member's groups as the pages of a pager, one page for each filter, with a segmented
 * control above it on one's own profile. The filters come from the props or from the usual list,
 * and page is an index into that array which the control and the pager share. A tap runs choose,
 * which sets the index and moves the pager; the pager reports its page back into the same state.
 * Swiping is switched off, so other members' profiles, which get no control, stay on their first
 * page.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { builtKey } from '@/i18n';
import { isColorDark } from '@/lib/colors';
import type { Id } from '@/lib/id';
import { useProfileTab } from '@/members/tabs/useProfileTab';
import type { ScreenInputs } from '@/navigation';
import { Pager, type PagerRef } from '@/platform/pager';
import { SegmentedFilter } from '@/ui/filters';
import { BackHeader } from '@/ui/header/BackHeader';
import { useListSource } from '@/ui/lists';
import { DEVICE_WIDTH, GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { GroupsList } from '../../directory/components/GroupsList';
import { UserGroupInvitesList } from '../../invites/components/UserGroupInvitesList';
import { filters as usualFilters, getGroups, profileGroupsRequested } from '../profileGroups';

/**
 * Made once for the module, so every render hands useListSource the same object.
 */
const source = { slice: 'profileGroups', data: getGroups, request: profileGroupsRequested } as const;

/**
 * useListSource is a hook, and renderPage reaches this list only for one filter and only once the
 * user is there. A component of its own keeps that condition from changing the order of the
 * screen's hooks.
 */
const Memberships = ({ userId }: { userId: Id }) => (
  <GroupsList {...useListSource(source, 'my-groups', userId)} isProfileList disableNav headerHeight={0} />
);

/** Custom code that shows the screen inside its own may set these. */
interface Props extends ScreenInputs<'ProfileGroups'> {
  /**
   * An empty array counts as none given, and the usual filters are shown.
   */
  filters?: { value: string; label: string }[];
  hideNavigationHeader?: boolean;
  hideBackButton?: boolean;
}

/** A member's groups; on one's own profile also the invitations that wait for an answer. */
export default function ProfileGroupsScreen(props: Props) {
  const { t, global, colors } = useLook();
  const { user, isOwnAccount, screenTitle, headerProps } = useProfileTab(props, 'groups:headerTitle');
  const filters = props.filters?.length
    ? props.filters
    : usualFilters.map((value) => ({ value, label: t(`groups:${value}`) }));
  // findIndex gives -1 for a missing or unknown filter, and Math.max turns that into 0, the first
  // page.
  const pageOf = (filter?: string) =>
    Math.max(
      0,
      filters.findIndex(({ value }) => value === filter),
    );
  // The tab of the route counts only on one's own profile. It is read at the first render, so a
  // later change of the parameter moves nothing.
  const [page, setPage] = useState(isOwnAccount ? pageOf(props.route.params?.tab) : 0);
  // Keeps the page of the first render, so that initialPage stays the same while page changes.
  const [initialPage] = useState(page);
  const pager = useRef<PagerRef>(null);

  // Sets the state itself, so the control marks the new segment without waiting for
  // onPageSelected.
  const choose = (filter: string) => {
    setPage(pageOf(filter));
    pager.current?.setPage(pageOf(filter));
  };
  // A filter that custom code adds under another value gets an empty page, and so does invites on
  // someone else's profile.
  const renderPage = (filter: string) => {
    if (!user) return null;
    if (filter === 'my-groups') return <Memberships userId={user.id} />;
    return filter === 'invites' && isOwnAccount ? <UserGroupInvitesList profileUser={user} /> : null;
  };
  // The key handed to useProfileTab as the title came back unchanged. On one's own profile another
  // text then takes its place.
  const isUntitled = screenTitle === 'groups:headerTitle';

  return (
    <View style={[styles.fill, { backgroundColor: colors.bodyFrontBg }]}>
      {!props.hideNavigationHeader && (
        <BackHeader
          navigation={props.navigation}
          title={t(isUntitled && isOwnAccount ? 'profile:filterGroups' : builtKey(screenTitle))}
          headerLeft={props.hideBackButton ? null : headerProps.getHeaderLeft?.({ textMaxWidth: DEVICE_WIDTH / 2 })}
          hasBorder={!isOwnAccount}
        />
      )}
      {isOwnAccount && !props.hideNavigationHeader && (
        <View style={[styles.segments, global.bottomBorder, { backgroundColor: colors.headerBg }]}>
          <SegmentedFilter
            filters={filters}
            selectedFilter={filters[page]?.value}
            filterClickCallBack={choose}
            headerIsDark={isColorDark(colors.headerBg)}
          />
        </View>
      )}
      <Pager ref={pager} initialPage={initialPage} scrollEnabled={false} onPageSelected={setPage}>
        {filters.map(({ value }) => (
          <View key={value} style={styles.fill}>
            {renderPage(value)}
          </View>
        ))}
      </Pager>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  segments: { paddingHorizontal: GUTTER, paddingBottom: 12, paddingTop: 4 },
});
