/*
 * Holds the epics that load a course, its first members and its tree, and that enrol a member. A
 * loaded course sets off the loads of its members and its tree, an enrolment sets off the tree,
 * and completed steps have the tree loaded again. Each load gives out a loading action first and
 * then a success or a failure, and a logout ends it.
 */
import { defer, merge, of, type Observable } from 'rxjs';
import { catchError, filter, groupBy, ignoreElements, map, mergeMap, startWith, switchMap } from 'rxjs/operators';
import type { Id } from '@/lib/id';
import type { Action } from '@/store/action';
import { asObservable, ofType, untilLogout, type Epic } from '@/store/effects';
import { errorToAction, errorToActionWithMessage } from '@/store/effects/errors';
import type { IoOptions, RootState } from '@/store/state';
import { getOwner } from '../offline/owner';
import { getSqliteQuery } from '../offline/queries/SqliteQuery';
import { ObservableRequestSelector } from '../offline/requestSelector';
import { courseActions as actions } from './actions';
import { getCourseAssociatedCookie } from './cookies';
import { getCourseById } from './selectors';

/**
 * Made anew for each load, so that it works with the state and configuration of that moment.
 */
const selectorOf = (state: RootState, io: IoOptions) => new ObservableRequestSelector(state, io.getApi(state.config));

/**
 * Filters out actions that name no course, and tells the compiler that the id is defined from
 * there on.
 */
const isId = (id: Id | undefined): id is Id => id !== undefined;

/** The actions of one load: that it began, and then its success or failure. */
const reported = (success$: Observable<Action>, loading: Action, failure: (message: string) => Action) =>
  success$.pipe(
    catchError((error: unknown) => of(errorToAction(error, (message) => failure(message || 'default')))),
    startWith(loading),
  );

/**
 * Loads a course on request, and again after a lesson is completed with no lesson to follow. Such
 * an action may lack the course, in which case the lesson's own course id is used. Loads run side
 * by side.
 */
const loadSingleCourse: Epic = (action$, { getState }, io) =>
  action$.pipe(
    ofType('SINGLE_COURSE_LOAD_REQUEST', 'LESSON_COMPLETE_REQUEST_SUCCESS'),
    // Only the last lesson can complete the course.
    filter(({ nextLesson }) => !nextLesson),
    map(({ course, lesson }) => course?.id ?? lesson?.course),
    filter(isId),
    mergeMap((id) => {
      const success$ = selectorOf(getState(), io)
        .getSingleCourse(id, { _embed: true })
        .pipe(
          map((course) => {
            // Read when the answer arrives, before the new record is stored. With false in the
            // cache and true in the answer the flag is true. With the same value in both it is
            // false.
            const before = getCourseById(getState())(id)?.completed;
            return actions.courseLoaded(course, typeof course.completed === 'boolean' && course.completed !== before);
          }),
        );
      return untilLogout(
        reported(success$, actions.courseLoading(id), (message) => actions.courseFailed(id, message)),
        action$,
      );
    }),
  );

/**
 * Follows every loaded course, and asks for two members only. A failure here is reported on its
 * own and leaves the loaded course as it is.
 */
const loadSingleCourseMembers: Epic = (action$, { getState }, io) =>
  action$.pipe(
    ofType('SINGLE_COURSE_LOAD_SUCCESS'),
    mergeMap(({ course: { id } }) => {
      const success$ = selectorOf(getState(), io)
        .getCourseMembers(id, { enroll_list: true, per_page: 2 })
        .pipe(map((members) => actions.membersLoaded(id, members)));
      return untilLogout(
        reported(success$, actions.membersLoading(id), (message) => actions.membersFailed(id, message)),
        action$,
      );
    }),
  );

/** For the tunnel that may begin before the course is loaded again. */
const keepPassedQuiz = (action$: Observable<Action>, getState: () => RootState) =>
  action$.pipe(
    ofType('QUIZ_COMPLETE_REQUEST_SUCCESS'),
    filter(({ results }) => Boolean(results.is_pass)),
    mergeMap(({ quizId: id, course }) =>
      getSqliteQuery()
        .completeStep(getOwner(getState()), course.id, { type: 'quiz', id, completed: true })
        .catch(() => undefined),
    ),
    ignoreElements(),
  );

/** Loads a course's tree whenever it may have changed. Of several loads of one course, the latest counts. */
const coursesDetails: Epic = (action$, { getState }, io) => {
  const load = (id: Id) => {
    // The cookie is worked out from the tree and state as they are when the load begins.
    const success$ = selectorOf(getState(), io)
      .getCourseDetails(id, getCourseAssociatedCookie(getState(), id))
      .pipe(map((tree) => actions.detailsLoaded(id, tree)));
    return untilLogout(
      reported(success$, actions.detailsLoading(id), (message) => actions.detailsFailed(id, message)),
      action$,
    );
  };
  // Groups by the string form, so 3001 and '3001' are one course. Within a group switchMap drops
  // the earlier load, while mergeMap lets different courses load at the same time. A switchMap
  // without the groups would let one course cancel another.
  const loads$ = action$.pipe(
    ofType(
      'QUIZ_COMPLETE_REQUEST_SUCCESS',
      'SINGLE_TOPIC_COMPLETE_SUCCESS',
      'LESSON_COMPLETE_REQUEST_SUCCESS',
      'SINGLE_COURSE_DETAILS_REQUEST',
      'SINGLE_COURSE_LOAD_SUCCESS',
      'SINGLE_COURSE_ENROLL_SUCCESS',
    ),
    map(({ course }): Id | undefined => course?.id),
    filter(isId),
    groupBy((id) => String(id)),
    mergeMap((id$) => id$.pipe(switchMap(load))),
  );
  // The second stream emits no actions. It is merged in so that it is subscribed and its writes
  // take place.
  return merge(loads$, keepPassedQuiz(action$, getState));
};

const enrollCourse: Epic = (action$, { getState }, io) =>
  action$.pipe(
    ofType('SINGLE_COURSE_ENROLL_REQUEST'),
    mergeMap(({ id }) => {
      const api = io.getApi(getState().config);
      // With defer the request is sent only after startWith has given out the loading action, and
      // an error thrown while making the call also reaches catchError.
      const output$ = defer(() => asObservable(api.enrollCourse(id))).pipe(
        mergeMap(() => {
          // The member is in, also when the course can't be loaded again.
          const joined = { id: Number(id), ...getState().coursesCache.byId.get(String(id)), has_course_access: true };
          // The failure is caught here, inside the inner request, so catchError below sees only a
          // refused enrolment. The substitute keeps the cached fields, and sets the access last so
          // that it overrides a cached false.
          return asObservable(api.getSingleCourse(id, { _embed: true }).catch(() => joined));
        }),
        map((course) => actions.enrolled(course)),
        catchError((error: unknown) =>
          of(
            errorToActionWithMessage(error, (code, message) =>
              actions.enrollFailed(id, code, message || io.t('common:failDefaultMessage')),
            ),
          ),
        ),
        startWith(actions.enrollLoading(id)),
      );
      return untilLogout(output$, action$);
    }),
  );

export const courseEffects = { loadSingleCourse, loadSingleCourseMembers, coursesDetails, enrollCourse };
