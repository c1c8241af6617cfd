/*
 * Keeps the saved posts' ids, the posts being changed and the local search term. The ids follow
 * each successful save and removal directly, so the list is right without being loaded again. A
 * post enters `changing` when its request starts and leaves it on success or failure alike.
 */
import { Set } from 'immutable';
import { ActionTypes as Types } from '@/store/actionTypes';
import { createListTransform, listsOf, removeUpdater, requestOf } from '@/store/lists';
import { combine, on, slice } from '@/store/slice';

const bookmarkTypes = ['post'] as const;

export const bookmarks = combine({
  ...listsOf(bookmarkTypes, 'BOOKMARKED_ITEMS', {
    changeIds: () => ({
      // Removing the id before putting it in front keeps it unique: 1 saved into 3, 1 gives 1, 3.
      [Types.BOOKMARK_NEW_SUCCESS]: (ids, { id }) => removeUpdater(id)(ids).unshift(id),
      [Types.BOOKMARK_DELETE_SUCCESS]: (ids, { id }) => removeUpdater(id)(ids),
    }),
  }),
  createState: requestOf('BOOKMARK_NEW'),
  deleteState: requestOf('BOOKMARK_DELETE'),
  /** The posts that are being saved or removed. */
  changing: slice(Set<number>(), {
    ...on([Types.BOOKMARK_NEW_LOADING, Types.BOOKMARK_DELETE_LOADING], (ids: Set<number>, { id }) => ids.add(id)),
    ...on(
      [
        Types.BOOKMARK_NEW_SUCCESS,
        Types.BOOKMARK_NEW_FAILURE,
        Types.BOOKMARK_DELETE_SUCCESS,
        Types.BOOKMARK_DELETE_FAILURE,
      ],
      (ids: Set<number>, { id }) => ids.delete(id),
    ),
  }),
  searchTerm: slice('', { [Types.BOOKMARKS_LOCAL_SEARCH]: (_, { searchTerm }) => searchTerm }),
});

export const persistorTransform = createListTransform(bookmarkTypes);
