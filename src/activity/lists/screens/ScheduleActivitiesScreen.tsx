import { useEffect, useMemo } from 'react';
import { useDispatch } from 'react-redux';
import { getParam, useScreenProps, type ScreenInputs } from '@/navigation';
import { buildProfileSubscreenProps } from '@/ui/filters';
import { useListSource } from '@/ui/lists';
import { RawActivities } from '../../constants';
import { ActivityFeedList } from '../../feed/components/ActivityFeedList';
import { scheduleActivitiesActions as actions } from '../actions';
import { getScheduleActivities } from '../selectors';

/** The member's posts that have not gone out yet, all or those of one group. */
export default function ScheduleActivitiesScreen({ navigation, route }: ScreenInputs<'ScheduleActivitiesScreen'>) {
  const groupId = getParam('groupId', route);
  const dispatch = useDispatch();
  const screenProps = useScreenProps();
  const { headerProps } = useMemo(
    () => buildProfileSubscreenProps()({ navigation, route, screenProps }),
    [navigation, route, screenProps],
  );
  const request = useMemo(
    () => (filter: string, _subfilters: object, refresh: boolean) =>
      actions.scheduleActivitiesRequested(filter, refresh, groupId),
    [groupId],
  );
  const source = useListSource(
    { slice: 'scheduleActivities', data: getScheduleActivities, request },
    RawActivities.scheduled,
  );

  useEffect(() => () => void dispatch(actions.scheduleActivitiesBlur()), [dispatch]);

  return (
    <ActivityFeedList
      {...source}
      navigation={navigation}
      screenTitle="schedulePost:headerTitle"
      headerProps={headerProps}
      isProfileList
      isSchedulePostScreen
      disablePosting
    />
  );
}
