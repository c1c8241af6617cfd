import { EMPTY, type Observable } from 'rxjs';
import { catchError, filter, map, mergeMap } from 'rxjs/operators';
import type { Query } from '@/api/types';
import type { Action } from '@/store/action';
import { answerTo } from '@/store/answers';
import { asObservable, ofType, type Epic } from '@/store/effects';
import type { IoOptions, RootState } from '@/store/state';
import { courseActions } from './actions';
import { getCoursesMap } from './selectors';

/** Asks the site again for courses that the phone holds. */
export const reloadCourses = (asked: RootState, { getApi }: IoOptions, query: Query): Observable<Action> =>
  asObservable(getApi(asked.config).getCourses(query)).pipe(
    map((courses) => answerTo(asked, courseActions.cacheRefreshed(courses))),
    catchError(() => EMPTY),
  );

/** Loads all cached courses again when one was completed. It runs only where custom code adds it. */
export const refreshCoursesCache: Epic = (action$, { getState }, io) =>
  action$.pipe(
    ofType('SINGLE_COURSE_LOAD_SUCCESS'),
    filter(({ refreshCoursesBlocks }) => refreshCoursesBlocks),
    mergeMap(() => {
      const asked = getState();
      return reloadCourses(asked, io, { include: [...getCoursesMap(asked).keys()] });
    }),
  );
