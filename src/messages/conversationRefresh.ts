import type { Action } from '@/store/action';
import type { RootState } from '@/store/state';
import { messagesRequested, threadRequested } from './actions';
import { isSentLive } from './realtime/manager';

/** What loads the open conversation anew, or else the list of them. With live messaging the site sends changes itself. */
export const conversationRefresh = (state: RootState): Action[] => {
  if (isSentLive(state)) return [];
  const { currentId } = state.thread;
  return [
    currentId === null ? messagesRequested(state.messages.currentFilter, undefined, true) : threadRequested(currentId),
  ];
};
