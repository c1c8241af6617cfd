/*
 * Builds one course list per filter, and a list transform over the same filters.
 */
import { createListTransform, listsOf } from '@/store/lists';
import { combine } from '@/store/slice';

export const courseFilters = ['all', 'my-courses'] as const;

export const courses = combine(listsOf(courseFilters, 'COURSES'));

export const persistorTransform = createListTransform(courseFilters, true);
