/*
 * Carries the requests of a quiz between the store and the site: loading it, starting it and
 * saving it, and beside them the copy of an attempt that is kept on the phone. Each request
 * reports itself as under way before it is sent, then ends in a success or a failure action.
 * Loading and starting last until the quiz's screen closes, saving until it is left, and all three
 * stop when the person changes. Storing the attempt dispatches nothing; it watches the actions and
 * reads the attempt from the state.
 */
import { asyncScheduler, defer, Observable, of, timer } from 'rxjs';
import {
  catchError,
  debounce,
  filter,
  first,
  groupBy,
  ignoreElements,
  map,
  mergeMap,
  observeOn,
  startWith,
  takeUntil,
  tap,
  throttleTime,
} from 'rxjs/operators';
import type { QuizRecord } from '@/api/records';
import { getCourseAssociatedCookie } from '@/learn/course/cookies';
import { getAuthor, getOwner } from '@/learn/offline/owner';
import { getQueuedRequestManager } from '@/learn/offline/queue/QueuedRequestManager';
import { getLessonAssociatedCookie } from '@/learn/step/cookies';
import { whyLocked } from '@/learn/tree/access';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { asObservable, createRequestEpic, ofType, untilPersonChanges, type Epic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { quizActions } from './actions';
import { asGuest } from './guest';
import { completeQuiz } from './handIn';
import { getHeldAttempt } from './selectors';
import { storeAttempt } from './storedAttempts';

const REPEAT_WINDOW = 1000;
const TYPING_PAUSE = 500;

/**
 * An error with an empty message is reported under the code 'default', so a failure action doesn't
 * carry an empty code.
 */
const failure = (error: unknown, creator: (errorCode: string) => Action) =>
  errorToAction(error, (message) => creator(message || 'default'));

/**
 * The id is compared because several quizzes can have requests at once, and leaving one must not
 * end those of another.
 */
const screenAction = (type: 'QUIZ_LEAVE_SCREEN' | 'QUIZ_CLOSE_SCREEN') => (action$: Observable<Action>, id: number) =>
  action$.pipe(
    ofType(type),
    filter(({ quizId }) => quizId === id),
  );
const leavingOf = screenAction(ActionTypes.QUIZ_LEAVE_SCREEN);
const closingOf = screenAction('QUIZ_CLOSE_SCREEN');

/** Ends a quiz's request at an action of its screen, or when somebody else uses the app. */
const until = (end: typeof closingOf) => (output$: Observable<Action>, action$: Observable<Action>, id: number) =>
  untilPersonChanges(output$, action$).pipe(takeUntil(end(action$, id)));
const untilLeft = until(leavingOf);
const untilClosed = until(closingOf);

const loadSingleQuiz: Epic = (action$, { getState }, { getApi }) =>
  action$.pipe(
    ofType('SINGLE_QUIZ_LOAD_REQUEST'),
    observeOn(asyncScheduler),
    // Asked after the wait, so that two requests of one turn send one.
    filter(({ quiz }) => !getState().singleQuiz.loading.has(quiz.id)),
    mergeMap(({ quiz: { id }, courseId, lessonId, topicId }) => {
      // One snapshot serves the whole request, retries included, so the owner whose queue is asked
      // stays the one who asked for the quiz.
      const state = getState();
      const params = { _embed: true, course_id: courseId, lesson_id: lessonId, topic_id: topicId };
      const cookie = lessonId ? getLessonAssociatedCookie(state, lessonId) : getCourseAssociatedCookie(state, courseId);
      const queue = getQueuedRequestManager();
      // The phone has completed steps of which the site doesn't know yet, and locks what follows them.
      const isAhead = () => courseId !== undefined && queue.hasUnsent(getOwner(state), courseId);
      // The queue also tells of course updates while steps are still unsent; those are passed
      // over, since the site would still lock the quiz.
      const whenSiteKnows = new Observable<void>((subscriber) =>
        queue.subscribeCourseUpdating(() => {
          if (!isAhead()) subscriber.next();
        }),
      );
      const load = (): Observable<QuizRecord> => {
        // Read before the request goes out: the queue may empty while the answer is on its way,
        // and that answer can still show the lock from before.
        const wasAhead = isAhead();
        // A lock is doubted only if steps were unsent at the time of asking. The quiz is then
        // loaded again once the site has them, and each new load takes its own reading, so a lock
        // that is met with nothing unsent is passed on as it is.
        return asObservable(getApi(state.config).getQuiz(id, params, cookie)).pipe(
          mergeMap((quiz) => (whyLocked(quiz) && wasAhead ? whenSiteKnows.pipe(first(), mergeMap(load)) : of(quiz))),
        );
      };
      // The loading action goes out at once, even while the queue holds the request back. The
      // error is caught inside this inner stream; further out it would end the epic, and no later
      // quiz would load.
      const output$ = queue.whenSent(courseId).pipe(
        mergeMap(load),
        map(quizActions.loaded),
        catchError((error: unknown) => of(failure(error, (errorCode) => quizActions.loadFailed(id, errorCode)))),
        startWith(quizActions.loading(id)),
      );
      return untilClosed(output$, action$, id);
    }),
  );

const startQuizEpic = createRequestEpic({
  ofType: 'QUIZ_START_REQUEST',
  // A second start while the first is under way is dropped, not queued.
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

/**
 * Ordinary saves pass at most once per window and the rest are dropped: of saves at 0, 400 and
 * 1200 ms, those at 0 and 1200 are sent. The last save has a group of its own without that limit,
 * so an ordinary one just before can't swallow it.
 */
const saveQuiz: Epic = (action$, { getState }, { getApi }) =>
  action$.pipe(
    ofType(ActionTypes.QUIZ_SAVE_REQUEST),
    groupBy(({ isLast }) => isLast),
    mergeMap((saves$) => (saves$.key ? saves$ : saves$.pipe(throttleTime(REPEAT_WINDOW)))),
    mergeMap(({ quizId, courseId, data }) => {
      // With defer the request is built only after the saving action has gone out, and an error
      // thrown while building it reaches catchError too.
      const output$ = defer(() => asObservable(getApi(getState().config).saveQuiz(quizId, courseId, data))).pipe(
        map((response) => quizActions.saved(quizId, response.data, data)),
        catchError((error: unknown) => of(failure(error, quizActions.saveFailed))),
        startWith(quizActions.saving(quizId)),
      );
      return untilLeft(output$, action$, quizId);
    }),
  );

/** After these the site may have the answers, or the member doesn't want them any more. */
const endings = ['QUIZ_COMPLETE_REQUEST_FAILURE', 'QUIZ_COMPLETE_REQUEST_SUCCESS', 'QUIZ_RESET'] as const;

/** Keeps what the member answers on the phone: a text at each pause, all else at once. */
const storeAttempts: Epic = (action$, { getState }) =>
  action$.pipe(
    ofType(
      'QUIZ_START_SUCCESS',
      'QUIZ_ANSWER_STATE_CHANGE',
      'QUIZ_PLACE_CHANGE',
      'QUIZ_SAVE_REQUEST',
      'QUIZ_SAVE_REQUEST_SUCCESS',
      'QUIZ_LEAVE_SCREEN',
      'QUIZ_BOOKED_LOADED',
      'QUIZ_COMPLETE_REQUEST',
      'QUIZ_COMPLETE_REQUEST_LOADING',
      'QUIZ_ANSWERS_SENT',
      ...endings,
    ),
    // As it is now: a logout empties the store, and then the screen closes.
    mergeMap((action) => {
      const quizId = 'id' in action ? action.id : action.quizId;
      if (quizId === undefined) return [];
      const attempt = getHeldAttempt(getState(), quizId);
      // Without a held attempt, only an ending goes on, and it tells storeAttempt that there is
      // none. Any other action is dropped here, so that a store emptied by a logout doesn't wipe
      // what was stored.
      const isMeant = attempt !== undefined || (endings as readonly string[]).includes(action.type);
      // Owner and attempt are taken now and not after the typing pause, when somebody else may be
      // logged in. A later action of the same quiz replaces one that still waits: answers changed
      // at 0 and 300 ms are stored once, at 800.
      return isMeant ? [{ type: action.type, owner: getAuthor(getState()), quizId, attempt }] : [];
    }),
    groupBy(({ quizId }) => quizId),
    mergeMap((ofQuiz$) =>
      ofQuiz$.pipe(debounce(({ type }) => (type === 'QUIZ_ANSWER_STATE_CHANGE' ? timer(TYPING_PAUSE) : of(0)))),
    ),
    tap(({ owner, quizId, attempt }) => void storeAttempt(owner, quizId, attempt)),
    ignoreElements(),
  );

export const effects = { loadSingleQuiz, startQuizEpic, saveQuiz, storeAttempts, completeQuiz };
