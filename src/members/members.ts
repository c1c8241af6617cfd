/*
 * Keeps one list of members for each filter, beside the loading state of a follow, and makes the
 * transform with which those lists are persisted.
 */
import { ActionTypes } from '@/store/actionTypes';
import { createListTransform, createSimpleLoadingReducer, listsOf } from '@/store/lists';
import { combine } from '@/store/slice';

export const filters = ['all', 'personal', 'following', 'followers'] as const;

export const members = combine({
  ...listsOf(filters, 'MEMBERS_FETCH'),
  follow: createSimpleLoadingReducer(
    ActionTypes.MEMBERS_FOLLOW_LOADING,
    ActionTypes.MEMBER_FOLLOW_SUCCESS,
    ActionTypes.MEMBER_FOLLOW_FAIL,
  ),
});

export const persistorTransform = createListTransform(filters, true);
