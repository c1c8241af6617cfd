import type { MessageThread } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

export const messagesRequested = (
  filter: string,
  _subFilters?: object,
  refresh?: boolean,
  searchTerm?: string,
  localSearchEnabled?: boolean,
) => makeAction(ActionTypes.MESSAGES_FETCH_REQUESTED, { filter, refresh, searchTerm, localSearchEnabled });

/** Asks for a conversation by its own id, or for the one with a member. */
export const threadRequested = (id: Id, by: 'threadId' | 'recipientId' = 'threadId', refresh = true) =>
  makeAction(ActionTypes.THREAD_REQUESTED, { id, by, refresh });

/** Makes a conversation the current one; without an id, none is. */
export const messagesSetThread = (id: Id | null, isUnread: boolean, groupId?: Id) =>
  makeAction(ActionTypes.MESSAGE_SET_THREAD, { id, isUnread, groupId });

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<
    typeof messagesRequested | typeof threadRequested | typeof messagesSetThread
  > {
    // The groups' cache already reads this. Whoever writes the creator replaces the row.
    MESSAGES_FETCH_SUCCESS: { response: { entities: { messages: Record<string, MessageThread> } } };
  }
}
