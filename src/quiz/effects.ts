import { asyncScheduler, defer, of, type Observable } from 'rxjs';
import { catchError, filter, map, mergeMap, observeOn, startWith, takeUntil, throttleTime } from 'rxjs/operators';
import { getCourseAssociatedCookie } from '@/learn/course/cookies';
import { getLessonAssociatedCookie } from '@/learn/step/cookies';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { asObservable, createRequestEpic, ofType, untilLogout, type Epic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { quizActions } from './actions';
import { asGuest } from './guest';

const REPEAT_WINDOW = 1000;

const failure = (error: unknown, creator: (errorCode: string) => Action) =>
  errorToAction(error, (message) => creator(message || 'default'));

/** Ends a quiz's request at an action of its screen, or at a logout. */
const until =
  (type: 'QUIZ_LEAVE_SCREEN' | 'QUIZ_CLOSE_SCREEN') =>
  (output$: Observable<Action>, action$: Observable<Action>, id: number) => {
    const end$ = action$.pipe(
      ofType(type),
      filter(({ quizId }) => quizId === id),
    );
    return untilLogout(output$, action$).pipe(takeUntil(end$));
  };
const untilLeft = until(ActionTypes.QUIZ_LEAVE_SCREEN);
const untilClosed = until('QUIZ_CLOSE_SCREEN');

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
    throttleTime(REPEAT_WINDOW),
    mergeMap(({ quizId, courseId, data }) => {
      const output$ = defer(() => asObservable(getApi(getState().config).saveQuiz(quizId, courseId, data))).pipe(
        map((response) => quizActions.saved(quizId, response.data, data)),
        catchError((error: unknown) => of(failure(error, quizActions.saveFailed))),
        startWith(quizActions.saving(quizId)),
      );
      return untilLeft(output$, action$, quizId);
    }),
  );

const completeQuiz: Epic = (action$, { getState }, { getApi }) =>
  action$.pipe(
    ofType('QUIZ_COMPLETE_REQUEST'),
    throttleTime(REPEAT_WINDOW),
    mergeMap(({ quizId, answers, form, quizAssociatedIds, course }) => {
      const api = getApi(getState().config);
      const send = () => asGuest((guest) => api.completeQuiz(quizId, answers, form ?? {}, quizAssociatedIds, guest));
      const output$ = defer(() => asObservable(send())).pipe(
        map(({ data }) => quizActions.completed(quizId, data, course)),
        catchError((error: unknown) => of(failure(error, quizActions.completeFailed))),
        startWith(quizActions.completing(quizId)),
      );
      return untilLeft(output$, action$, quizId);
    }),
  );

export const effects = { loadSingleQuiz, startQuizEpic, saveQuiz, completeQuiz };
