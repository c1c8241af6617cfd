/*
 * Builds the query parameters for course and category requests from the action, the site's
 * settings and custom code. The order of the spreads decides who wins. For courses, custom code
 * can replace the default page size, but the fixed date ordering and mycourses come after it, and
 * the chosen subfilters come last. For categories, custom code has the final say.
 */
import type { Query } from '@/api';
import { getExternalCodeSetup } from '@/hooks';
import type { ListQuery } from '@/store/effects';
import type { ListRequest } from '@/store/lists';
import type { RootState } from '@/store/state';

type CourseListRequest = ListRequest & { subfilters?: object };

export const PER_PAGE = 15;
export const COURSES_PER_CATEGORY = 3;

/**
 * Dropping unset values matters because the result is spread over other parameters: an undefined
 * order would wipe out the one the member chose. Zero, false and empty arrays are kept.
 */
const removeEmptyValues = (query: Query): Query =>
  Object.fromEntries(
    Object.entries(query).filter(([, value]) => value !== undefined && value !== null && value !== ''),
  );

function paramsForGetAllCourses({ settings }: RootState) {
  const { order, orderby, exclude } = settings.settings?.courses ?? {};
  return removeEmptyValues({ order, orderby, exclude });
}

/**
 * Both groups of settings must be present. If either is missing, nothing is added, not even the
 * exclusions.
 */
function paramsForCategories({ settings }: RootState) {
  const { courses, course_categories } = settings.settings ?? {};
  if (!courses || !course_categories) return {};
  const { order, orderby, exclude } = course_categories;
  return removeEmptyValues({ order, orderby, exclude, courses_exclude: courses.exclude });
}

/**
 * A request without a filter counts as one for all courses and gives 0.
 */
const mycourses = ({ filter }: ListRequest) => (filter === 'my-courses' ? 1 : 0);

/** The query of every list of courses. The site's own ordering reaches custom code only. */
export const getCourseParamFactory = (action: CourseListRequest, state: RootState, params: Query): ListQuery => ({
  per_page: PER_PAGE,
  ...getExternalCodeSetup().coursesHooksApi.fetchParamsFilter({ ...params, ...paramsForGetAllCourses(state) }),
  orderby: 'date',
  order: 'desc',
  mycourses: mycourses(action),
  ...action.subfilters,
});

/** The site's own ordering of categories wins over the member's choice. */
export function getCategoryParams(action: CourseListRequest, page: number, state: RootState): ListQuery {
  // The choice 'title' is sent as 'name' below; other orderings go out unchanged.
  const { order, orderby }: { order?: string; orderby?: string } = action.subfilters ?? {};
  return {
    per_page: PER_PAGE,
    ...getExternalCodeSetup().coursesHooksApi.fetchCategoriesParamsFilter({
      page,
      per_page: PER_PAGE,
      courses_limit: COURSES_PER_CATEGORY,
      hide_empty: 1,
      mycourses: mycourses(action),
      order,
      orderby: orderby === 'title' ? 'name' : orderby,
      ...paramsForCategories(state),
    }),
  };
}
