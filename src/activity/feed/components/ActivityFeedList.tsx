/*
 * Joins a feed's posts to the shared IndexScreen. The props go to useFeedRows for the rows' list
 * props, the fetch request and the picker, and to useCreatePostButtons for the header's actions;
 * IndexScreen then calls getListProps with its loading state, from which the placeholders are
 * worked out.
 */
import { useEffect, useMemo } from 'react';
import { IndexScreen, type AppListProps, type IndexScreenProps, type ListSettings } from '@/ui/lists';
import { getPlatformSettings, Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { useTheme } from '@/ui/theme';
import type { ActivityRecord } from '../../cache/record';
import type { ActivityPageType } from '../../constants';
import { clearReactions } from '../../reactionSignals';
import { useCreatePostButtons, type PostingInputs } from '../useCreatePostButtons';
import { useFeedRows } from '../useFeedRows';
import { ActivityListPlaceholder } from './ActivityListPlaceholder';

/**
 * getListProps and online are left out because the component makes the first itself and reads the
 * second from useOnline.
 */
export interface ActivityFeedListProps
  extends Omit<IndexScreenProps<ActivityRecord>, 'getListProps' | 'online'>, PostingInputs {
  data: readonly ActivityRecord[];
  /** The main feed's filter, which decides what shows as pinned. */
  activitiesFilter?: string;
  isSchedulePostScreen?: boolean;
  listProps?: AppListProps<ActivityRecord>;
  /** Called when the list closes. */
  activitiesBlur?: () => unknown;
}

/** What a screen says of its feed, apart from where the posts come from. */
export type FeedScreenProps = Partial<ActivityFeedListProps>;

/**
 * Kept outside the component so that it is the same object on each render.
 */
const headerIcon = { fontIconName: 'activity', weight: 400 } as const;

const pageTypeOf = ({ isProfileList, groupId }: ActivityFeedListProps): ActivityPageType => {
  // A groupId counts only together with isProfileList; without that the page is 'Global' even if a
  // group is given.
  if (!isProfileList) return 'Global';
  return groupId ? 'Group' : 'Profile';
};

/** How many outlines of posts follow the rows. Before the first page the list shows its own. */
function outlinesAfter({ loaded, loading, refreshing, isLastPage, failed }: ListSettings, isEmptyList: boolean) {
  // With rows present, one outline stands for the page still to come. After a failed page it goes,
  // unless loading has started again.
  if (!isEmptyList) return loading || (!isLastPage && !failed) ? 1 : 0;
  if (!loaded) return 0;
  if (refreshing) return 3;
  // Loaded, idle and empty gives 0, so no outline stands beside an empty feed.
  return loading ? 2 : 0;
}

/** The list screen of the main feed, a member's posts and the scheduled ones. */
export function ActivityFeedList(props: ActivityFeedListProps) {
  const { data, filter, activitiesFilter, activitiesBlur, headerProps: givenHeader } = props;
  const { colors } = useTheme();
  const online = useOnline();
  const loadsByItself = useAppSelector((state) =>
    Boolean(getPlatformSettings(state)[Settings.ENABLE_ACTIVITY_AUTOLOAD]),
  );
  const activityPageType = pageTypeOf(props);
  // A scheduled list isn't treated as a profile list for its rows, though pageTypeOf above still
  // sees the unchanged isProfileList.
  const { listProps, fetchRequest, picker, loadingDeepLink } = useFeedRows(props, {
    activityPageType,
    activitiesFilter,
    isProfileList: props.isProfileList && !props.isSchedulePostScreen,
    errorMessage: props.getErrorMessage(filter),
  });
  const { headerRight, ...titleAction } = useCreatePostButtons(props, activityPageType);
  const headerProps = useMemo(() => ({ ...givenHeader, headerRight }), [givenHeader, headerRight]);
  // The cleanup also runs when activitiesBlur changes, so callers should pass a stable function or
  // it is called while the list is still open.
  useEffect(() => () => void activitiesBlur?.(), [activitiesBlur]);

  // Later spreads win: a caller's listProps can replace even the footer. Offline there are no
  // footer outlines, since no page can arrive.
  const getListProps = (settings: ListSettings<ActivityRecord>): AppListProps<ActivityRecord> => {
    const outlines = online ? outlinesAfter(settings, data.length === 0) : 0;
    return {
      ...settings,
      ...listProps,
      placeholder: <ActivityListPlaceholder count={settings.refreshing ? 3 : 2} />,
      ListFooterComponent: outlines > 0 ? <ActivityListPlaceholder count={outlines} /> : undefined,
      ...props.listProps,
    };
  };

  // The named props come after both spreads and so override what the caller passed under the same
  // names.
  return (
    <>
      <IndexScreen<ActivityRecord>
        {...props}
        {...titleAction}
        fetchRequest={fetchRequest}
        headerProps={headerProps}
        headerIcon={headerIcon}
        loadingDeepLink={loadingDeepLink}
        enableManualLoad={!loadsByItself}
        getListProps={getListProps}
        onSearchCallback={clearReactions}
        filterStyles={{ borderBottomWidth: 1, borderBottomColor: colors.contentLoaderColor || colors.borderColor }}
      />
      {picker}
    </>
  );
}
