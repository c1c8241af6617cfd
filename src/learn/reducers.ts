import { createByIdCache, createByIdTransform } from '@/store/persistence';
import type { Course } from '@/api/records';
import { sessionReducers } from '@/store/slices/reset';
import { emptySlices, type StateOf } from '@/store/slice';
import { courses, persistorTransform as coursesTransform } from './courses';
import { persistorTransform as singleCourseTransform, singleCourse } from './singleCourse';
import { persistorTransform as singleLearnTopicTransform, singleLearnTopic } from './singleLearnTopic';
import { persistorTransform as singleLessonTransform, singleLesson } from './singleLesson';

export const learnReducers = sessionReducers({
  courses,
  coursesCache: createByIdCache<Course>(),
  singleCourse,
  singleLesson,
  singleLearnTopic,
  ...emptySlices(
    'assignments',
    'courseCategories',
    'courseComments',
    'courseSingleComments',
    'courseSingleCommentsCache',
    'coursesByCategory',
    'groupCourses',
    'profileCourses',
  ),
});

declare module '@/store/state' {
  interface RootState extends StateOf<typeof learnReducers> {}
}

export const learnTransforms = {
  courses: coursesTransform,
  coursesCache: createByIdTransform(),
  singleCourse: singleCourseTransform,
  singleLesson: singleLessonTransform,
  singleLearnTopic: singleLearnTopicTransform,
};
