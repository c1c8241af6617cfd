import { createByIdTransform } from '@/store/persistence';
import type { StateOf } from '@/store/slice';
import { reducersWithResetStateOnLogout, sessionReducers } from '@/store/slices/reset';
import { groupMessages } from './group/reducers';
import { messages, messagesCache, persistorTransform } from './inbox/reducers';
import { userPresence } from './presence/reducers';
import { liveMessages } from './realtime/reducers';
import { pusherSettings } from './realtimeOptions';
import { thread } from './thread/reducers';

export const messageReducers = {
  ...sessionReducers({ messages, messagesCache }),
  ...reducersWithResetStateOnLogout({ pusherSettings, thread, userPresence, groupMessages, liveMessages }),
};

declare module '@/store/state' {
  interface RootState extends StateOf<typeof messageReducers> {}
}

export const messageTransforms = { messages: persistorTransform, messagesCache: createByIdTransform() };
