/*
 * Hands the forum filters, their sort orders and the list component to the shared filtered list.
 * If custom code has removed the default filter, find gives undefined and no initial tab is named.
 */
import type { ScreenInputs } from '@/navigation';
import { FilteredListContainer } from '@/ui/filters';
import { ForumsList } from '../components/ForumsList';
import { forumFilters } from '../reducers';
import { defaultForumFilter, getForumSubFilters } from '../selectors';

/** All forums of the site. */
export default function ForumsScreen({ navigation }: ScreenInputs) {
  return (
    <FilteredListContainer
      screenTitle="forums:headerTitle"
      navigation={navigation}
      filters={forumFilters}
      initialTab={forumFilters.find((filter) => filter === defaultForumFilter)}
      subfilters={getForumSubFilters()}
      filterType="forums"
      defaultRenderer={ForumsList}
    />
  );
}
