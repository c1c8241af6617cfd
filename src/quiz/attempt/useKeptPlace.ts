import { useEffect, useEffectEvent } from 'react';
import { useDispatch } from 'react-redux';
import type { QuizQuestion, ReviewBox } from '@/api/records';
import { onAppStateChange } from '@/platform/appState';
import { quizActions } from '../actions';
import type { Clock } from './useClock';

interface Inputs {
  quiz: { id: number };
  questions: QuizQuestion[];
  reviewBox: ReviewBox;
  position: number;
}

/** Notes where the learner is and how long it took, at each card and when the app is put away: it may not come back. */
export function useKeptPlace({ quiz, questions, reviewBox, position }: Inputs, clock: Clock, isAnswering: boolean) {
  const dispatch = useDispatch();
  const keep = useEffectEvent(() => {
    const place = { reviewBox, nextQuestion: questions[position - 1]?.id };
    dispatch(quizActions.changePlace(quiz.id, place, clock.getSpentSeconds()));
  });
  useEffect(() => {
    if (!isAnswering) return;
    keep();
    return onAppStateChange((state) => state !== 'active' && keep());
  }, [isAnswering, position, reviewBox]);
}
