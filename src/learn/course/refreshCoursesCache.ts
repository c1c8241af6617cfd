import { EMPTY } from 'rxjs';
import { catchError, filter, map, mergeMap } from 'rxjs/operators';
import { answerTo } from '@/store/answers';
import { asObservable, ofType, type Epic } from '@/store/effects';
import { courseActions } from './actions';
import { getCoursesMap } from './selectors';

/** Loads all cached courses again when one was completed. It runs only where custom code adds it. */
export const refreshCoursesCache: Epic = (action$, { getState }, io) =>
  action$.pipe(
    ofType('SINGLE_COURSE_LOAD_SUCCESS'),
    filter(({ refreshCoursesBlocks }) => refreshCoursesBlocks),
    mergeMap(() => {
      const asked = getState();
      const include = [...getCoursesMap(asked).keys()];
      return asObservable(io.getApi(asked.config).getCourses({ include })).pipe(
        map((courses) => answerTo(asked, courseActions.cacheRefreshed(courses))),
        catchError(() => EMPTY),
      );
    }),
  );
