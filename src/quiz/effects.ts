import { asyncScheduler, defer, merge, of, timer, type Observable } from 'rxjs';
import {
  catchError,
  filter,
  finalize,
  first,
  groupBy,
  map,
  mergeMap,
  observeOn,
  retry,
  startWith,
  takeUntil,
  throttleTime,
} from 'rxjs/operators';
import { httpStatusOf, rememberAsker } from '@/api';
import { getCourseAssociatedCookie } from '@/learn/course/cookies';
import { isSessionOver, isUnanswered } from '@/learn/offline/failures';
import { getLessonAssociatedCookie } from '@/learn/step/cookies';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { asObservable, createRequestEpic, ofType, untilLogout, type Epic, type StoreAccess } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { STORE_CLOSED } from '@/store/lifecycle/closing';
import { quizActions } from './actions';
import { asGuest } from './guest';
import { findUnsentAnswers, trackAnswers } from './unsent';

const REPEAT_WINDOW = 1000;

const failure = (error: unknown, creator: (errorCode: string) => Action) =>
  errorToAction(error, (message) => creator(message || 'default'));

const screenAction = (type: 'QUIZ_LEAVE_SCREEN' | 'QUIZ_CLOSE_SCREEN') => (action$: Observable<Action>, id: number) =>
  action$.pipe(
    ofType(type),
    filter(({ quizId }) => quizId === id),
  );
const leavingOf = screenAction(ActionTypes.QUIZ_LEAVE_SCREEN);
const closingOf = screenAction('QUIZ_CLOSE_SCREEN');

/** Ends a quiz's request at an action of its screen, or at a logout. */
const until = (end: typeof closingOf) => (output$: Observable<Action>, action$: Observable<Action>, id: number) =>
  untilLogout(output$, action$).pipe(takeUntil(end(action$, id)));
const untilLeft = until(leavingOf);
const untilClosed = until(closingOf);

const loadSingleQuiz: Epic = (action$, { getState }, { getApi }) =>
  action$.pipe(
    ofType('SINGLE_QUIZ_LOAD_REQUEST'),
    observeOn(asyncScheduler),
    // Asked after the wait, so that two requests of one turn send one.
    filter(({ quiz }) => !getState().singleQuiz.loading.has(quiz.id)),
    mergeMap(({ quiz: { id }, courseId, lessonId, topicId }) => {
      const state = getState();
      const params = { _embed: true, course_id: courseId, lesson_id: lessonId, topic_id: topicId };
      const cookie = lessonId ? getLessonAssociatedCookie(state, lessonId) : getCourseAssociatedCookie(state, courseId);
      const output$ = defer(() => asObservable(getApi(state.config).getQuiz(id, params, cookie))).pipe(
        map(quizActions.loaded),
        catchError((error: unknown) => of(failure(error, (errorCode) => quizActions.loadFailed(id, errorCode)))),
        startWith(quizActions.loading(id)),
      );
      return untilClosed(output$, action$, id);
    }),
  );

const startQuizEpic = createRequestEpic({
  ofType: 'QUIZ_START_REQUEST',
  trigger: ({ id }, { singleQuizQuestions }) => !singleQuizQuestions.loading.has(id),
  loadingActionBuilder: ({ id }) => quizActions.starting(id),
  requestPromiseBuilder: ({ id, form, random_order, quizAssociatedIds, quizAssociatedCookie }, _state, api) =>
    asGuest((guest) => api.startQuiz(id, { form, random_order }, quizAssociatedIds, quizAssociatedCookie, guest)),
  // Answers are kept by `index`, so questions without one would share their answer.
  successActionBuilder: ({ id }, questions) =>
    quizActions.started(
      id,
      questions.map((question, at) => ({ ...question, index: Number(question.index) || at + 1 })),
    ),
  errorActionBuilder: (error, _state, { id }) => failure(error, (errorCode) => quizActions.startFailed(id, errorCode)),
  afterModifications: (output$, action$, _store, { id }) => untilClosed(output$, action$, id),
});

const saveQuiz: Epic = (action$, { getState }, { getApi }) =>
  action$.pipe(
    ofType(ActionTypes.QUIZ_SAVE_REQUEST),
    groupBy(({ isLast }) => isLast),
    mergeMap((saves$) => (saves$.key ? saves$ : saves$.pipe(throttleTime(REPEAT_WINDOW)))),
    mergeMap(({ quizId, courseId, data }) => {
      const output$ = defer(() => asObservable(getApi(getState().config).saveQuiz(quizId, courseId, data))).pipe(
        map((response) => quizActions.saved(quizId, response.data, data)),
        catchError((error: unknown) => of(failure(error, quizActions.saveFailed))),
        startWith(quizActions.saving(quizId)),
      );
      return untilLeft(output$, action$, quizId);
    }),
  );

/** Each of them may have booked the attempt, however it ended. */
const MOST_ANSWERED_TRIES = 6;

/** A site that is being updated, or has too much to do, has booked nothing. */
const isPutOff = (status: number) => status === 429 || status === 503;

/** Whether it is worth another try: the site has not said what it thinks of the answers. */
const mayPass = (error: unknown, tries: number) => {
  const status = Number(httpStatusOf(error));
  if (!status || isPutOff(status)) return isUnanswered(error);
  return (isUnanswered(error) || status >= 500) && tries < MOST_ANSWERED_TRIES;
};

const untilOnline = (action$: Observable<Action>, { getState }: StoreAccess) =>
  merge(of(undefined), action$).pipe(first(() => getState().network.online));

/**
 * Hands the answers in. Leaving the quiz doesn't end that: the site may have booked the attempt already. Once nobody can
 * press again, it goes on until the site has them.
 */
const handIn: Epic = (action$, store, { getApi }) =>
  action$.pipe(
    ofType('QUIZ_COMPLETE_REQUEST'),
    // The time of two quizzes may run out at once.
    groupBy(({ quizId }) => quizId),
    mergeMap((ofQuiz$) => ofQuiz$.pipe(throttleTime(REPEAT_WINDOW))),
    mergeMap(({ type: _type, ...completion }) => {
      const { quizId, answers, form, quizAssociatedIds, course } = completion;
      const kept = trackAnswers(store.getState(), completion);
      let mayPressAgain = true;
      const goOnAlone = () => {
        mayPressAgain = false;
        kept.keep();
      };
      if (completion.isLastChance) goOnAlone();
      const closing = closingOf(action$, quizId).subscribe(goOnAlone);
      const api = getApi(store.getState().config);
      const isSameAsker = rememberAsker();
      const send = () => {
        if (!isSameAsker()) throw new Error('These are the answers of somebody else');
        return asGuest((guest) => api.completeQuiz(quizId, answers, form ?? {}, quizAssociatedIds, guest));
      };
      const output$ = defer(() => untilOnline(action$, store)).pipe(
        mergeMap(() => asObservable(send())),
        retry({
          delay: (error, tries) => {
            if (mayPressAgain || !mayPass(error, tries)) throw error;
            return timer(Math.min(500 * 2 ** tries, 60_000));
          },
        }),
        map(({ data }) => {
          kept.forget();
          return quizActions.completed(quizId, data, course);
        }),
        catchError((error: unknown) => {
          // Those of a session that has ended wait for its member.
          if (isSameAsker() && !isSessionOver(error)) kept.forget();
          return of(failure(error, (errorCode) => quizActions.completeFailed(errorCode, quizId)));
        }),
        startWith(quizActions.completing(quizId)),
        finalize(() => {
          closing.unsubscribe();
          kept.end();
        }),
      );
      return untilLogout(output$, action$).pipe(takeUntil(action$.pipe(ofType(STORE_CLOSED))));
    }),
  );

/** Goes on with the answers that the app was sending when the phone ended it, or at a logout. */
const takeUp: Epic = (action$, { getState }) =>
  action$.pipe(
    ofType(ActionTypes.APP_INITIALISATION_FINISHED),
    mergeMap(() => findUnsentAnswers(getState())),
    mergeMap((completions) => completions.map((one) => quizActions.complete({ ...one, isLastChance: true }))),
  );

const completeQuiz: Epic = (...inputs) => merge(handIn(...inputs), takeUp(...inputs));

export const effects = { loadSingleQuiz, startQuizEpic, saveQuiz, completeQuiz };
