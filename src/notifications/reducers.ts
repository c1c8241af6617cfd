import { createByIdCache } from '@/store/persistence';
import type { NotificationRecord } from '@/api/records';
import { sessionReducers } from '@/store/slices/reset';
import { emptySlice, type StateOf } from '@/store/slice';
import { firebase, persistorTransform } from './firebase';

export const notificationReducers = {
  firebase,
  ...sessionReducers({
    notifications: emptySlice<{ notificationsErrorMessageCode: string; notificationChangeErrorMessageCode: string }>(),
    notificationsCache: createByIdCache<NotificationRecord>(),
    notificationSubscriptions: emptySlice<{ updateError: string }>(),
  }),
};

declare module '@/store/state' {
  interface RootState extends StateOf<typeof notificationReducers> {}
}

export const notificationTransforms = { firebase: persistorTransform };
