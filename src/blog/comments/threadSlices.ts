import { List, type Map } from 'immutable';
import type { BlogComment } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';
import { onReport, requestOf, type LoadingState } from '@/store/lists';
import { createByIdCache } from '@/store/records/byIdCache';
import type { StoredComment } from '@/store/records/schemas';
import { combine, on, slice } from '@/store/slice';
import { subjectOf, type ThreadOwner } from './actions';

/** The thread that is open. */
export interface ThreadPaging {
  post: Id | null;
  /** Of the comments that answer no other. */
  ids: List<Id>;
  /** Those that were posted here since the last page was asked for, which may lack them. */
  postedIds: List<Id>;
  /** How many of them were deleted since the last page came. The later ones have moved up by as many. */
  removedCount: number;
  lastLoadedPage: number;
  isLastPage: boolean;
  loadingState: LoadingState;
  errorMessage: string | null;
}

const noThread: ThreadPaging = {
  post: null,
  ids: List(),
  postedIds: List(),
  removedCount: 0,
  lastLoadedPage: 0,
  isLastPage: false,
  loadingState: 'idle',
  errorMessage: null,
};

const without = (ids: List<Id>, others: Id[]) => ids.filter((id) => !others.includes(id));

/** A comment that was posted here comes again with a later page, and then takes its place in that. */
const followedBy = (ids: List<Id>, later: Id[]) => without(ids, later).concat(later);

export const threadPagingOf = (owner: ThreadOwner) =>
  slice(noThread, {
    ...on([`${owner}_SINGLE_COMMENTS_REQUEST`], (state: ThreadPaging, action) => {
      const post = subjectOf(action) ?? null;
      return String(state.post) === String(post) ? state : { ...noThread, post };
    }),
    ...on([`${owner}_SINGLE_COMMENTS_LOADING`], (state: ThreadPaging, { refresh }) => ({
      ...state,
      postedIds: List(),
      loadingState: refresh ? 'refreshing' : 'loading',
      errorMessage: null,
    })),
    ...on([`${owner}_SINGLE_COMMENTS_SUCCESS`], (state: ThreadPaging, action) => ({
      ...state,
      ids: action.refresh
        ? List(action.response.result).concat(without(state.postedIds, action.response.result))
        : followedBy(state.ids, action.response.result),
      removedCount: 0,
      lastLoadedPage: action.lastLoadedPage,
      isLastPage: action.isLastPage,
      loadingState: 'idle',
    })),
    ...on([`${owner}_SINGLE_COMMENTS_FAILURE`], (state: ThreadPaging, { error }) => ({
      ...state,
      errorMessage: error,
      loadingState: 'idle',
    })),
    ...on([`${owner}_COMMENT_SUCCESS`], (state: ThreadPaging, { comment: { id, parent, post } }) =>
      // The answer may come when another thread is open.
      parent || (post && !isSameId(post, state.post))
        ? state
        : { ...state, ids: followedBy(state.ids, [id]), postedIds: state.postedIds.push(id) },
    ),
    ...on([`${owner}_COMMENT_DELETE_SUCCESS`], (state: ThreadPaging, { comment }) => {
      const ids = state.ids.filter((id) => id !== comment.id);
      const postedIds = without(state.postedIds, [comment.id]);
      return { ...state, ids, postedIds, removedCount: state.removedCount + state.ids.size - ids.size };
    }),
  });

export type CommentsById = Map<string, StoredComment>;

/** Takes the comment out of its parent's replies, and puts `added` at their end. */
function changeReplies(byId: CommentsById, { id, parent }: BlogComment, added: Id[]) {
  const answered = byId.get(String(parent));
  const others = answered?.children?.filter((child) => child !== id) ?? [];
  return answered ? byId.set(String(parent), { ...answered, children: [...others, ...added] }) : byId;
}

export const commentsCacheOf = (owner: ThreadOwner) =>
  createByIdCache<StoredComment>(`${owner.toLowerCase()}SingleCommentsCache`, ['children'], (answered) => ({
    ...onReport<StoredComment>('comment', 'comment'),
    ...answered([`${owner}_SINGLE_COMMENTS_SUCCESS`], ({ response: { entities } }) => ({
      ...entities.blogComments,
      ...entities.children,
    })),
    ...on([`${owner}_COMMENT_SUCCESS`], (byId: CommentsById, { comment }) =>
      changeReplies(byId, comment, [comment.id]).set(String(comment.id), { ...comment, children: [] }),
    ),
    ...on([`${owner}_COMMENT_DELETE_SUCCESS`], (byId: CommentsById, { comment }) =>
      changeReplies(byId, comment, []).delete(String(comment.id)),
    ),
  }));

interface Deletion {
  success: boolean;
  /** The comment that is being deleted. */
  loading: number | null;
  error: string | null;
}

export const commentRequestsOf = (owner: ThreadOwner) =>
  combine({
    commentState: requestOf(`${owner}_COMMENT`),
    deleteState: slice<Deletion>(
      { success: false, loading: null, error: null },
      {
        ...on([`${owner}_COMMENT_DELETE_LOADING`], (_: Deletion, { id }) => ({
          success: false,
          loading: id,
          error: null,
        })),
        ...on([`${owner}_COMMENT_DELETE_SUCCESS`], (state: Deletion) => ({ ...state, success: true, loading: null })),
        ...on([`${owner}_COMMENT_DELETE_FAILURE`], (state: Deletion, { error }) => ({
          ...state,
          loading: null,
          error,
        })),
      },
    ),
  });

export type CommentRequests = ReturnType<ReturnType<typeof commentRequestsOf>>;
