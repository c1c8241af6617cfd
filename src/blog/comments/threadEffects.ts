/*
 * Builds the effects that load, post and delete comments for one thread owner, on posts and on
 * course assignments. Each answers its own request action with an API call, and then with a
 * success or failure action that the slices in `threadSlices` take in. `load` chooses its page
 * from the paging in the state, and `remove` looks up the comment in the tree there.
 */
import type { BlogComment } from '@/api/records';
import type { ActionOf } from '@/store/action';
import { createRequestEpic, untilLogout, untilRepeated } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { pageAfterRemovals } from '@/store/lists';
import type { RootState } from '@/store/state';
import { commentActionsOf, subjectOf, type CoursePlace, type ThreadOwner } from './actions';
import type { ThreadPaging } from './threadSlices';

const PER_PAGE = 10;

/**
 * The flag alone isn't enough: without both ids this gives `undefined`, and the callers use the
 * ordinary comment calls.
 */
const assignmentOf = ({ isAssignmentComments, lesson_topic_id, assignment_id }: CoursePlace) =>
  isAssignmentComments && lesson_topic_id && assignment_id ? { lesson_topic_id, assignment_id } : undefined;

type PageRequest = ActionOf<`${ThreadOwner}_SINGLE_COMMENTS_REQUEST`>;

/**
 * Searches depth first, since a reply may sit at any level. Ids are compared strictly, so a string
 * doesn't match a number.
 */
const findComment = (comments: readonly BlogComment[], id: number): BlogComment | undefined => {
  for (const comment of comments) {
    const found = comment.id === id ? comment : findComment(comment.children ?? [], id);
    if (found) return found;
  }
  return undefined;
};

/** The three handlers of a thread: loading a page, posting and deleting. */
export function threadEffectsOf(
  owner: ThreadOwner,
  getPaging: (state: RootState) => ThreadPaging,
  getComments: (state: RootState) => BlogComment[],
) {
  const actions = commentActionsOf(owner);
  const request = `${owner}_SINGLE_COMMENTS_REQUEST` as const;
  const pageOf = ({ refresh }: PageRequest, state: RootState) => {
    // Deletions pull later comments forward. With page 1 loaded and 2 of its comments deleted, the
    // former 11th and 12th now belong to page 1, and simply asking for page 2 would skip them.
    const { lastLoadedPage, removedCount } = getPaging(state);
    return refresh ? 1 : pageAfterRemovals(lastLoadedPage, removedCount, PER_PAGE);
  };

  const load = createRequestEpic({
    ofType: request,
    // A request for a further page is dropped while one is under way, but a refresh goes through.
    // `threadPagingOf` resets the paging to idle when the post changes, so a new thread needn't
    // wait for the old one.
    trigger: ({ refresh }, state) => refresh || getPaging(state).loadingState === 'idle',
    loadingActionBuilder: ({ refresh }) => actions.loading(refresh),
    requestPromiseBuilder: (action, state, api) => {
      const query = { per_page: PER_PAGE, page: pageOf(action, state), order: 'asc', show_child: 1, _embed: true };
      const assignment = assignmentOf(action);
      return assignment
        ? api.getAssignmentSingleComments({ ...assignment, ...query })
        : api.getSingleComments({ post: subjectOf(action), ...query });
    },
    // The page is worked out from the state at the time of asking, as a comment deleted in the
    // meantime could change the result. A page of 7 ends the thread, whereas one of exactly 10
    // leaves it open for another request.
    successActionBuilder: (action, { data }, _state, asked) =>
      actions.loaded(data, pageOf(action, asked), data.length < PER_PAGE, action.refresh),
    errorActionBuilder: (error) => errorToAction(error, actions.loadFailed),
    // A refresh or a request for another subject replaces the running one, but a plain repeat
    // doesn't. Both ids are made strings, so 5 and `'5'` count as the same thread.
    afterModifications: (output$, action$, _store, asked) =>
      untilRepeated(
        output$,
        action$,
        request,
        (later) => later.refresh || String(subjectOf(later)) !== String(subjectOf(asked)),
      ),
  });

  const post = createRequestEpic({
    ofType: `${owner}_COMMENT`,
    loadingActionBuilder: ({ params }) => actions.posting(params),
    requestPromiseBuilder: ({ params }, _state, api) => {
      const { isAssignmentComments: _, ...body } = params;
      const assignment = assignmentOf(params);
      return assignment ? api.createAssignmentComment({ ...body, ...assignment }) : api.createComment(body);
    },
    successActionBuilder: ({ params }, comment) => actions.posted(comment, params.isAssignmentComments),
    errorActionBuilder: (error) => errorToAction(error, actions.postFailed),
    afterModifications: untilLogout,
  });

  const remove = createRequestEpic({
    ofType: `${owner}_COMMENT_DELETE`,
    loadingActionBuilder: ({ params }) => actions.removing(params.comment_id),
    requestPromiseBuilder: ({ params }, _state, api) => {
      const { comment_id } = params;
      const assignment = assignmentOf(params);
      return assignment ? api.deleteAssignmenComment({ ...assignment, comment_id }) : api.deleteComment(comment_id);
    },
    // Later spreads win: first the bare `id`, then the known comment, then the fields of the
    // answer. `changeReplies` needs the `parent` from here to take the comment out of its parent's
    // replies.
    successActionBuilder: ({ params }, answer, _state, asked) => {
      const { comment_id: id, isAssignmentComments } = params;
      // The site may answer without the comment. What the app knows of it tells which post and replies it belongs to.
      return actions.removed({ id, ...findComment(getComments(asked), id), ...answer }, isAssignmentComments);
    },
    errorActionBuilder: (error) => errorToAction(error, actions.removeFailed),
    afterModifications: untilLogout,
  });

  return { load, post, remove };
}
