import type { Navigation } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useLook } from '@/ui/theme/look';
import { nothingToSay } from '../components/PrevNextButtons';
import { getCourseById, getPreNext } from '../course/selectors';
import { useLearndashLabels } from '../labels';
import { useNextLocked, useStepClicks } from '../tree/stepClicks';
import type { Step } from './types';

/** A step's place in its course. Most slots of its screen get all of this. */
export function useStepContext(step: Step, navigation: Navigation) {
  const { id: itemId, courseId, loading, nextLockedAlert } = step;
  const isTreeLoading = useAppSelector(({ singleCourse }) => singleCourse.loadingDetails.has(Number(courseId)));
  /** The next step opens with the tree that follows the completion. Until then, nothing is left to complete here. */
  const isOpeningNext = step.completing || (step.viewModel.completed && isTreeLoading);
  const { prevObject, nextObject } = useAppSelector((state) => getPreNext(state, { courseId, itemId }));
  const tellLocked = useNextLocked({ courseId, itemId }, nextLockedAlert);
  return {
    ...useLook(),
    ...useStepClicks(navigation, courseId, step.isOpenToGuest, step.courseRouteName, step.place),
    labels: useLearndashLabels(),
    course: useAppSelector((state) => getCourseById(state)(courseId)),
    courseId,
    prevObject,
    nextObject,
    nextLockedAlert: isOpeningNext ? nothingToSay : tellLocked,
    loading,
    navigation,
  };
}

export type StepContext = ReturnType<typeof useStepContext>;
