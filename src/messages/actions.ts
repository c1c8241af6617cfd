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

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof messagesRequested | typeof threadRequested> {}
}
