import { sessionReducers } from '@/store/slices/reset';
import { emptySlice, type StateOf } from '@/store/slice';
import { firebase, persistorTransform } from './firebase';
import { notifications, notificationsCache } from './list/reducers';

export const notificationReducers = {
  firebase,
  ...sessionReducers({
    notifications,
    notificationsCache,
    notificationSubscriptions: emptySlice<{ updateError: string }>(),
  }),
};

declare module '@/store/state' {
  interface RootState extends StateOf<typeof notificationReducers> {}
}

export const notificationTransforms = { firebase: persistorTransform };
