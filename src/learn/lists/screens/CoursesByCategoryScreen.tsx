/*
 * Lists the courses of one category, with search, filters and sorting. The category id comes from
 * the route and is handed down as a prop, from which the list finds its slice of the store.
 */
import type { Id } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import { getParam, type ScreenInputs } from '@/navigation';
import { FilteredListContainer } from '@/ui/filters';
import { coursesActions } from '../actions';
import { courseListScreen } from '../components/CourseList';
import { courseFilters, getCourseSubFilters } from '../filters';
import { getCoursesByCategory } from '../selectors';

const CoursesByCategoryListContainer = courseListScreen<{ categoryId: Id }>({
  slice: 'coursesByCategory',
  parentId: ({ categoryId }) => categoryId,
  data: getCoursesByCategory,
  request: coursesActions.requestCoursesByCategory,
});

export default function CoursesByCategoryScreen({ navigation, route }: ScreenInputs<'CoursesCategorySingleScreen'>) {
  // A route without an id falls back to 0. The id also serves as the key below, so another
  // category remounts the container instead of reusing its state.
  const categoryId = getParam('categoryId', route) ?? 0;
  return (
    <FilteredListContainer
      key={categoryId}
      navigation={navigation}
      screenTitle={titleTrim(getParam('title', route))}
      categoryId={categoryId}
      showSearch
      filters={courseFilters}
      subfilters={getCourseSubFilters()}
      filterType="courses"
      defaultRenderer={CoursesByCategoryListContainer}
    />
  );
}
