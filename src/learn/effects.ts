import { awaited } from '@/store/effects';
import { commentEffects } from './comments/effects';
import { courseEffects } from './course/effects';
import { listEffects } from './lists/effects';

export const effects = {
  ...courseEffects,
  ...listEffects,
  ...commentEffects,
  ...awaited(`
    loadSingleLessonWithTopics completeLesson loadSingleTopic completeTopic
    loadAssignmentsRequest uploadAssignment deleteAssignment
  `),
};
