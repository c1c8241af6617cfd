/*
 * Shows the scheduled activities in the shared feed list, with posting turned off. The screen
 * reads an optional group from the route and builds the header. The container joins the stored
 * list, the request that fills it and the blur action, and hands them to the list component.
 */
import { useMemo } from 'react';
import { getParam, useScreenProps, type ScreenInputs } from '@/navigation';
import { useActions } from '@/store/react/useActions';
import { buildProfileSubscreenProps } from '@/ui/filters';
import { useListSource } from '@/ui/lists';
import { RawActivities } from '../../constants';
import { ActivityFeedList, type FeedScreenProps } from '../../feed/components/ActivityFeedList';
import { scheduleActivitiesActions as actions } from '../actions';
import { getScheduleActivities } from '../selectors';

function ScheduledActivitiesListContainer({ groupId, ...props }: FeedScreenProps) {
  const { scheduleActivitiesBlur } = useActions(actions);
  // Keyed on the group, so the request keeps its identity between renders and changes only with
  // the group. The subfilters are accepted but not passed on.
  const request = useMemo(
    () => (filter: string, _subfilters: object, refresh: boolean) =>
      actions.scheduleActivitiesRequested(filter, refresh, groupId),
    [groupId],
  );
  const source = useListSource(
    { slice: 'scheduleActivities', data: getScheduleActivities, request },
    RawActivities.scheduled,
  );
  // The source is spread after the props, so its values win where both have the same name.
  return (
    <ActivityFeedList
      {...props}
      {...source}
      activitiesBlur={scheduleActivitiesBlur}
      isSchedulePostScreen
      disablePosting
    />
  );
}

/** The member's posts that have not gone out yet, all or those of one group. */
export default function ScheduleActivitiesScreen({ navigation, route }: ScreenInputs<'ScheduleActivitiesScreen'>) {
  const screenProps = useScreenProps();
  const { headerProps } = useMemo(
    () => buildProfileSubscreenProps()({ navigation, route, screenProps }),
    [navigation, route, screenProps],
  );
  return (
    <ScheduledActivitiesListContainer
      groupId={getParam('groupId', route)}
      navigation={navigation}
      screenTitle="schedulePost:headerTitle"
      headerProps={headerProps}
      isProfileList
    />
  );
}
