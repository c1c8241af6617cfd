/** One attempt at a quiz, from its start to its result. Answers are read when needed, so typing redraws nothing here. */
import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useDispatch, useStore } from 'react-redux';
import type { QuizQuestion } from '@/api/records';
import { inSentence, useTranslation } from '@/i18n';
import { useCompleteLabels } from '@/learn/labels';
import { isSameId, type Id } from '@/lib/id';
import { alert } from '@/platform/alert';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import type { RootState } from '@/store/state';
import { useWhen } from '@/ui/react/useWhen';
import { quizActions, type QuizAssociatedIds } from '../actions';
import { answersOf } from '../answers/progress';
import { fileToUpload } from '../answers/states';
import { wasFinishedSince } from '../handIn';
import { getIsUploading, getProgress, getQuestions, getQuestionsState, getQuizResult } from '../selectors';
import type { QuizViewModel } from '../viewModel';
import type { Place } from './types';
import { useAutosave } from './useAutosave';
import { useClock } from './useClock';
import { useKeptPlace } from './useKeptPlace';
import { useQuizForm } from './useQuizForm';
import { useReviewBox } from './useReviewBox';

interface Inputs {
  quiz: QuizViewModel;
  courseId: Id;
  quizAssociatedIds: QuizAssociatedIds;
  quizAssociatedCookie?: string;
  /** The quiz's record has arrived, and lets the learner in. */
  isReady: boolean;
  takeAgain: boolean;
}

const noQuestions: QuizQuestion[] = [];

function firstCardOf(questions: QuizQuestion[], place: Place | undefined) {
  const wanted = place?.nextQuestion || place?.lastQuestion;
  return questions.findIndex(({ id }) => isSameId(id, wanted)) + 1 || 1;
}

export function useAttempt({ quiz, courseId, quizAssociatedIds, quizAssociatedCookie, isReady, takeAgain }: Inputs) {
  const { id } = quiz;
  const dispatch = useDispatch();
  const store = useStore<RootState>();
  const { t } = useTranslation();
  const labels = useCompleteLabels();
  const online = useOnline();
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const started = useRef(false);
  // A start may fail, and then only the form holds what was entered.
  const hasBegun = useRef(false);
  const form = useQuizForm(quiz, () => hasBegun.current);
  const review = useReviewBox();

  const questions = useAppSelector((state) => getQuestions(state, id)) ?? noQuestions;
  const quizStartLoading = useAppSelector(({ singleQuizQuestions }) => singleQuizQuestions.loading.has(id));
  const handedIn = useAppSelector((state) => getProgress(state, id)?.handIn);
  const isSending = handedIn?.isUnderWay === true;
  const isUploading = useAppSelector((state) => getIsUploading(state, id));
  const completed = useAppSelector((state) => getQuizResult(state, id));
  // Read once: leaving the screen stores the time there, and it would count twice.
  const [spentBefore] = useState(() => (takeAgain ? 0 : Math.round(store.getState().singleQuiz.timer.get(id, 0))));
  // As on another device. Undefined until the site tells.
  const [isFinishedSince, setFinishedSince] = useState<boolean>();
  const spentTime = isFinishedSince ? 0 : spentBefore;

  const [position, goToCard] = useState(0);
  const [hasReachedEndForm, setReachedEndForm] = useState(false);
  // The store may still hold the result of an earlier attempt.
  const [hasSubmitted, setSubmitted] = useState(isSending);
  const [awaitsUploads, setAwaitsUploads] = useState(false);
  const isResultsVisible = hasSubmitted && completed !== undefined;
  // Another screen of the same quiz may have finished it. This one then begins at its introduction.
  const currentSwiperPosition = questions.length ? position : 0;
  const isAnswering = currentSwiperPosition > 0 && !isResultsVisible;
  const isFormOnEndQuizVisible = isAnswering && hasReachedEndForm;
  useWhen(isAnswering, () => void (hasBegun.current = true));

  const clock = useClock(quiz.timeLimit, spentTime, isAnswering && !hasReachedEndForm);
  const progress = { quiz, courseId, questions, position, reviewBox: review.reviewBoxData };
  // The site may have booked what it gave no answer to. What it refused is still being worked on.
  const saveProgress = useAutosave(progress, isAnswering && !handedIn);
  const keepPlace = useKeptPlace({ ...progress, clock, form, isAnswering });

  const startQuiz = () => {
    if (handedIn) {
      const { completion } = handedIn;
      // They may have been corrected after the try that failed.
      const answers = { ...completion.answers, ...answersOf(getQuestionsState(store.getState(), id)) };
      const entered = getProgress(store.getState(), id)?.form ?? completion.form;
      dispatch(quizActions.complete({ ...completion, answers, form: entered, isUnattended: false }));
      return setSubmitted(true);
    }
    started.current = true;
    setSubmitted(false);
    const random_order = quiz.quizSavedQuestionOrder;
    dispatch(quizActions.start({ id, form: form.getValues(), quizAssociatedIds, quizAssociatedCookie, random_order }));
  };

  useWhen(isReady && online, () => {
    // The answers of an earlier visit may still be on their way.
    if (started.current || isSending) return;
    if (takeAgain) dispatch(quizActions.reset(id));
    else if (handedIn) return;
    if (spentBefore) wasFinishedSince(store.getState(), id).then(setFinishedSince, () => undefined);
    else if (takeAgain || quiz.autoStart) startQuiz();
  });
  useWhen(isFinishedSince === false && isFocused, () => {
    // Once the app was ended, only the learner lets the clock go on.
    if (!started.current && !getProgress(store.getState(), id)?.isInterrupted) startQuiz();
  });

  const showFirstCard = useEffectEvent(() => {
    const place = getProgress(store.getState(), id)?.place ?? quiz.quizSavedAnswers.main;
    review.restore(place?.reviewBox);
    goToCard(firstCardOf(questions, place));
  });
  // Questions that are in the store when the screen opens are left over from an earlier visit.
  const seenQuestions = useRef(questions);
  useEffect(() => {
    if (questions !== seenQuestions.current && questions.length && started.current) showFirstCard();
    seenQuestions.current = questions;
  }, [questions]);

  const handIn = (isUnattended: boolean) => {
    dispatch(
      quizActions.complete({
        quizId: id,
        title: quiz.title,
        answers: answersOf(getQuestionsState(store.getState(), id)),
        spentSeconds: clock.getSpentSeconds(),
        form: form.getValues(),
        quizAssociatedIds,
        course: { id: courseId },
        isUnattended,
      }),
    );
    setSubmitted(true);
  };

  const sendAnswers = (isUnattended = false) => {
    const state = store.getState();
    if (getProgress(state, id)?.handIn?.isUnderWay) return;
    // A file is an answer only once the site has it.
    const mustWait = getIsUploading(state, id);
    setAwaitsUploads(mustWait);
    if (!mustWait) handIn(isUnattended);
  };

  // After a failed upload the learner decides whether to hand in without it, while there is time.
  useWhen(awaitsUploads && !isUploading && (isFocused || clock.isTimeOver), () => {
    const states = getQuestionsState(store.getState(), id);
    const hasFailed = states?.some(({ questionInternalState }) => !!questionInternalState.uploadError);
    if (hasFailed && !clock.isTimeOver) setAwaitsUploads(false);
    else sendAnswers(clock.isTimeOver);
  });

  const submit = (isUnattended: boolean) => {
    if (form.isAfter) return setReachedEndForm(true);
    const states = getQuestionsState(store.getState(), id);
    const hasGaps = questions.some(({ index = 0 }) => {
      const state = states?.get(index);
      return !state || !(state.questionCompleted || fileToUpload(state.questionInternalState));
    });
    if (!(quiz.showReviewQuestion && quiz.forcingQuestionSolve && hasGaps) || clock.isTimeOver)
      return sendAnswers(isUnattended);
    const words = { questions: inSentence(labels.questions), quiz: inSentence(labels.quiz) };
    alert(t('quiz:forceQuestionAnswerInOverviewTitle', words), t('quiz:forceQuestionAnswerInOverviewMessage', words));
  };

  useWhen(clock.isTimeOver && isAnswering, () => submit(true));

  useWhen(isResultsVisible, () => dispatch(quizActions.reset(id)));

  // After the result no time is left to store, and the next attempt's screen may have requests under way already.
  const isClosed = useRef(false);
  const awaitsForm = form.isAfter && !handedIn;
  const leave = useEffectEvent((isClosing: boolean) => {
    if (isResultsVisible || isClosed.current) return;
    isClosed.current = isClosing;
    // With no time left, the next attempt would end as soon as it has begun. So does this one, where its form is missing.
    const time = clock.isTimeOver && !awaitsForm ? undefined : (clock.getSpentSeconds() ?? (spentTime || undefined));
    dispatch(quizActions.leave(id, time, courseId));
    if (isClosing) dispatch(quizActions.close(id));
  });
  useEffect(() => (isFocused ? () => leave(false) : undefined), [isFocused]);
  useEffect(() => () => leave(true), []);
  const close = useEffectEvent(() => {
    // What still waits for an upload. A logout drops the answers first.
    const isUnsent = clock.isTimeOver && isAnswering && !hasSubmitted && !awaitsForm;
    keepPlace();
    leave(true);
    // Leaving ends a save that is under way, so the last answers follow it.
    if (isUnsent && getQuestionsState(store.getState(), id)) handIn(true);
    else saveProgress();
  });
  // The screen is unmounted only after it has slid out, when the quiz may be open again.
  useEffect(() => navigation.addListener('beforeRemove', () => close()), [navigation]);

  return {
    quiz,
    courseId,
    questions,
    spentTime,
    quizStartLoading: quizStartLoading || (isSending && !isAnswering),
    completing: isSending || awaitsUploads,
    completed,
    clock,
    form,
    review,
    currentSwiperPosition,
    isAnswering,
    isFormOnEndQuizVisible,
    isResultsVisible,
    /** An attempt that has not reached the site: it is handed in, not started again. */
    isUnsent: handedIn !== undefined,
    startQuiz,
    goToCard,
    submitQuiz: () => submit(false),
    sendAnswers: () => sendAnswers(),
  };
}

export type Attempt = ReturnType<typeof useAttempt>;
