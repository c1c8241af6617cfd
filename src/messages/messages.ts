/*
 * Holds the message lists for the two filters, the unread badges by site and the current filter,
 * which starts at 'all'.
 */
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createListTransform, listsOf, updatedMessageBadgeNumbers, type BadgeNumbers } from '@/store/lists';
import { combine, slice } from '@/store/slice';

export const filters = ['all', 'archive'] as const;

/** Unread messages, by site. */
const badgeNumbers = slice<BadgeNumbers>(
  {},
  {
    // Replaces the site's whole entry and leaves other sites alone: a count of 3 for site 'a'
    // gives a: { value: 3 }, whatever stood there before.
    [ActionTypes.MESSAGES_COUNT_CHANGE]: (badges, { siteId, count }) => ({ ...badges, [siteId]: { value: count } }),
    [ActionTypes.ON_RECEIVE_NOTIFICATION]: (badges, { notification }) =>
      updatedMessageBadgeNumbers(badges, notification, 1),
  },
);

export const messages = combine({
  ...listsOf(filters, 'MESSAGES_FETCH'),
  badgeNumbers,
  currentFilter: slice<string>('all', {}),
});

export const persistorTransform = createListTransform(filters);

export const messagesCountChange = (count: number, apiUrl: string, siteId: string) =>
  makeAction(ActionTypes.MESSAGES_COUNT_CHANGE, { count, siteId, apiUrl });

/**
 * Declaration merging: the fields of messagesCountChange join the shared action type.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof messagesCountChange> {}
}
