/*
 * Whenever a page of notifications has loaded, this epic requests the members its rows name and
 * announces the answer under the same filter as the page.
 */
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { notificationActions as actions } from './actions';

/** For custom code to register; the app itself doesn't need the members. */
export const loadNotificationUsers = createRequestEpic({
  ofType: ActionTypes.NOTIFICATIONS_LOADING_SUCCESS,
  // A row without a user_id adds nothing, and repeats stay: the ids 5, null, 5 give include [5,
  // 5].
  requestPromiseBuilder: ({ notifications }, _state, api) =>
    api.fetchMembers({ include: notifications.flatMap(({ user_id }) => user_id ?? []), per_page: 100 }),
  successActionBuilder: ({ filter }, members) => actions.notificationUsersSuccess(filter, members),
  errorActionBuilder: (error) => errorToAction(error, actions.notificationUsersFailure),
});
