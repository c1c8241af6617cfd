import { useDispatch } from 'react-redux';
import type { ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { FilteredListContainer } from '@/ui/filters';
import { useListSource } from '@/ui/lists';
import { activityActions } from '../../actions';
import { ActivityFeedList, type FeedScreenProps } from '../components/ActivityFeedList';
import { getActivities, getActivityFilters, getFilterLabels } from '../selectors';

const feed = { slice: 'activities', data: getActivities, request: activityActions.activitiesRequested } as const;

const ActivitiesListContainer = (props: FeedScreenProps) => (
  <ActivityFeedList {...props} {...useListSource(feed, props.filter)} activitiesFilter={props.filter} />
);

/** The site's feed. */
export default function ActivitiesScreen({ navigation }: ScreenInputs) {
  const dispatch = useDispatch();
  return (
    <FilteredListContainer
      screenTitle="activities:headerTitle"
      showSearch
      navigation={navigation}
      filterType="activities"
      filters={useAppSelector(getActivityFilters)}
      filterLabels={useAppSelector(getFilterLabels)}
      detailsRequest={() => dispatch(activityActions.activitiesDetailsRequest())}
      defaultRenderer={ActivitiesListContainer}
    />
  );
}
