/*
 * Connects each course list to the site's API through an epic that turns a request action and a
 * page number into a query. The four course lists share one sender and one query builder and
 * differ in the parameter that narrows them. The category list has its own query and also fetches
 * the first courses of the categories it has just received.
 */
import { of } from 'rxjs';
import { map } from 'rxjs/operators';
import type { Query, SiteApiClient } from '@/api';
import { asObservable, createListEpic } from '@/store/effects';
import type { ListRequest } from '@/store/lists';
import type { RootState } from '@/store/state';
import { getCoursesMap } from '../course/selectors';
import {
  categoryCourseList,
  categoryList,
  courseList,
  firstCourses,
  groupCourseList,
  profileCourseList,
} from './actions';
import { COURSES_PER_CATEGORY, getCategoryParams, getCourseParamFactory, PER_PAGE } from './queries';

const send = (api: SiteApiClient, query: Query) => api.getCoursesFull(query);

/**
 * The narrowing part is spread last. Page 2 of category 7 with the search 'art' gives page 2,
 * per_page 15, search 'art' and categories [7], before the factory adds its share.
 */
const pageQuery = (action: ListRequest, page: number, state: RootState, which?: Query) =>
  getCourseParamFactory(action, state, { page, per_page: PER_PAGE, search: action.searchTerm, ...which });

export const listEffects = {
  loadCoursesOnRequest: createListEpic({
    ...courseList.rules,
    slice: 'courses',
    // Without an array of ids the query still carries include, as an empty list.
    params: (action, page, state) =>
      pageQuery(action, page, state, { include: Array.isArray(action.courseIds) ? action.courseIds : [] }),
    send,
  }),

  loadCoursesByCategoryOnRequest: createListEpic({
    ...categoryCourseList.rules,
    slice: 'coursesByCategory',
    params: (action, page, state) => pageQuery(action, page, state, { categories: [action.categoryId] }),
    send,
  }),

  loadGroupCourses: createListEpic({
    ...groupCourseList.rules,
    slice: 'groupCourses',
    params: (action, page, state) => pageQuery(action, page, state, { group_id: action.groupId }),
    send,
  }),

  // The site lists only one's own courses, so the member's id merely keys the list.
  loadProfileCourses: createListEpic({
    ...profileCourseList.rules,
    slice: 'profileCourses',
    params: (action, page, state) => pageQuery(action, page, state),
    send,
  }),

  loadCoursesWithCategoriesOnRequest: createListEpic({
    ...categoryList.rules,
    slice: 'courseCategories',
    params: getCategoryParams,
    send: (api, query) => api.getCategoriesWithCoursesFull(query),
    countHeader: 'x-wp-totalcourses',
    // Takes up to three ids from each category and drops those already in the store, unless the
    // member is refreshing. Categories with courses [1, 2, 3, 4] and [5, 6], with course 2 loaded,
    // leave [1, 3, 5, 6]. The map is keyed by strings, hence the conversion.
    alongWith: (categories, state, api, action) => {
      const include = categories
        .flatMap(({ courses }) => courses?.slice(0, COURSES_PER_CATEGORY) ?? [])
        .filter((id) => action.refresh || !getCoursesMap(state).has(String(id)));
      // Nothing is left to fetch, so an empty addition is emitted at once and no second request
      // goes out.
      if (!include.length) return of({});
      // These are no page of a list, which custom code may shorten: each category needs its own.
      const per_page = Math.min(include.length, 100);
      // per_page is set again after the factory because custom code can replace it in there; four
      // ids ask for a page of four.
      const query = { ...getCourseParamFactory(action, state, { include, per_page }), per_page };
      return asObservable(api.getCourses(query)).pipe(map(firstCourses));
    },
  }),
};
