/*
 * Builds the reducer state for one group list per filter, fetched under GROUPS_FETCH, and its
 * persist transform.
 */
import { createListTransform, listsOf } from '@/store/lists';
import { combine } from '@/store/slice';

export const filters = ['all', 'personal'] as const;

export const socialGroups = combine(listsOf(filters, 'GROUPS_FETCH'));

export const persistorTransform = createListTransform(filters, true);
