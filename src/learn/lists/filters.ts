/*
 * Decides which filters and sorting choices the course lists offer to members and guests. The
 * sorting choices pass through custom code on first use and are then kept in module variables for
 * as long as the app runs. Custom code must therefore be set up before the first call, as later
 * changes to its answer have no effect.
 */
import { getExternalCodeSetup } from '@/hooks';
import { mapDefaultSubFilters, removeEmptySubFilters, type SubFilters } from '@/store/lists';

export const courseFilters = ['all', 'my-courses'] as const;
export const profileCourseFilters = ['my-courses'] as const;
export const groupCourseFilters = ['all'] as const;

const filtersRequiredAuth: string[] = ['my-courses'];
const subFiltersRequiredAuth = ['my_progress'];

const guestFilters = courseFilters.filter((filter) => !filtersRequiredAuth.includes(filter));

export const getCourseFilters = (isLoggedIn?: boolean) => (isLoggedIn ? courseFilters : guestFilters);

/** Custom code gives the orderings, or several groups of choices. */
type Choices = (string | { key: string; values: string[] })[];

/**
 * One group object among the choices is enough for loose strings to be dropped. With strings only,
 * ['title', 'recent'] becomes a single group with the key orderby and those two values.
 */
const toGroups = (choices: Choices) => {
  const groups = choices.filter((choice) => typeof choice !== 'string');
  return groups.length ? groups : [{ key: 'orderby', values: choices.filter((choice) => typeof choice === 'string') }];
};

/** Those of a member and of a guest. Custom code is asked once. */
let courseOrderBySubFilters: Record<'member' | 'guest', SubFilters> | undefined;

function makeCourseSubFilters() {
  const groups = toGroups(getExternalCodeSetup().coursesHooksApi.subFiltersFilter(['title', 'recent', 'my_progress']));
  // Hidden values are taken out of each group, whatever its key, so a guest isn't offered
  // my_progress in a custom group either.
  const without = (hidden: string[]) =>
    Object.fromEntries(
      groups.map(({ key, values }) => [
        key,
        mapDefaultSubFilters(
          values.filter((value) => !hidden.includes(value)),
          'courses',
        ),
      ]),
    );
  return { member: without([]), guest: without(subFiltersRequiredAuth) };
}

/**
 * Both variants are built together, so signing in or out merely picks the other one. An omitted
 * argument gives the guest's.
 */
export const getCourseSubFilters = (isLoggedIn?: boolean) =>
  (courseOrderBySubFilters ??= makeCourseSubFilters())[isLoggedIn ? 'member' : 'guest'];

let categorySubFilters: SubFilters | undefined;

export const getCourseCategoriesSubFilters = () =>
  (categorySubFilters ??= removeEmptySubFilters({
    orderby: mapDefaultSubFilters(
      getExternalCodeSetup().coursesHooksApi.categoriesSubFiltersFilter(['title', 'date']),
      'courseCategories',
    ),
  }));
