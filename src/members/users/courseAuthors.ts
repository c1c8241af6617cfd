/** Courses name their authors by id only; their names and faces are loaded into the cache beside them. */
import { merge, of, type Observable } from 'rxjs';
import { catchError, distinctUntilChanged, filter, map, mergeMap } from 'rxjs/operators';
import type { MemberRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { answerTo } from '@/store/answers';
import { isPlatformDisabled } from '@/store/config';
import { asObservable, untilLogout, type Epic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { BlockTypes } from '@/store/records/contentBlocks';
import type { RootState } from '@/store/state';
import { usersLoaded, usersLoadingFailure } from './actions';
import { getCachedUser } from './selectors';

type Authored = { author?: Id };

/** Where actions carry courses. */
interface WithCourses extends Action {
  /**
   * Each action type fills just some of these fields, so all are optional and every source reads
   * its own.
   */
  course?: Authored;
  allCoursesArray?: Authored[];
  response?: { entities?: { courses?: Record<string, Authored> } };
  block?: { type: string };
}

type Source = (action$: Observable<WithCourses>) => Observable<Id[]>;

const only = (...types: string[]) => filter(({ type }: WithCourses) => types.includes(type));
/**
 * Drops missing courses and missing authors in one step: `[{ author: 5 }, undefined, {}]` gives
 * `[5]`.
 */
const authorsOf = (courses: (Authored | undefined)[] = []) => courses.flatMap((course) => course?.author || []);
const authorsInResponse = ({ response }: WithCourses) => authorsOf(Object.values(response?.entities?.courses ?? {}));

/**
 * The request and the success can both carry the same course, so an author that repeats the last
 * one is dropped: 5, 5, 7, 5 passes on as 5, 7, 5. Empty lists are removed first, so the
 * comparison has an id on both sides.
 */
const singleCourseToItsAuthorId: Source = (action$) =>
  action$.pipe(
    only('SINGLE_COURSE_LOAD_REQUEST', 'SINGLE_COURSE_LOAD_SUCCESS'),
    map(({ course }) => authorsOf([course])),
    filter((ids) => ids.length > 0),
    distinctUntilChanged(([last], [next]) => last === next),
  );

const coursesWithCategoriesToAuthorIds: Source = (action$) =>
  action$.pipe(
    only('CATEGORIES_WITH_COURSES_SUCCESS'),
    map(({ allCoursesArray }) => authorsOf(allCoursesArray)),
  );

const coursesToAuthorIds: Source = (action$) =>
  action$.pipe(only(ActionTypes.COURSES_REQUEST_SUCCESS), map(authorsInResponse));

/**
 * These actions serve blocks of every kind, so the block's type is checked before its response is
 * read for courses.
 */
const courseBlockToAuthorIds: Source = (action$) =>
  action$.pipe(
    only(ActionTypes.BLOCK_CONTENT_DATA_SUCCESS, ActionTypes.GROUP_BLOCK_CONTENT_DATA_SUCCESS),
    filter(({ block }) => block?.type === BlockTypes.PLEXARN_COURSES),
    map(authorsInResponse),
  );

/**
 * Each source listens to the actions on its own; an action that carries courses in a new place
 * needs a new entry here.
 */
const sources = [
  singleCourseToItsAuthorId,
  coursesWithCategoriesToAuthorIds,
  coursesToAuthorIds,
  courseBlockToAuthorIds,
];

/** Those that the cache lacks, each once. */
export const transformUsersIds = (ids: readonly Id[], state: RootState) =>
  [...new Set(ids)].filter((id) => !getCachedUser(state, id));

/**
 * Merges the ids from all sources, drops those already in the cache and loads the rest as one
 * batch per action. Batches run side by side, and one that has nothing left to load sends no
 * request.
 */
export const loadUsersToCache: Epic = (action$, { getState }, { getApi }) =>
  merge(...sources.map((source) => source(action$))).pipe(
    map((ids) => transformUsersIds(ids, getState())),
    filter((ids) => ids.length > 0),
    mergeMap((ids) => {
      // Read once, so that the request's configuration and the state given to `answerTo` belong to
      // the same moment, even if the store changes before the answer comes.
      const state = getState();
      const { config, settings } = state;
      const api = getApi(config);
      const query = { include: ids, per_page: 100 };
      // Without a community there are no members, only users.
      const hasMembers = !isPlatformDisabled(settings.settings);
      const users$: Observable<MemberRecord[]> = asObservable(
        hasMembers ? api.fetchMembers(query) : api.getUsers(query),
      );
      // The error is caught inside the batch's own stream. Caught further out, one failed batch
      // would end the loading for all later actions.
      const loaded$ = users$.pipe(
        map((users) => answerTo(state, usersLoaded(users))),
        catchError((error: unknown) => of(errorToAction(error, (message) => usersLoadingFailure(message, ids)))),
      );
      // Wrapped around the single batch and not the whole epic, so that authors can still be
      // loaded after the next login.
      return untilLogout(loaded$, action$);
    }),
  );
