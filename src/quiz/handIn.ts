/** Brings the answers of a finished quiz to the site: all of them, and once. */
import { concat, defer, EMPTY, firstValueFrom, merge, of, throwError, timer, type Observable } from 'rxjs';
import {
  catchError,
  finalize,
  first,
  groupBy,
  map,
  mergeMap,
  retry,
  startWith,
  takeUntil,
  throttleTime,
} from 'rxjs/operators';
import { getApi, httpStatusOf, isRefused, isSessionOver, rememberAsker, type SiteApiClient } from '@/api';
import type { QuizAttempt, QuizResult } from '@/api/records';
import { t } from '@/i18n';
import { isSameId } from '@/lib/id';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { asObservable, ofType, untilPersonChanges, type Epic, type StoreAccess } from '@/store/effects';
import { getErrorMessage } from '@/store/effects/errors';
import { STORE_CLOSED } from '@/store/lifecycle/closing';
import type { RootState } from '@/store/state';
import { quizActions } from './actions';
import type { Completion } from './attempt/types';
import { asGuest } from './guest';
import { getHeldAttempt, getProgress } from './selectors';
import { findAttempts } from './storedAttempts';

const REPEAT_WINDOW = 1000;
const LONGEST_PAUSE = 60_000;
/** The first sending doesn't wait longer for the list of earlier attempts, which is long for some members. */
const PATIENCE = 10_000;
/** A site that can't take a quiz may book an attempt with each try all the same. */
const MOST_ANSWERED_TRIES = 6;

/** With status 500 the site says in its own words that it can't take the answers now. All else that it refuses is final. */
const isFinal = (error: unknown) => isRefused(error) && Number(httpStatusOf(error)) !== 500;

const untilOnline = (action$: Observable<Action>, { getState }: StoreAccess) =>
  merge(of(undefined), action$).pipe(first(() => getState().network.online));

/** The member's attempts at a quiz, if the site tells them apart from those at other quizzes. */
const loadAttempts = (api: SiteApiClient, quizId: number) =>
  defer(() => asObservable(api.getResults())).pipe(
    map((attempts) =>
      attempts.every(({ quiz }) => quiz?.ID) ? attempts.filter(({ quiz }) => isSameId(quiz?.ID, quizId)) : undefined,
    ),
  );

/** Whether the member has finished a quiz since its attempt on this phone began. Undefined where the site doesn't tell. */
export async function wasFinishedSince(state: RootState, quizId: number): Promise<boolean | undefined> {
  if (!state.auth.isLoggedIn) return false;
  const { booked } = getProgress(state, quizId) ?? {};
  const attempts = booked && (await firstValueFrom(loadAttempts(getApi(state.config), quizId)));
  return attempts ? attempts.length > booked.length : undefined;
}

const datesOf = (attempts: QuizAttempt[] | undefined) => attempts?.map((attempt) => attempt.Date ?? '') ?? null;

const loadBooked = (api: SiteApiClient, quizId: number) =>
  loadAttempts(api, quizId).pipe(
    map((attempts) => quizActions.bookedLoaded(quizId, datesOf(attempts))),
    catchError(() => EMPTY),
  );

/** The list of results knows less than the answer that was lost. */
const resultOf = ({ result, awarded_points, possible_points }: QuizAttempt, is_pass?: boolean): QuizResult => ({
  result: Number(result),
  is_pass,
  awarded_points,
  possible_points,
});

const handInOnce = (completion: Completion, action$: Observable<Action>, store: StoreAccess, api: SiteApiClient) => {
  const { quizId, title, answers, form, quizAssociatedIds, course } = completion;
  const isSameAsker = rememberAsker();
  const nothingTells = new Error(t('quiz:somethingWrongSend'));
  let { isUnattended = false } = completion;
  let isPressed = !isUnattended;
  let answeredTries = 0;

  const send = () =>
    concat(
      of(quizActions.answersSent(quizId)),
      defer(() =>
        asObservable(asGuest((guest) => api.completeQuiz(quizId, answers, form ?? {}, quizAssociatedIds, guest))),
      ).pipe(map(({ data }) => quizActions.completed(quizId, data, course))),
    );

  const showResult = (attempt: QuizAttempt) =>
    defer(() => asObservable(api.getQuiz(quizId, { course_id: course.id }))).pipe(
      map((quiz) => quiz.completed),
      // On a bad line it is asked again: without it, a quiz that was passed looks failed.
      catchError((error: unknown) => (isFinal(error) ? of(undefined) : throwError(() => error))),
      map((isPass) => quizActions.completed(quizId, resultOf(attempt, isPass), course)),
    );

  /** Looks for an attempt that the site has booked although its answer was lost. */
  const sendAgain = () => {
    const { booked } = getProgress(store.getState(), quizId) ?? {};
    const attempts$ = booked ? loadAttempts(api, quizId) : of(undefined);
    return attempts$.pipe(
      catchError((error: unknown) => {
        const mayTellLater = !isFinal(error) && httpStatusOf(error) !== 404;
        return isPressed || !mayTellLater ? of(undefined) : throwError(() => error);
      }),
      mergeMap((attempts) => {
        if (!attempts || !booked) return isPressed ? send() : throwError(() => nothingTells);
        if (attempts.length <= booked.length) return send();
        return showResult(attempts.find((attempt) => !booked.includes(attempt.Date ?? '')) ?? attempts[0]!);
      }),
    );
  };

  const tryOnce = () => {
    if (!isSameAsker()) throw new Error('These are the answers of somebody else');
    const { booked, handIn } = getProgress(store.getState(), quizId) ?? {};
    if (handIn?.mayHaveArrived) return sendAgain();
    const mustLook = booked === undefined && store.getState().auth.isLoggedIn;
    return concat(mustLook ? loadBooked(api, quizId).pipe(takeUntil(timer(PATIENCE))) : EMPTY, defer(send));
  };

  // Whoever has closed the quiz can't press again.
  const closing = action$.pipe(ofType('QUIZ_CLOSE_SCREEN')).subscribe((closed) => {
    if (closed.quizId === quizId) isUnattended = true;
  });

  const output$ = defer(() => untilOnline(action$, store)).pipe(
    mergeMap(tryOnce),
    retry({
      delay: (error, tries) => {
        isPressed = false;
        if (isRefused(error)) answeredTries++;
        const isOver = isFinal(error) || isSessionOver(error) || error === nothingTells || !isSameAsker();
        if (!isUnattended || isOver || answeredTries === MOST_ANSWERED_TRIES) throw error;
        return timer(Math.min(500 * 2 ** tries, LONGEST_PAUSE));
      },
    }),
    catchError((error: unknown) => {
      const message = getErrorMessage(error) || 'default';
      const told = isUnattended && title ? `${title}: ${message}` : message;
      // Those of a session that has ended wait for its member's next login.
      const isForMember = !isUnattended || !isSessionOver(error);
      return of(quizActions.completeFailed(told, quizId, isFinal(error), isForMember));
    }),
    startWith(quizActions.completing(quizId)),
    finalize(() => closing.unsubscribe()),
  );
  return untilPersonChanges(output$, action$).pipe(takeUntil(action$.pipe(ofType(STORE_CLOSED))));
};

/** Leaving the quiz doesn't end this: the site may have booked the attempt already. */
const handIn: Epic = (action$, store, { getApi }) =>
  action$.pipe(
    ofType('QUIZ_COMPLETE_REQUEST'),
    // The time of two quizzes may run out at once.
    groupBy(({ quizId }) => quizId),
    mergeMap((ofQuiz$) => ofQuiz$.pipe(throttleTime(REPEAT_WINDOW))),
    mergeMap((completion) => handInOnce(completion, action$, store, getApi(store.getState().config))),
  );

/** So that an attempt whose answer is lost can be told from the earlier ones. */
const rememberBooked: Epic = (action$, { getState }, { getApi }) =>
  action$.pipe(
    ofType('QUIZ_START_SUCCESS'),
    mergeMap(({ id }) =>
      getState().auth.isLoggedIn ? untilPersonChanges(loadBooked(getApi(getState().config), id), action$) : EMPTY,
    ),
  );

/** Goes on with what was on its way when the phone ended the app, or at a logout. */
const takeUp: Epic = (action$, { getState }) =>
  action$.pipe(
    ofType(ActionTypes.APP_INITIALISATION_FINISHED, ActionTypes.LOGIN_SUCCESS, ActionTypes.SOCIALLOGIN_SUCCESS),
    mergeMap(async () => {
      const isSameAsker = rememberAsker();
      const attempts = await findAttempts(getState());
      return isSameAsker() ? attempts.filter(({ quizId }) => !getHeldAttempt(getState(), quizId)) : [];
    }),
    mergeMap((attempts) => {
      const unsent = attempts.flatMap(({ progress: { handIn: left } }) => (left && !left.isForMember ? left : []));
      return [
        quizActions.attemptsFound(attempts),
        ...unsent.map(({ completion }) => quizActions.complete({ ...completion, isUnattended: true })),
      ];
    }),
  );

export const completeQuiz: Epic = (...inputs) => merge(handIn(...inputs), rememberBooked(...inputs), takeUp(...inputs));
