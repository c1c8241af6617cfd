/*
 * Reads courses, their trees and the place of a step among its neighbours from the store. Courses
 * are found under the id as a string and trees under the id as a number, so callers may pass
 * either form, but the two maps can't share a key.
 */
import { createSelector } from 'reselect';
import { isSameId, type Id } from '@/lib/id';
import type { RootState } from '@/store/state';
import { shouldShowCourseContentForGuestUser, whyLocked } from '../tree/access';
import { getSingleNav, makeLookUpTable } from '../tree/studyOrder';

export const getCoursesMap = ({ coursesCache }: RootState) => coursesCache.byId;

export const getCourseById = (state: RootState) => (id: Id | undefined) => getCoursesMap(state).get(String(id));

export const getCourseTree = ({ singleCourse }: RootState, courseId: Id | undefined) =>
  singleCourse.courseTree.get(Number(courseId));

export interface StepInCourse {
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

/** Why the site locks the next step, once neither this step nor its parent is left to complete. */
export function getNextLockedReason(state: RootState, { courseId, itemId }: StepInCourse) {
  const tree = getCourseTree(state, courseId);
  const line = tree?.prenext ?? [];
  // An unknown step gives -1. The next one would then be the line's first entry, but the step
  // itself is undefined, and the check below ends there.
  const at = line.findIndex(({ id }) => isSameId(id, itemId));
  const [step, next] = [line[at], line[at + 1]];
  if (!tree || !next || !step?.completed) return undefined;
  // A lesson with an open topic, for example, is itself what holds the learner up, so no reason is
  // given for the step after it.
  if (line.some(({ id, completed }) => id === step.parent && !completed)) return undefined;
  return whyLocked(makeLookUpTable(tree)[next.type]?.[next.id] ?? {});
}
