/** What the button below a question does in each mode. */
import { useEffect, useRef, useState, type RefObject } from 'react';
import { useDispatch, useStore } from 'react-redux';
import { getApi } from '@/api';
import type { AnswerResultRecord, QuizQuestion } from '@/api/records';
import { useTranslation } from '@/i18n';
import { alert } from '@/platform/alert';
import { getErrorMessage } from '@/store/effects/errors';
import type { RootState } from '@/store/state';
import type { PopupDialogHandle } from '@/ui/modals/PopupDialog';
import { quizActions } from '../actions';
import { quizMode } from '../answers/quizMode';
import type { QuestionAnswerState } from '../answers/types';
import { asGuest } from '../guest';
import { getQuestionState } from '../selectors';
import type { Attempt } from './useAttempt';

export type Popups = Record<'answerResult' | 'summary' | 'lastSummary', RefObject<PopupDialogHandle | null>>;

interface Checked {
  answerResult: AnswerResultRecord;
  answeredQuestion: QuizQuestion;
}

export function useQuestionSteps(
  attempt: Attempt,
  mode: string | undefined,
  popups: Popups,
  putKeyboardAway: () => void,
) {
  const { quiz, courseId, questions, currentSwiperPosition, completing, review } = attempt;
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  const { t } = useTranslation();
  const [checkingQuestion, setChecking] = useState(false);
  const [checked, setChecked] = useState<Checked>();
  // Undefined until the first check, then replaced by each new one, so it stops the request that
  // was started last.
  const cancelCheck = useRef<() => void>(undefined);
  // Positions count from 1: with 5 questions, position 5 is the last.
  const isLastQuestion = currentSwiperPosition === questions.length;
  const hasSummary = quiz.showReviewQuestion && !quiz.quizSummaryHide;

  // The ref is read when the screen goes, not when the effect is set up, so the request that is
  // running by then gets cancelled.
  useEffect(() => () => cancelCheck.current?.(), []);
  // Each finished check sets a new object, so the popup opens again even when the same question is
  // checked twice. Opening it in an effect lets the result be rendered first.
  useEffect(() => {
    if (checked) popups.answerResult.current?.show();
  }, [checked, popups]);

  const storeState = (index: number, state: QuestionAnswerState) =>
    dispatch(quizActions.changeAnswer(quiz.id, index, state, courseId));

  // With a summary to show, nothing is submitted here, only the popup opens. While the quiz is
  // completing, a further press does nothing.
  const onLastQuestionCompleteClick = () => {
    if (completing) return;
    putKeyboardAway();
    if (hasSummary) popups.lastSummary.current?.show();
    else attempt.submitQuiz();
  };

  const moveOn = () => (isLastQuestion ? onLastQuestionCompleteClick() : attempt.goToCard(currentSwiperPosition + 1));

  // The answer goes out as it was at the press. The result is put in the store and in the review
  // box before the popup is asked for. A failure changes neither and leaves the learner on the
  // question.
  const checkAnswer = async (question: QuizQuestion, state: QuestionAnswerState) => {
    const { index = 0 } = question;
    const api = getApi(store.getState().config);
    const request = asGuest((guest) => api.checkAnswer(quiz.id, index, state.apiAnswer, guest, courseId));
    // Each call has its own flag. It is set before the request is cancelled, so a rejection that
    // this causes raises no alert on a screen that is gone.
    let isCancelled = false;
    cancelCheck.current = () => {
      isCancelled = true;
      request.cancel();
    };
    setChecking(true);
    try {
      const { data: answerResult } = await request;
      storeState(index, { ...state, answerResult });
      review.updateReviewBoxData(index, answerResult);
      setChecked({ answerResult, answeredQuestion: question });
    } catch (error) {
      if (!isCancelled) alert(getErrorMessage(error));
    }
    setChecking(false);
  };

  // An answer is checked only in check mode and when there is one. Without any, a forced question
  // alerts and stays, while others move on.
  const onQuestionSubmitClick = (question: QuizQuestion) => {
    const { index = 0 } = question;
    const state = getQuestionState(store.getState(), quiz.id, index);
    putKeyboardAway();
    if (quiz.forcingQuestionSolve && !state) return alert(t('quiz:emptyAlert'));
    if (mode !== quizMode.Check || !state) return moveOn();
    // An answer that was begun but not completed is stored as skipped and never sent, unless
    // solving is forced: then it goes to the check as it is.
    const maySkip = !quiz.forcingQuestionSolve && !state.questionCompleted;
    if (maySkip) storeState(index, { ...state, questionSkiped: true });
    const showsNothing = quiz.hideAnswerMessageBox && quiz.disabledAnswerMark;
    return maySkip || showsNothing ? moveOn() : void checkAnswer(question, state);
  };

  return {
    mode,
    checkingQuestion,
    checked,
    isLastQuestion,
    hasSummary,
    moveOn,
    onQuestionSubmitClick,
    onLastQuestionCompleteClick,
    putKeyboardAway,
    showSummary: () => popups.summary.current?.show(),
    showLastSummary: () => popups.lastSummary.current?.show(),
  };
}

export type QuestionSteps = ReturnType<typeof useQuestionSteps>;
