/*
 * Lists a member's courses inside the profile tab, with 'my-courses' as the sole filter. The tab
 * hook supplies the inputs, and the list is kept under the id of the profile's user.
 */
import type { Id } from '@/lib/id';
import { useProfileTab } from '@/members/tabs/useProfileTab';
import type { ScreenInputs } from '@/navigation';
import { FilteredListContainer } from '@/ui/filters';
import { requestProfileCourses } from '../actions';
import { courseListScreen } from '../components/CourseList';
import { getCourseSubFilters, profileCourseFilters } from '../filters';
import { getUsersCourses } from '../selectors';

const ProfileCoursesListContainer = courseListScreen<{ profileUser?: { id: Id } }>({
  slice: 'profileCourses',
  // Until a profile user is given, the list is kept under 0.
  parentId: ({ profileUser }) => profileUser?.id ?? 0,
  data: getUsersCourses,
  request: requestProfileCourses,
});

export default function ProfileCourses(props: ScreenInputs<'ProfileCourses'>) {
  return (
    <FilteredListContainer
      {...useProfileTab(props, 'profile:filterCourses')}
      showSearch
      animateProfileNavBackground
      filters={profileCourseFilters}
      subfilters={getCourseSubFilters()}
      filterType="courses"
      defaultRenderer={ProfileCoursesListContainer}
    />
  );
}
