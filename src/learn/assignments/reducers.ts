/*
 * Keeps the loaded assignments of one step and the state of an upload. A load goes from request to
 * loading and then to success or failure. A finished upload reaches both slices through the same
 * action: the upload turns to success, while its record, if there is one, joins the list of its
 * step. Comments on an assignment change nothing here but its count.
 */
import type { AssignmentRecord } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';
import type { ActionOf } from '@/store/action';
import type { LoadingState } from '@/store/lists';
import { combine, slice } from '@/store/slice';
import { personChanges, withResetStateOnActionsProvided } from '@/store/slices/reset';
import type { PickedFile } from './actions';

/** One list serves all steps: it is that of the step that asked last. */
interface AssignmentsList {
  lesson_topic_id: Id | null;
  /** Null until the first page has arrived. */
  data: AssignmentRecord[] | null;
  loadingState: LoadingState;
  error: string | null;
  isLastPage: boolean;
  lastLoadedPage: number;
}

const noList: AssignmentsList = {
  lesson_topic_id: null,
  data: null,
  loadingState: 'idle',
  error: null,
  isLastPage: false,
  lastLoadedPage: 0,
};

const countComments =
  (sign: 1 | -1) =>
  (state: AssignmentsList, action: ActionOf<'COURSE_COMMENT_SUCCESS' | 'COURSE_COMMENT_DELETE_SUCCESS'>) => {
    const { post, children } = action.comment;
    if (!action.isAssignmentComments || !post || !state.data) return state;
    // A comment takes its replies along. One with 3 children counts as 4, so deleting it turns '6'
    // into '2'; the count is stored as text, hence the way through a number and back.
    const change = sign * (1 + (children?.length ?? 0));
    const counted = (one: AssignmentRecord) => ({
      ...one,
      comments_count: String(Number(one.comments_count ?? 0) + change),
    });
    return { ...state, data: state.data.map((one) => (isSameId(one.id, post) ? counted(one) : one)) };
  };

const assignmentsList = slice<AssignmentsList>(noList, {
  // Asking for another step drops the old list at once, so its files can't pass for those of the
  // new step. Asking for the same step keeps them: a refresh sets just the paging back, and the
  // old files stay until the new page replaces them.
  ASSIGNMENT_REQUEST: (state, { lesson_topic_id, refresh }) =>
    isSameId(lesson_topic_id, state.lesson_topic_id)
      ? { ...state, error: null, ...(refresh && { isLastPage: false, lastLoadedPage: 0 }) }
      : { ...noList, lesson_topic_id },
  ASSIGNMENT_REQUEST_LOADING: (state, { refresh }) => ({
    ...state,
    loadingState: refresh ? 'refreshing' : 'loading',
    error: null,
  }),
  // A further page goes to the end of the list: 10 files and 10 more make 20. A refresh leaves
  // just the new ones.
  ASSIGNMENT_REQUEST_SUCCESS: (state, { data, refresh, isLastPage, lastLoadedPage }) => ({
    ...state,
    data: refresh ? data : [...(state.data ?? []), ...data],
    loadingState: 'idle',
    isLastPage,
    lastLoadedPage,
  }),
  ASSIGNMENT_REQUEST_FAILURE: (state, { error }) => ({ ...state, loadingState: 'idle', error }),

  // The new file goes to the top. An entry with its id is taken out first, so a file that a load
  // has already brought isn't listed twice.
  ASSIGNMENT_UPLOAD_SUCCESS: (state, { data, lesson_topic_id }) =>
    data && isSameId(lesson_topic_id, state.lesson_topic_id)
      ? { ...state, data: [data, ...(state.data ?? []).filter(({ id }) => id !== data.id)] }
      : state,
  // A list that hasn't loaded stays null here, as an empty one would pass for loaded.
  ASSIGNMENT_DELETE_SUCCESS: (state, { assignment }) => ({
    ...state,
    data: state.data && state.data.filter(({ id }) => id !== assignment.previous?.id),
  }),
  COURSE_COMMENT_SUCCESS: countComments(1),
  COURSE_COMMENT_DELETE_SUCCESS: countComments(-1),
});

interface Upload {
  success: boolean;
  /**
   * Null in the initial state, true while an upload runs, and false once it has succeeded, failed
   * or been cancelled.
   */
  loading: boolean | null;
  error: string | null;
  /** In percent. */
  progress: number;
  assignment?: PickedFile;
}

const uploadState = slice<Upload>(
  { success: false, loading: null, error: null, progress: 0 },
  {
    // Built without the old state, so that nothing of a former upload, such as its error, shows
    // with this one.
    ASSIGNMENT_UPLOADING: (_, { assignment }) => ({
      success: false,
      error: null,
      loading: true,
      progress: 0,
      assignment,
    }),
    ASSIGNMENT_UPLOADING_PROGRESS: (state, { progress }) => ({ ...state, progress }),
    ASSIGNMENT_UPLOAD_SUCCESS: (state) => ({ ...state, loading: false, success: true }),
    ASSIGNMENT_UPLOAD_FAILURE: (state, { errorCode }) => ({ ...state, loading: false, error: errorCode }),
    ASSIGNMENT_UPLOAD_CANCEL: (state) => ({ ...state, success: false, error: null, loading: false }),
  },
);

export const assignments = combine({
  assignmentsList,
  uploadState: withResetStateOnActionsProvided(personChanges, uploadState),
});
