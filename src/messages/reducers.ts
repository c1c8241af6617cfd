/*
 * Joins the slices of messaging into one map for the store and sorts them by the actions that
 * reset them. The type of that map is merged into `RootState`, so a slice added here can be read
 * from the state without being declared again.
 */
import { createByIdTransform } from '@/store/persistence';
import type { StateOf } from '@/store/slice';
import {
  personChanges,
  reducersWithResetStateOnActionsProvided,
  reducersWithResetStateOnLogout,
  reducersWithResetStateWithSettings,
} from '@/store/slices/reset';
import { groupMessages } from './group/reducers';
import { messages, messagesCache, persistorTransform } from './inbox/reducers';
import { userPresence } from './presence/reducers';
import { liveMessages } from './realtime/reducers';
import { pusherSettings } from './realtimeOptions';
import { thread } from './thread/reducers';

/**
 * `messages` and `messagesCache` pass through two wrappers, `thread` and `liveMessages` only
 * through the outer one.
 */
export const messageReducers = {
  ...reducersWithResetStateOnActionsProvided(...personChanges)({
    ...reducersWithResetStateWithSettings({ messages, messagesCache }),
    thread,
    liveMessages,
  }),
  ...reducersWithResetStateOnLogout({ pusherSettings, userPresence, groupMessages }),
};

declare module '@/store/state' {
  interface RootState extends StateOf<typeof messageReducers> {}
}

export const messageTransforms = { messages: persistorTransform, messagesCache: createByIdTransform() };
