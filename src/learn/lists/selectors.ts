/*
 * Turns the ids kept for each list into records from the course map or the category cache. The
 * selectors are memoized, so the result stays the same until its ids or records change.
 */
import { createSelector } from 'reselect';
import { entitiesFromCache, idsUnder } from '@/store/lists';
import type { RootState } from '@/store/state';
import { getCoursesMap } from '../course/selectors';

/**
 * Any filter other than 'my-courses' reads the list 'all', so an unknown one doesn't throw.
 */
const idsIn = (key: 'courses' | 'courseCategories') => (state: RootState, filter: string) =>
  state[key][filter === 'my-courses' ? filter : 'all'].ids;

export const getCourses = createSelector([idsIn('courses'), getCoursesMap], entitiesFromCache);
export const getCoursesByCategory = createSelector([idsUnder('coursesByCategory'), getCoursesMap], entitiesFromCache);
export const getUsersCourses = createSelector([idsUnder('profileCourses'), getCoursesMap], entitiesFromCache);
export const getGroupCourses = createSelector([idsUnder('groupCourses'), getCoursesMap], entitiesFromCache);

export const getCourseCategories = createSelector(
  [idsIn('courseCategories'), ({ courseCategories }: RootState) => courseCategories.cache],
  entitiesFromCache,
);
