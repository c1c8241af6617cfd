/*
 * Gathers the notification slices and adds their state to `RootState`. The list and its cache are
 * also reset on `personChanges`, the push settings are not, and `firebase` goes in unwrapped.
 */
import { personChanges, reducersWithResetStateOnActionsProvided, sessionReducers } from '@/store/slices/reset';
import { type StateOf } from '@/store/slice';
import { notifications, notificationsCache } from './list/reducers';
import { firebase, persistorTransform } from './push/reducers';
import { notificationSubscriptions } from './pushSettings/reducers';

export const notificationReducers = {
  firebase,
  ...reducersWithResetStateOnActionsProvided(...personChanges)(sessionReducers({ notifications, notificationsCache })),
  ...sessionReducers({ notificationSubscriptions }),
};

declare module '@/store/state' {
  interface RootState extends StateOf<typeof notificationReducers> {}
}

/**
 * The key has to be the slice's name in `notificationReducers`.
 */
export const notificationTransforms = { firebase: persistorTransform };
