import { getExternalCodeSetup } from '@/hooks';
import { remember } from '@/lib/remember';
import { mapDefaultSubFilters, removeEmptySubFilters, type SubFilters } from '@/store/lists';

export const courseFilters = ['all', 'my-courses'] as const;
export const profileCourseFilters = ['my-courses'] as const;
export const groupCourseFilters = ['all'] as const;

const filtersRequiredAuth: string[] = ['my-courses'];
const subFiltersRequiredAuth: unknown[] = ['my_progress'];

const guestFilters = courseFilters.filter((filter) => !filtersRequiredAuth.includes(filter));

export const getCourseFilters = (isLoggedIn?: boolean) => (isLoggedIn ? courseFilters : guestFilters);

/** Custom code gives the orderings, or several groups of choices. */
type Choices = (string | { key: string; values: string[] })[];

const toGroups = (choices: Choices) => {
  const groups = choices.filter((choice) => typeof choice !== 'string');
  return groups.length ? groups : [{ key: 'orderby', values: choices.filter((choice) => typeof choice === 'string') }];
};

const subFiltersFor = remember((viewer: 'member' | 'guest'): SubFilters => {
  const choices = getExternalCodeSetup().coursesHooksApi.subFiltersFilter(['title', 'recent', 'my_progress']);
  const isOffered = (value: string) => viewer === 'member' || !subFiltersRequiredAuth.includes(value);
  return Object.fromEntries(
    toGroups(choices).map(({ key, values }) => [key, mapDefaultSubFilters(values.filter(isOffered), 'courses')]),
  );
});

export const getCourseSubFilters = (isLoggedIn?: boolean) => subFiltersFor(isLoggedIn ? 'member' : 'guest');

let categorySubFilters: SubFilters | undefined;

export const getCourseCategoriesSubFilters = () =>
  (categorySubFilters ??= removeEmptySubFilters({
    orderby: mapDefaultSubFilters(
      getExternalCodeSetup().coursesHooksApi.categoriesSubFiltersFilter(['title', 'date']),
      'courseCategories',
    ),
  }));
