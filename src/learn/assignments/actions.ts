/*
 * Builds the store actions for three flows: loading a step's assignments, uploading a file and
 * deleting an assignment. Each flow opens with a request action, then reports loading and ends in
 * success or failure; an upload also reports progress and can be cancelled. The creators hold no
 * state and only shape payloads, which the effects and the reducers' state depend on.
 */
import type { AssignmentRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import type { PickedDocument } from '@/platform/documents';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

export type PickedFile = PickedDocument;

export const assignmentActions = {
  // With `refresh` the effect loads page 1; without it, the page after the last one loaded.
  assignmentRequested: (course_id: Id, lesson_topic_id: Id, refresh: boolean) =>
    makeAction(ActionTypes.ASSIGNMENT_REQUEST, { course_id, lesson_topic_id, refresh }),
  assignmentRequestLoading: (refresh: boolean) => makeAction(ActionTypes.ASSIGNMENT_REQUEST_LOADING, { refresh }),
  assignmentRequestSuccess: (
    data: AssignmentRecord[],
    course_id: Id,
    lesson_topic_id: Id,
    lastLoadedPage: number,
    isLastPage: boolean,
    refresh: boolean,
  ) =>
    makeAction(ActionTypes.ASSIGNMENT_REQUEST_SUCCESS, {
      data,
      course_id,
      lesson_topic_id,
      lastLoadedPage,
      isLastPage,
      refresh,
    }),
  assignmentRequestFail: (error: string) => makeAction(ActionTypes.ASSIGNMENT_REQUEST_FAILURE, { error }),

  // The callback travels inside the action. The upload list passes one that dispatches
  // `assignmentUploadProgress` with each percentage.
  assignmentUploadRequested: (
    assignment: PickedFile,
    lesson_topic_id: Id,
    uploadCallback?: (percent: number) => unknown,
  ) => makeAction(ActionTypes.ASSIGNMENT_UPLOAD_REQUESTED, { assignment, lesson_topic_id, uploadCallback }),
  assignmentUploadLoading: (assignment: PickedFile) => makeAction(ActionTypes.ASSIGNMENT_UPLOADING, { assignment }),
  assignmentUploadProgress: (progress: number) => makeAction(ActionTypes.ASSIGNMENT_UPLOADING_PROGRESS, { progress }),
  assignmentUploadSuccess: (origAssignment: PickedFile, data: AssignmentRecord | undefined, lesson_topic_id: Id) =>
    makeAction(ActionTypes.ASSIGNMENT_UPLOAD_SUCCESS, { origAssignment, data, lesson_topic_id }),
  // A caller that gives no code, or undefined, reports 'default'.
  assignmentUploadFailure: (origAssignment: PickedFile, errorCode = 'default') =>
    makeAction(ActionTypes.ASSIGNMENT_UPLOAD_FAILURE, { origAssignment, errorCode }),
  assignmentUploadCancel: () => makeAction(ActionTypes.ASSIGNMENT_UPLOAD_CANCEL),

  deleteAssignment: (id: number, lesson_topic_id: Id) =>
    makeAction(ActionTypes.ASSIGNMENT_DELETE, { id, lesson_topic_id }),
  deleteAssignmentLoading: (id: number) => makeAction(ActionTypes.ASSIGNMENT_DELETE_LOADING, { id }),
  // `previous` identifies the deleted record; the delete effect puts in at least its id.
  deleteAssignmentSuccess: (assignment: { previous?: AssignmentRecord }) =>
    makeAction(ActionTypes.ASSIGNMENT_DELETE_SUCCESS, { assignment }),
  deleteAssignmentFailure: (error: string) => makeAction(ActionTypes.ASSIGNMENT_DELETE_FAILURE, { error }),
};

declare module '@/store/action' {
  // Declaration merging adds the fields of these creators to the store's action type, so a changed
  // payload here changes the types there too.
  interface ActionFields extends FieldsOf<typeof assignmentActions> {}
}
