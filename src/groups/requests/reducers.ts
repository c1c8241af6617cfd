/*
 * Keeps the lists of membership requests by group, and beside them the loading flags and errors of
 * asking and answering. The list actions all go through change, which makes the entry of a group
 * on first use. Answering shortens a list without loading it again and counts the answer; the
 * loading epic reads that count to choose the next page, and the next successful page sets it back
 * to 0.
 */
import { Map } from 'immutable';
import { isSameId, type Id } from '@/lib/id';
import { ActionTypes } from '@/store/actionTypes';
import { updateListStateFailure, updateListStateLoading, updateListStateSuccess } from '@/store/lists';
import { combine, on, slice } from '@/store/slice';
import { noGroupRequests, type GroupRequestList } from './selectors';

/**
 * Keyed by the id as a string, so 13 and '13' find the same list.
 */
type Lists = Map<string, GroupRequestList>;

/**
 * The update returns only the fields it changes; the others stay. A group without an entry starts
 * from noGroupRequests.
 */
const change = (lists: Lists, groupId: Id, update: (list: GroupRequestList) => Partial<GroupRequestList>) =>
  lists.update(String(groupId), noGroupRequests, (list) => ({ ...list, ...update(list) }));

/**
 * Counts the answer even where the request isn't among the loaded ones, since the site's list has
 * become shorter all the same.
 */
const withoutRequest = (lists: Lists, { groupId, groupRequestId }: { groupId: Id; groupRequestId: Id }) =>
  change(lists, groupId, ({ data, answeredCount }) => ({
    data: data.filter(({ id }) => !isSameId(id, groupRequestId)),
    answeredCount: answeredCount + 1,
  }));

/** The request was withdrawn, or another organizer has answered it. */
const GONE = 'bp_rest_group_membership_requests_invalid_id';

const listState = slice<Lists>(Map(), {
  [ActionTypes.GROUP_REQUESTS_FETCH_LOADING]: (lists, action) =>
    change(lists, action.groupId, updateListStateLoading(action)),
  // answeredCount comes after the spread to win over the old count. Two answers make it 2, and the
  // page that was chosen with that 2 sets it to 0; otherwise they would be counted again for the
  // following page.
  [ActionTypes.GROUP_REQUESTS_FETCH_SUCCESS]: (lists, action) =>
    change(lists, action.groupId, (list) => ({ ...updateListStateSuccess(action)(list), answeredCount: 0 })),
  [ActionTypes.GROUP_REQUESTS_FETCH_FAILURE]: (lists, action) =>
    change(lists, action.groupId, updateListStateFailure(action)),
  // Adds the new request at the end, also to a list that was not loaded yet.
  [ActionTypes.GROUP_REQUEST_CREATE_SUCCESS]: (lists, { groupId, groupRequest }) =>
    change(lists, groupId, ({ data }) => ({ data: data.push(groupRequest) })),
  [ActionTypes.GROUP_REQUEST_MODIFY_SUCCESS]: withoutRequest,
  // A request that is gone leaves the list as if it had been answered here. After any other
  // failure the same map is returned and the row stays, to be tried again.
  [ActionTypes.GROUP_REQUEST_MODIFY_FAILURE]: (lists, action) =>
    action.errorCode === GONE ? withoutRequest(lists, action) : lists,
});

export const groupRequests = combine({
  listState,
  createLoading: slice<boolean>(false, {
    // One flag for all groups, unlike the spinners of the rows below.
    [ActionTypes.GROUP_REQUEST_CREATE_LOADING]: () => true,
    ...on([ActionTypes.GROUP_REQUEST_CREATE_SUCCESS, ActionTypes.GROUP_REQUEST_CREATE_FAILURE], () => false),
  }),
  createError: slice<string | null>(null, {
    // A new try clears the error of the last one.
    [ActionTypes.GROUP_REQUEST_CREATE_LOADING]: () => null,
    [ActionTypes.GROUP_REQUEST_CREATE_FAILURE]: (_, { error }) => error,
  }),
  /** By request id, so that each row has a spinner of its own. */
  modifyLoading: slice(Map<string, boolean>(), {
    // The entry is deleted at the end rather than set to false, because isRequestChanging only
    // asks whether the key exists.
    [ActionTypes.GROUP_REQUEST_MODIFY_LOADING]: (ids, { groupRequestId }) => ids.set(String(groupRequestId), true),
    ...on(
      [ActionTypes.GROUP_REQUEST_MODIFY_SUCCESS, ActionTypes.GROUP_REQUEST_MODIFY_FAILURE],
      (ids: Map<string, boolean>, { groupRequestId }) => ids.delete(String(groupRequestId)),
    ),
  }),
  modifyError: slice<string | null>(null, {
    [ActionTypes.GROUP_REQUEST_MODIFY_LOADING]: () => null,
    // A missing or empty message becomes 'default', so that null keeps meaning that nothing
    // failed.
    [ActionTypes.GROUP_REQUEST_MODIFY_FAILURE]: (_, { message }) => message || 'default',
  }),
});
