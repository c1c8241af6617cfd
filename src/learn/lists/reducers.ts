/*
 * Keeps the state of the course lists: ids per filter, nested under a user, group or category
 * where a list belongs to one. Category records are cached here, while course records are looked
 * up elsewhere by id. Two lists also react to actions outside their own family, namely an
 * enrolment and the arrival of categories.
 */
import { List, Map } from 'immutable';
import type { CourseCategory } from '@/api/records';
import { ActionTypes } from '@/store/actionTypes';
import { createListTransform, listsOf, nestedListsOf } from '@/store/lists';
import { combine, slice } from '@/store/slice';
import { courseFilters, groupCourseFilters, profileCourseFilters } from './filters';

export const courses = combine(
  listsOf(courseFilters, 'COURSES', {
    // A course that was just joined is among one's own on the way back to them.
    changeIds: (filter) => ({
      // The new course goes to the front. If its id is already there, the same list is returned,
      // so no duplicate appears.
      SINGLE_COURSE_ENROLL_SUCCESS: (ids, { course }) =>
        filter === 'my-courses' && !ids.includes(course.id) ? ids.unshift(course.id) : ids,
    }),
  }),
);
export const persistorTransform = createListTransform(courseFilters);

export const profileCourses = combine(nestedListsOf(profileCourseFilters, 'PROFILE_COURSES', 'userId'));
export const groupCourses = combine(nestedListsOf(groupCourseFilters, 'GROUP_COURSES', 'groupId'));

export const courseCategories = combine({
  cache: slice(Map<string, CourseCategory>(), {
    // Merging keeps the categories of earlier pages and replaces those that arrive again.
    [ActionTypes.COURSE_CATEGORIES_REQUEST_SUCCESS]: (cache, { courseCategoriesNormalized }) =>
      cache.merge(courseCategoriesNormalized.entities.courseCategories),
  }),
  ...listsOf(courseFilters, 'COURSE_CATEGORIES'),
});

export const coursesByCategory = combine(
  nestedListsOf(courseFilters, 'COURSES_BY_CATEGORY', 'categoryId', {
    // A category shows the courses that came with it until its own first page is there.
    changeIds: (filter) =>
      filter === 'all'
        ? {
            // The longer list wins. With 15 known ids and 10 arriving, the 15 stay; with 3 known
            // and 10 arriving, the 10 replace them. On equal length the arriving ids are taken,
            // and a category without courses counts as an empty list.
            [ActionTypes.COURSE_CATEGORIES_REQUEST_SUCCESS]: (lists, { courseCategoriesNormalized }) =>
              Object.values(courseCategoriesNormalized.entities.courseCategories).reduce(
                (all, { id, courses: ids }) =>
                  all.update(String(id), List(), (known) =>
                    known.size > (ids?.length ?? 0) ? known : List(ids ?? []),
                  ),
                lists,
              ),
          }
        : {},
  }),
);
