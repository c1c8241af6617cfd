/*
 * Turns the ids of the open thread and the comment cache into the nested comments that a screen
 * can show, worked out again when either of the two changes.
 */
import { createSelector } from 'reselect';
import type { BlogComment } from '@/api/records';
import type { Id } from '@/lib/id';
import type { RootState } from '@/store/state';
import type { CommentsById, ThreadPaging } from './threadSlices';

/**
 * The cache holds replies as ids. Each level swaps them for copies of the records, in the order of
 * the ids.
 */
const treeOf = (ids: Iterable<Id>, byId: CommentsById): BlogComment[] =>
  [...ids].flatMap((id) => {
    // An id that the cache lacks is left out, and its replies with it.
    const comment = byId.get(String(id));
    return comment ? [{ ...comment, children: treeOf(comment.children ?? [], byId) }] : [];
  });

/** Makes the selector of the open thread's comments, each with its replies. */
export const createThreadSelector = (
  getPaging: (state: RootState) => ThreadPaging,
  getCache: (state: RootState) => CommentsById,
) => createSelector([(state: RootState) => getPaging(state).ids, getCache], treeOf);

export const getBlogThread = ({ blogSingleComments }: RootState) => blogSingleComments.thread;

export const getBlogSingleComments = createThreadSelector(
  getBlogThread,
  ({ blogSingleCommentsCache }) => blogSingleCommentsCache.byId,
);
