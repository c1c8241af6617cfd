/*
 * Gathers the reducers for courses, lessons, topics, comments and assignments into one map, and
 * the transforms for storing some of them into another. Both maps use the same slice names as
 * keys, and the state's type is derived from the first.
 */
import { createByIdTransform } from '@/store/persistence';
import { reducersWithResetStateOnLogout, sessionReducers } from '@/store/slices/reset';
import type { StateOf } from '@/store/slice';
import { assignments } from './assignments/reducers';
import { commentReducers } from './comments/reducers';
import { coursesCache } from './course/coursesCache';
import { persistorTransform as singleCourseTransform, singleCourse } from './course/singleCourse';
import {
  courseCategories,
  courses,
  coursesByCategory,
  groupCourses,
  persistorTransform as coursesTransform,
  profileCourses,
} from './lists/reducers';
import { persistorTransform as singleLearnTopicTransform, singleLearnTopic } from './step/singleLearnTopic';
import { persistorTransform as singleLessonTransform, singleLesson } from './step/singleLesson';

export const learnReducers = {
  ...sessionReducers({ courses, coursesCache }),
  ...reducersWithResetStateOnLogout({
    courseCategories,
    coursesByCategory,
    groupCourses,
    profileCourses,
    singleCourse,
    singleLesson,
    singleLearnTopic,
    ...commentReducers,
    assignments,
  }),
};

/**
 * Merges these slices into the app-wide `RootState`, so a reducer added above is typed in
 * selectors without a second declaration.
 */
declare module '@/store/state' {
  interface RootState extends StateOf<typeof learnReducers> {}
}

/**
 * Covers just some of the slices. A key here has to match the slice's key in `learnReducers`.
 */
export const learnTransforms = {
  courses: coursesTransform,
  coursesCache: createByIdTransform(),
  singleCourse: singleCourseTransform,
  singleLesson: singleLessonTransform,
  singleLearnTopic: singleLearnTopicTransform,
};
