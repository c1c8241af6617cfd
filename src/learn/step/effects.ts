/*
 * Loads and completes lessons and topics: a request action comes in, a loading or completing
 * action goes out at once, and the result or a failure follows. `stepEpic` holds that sequence
 * with its error handling, and the four epics built on it supply the requests and the actions.
 * State is read when a request starts, to build the cookies sent with it. Completing a step cuts
 * off a load of the same step that is still running and starts that load again.
 */
import { defer, EMPTY, forkJoin, of, type Observable } from 'rxjs';
import { catchError, filter, map, mergeMap, repeat, startWith, takeUntil, tap } from 'rxjs/operators';
import type { Action, ActionOf } from '@/store/action';
import { ofType, untilLogout, type Epic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import type { RootState } from '@/store/state';
import { getCourseAssociatedCookie } from '../course/cookies';
import { ObservableRequestSelector } from '../offline/requestSelector';
import { lessonActions, topicActions } from './actions';
import {
  completionHeaders,
  getLessonAssociatedCookie,
  getLessonDurationCookie,
  getTopicDurationCookie,
} from './cookies';
import { getLesson, getTopic } from './selectors';

interface Rules<Type extends string> {
  request: Type;
  loading: (action: ActionOf<Type>) => Action;
  run: (action: ActionOf<Type>, selector: ObservableRequestSelector, state: RootState) => Observable<Action>;
  failure: (message: string, action: ActionOf<Type>) => Action;
  /** After such an action, an answer that is still on its way may be from before it, so the request is sent again. */
  outdatedBy?: (action$: Observable<Action>, action: ActionOf<Type>) => Observable<unknown>;
}

/** Requests run side by side, each through a selector of its own, until a logout. */
const stepEpic =
  <Type extends string>({ request, loading, run, failure, outdatedBy }: Rules<Type>): Epic =>
  (action$, { getState }) =>
    action$.pipe(
      ofType(request),
      mergeMap((action) => {
        // Tells apart the two ways `run` can end: finished, or cut off by `takeUntil`. `repeat`
        // looks at it after either and subscribes again only when it is true.
        let isOutdated = false;
        // `tap` sets the flag before `takeUntil` receives the same value and completes the
        // request, so `repeat` already finds it true. Without `outdatedBy`, `EMPTY` completes
        // without a value, which `takeUntil` ignores.
        const outdated$ = (outdatedBy?.(action$, action) ?? EMPTY).pipe(tap(() => (isOutdated = true)));
        // `defer` lets a repeat start afresh, with the flag cleared, a new selector and the state
        // as it is then, so cookies are rebuilt too. `startWith` comes after `repeat`, so loading
        // is announced once however often the request is sent. An error skips `repeat` and ends in
        // `catchError`.
        const output$ = defer(() => {
          isOutdated = false;
          return run(action, new ObservableRequestSelector(getState()), getState());
        }).pipe(
          takeUntil(outdated$),
          repeat({ delay: () => (isOutdated ? of(true) : EMPTY) }),
          catchError((error: unknown) => of(errorToAction(error, (message) => failure(message || 'default', action)))),
          startWith(loading(action)),
        );
        // Errors are turned into actions inside this inner stream. One that reached `mergeMap`
        // would end the epic, and later requests would go unheard.
        return untilLogout(output$, action$);
      }),
    );

/** The next step is an extra: what was loaded or completed stands without it. */
const nextStep = <Step>(id: number | undefined, load: (id: number) => Observable<Step>): Observable<Step | undefined> =>
  id ? load(id).pipe(catchError(() => of(undefined))) : of(undefined);

const loadSingleLessonWithTopics = stepEpic({
  request: 'SINGLE_LESSON_LOAD_REQUEST',
  loading: ({ lesson, courseId }) => lessonActions.loading(lesson.id, courseId),
  // `forkJoin` emits once both requests have finished, and a failure of either fails the whole
  // load. If the action has no `courseId`, the lesson's own `course` is used.
  run: ({ lesson: { id, course }, courseId = course ?? '' }, selector, state) =>
    forkJoin([
      selector.getLesson(id, { _embed: true, course_id: courseId }, getLessonAssociatedCookie(state, id)),
      selector.loadTopicsOfLesson(id, courseId, { _embed: true, per_page: 100 }),
    ]).pipe(map(([lesson, topics]) => lessonActions.loaded(lesson, topics))),
  failure: (message, { lesson }) => lessonActions.loadFailed(lesson.id, message),
  outdatedBy: (action$, { lesson: { id } }) =>
    action$.pipe(
      ofType('LESSON_COMPLETE_REQUEST_SUCCESS'),
      filter(({ lesson }) => lesson.id === id),
    ),
});

const completeLesson = stepEpic({
  request: 'LESSON_COMPLETE_REQUEST',
  loading: ({ lessonId }) => lessonActions.completing(lessonId),
  // The watched set alone decides here whether the video cookie is sent; `completed` isn't
  // consulted, as it is when the lesson is loaded.
  run: ({ lessonId, courseId, action }, selector, state) => {
    const headers = completionHeaders(
      getLesson(state, lessonId),
      state.singleLesson.videoWatched.has(lessonId),
      getLessonDurationCookie(state, lessonId),
    );
    // The completed action waits until the next lesson has answered or failed. With no
    // `next_lesson`, or after such a failure, `next` is undefined; only a failure of the
    // completion itself leads to `completeFailed`.
    return selector
      .completeLesson(lessonId, courseId, action, headers)
      .pipe(
        mergeMap((lesson) =>
          nextStep(lesson.next_lesson, (id) => selector.getLesson(id, { _embed: true, course_id: courseId })).pipe(
            map((next) => lessonActions.completed(lesson, courseId, next)),
          ),
        ),
      );
  },
  failure: lessonActions.completeFailed,
});

const loadSingleTopic = stepEpic({
  request: 'SINGLE_TOPIC_LOAD_REQUEST',
  loading: ({ topic }) => topicActions.loading(topic.id),
  run: ({ topic: { id, lesson, course }, courseId }, selector, state) => {
    const query = { lesson_id: lesson, course_id: courseId, _embed: true };
    const loadNext = (nextId: number) => selector.getSingleTopic(nextId, { ...query, course_id: course });
    // The next topic's id is embedded in the first answer, so the two requests run one after the
    // other. A completion that arrives during the second repeats both.
    return selector
      .getSingleTopic(id, query, getCourseAssociatedCookie(state, courseId))
      .pipe(
        mergeMap((topic) =>
          nextStep(topic._embedded?.next_topic?.[0]?.id, loadNext).pipe(
            map((next) => topicActions.loaded(topic, next)),
          ),
        ),
      );
  },
  failure: (message, { topic }) => topicActions.loadFailed(topic.id, message),
  outdatedBy: (action$, { topic: { id } }) =>
    action$.pipe(
      ofType('SINGLE_TOPIC_COMPLETE_SUCCESS'),
      filter(({ topic }) => topic.id === id),
    ),
});

const completeTopic = stepEpic({
  request: 'SINGLE_TOPIC_COMPLETE_REQUEST',
  loading: ({ id, lessonId, courseId }) => topicActions.completing(id, lessonId, courseId),
  // The lesson id helps to find the topic: unless it is the one held on its own, it is looked up
  // in that lesson's list.
  run: ({ id, lessonId, courseId, action }, selector, state) => {
    const headers = completionHeaders(
      getTopic(state, id, lessonId),
      state.singleLearnTopic.videoWatched.has(id),
      getTopicDurationCookie(state, id, lessonId),
    );
    return selector
      .completeTopic(id, lessonId, courseId, action, headers)
      .pipe(
        mergeMap((topic) =>
          nextStep(topic.next_topic, (nextId) => selector.getSingleTopic(nextId, { _embed: true })).pipe(
            map((next) => topicActions.completed(topic, courseId, next)),
          ),
        ),
      );
  },
  failure: topicActions.completeFailed,
});

export const stepEffects = { loadSingleLessonWithTopics, completeLesson, loadSingleTopic, completeTopic };
