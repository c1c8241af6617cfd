/*
 * Shows the activity feed under its filters. The screen hands its title and navigation to a
 * filtered list, which reads the filters, their labels and the loaded flag from the store. For the
 * chosen filter, a small container joins the `activities` slice to the feed list.
 */
import { useDispatch } from 'react-redux';
import type { ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { FilteredListContainer } from '@/ui/filters';
import { useListSource } from '@/ui/lists';
import { activityActions } from '../../actions';
import { ActivityFeedList, type FeedScreenProps } from '../components/ActivityFeedList';
import { getActivities, getActivityFilters, getFilterLabels } from '../selectors';

/**
 * Kept at module level, so each render hands `useListSource` the same object.
 */
const feed = { slice: 'activities', data: getActivities, request: activityActions.activitiesRequested } as const;

/**
 * The filter goes in twice: it selects the posts of the list source, and it reaches the feed list
 * as `activitiesFilter`, which stands last and so wins over the spread props.
 */
const ActivitiesListContainer = (props: FeedScreenProps) => (
  <ActivityFeedList {...props} {...useListSource(feed, props.filter)} activitiesFilter={props.filter} />
);

function ActivitiesFilteredList(
  props: Pick<FeedScreenProps, 'screenTitle' | 'showSearch'> & Pick<ScreenInputs, 'navigation'>,
) {
  const dispatch = useDispatch();
  return (
    <FilteredListContainer
      {...props}
      filterType="activities"
      filters={useAppSelector(getActivityFilters)}
      filterLabels={useAppSelector(getFilterLabels)}
      details={{ loaded: useAppSelector(({ activities }) => activities.details.loaded) }}
      detailsRequest={() => dispatch(activityActions.activitiesDetailsRequest())}
      defaultRenderer={ActivitiesListContainer}
    />
  );
}

/** The site's feed. */
export default function ActivitiesScreen({ navigation }: ScreenInputs) {
  return <ActivitiesFilteredList screenTitle="activities:headerTitle" showSearch navigation={navigation} />;
}
