import { useEffect, useEffectEvent } from 'react';
import { useDispatch } from 'react-redux';
import type { QuizQuestion, ReviewBox } from '@/api/records';
import { onAppStateChange } from '@/platform/appState';
import { quizActions, type FormValues } from '../actions';
import type { Clock } from './useClock';

interface Inputs {
  quiz: { id: number };
  questions: QuizQuestion[];
  reviewBox: ReviewBox;
  position: number;
  clock: Clock;
  form: { getValues: () => FormValues | null };
  isAnswering: boolean;
}

/**
 * Notes where the learner is, what the form holds and how long it took: at each card, and when the app is put away, which
 * may not come back. Gives a function that does so at once.
 */
export function useKeptPlace({ isAnswering, ...inputs }: Inputs) {
  const { quiz, questions, reviewBox, position, clock, form } = inputs;
  const dispatch = useDispatch();
  const keepNow = () => {
    const place = { reviewBox, nextQuestion: questions[position - 1]?.id };
    const at = { place, form: form.getValues(), spentSeconds: clock.getSpentSeconds() };
    if (isAnswering) dispatch(quizActions.changePlace(quiz.id, at));
  };
  const keep = useEffectEvent(keepNow);
  useEffect(() => {
    if (!isAnswering) return;
    keep();
    return onAppStateChange((state) => state !== 'active' && keep());
  }, [isAnswering, position, reviewBox]);
  return keepNow;
}
