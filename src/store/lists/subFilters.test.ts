/*
 * These tests check both directions of the sub-filters: turning what a feature or the site names
 * into options, and turning the chosen options into request parameters. Malformed or missing
 * answers from the site are part of the input, and have to give empty lists rather than throw.
 */
import {
  activeSubFiltersToRequestParams,
  findOrderingParams,
  getActiveSubFiltersCount,
  groupTypesToSubFilters,
  mapDefaultSubFilters,
  profileTypesToSubFilters,
  removeEmptySubFilters,
  subFiltersFromDetailFilters,
  subFiltersFromDetailSubFilters,
} from '.';

test('offers what the feature, the site and its types name', () => {
  expect(mapDefaultSubFilters(['default', 'newest'], 'groups')).toEqual([
    { isDefault: true },
    { value: 'newest', translatedLabel: 'groups:newest' },
  ]);
  expect(subFiltersFromDetailFilters({ filters: { all: { title: 'All Groups' } } })).toEqual([
    { value: 'all', label: 'All Groups' },
  ]);
  expect(subFiltersFromDetailSubFilters({ subfilters: { popular: 'Most Members' } })).toEqual([
    { value: 'popular', label: 'Most Members' },
  ]);
  expect(profileTypesToSubFilters([{ name: 'teacher', labels: { singular_name: 'Teacher' } }])).toEqual([
    { value: '', translatedLabel: 'subFilter:all_member_type' },
    { value: 'teacher', label: 'Teacher' },
  ]);
  expect(removeEmptySubFilters({ type: [], orderby: [{ isDefault: true }] })).toEqual({
    orderby: [{ isDefault: true }],
  });
  // An empty PHP-style array, an error object and undefined all stand where a record or a list of
  // types is expected.
  for (const nothing of [
    subFiltersFromDetailFilters({}),
    subFiltersFromDetailFilters({ filters: [] }),
    profileTypesToSubFilters({ code: 'rest_no_route' }),
    groupTypesToSubFilters(undefined),
  ])
    expect(nothing).toEqual([]);
});

test('leaves out the group types that the site hides', () => {
  // The flags are spread in as given, because the site may send them as numbers or as strings.
  const type = (name: string, flags: object) => ({ name, labels: { name }, ...flags });
  const shown = groupTypesToSubFilters([
    type('clubs', { enable_filter: 1 }),
    type('teams', { enable_filter: '1', enable_remove: '0' }),
    type('removed', { enable_filter: '1', enable_remove: '1' }),
    type('hidden', { enable_filter: '0' }),
  ]);
  // The empty value is the option for all types. Teams stays because its '0' counts as off,
  // although a non-empty string is truthy.
  expect(shown.map(({ value }) => value)).toEqual(['', 'clubs', 'teams']);
});

test('asks the site for what is chosen', () => {
  // An empty value and an undefined option both mean that nothing is chosen, so two of the four
  // entries count.
  const active = { orderby: { value: 'title' }, type: { value: '' }, year: undefined, categories: { value: '4,7' } };
  expect(activeSubFiltersToRequestParams(active)).toEqual({ orderby: 'title', order: 'asc', categories: '4,7' });
  expect(getActiveSubFiltersCount(active)).toBe(2);
  expect(getActiveSubFiltersCount(undefined)).toBeUndefined();
  expect(findOrderingParams('my_progress')).toEqual({ orderby: 'my_progress', order: 'desc' });
  // The name 'constructor' is found on every plain object through its prototype, so a bare lookup
  // would accept it as an ordering.
  for (const choice of ['', undefined, 'alphabetical', 'constructor'])
    expect(findOrderingParams(choice)).toEqual({ orderby: 'date', order: 'desc' });
});
