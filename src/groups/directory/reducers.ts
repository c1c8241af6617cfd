import { isSameId, type Id } from '@/lib/id';
import { isOfType } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createListTransform, directoryDetails, listsOf, requestOf } from '@/store/lists';
import { combine, on, slice } from '@/store/slice';
import { filters } from './actions';

const details = directoryDetails('GROUPS_DETAILS');

const joinLoading = slice<boolean>(false, {
  [ActionTypes.SOCIAL_GROUP_JOIN_LOADING]: () => true,
  ...on([ActionTypes.SOCIAL_GROUP_JOIN_SUCCESS, ActionTypes.SOCIAL_GROUP_JOIN_FAILURE], () => false),
});

/** The group that could not be joined or left, so that its button stops waiting, and why. */
const joinFailure = slice<{ groupId?: Id; error?: string }>(
  {},
  {
    [ActionTypes.SOCIAL_GROUP_JOIN_LOADING]: () => ({}),
    [ActionTypes.SOCIAL_GROUP_JOIN_FAILURE]: (_, { groupId, error }) => ({ groupId, error }),
  },
);

interface SubscriptionChange {
  title: string;
  /** The id that is being changed: the group's when subscribing, the subscription's when unsubscribing. */
  loading?: Id;
  errorCode?: string;
  successCode?: string;
}

const unchanged: SubscriptionChange = { title: '' };

/** Members also subscribe to forums and discussions, with the same actions. */
const ofGroups =
  <Made extends { filter: string }>(next: (state: SubscriptionChange, action: Made) => SubscriptionChange) =>
  (state: SubscriptionChange, action: Made) =>
    action.filter === 'group' ? next(state, action) : state;

const subscribe = slice(unchanged, {
  [ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_ADD_LOADING]: ofGroups((_, { id, title }) => ({ loading: id, title })),
  [ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_ADD_SUCCESS]: ofGroups(({ title }, { successCode }) => ({
    title,
    successCode,
  })),
  [ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_ADD_FAILURE]: ofGroups(({ title }, { errorCode }) => ({
    title,
    errorCode,
  })),
  [ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_REQUESTED]: ofGroups(() => unchanged),
});

const unsubscribe = slice(unchanged, {
  [ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_REQUESTED]: ofGroups((_, { id, title }) => ({
    loading: id,
    title,
  })),
  [ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_SUCCESS]: ofGroups(({ title }) => ({ title })),
  [ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_FAILURE]: ofGroups(({ title }, { error }) => ({
    title,
    errorCode: error,
  })),
});

export const socialGroups = combine({
  ...listsOf(filters, 'GROUPS_FETCH', {
    changeIds: () => ({
      [ActionTypes.GROUP_DELETE_SUCCESS]: (ids, { groupId }) =>
        ids.some((id) => isSameId(id, groupId)) ? ids.filter((id) => !isSameId(id, groupId)) : ids,
    }),
    overrides: {
      // A group that was left stays in "My Groups" until the next refresh, where it can be joined again.
      count: (filter) => (count, action) =>
        filter === 'personal' &&
        isOfType(action, ActionTypes.SOCIAL_GROUP_JOIN_SUCCESS) &&
        action.action === 'leave_group'
          ? Math.max(0, count - 1)
          : count,
    },
  }),
  details,
  types: requestOf('GROUP_TYPES'),
  joinLoading,
  joinFailure,
  subscribe,
  unsubscribe,
});

export const persistorTransform = createListTransform(filters, true);
