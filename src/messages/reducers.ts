import type { Id } from '@/lib/id';
import { requestOf } from '@/store/lists';
import { createByIdCache, createByIdTransform } from '@/store/persistence';
import type { MessageThread } from '@/api/records';
import { reducersWithResetStateOnLogout, sessionReducers } from '@/store/slices/reset';
import { combine, emptySlice, emptySlices, slice, type StateOf } from '@/store/slice';
import { messages, persistorTransform } from './messages';
import { pusherSettings } from './realtimeOptions';

export const messageReducers = {
  ...sessionReducers({ messages, messagesCache: createByIdCache<MessageThread>() }),
  ...reducersWithResetStateOnLogout({
    pusherSettings,
    thread: combine({
      currentId: slice<Id | null>(null, {}),
      actionThread: requestOf('ACTION_THREAD'),
      deleteThread: requestOf('DELETE_THREAD'),
    }),
    userPresence: emptySlice<{ onlineUsers: Record<string, string> }>(),
    ...emptySlices('groupMessages', 'liveMessages'),
  }),
};

declare module '@/store/state' {
  interface RootState extends StateOf<typeof messageReducers> {}
}

export const messageTransforms = { messages: persistorTransform, messagesCache: createByIdTransform() };
