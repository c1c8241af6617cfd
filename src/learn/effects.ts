/*
 * Merges the effects of each learning area into one object; on equal keys the later spread wins.
 */
import { assignmentEffects } from './assignments/effects';
import { commentEffects } from './comments/effects';
import { courseEffects } from './course/effects';
import { listEffects } from './lists/effects';
import { stepEffects } from './step/effects';

export const effects = {
  ...courseEffects,
  ...listEffects,
  ...commentEffects,
  ...stepEffects,
  ...assignmentEffects,
};
