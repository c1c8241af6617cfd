/*
 * Keeps a list of posts per feed filter, filled by the `ACTIVITIES_FETCH` actions, and a transform
 * for persisting them.
 */
import { createListTransform, listsOf } from '@/store/lists';
import { combine } from '@/store/slice';

export const filters = ['all', 'friends', 'favorites', 'groups', 'mentions', 'following'] as const;

export const activities = combine(listsOf(filters, 'ACTIVITIES_FETCH'));

export const persistorTransform = createListTransform(filters, true);
