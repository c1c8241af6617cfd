import type { Action } from '@/store/action';
import { getPlatformSettings } from '@/store/config';
import type { RootState } from '@/store/state';
import { messagesRequested, threadRequested } from './actions';

/** What loads the open conversation anew, or else the list of them. With live messaging the site sends changes itself. */
export const conversationRefresh = (state: RootState): Action[] => {
  if (getPlatformSettings(state).pusher_features?.['live-messaging']) return [];
  const { currentId } = state.thread;
  return [
    currentId === null ? messagesRequested(state.messages.currentFilter, undefined, true) : threadRequested(currentId),
  ];
};
