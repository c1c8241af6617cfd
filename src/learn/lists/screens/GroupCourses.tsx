/*
 * Lists the courses of a group inside the group's tab. The tab hook supplies the shared inputs,
 * and the list is stored and requested under the group's id.
 */
import { useGroupTab } from '@/groups/useGroupTab';
import type { Id } from '@/lib/id';
import type { ScreenInputs } from '@/navigation';
import { FilteredListContainer } from '@/ui/filters';
import { requestGroupCourses } from '../actions';
import { courseListScreen } from '../components/CourseList';
import { getCourseSubFilters, groupCourseFilters } from '../filters';
import { getGroupCourses } from '../selectors';

const GroupCoursesListContainer = courseListScreen<{ groupId: Id }>({
  slice: 'groupCourses',
  parentId: ({ groupId }) => groupId,
  data: getGroupCourses,
  request: requestGroupCourses,
});

export default function GroupCourses(props: ScreenInputs<'GroupCourses'>) {
  // The group is added after the hook's inputs, so the value from the route replaces one of the
  // same name.
  const inputs = { ...useGroupTab(props, 'group:filterCourses'), group: props.route.params?.group };
  return (
    <FilteredListContainer
      {...inputs}
      showSearch
      filters={groupCourseFilters}
      subfilters={getCourseSubFilters()}
      filterType="courses"
      defaultRenderer={GroupCoursesListContainer}
    />
  );
}
