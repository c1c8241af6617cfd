/*
 * Reads one question's answer from the store and gives a function that replaces it, so the
 * question itself holds no copy. A change is dispatched with the quiz, index and course, and comes
 * back through the selector.
 */
import { useCallback } from 'react';
import { useDispatch } from 'react-redux';
import type { Id } from '@/lib/id';
import { useAppSelector } from '@/store/react/useAppSelector';
import { quizActions } from '../actions';
import type { QuestionAnswerState } from '../answers/types';
import { getQuestionState } from '../selectors';

/** The props that tie a question to its answer in the store. */
export function useStoredAnswer(quizId: number, index: number, courseId: Id) {
  const dispatch = useDispatch();
  const questionState = useAppSelector((state) => getQuestionState(state, quizId, index));
  // Stays the same function until one of the ids changes.
  const updateQuestionState = useCallback(
    (changed: QuestionAnswerState) => dispatch(quizActions.changeAnswer(quizId, index, changed, courseId)),
    [dispatch, quizId, index, courseId],
  );
  return { questionState, updateQuestionState };
}
