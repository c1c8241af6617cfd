/*
 * Builds the actions for membership requests: loading a group's list, asking to join, and
 * answering a request. Each of the three starts with a requested action, which the epics turn into
 * a loading action and then a success or a failure. The group's id travels through all of them,
 * because the reducer keeps one list for each group.
 */
import type { MemberRecord, MembershipRequest } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

/** Organizers accept and reject; whoever asked can cancel. */
export type RequestAnswer = 'accept' | 'reject' | 'cancel';

/**
 * The parameters are positional and their order differs between neighbours, with ids of one type
 * side by side. Swapped ids would still compile.
 */
export const requestActions = {
  // With refresh the first page is loaded anew; without it the next page is.
  fetchGroupRequests: (groupId: Id, refresh: boolean) =>
    makeAction(ActionTypes.GROUP_REQUESTS_FETCH_REQUESTED, { groupId, refresh }),
  fetchGroupRequestsLoading: (groupId: Id, refresh: boolean) =>
    makeAction(ActionTypes.GROUP_REQUESTS_FETCH_LOADING, { groupId, refresh }),
  // data holds only the requests to add, while isLastPage is judged by the site's whole answer.
  fetchGroupRequestSuccess: (
    data: MembershipRequest[],
    members: MemberRecord[],
    lastLoadedPage: number,
    isLastPage: boolean,
    groupId: Id,
    refresh: boolean,
  ) =>
    makeAction(ActionTypes.GROUP_REQUESTS_FETCH_SUCCESS, {
      data,
      members,
      lastLoadedPage,
      isLastPage,
      groupId,
      refresh,
    }),
  fetchGroupRequestsFailure: (error: string, groupId: Id) =>
    makeAction(ActionTypes.GROUP_REQUESTS_FETCH_FAILURE, { error, groupId }),

  groupRequestCreateRequest: (groupId: Id) => makeAction(ActionTypes.GROUP_REQUEST_CREATE_REQUESTED, { groupId }),
  groupRequestCreateLoading: (groupId: Id) => makeAction(ActionTypes.GROUP_REQUEST_CREATE_LOADING, { groupId }),
  groupRequestCreateSuccess: (groupRequest: MembershipRequest, groupId: Id) =>
    makeAction(ActionTypes.GROUP_REQUEST_CREATE_SUCCESS, { groupRequest, groupId }),
  groupRequestCreateFailure: (error: string, groupId: Id) =>
    makeAction(ActionTypes.GROUP_REQUEST_CREATE_FAILURE, { error, groupId }),

  // groupRequestId also keys the spinner of the row, so loading, success and failure must carry
  // the same one.
  groupRequestModifyRequest: (modifyAction: RequestAnswer, groupId: Id, groupRequestId: Id) =>
    makeAction(ActionTypes.GROUP_REQUEST_MODIFY_REQUESTED, { modifyAction, groupId, groupRequestId }),
  groupRequestModifyLoading: (modifyAction: RequestAnswer, groupId: Id, groupRequestId: Id) =>
    makeAction(ActionTypes.GROUP_REQUEST_MODIFY_LOADING, { modifyAction, groupId, groupRequestId }),
  // groupRequest is optional: the list drops the row by groupRequestId alone.
  groupRequestModifySuccess: (
    groupId: Id,
    groupRequestId: Id,
    modifyAction: RequestAnswer,
    groupRequest?: Partial<MembershipRequest> | null,
  ) => makeAction(ActionTypes.GROUP_REQUEST_MODIFY_SUCCESS, { groupId, groupRequestId, modifyAction, groupRequest }),
  // errorCode is separate from the message because the reducer compares it, to tell a request that
  // is gone from other failures.
  groupRequestModifyFailure: (
    errorCode: string | undefined,
    message: string | undefined,
    groupId: Id,
    groupRequestId: Id,
    modifyAction: RequestAnswer,
  ) =>
    makeAction(ActionTypes.GROUP_REQUEST_MODIFY_FAILURE, { errorCode, message, groupId, groupRequestId, modifyAction }),
};

/**
 * Types the fields of these actions for reducers and epics, which read them by action type.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof requestActions> {}
}
