/*
 * Keeps a list of photos for each filter and makes the transform that persists them.
 */
import { createListTransform, listsOf } from '@/store/lists';
import { combine } from '@/store/slice';

export const filters = ['all', 'personal', 'groups'] as const;

export const globalPhotos = combine(listsOf(filters, 'GLOBAL_PHOTOS_FETCH'));

export const persistorTransform = createListTransform(filters, true);
