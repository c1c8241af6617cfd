import type { StepType } from '@/api/records';
import type { Id } from '@/lib/id';
import type { RootState } from '@/store/state';
import { getLessonAssociatedCookie, getTopicAssociatedCookie } from '../step/cookies';
import { getCourseTree } from './selectors';

/** Tells the site of all watched videos of a course: first those of its lessons, then those of its topics. */
export function getCourseAssociatedCookie(state: RootState, courseId: Id | undefined): string {
  const steps = getCourseTree(state, courseId)?.prenext ?? [];
  const idsOf = (wanted: StepType) => steps.filter(({ type }) => type === wanted).map(({ id }) => id);
  return [
    ...idsOf('lesson').map((id) => getLessonAssociatedCookie(state, id)),
    ...idsOf('topic').map((id) => getTopicAssociatedCookie(state, id)),
  ].join('');
}
