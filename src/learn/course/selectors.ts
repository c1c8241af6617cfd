import { createSelector } from 'reselect';
import type { Id } from '@/lib/id';
import type { RootState } from '@/store/state';
import { shouldShowCourseContentForGuestUser } from '../tree/access';
import { getSingleNav } from '../tree/studyOrder';

export const getCoursesMap = ({ coursesCache }: RootState) => coursesCache.byId;

export const getCourseById = (state: RootState) => (id: Id | undefined) => getCoursesMap(state).get(String(id));

export const getCourseTree = ({ singleCourse }: RootState, courseId: Id | undefined) =>
  singleCourse.courseTree.get(Number(courseId));

interface StepInCourse {
  courseId: Id;
  itemId: Id;
}

/** A step with the ones before and after it. */
export const getPreNext = createSelector(
  [
    (state: RootState, { courseId }: StepInCourse) => getCourseTree(state, courseId),
    (_: RootState, { itemId }: StepInCourse) => itemId,
    (state: RootState, { courseId }: StepInCourse) =>
      shouldShowCourseContentForGuestUser(getCourseById(state)(courseId), state.auth.isLoggedIn),
  ],
  (courseTree, id, isShowingOpenCourseForGuestUser) =>
    getSingleNav({ id, courseTree, isShowingOpenCourseForGuestUser }),
);
