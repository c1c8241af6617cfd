import type { Navigation } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useLook } from '@/ui/theme/look';
import { getCourseById, getPreNext } from '../course/selectors';
import { useLearndashLabels } from '../labels';
import { useStepClicks } from '../tree/stepClicks';
import type { Step } from './types';

/** A step's place in its course. Most slots of its screen get all of this. */
export function useStepContext(step: Step, navigation: Navigation) {
  const { id: itemId, courseId, loading, nextLockedAlert } = step;
  const { prevObject, nextObject } = useAppSelector((state) => getPreNext(state, { courseId, itemId }));
  return {
    ...useLook(),
    ...useStepClicks(navigation, courseId, step.isOpenToGuest, step.courseRouteName, step.place),
    labels: useLearndashLabels(),
    course: useAppSelector((state) => getCourseById(state)(courseId)),
    courseId,
    prevObject,
    nextObject,
    nextLockedAlert,
    loading,
    navigation,
  };
}

export type StepContext = ReturnType<typeof useStepContext>;
