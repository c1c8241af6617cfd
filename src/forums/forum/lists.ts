/*
 * Sets up the state of the forum lists, one per filter that custom code leaves in place, beside
 * the state of the two subscription requests.
 */
import { getExternalCodeSetup } from '@/hooks';
import { createListTransform, listsOf, requestOf } from '@/store/lists';
import { combine } from '@/store/slice';

export const forumFilters = getExternalCodeSetup().forumsHooksApi.forumsFiltersFilter(['all']);

export const forums = combine({
  ...listsOf(forumFilters, 'FORUMS'),
  subscribe: requestOf('FORUM_SUBSCRIBE'),
  unsubscribe: requestOf('FORUM_UNSUBSCRIBE'),
});

export const persistorTransform = createListTransform(forumFilters);
