import { useEffect, useEffectEvent } from 'react';
import { useDispatch, useStore } from 'react-redux';
import type { QuizQuestion, ReviewBox } from '@/api/records';
import { isEqual } from '@/lib/equality';
import type { Id } from '@/lib/id';
import { onAppStateChange } from '@/platform/appState';
import type { RootState } from '@/store/state';
import type { QuizViewModel } from '../viewModel';
import { quizActions } from '../actions';
import { buildProgressRecord, randomOrderRecord } from '../answers/progress';
import { getProgress, getQuestionsState } from '../selectors';

interface Progress {
  quiz: QuizViewModel;
  courseId: Id;
  questions: QuizQuestion[];
  reviewBox: ReviewBox;
  position: number;
}

/**
 * Sends the progress at the quiz's interval and when the app is put away, if it differs from what the site has
 * confirmed. Gives a function that does so at once.
 */
export function useAutosave({ quiz, courseId, ...progress }: Progress, isRunning: boolean) {
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  const getLastSaved = () => getProgress(store.getState(), quiz.id)?.saved;

  // Marks and locks are saved by position, so they mean nothing until the site has the order.
  const owesOrder = () => quiz.questionRandom && !quiz.quizSavedQuestionRandom && !getLastSaved();

  const save = (moment: 'first' | 'next' | 'last') => {
    if (moment === 'first' && !owesOrder()) return;
    const data = owesOrder()
      ? randomOrderRecord(progress.questions, progress.reviewBox)
      : buildProgressRecord({ ...progress, questionsState: getQuestionsState(store.getState(), quiz.id) });
    if (!isEqual(data, getLastSaved())) dispatch(quizActions.save(quiz.id, courseId, data, moment === 'last'));
  };
  const saveQuiz = useEffectEvent(save);

  const seconds = isRunning && quiz.quizSaving ? Number(quiz.quizSavingTimeout) : 0;
  useEffect(() => {
    if (!(seconds > 0)) return;
    saveQuiz('first');
    const interval = setInterval(() => saveQuiz('next'), seconds * 1000);
    // The phone may end an app that is out of sight, before the next tick.
    const stopWatching = onAppStateChange((state) => state !== 'active' && saveQuiz('last'));
    return () => {
      clearInterval(interval);
      stopWatching();
    };
  }, [seconds]);

  return () => {
    // A logout drops the answers before it closes the screen.
    if (seconds > 0 && getQuestionsState(store.getState(), quiz.id)) save('last');
  };
}
