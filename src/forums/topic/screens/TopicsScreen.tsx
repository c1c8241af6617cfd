/*
 * Shows topics across forums by giving the shared filtered list its filters, subfilters and row.
 * The filters are the tuple the reducer builds its lists from, so the two stay in step.
 */
import type { ScreenInputs } from '@/navigation';
import type { ForumTopic } from '@/api/records';
import { FilteredListContainer } from '@/ui/filters';
import { ForumTopicsContainer, TopicRow } from '../components/TopicList';
import { topicFilters } from '../reducers';
import { getTopicSubFilters } from '../selectors';

/**
 * Defined outside the component, so it stays the same function on every render.
 */
const renderItem = (row: { item: ForumTopic; index: number }) => <TopicRow {...row} showForum />;

/** The discussions of all forums. */
export default function TopicsScreen({ navigation }: ScreenInputs) {
  return (
    <FilteredListContainer
      screenTitle="topics:headerTitle"
      showSearch
      navigation={navigation}
      filters={topicFilters}
      subfilters={getTopicSubFilters()}
      filterType="topics"
      defaultRenderer={ForumTopicsContainer}
      listProps={{ renderItem }}
    />
  );
}
