import { awaited } from '@/store/effects';
import { courseEffects } from './course/effects';
import { listEffects } from './lists/effects';

export const effects = {
  ...courseEffects,
  ...listEffects,
  ...awaited(`
    loadSingleLessonWithTopics completeLesson loadSingleTopic completeTopic
    loadAssignmentsRequest uploadAssignment deleteAssignment loadCourseSingleComments courseComment deleteCourseComment
  `),
};
