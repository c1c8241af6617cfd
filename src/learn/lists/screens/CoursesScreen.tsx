/*
 * Lists the site's courses with search, filters and sorting. The screen chooses what is offered
 * according to login, and the list container, made once at module level, ties the store's slice to
 * its selector and request.
 */
import type { ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { FilteredListContainer } from '@/ui/filters';
import { useLearndashLabels } from '../../labels';
import { coursesActions } from '../actions';
import { courseListScreen } from '../components/CourseList';
import { getCourseFilters, getCourseSubFilters } from '../filters';
import { getCourses } from '../selectors';

const CoursesListContainer = courseListScreen({
  slice: 'courses',
  data: getCourses,
  request: coursesActions.requestCourses,
});

/** All courses of the site, or one's own. */
export default function CoursesScreen({
  navigation,
  subFilters,
}: ScreenInputs & { subFilters?: ReturnType<typeof getCourseSubFilters> }) {
  // Without a login both 'my-courses' and the sorting by my_progress are left out. Sorting choices
  // passed in as a prop are used as they are, whatever the login.
  const isLoggedIn = useAppSelector(({ auth }) => auth.isLoggedIn);
  return (
    <FilteredListContainer
      navigation={navigation}
      screenTitle={useLearndashLabels().courses}
      showSearch
      filters={getCourseFilters(isLoggedIn)}
      subfilters={subFilters ?? getCourseSubFilters(isLoggedIn)}
      filterType="courses"
      defaultRenderer={CoursesListContainer}
    />
  );
}
