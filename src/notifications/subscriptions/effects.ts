import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { subscriptionActions as actions } from './actions';

/** Only a group's subscription is confirmed by a toast. */
const toastFor = (filter: string, code: string) => (filter === 'group' ? code : undefined);

const addNewNotificationSubscription = createRequestEpic({
  ofType: ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_ADD_REQUESTED,
  loadingActionBuilder: ({ id, title, filter }) => actions.newNotificationSubscriptionAddLoading(id, title, filter),
  requestPromiseBuilder: ({ id, filter }, { user }, api) =>
    api.setNewSubscription({ type: filter, item_id: id, user_id: user.userObject?.id }),
  successActionBuilder: ({ filter }, subscription) =>
    actions.newNotificationSubscriptionAddSuccess(
      filter,
      subscription ?? {},
      0,
      toastFor(filter, 'groupSubscribeSuccess'),
    ),
  errorActionBuilder: (error, _state, { filter }) =>
    errorToAction(error, (text) =>
      actions.newNotificationSubscriptionAddFailure(text, filter, toastFor(filter, 'groupSubscribeFailed')),
    ),
});

const removeNotificationSubscription = createRequestEpic({
  ofType: ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_REQUESTED,
  trigger: ({ id, title, filter }) => Boolean(id && title && filter),
  loadingActionBuilder: ({ id, filter }) => actions.notificationSubscriptionRemoveRequestLoading(id, filter),
  requestPromiseBuilder: ({ id }, _state, api) => api.removeNotificationSubscription(id),
  successActionBuilder: ({ id, filter }, { previous }) =>
    actions.notificationSubscriptionRemoveRequestSuccess(id, filter, previous?.title, previous?.item_id, 0),
  errorActionBuilder: (error, _state, { filter, title }) =>
    errorToAction(error, (text) => actions.notificationSubscriptionRemoveRequestFailed(text, filter, title)),
});

export const subscriptionEpics = { addNewNotificationSubscription, removeNotificationSubscription };
