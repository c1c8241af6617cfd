/*
 * Defines the actions by which saved posts are listed, saved, removed, searched and sent to an
 * account. `bookmarkActions` holds the requests that buttons dispatch, and `bookmarkEvents` what
 * the effects and the search report back. The type declaration at the end must list each of these
 * groups, as it tells the store which fields their actions carry.
 */
import type { BlogPost } from '@/api/records';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { listFamily } from '@/store/families';
import { blogsSchema, normalized } from '@/store/records/schemas';

export const bookmarkedItemsList = listFamily('BOOKMARKED_ITEMS', normalized(blogsSchema));

/** What a row's buttons do. Custom rows get these too. */
export const bookmarkActions = {
  newBookmark: ({ id }: Pick<BlogPost, 'id'>) => makeAction(ActionTypes.BOOKMARK_NEW_REQUESTED, { id }),
  // A post without a mark gives the id 0, the same that a guest's mark gets. That does no harm for
  // guests, whose removal goes by the post's id alone.
  deleteBookmark: ({ id, tq_bookmark }: Pick<BlogPost, 'id' | 'tq_bookmark'>) =>
    makeAction(ActionTypes.BOOKMARK_DELETE_REQUESTED, { id, bookmark_id: tq_bookmark?.bookmark_id ?? 0 }),
};

/** `id` is always the post's. */
export const bookmarkEvents = {
  saving: (id: number) => makeAction(ActionTypes.BOOKMARK_NEW_LOADING, { id }),
  saved: (id: number, bookmark_id: number) => makeAction(ActionTypes.BOOKMARK_NEW_SUCCESS, { id, bookmark_id }),
  saveFailed: (id: number, error: string) => makeAction(ActionTypes.BOOKMARK_NEW_FAILURE, { id, error }),
  removing: (id: number) => makeAction(ActionTypes.BOOKMARK_DELETE_LOADING, { id }),
  removed: (id: number) => makeAction(ActionTypes.BOOKMARK_DELETE_SUCCESS, { id }),
  removeFailed: (id: number, error: string) => makeAction(ActionTypes.BOOKMARK_DELETE_FAILURE, { id, error }),

  searched: (searchTerm: string) => makeAction(ActionTypes.BOOKMARKS_LOCAL_SEARCH, { searchTerm }),

  // The order of the ids is the order in which they are sent.
  batchUpdate: (ids: number[]) => makeAction('BOOKMARKS_BATCH_UPDATE', { ids }),
  batchUpdated: () => makeAction(ActionTypes.BOOKMARKS_BATCH_UPDATE_SUCCESS),
  batchUpdateFailed: (error: string) => makeAction(ActionTypes.BOOKMARKS_BATCH_UPDATE_FAILURE, { error }),
};

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<
    typeof bookmarkedItemsList | typeof bookmarkActions | typeof bookmarkEvents
  > {}
}
