/*
 * Builds the lists of bookmarks and the states of saving and deleting; `bookmarkTypes` names the
 * lists for reducer and persistence alike.
 */
import { createListTransform, listsOf, requestOf } from '@/store/lists';
import { combine } from '@/store/slice';

export const bookmarkTypes = ['post'] as const;

export const bookmarks = combine({
  ...listsOf(bookmarkTypes, 'BOOKMARKED_ITEMS'),
  createState: requestOf('BOOKMARK_NEW'),
  deleteState: requestOf('BOOKMARK_DELETE'),
});

export const persistorTransform = createListTransform(bookmarkTypes);
