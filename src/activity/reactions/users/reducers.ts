/*
 * Keeps the loaded reactions and paging state of each list, under a key made of item and reaction.
 * Loading, success and failure go through one helper that changes just the named fields, so rows
 * stay visible while more are fetched or after an error.
 */
import { Map } from 'immutable';
import type { Id } from '@/lib/id';
import { ActionTypes } from '@/store/actionTypes';
import { slice } from '@/store/slice';
import { listKey, neverLoaded, type ReactionsListState } from './selectors';

type Lists = Map<string, ReactionsListState>;

/**
 * A list not seen before starts from neverLoaded, which is copied by the spread and so stays
 * unchanged itself.
 */
const change = (
  lists: Lists,
  { item_id, reaction_id }: { item_id: Id; reaction_id: number },
  fieldsOf: (list: ReactionsListState) => Partial<ReactionsListState>,
) => lists.update(listKey(item_id, reaction_id), neverLoaded, (list) => ({ ...list, ...fieldsOf(list) }));

/** Who has reacted: a list for each item and reaction. */
export const userReactions = slice<Lists>(Map(), {
  [ActionTypes.USER_REACTION_LOADING]: (lists, action) =>
    change(lists, action, () => ({ loadingState: action.refresh ? 'refreshing' : 'loading', errorMessage: null })),
  [ActionTypes.USER_REACTION_SUCCESS]: (lists, action) =>
    change(lists, action, ({ reactions }) => {
      // A refresh starts over from nothing; otherwise new rows go behind the old ones.
      const kept = action.refresh ? [] : reactions;
      // A new reaction pushes the last row of one page onto the next.
      const added = action.reactions.filter(({ id }) => !kept.some((row) => row.id === id));
      const { lastLoadedPage, isLastPage } = action;
      return { loadingState: 'idle', lastLoadedPage, isLastPage, reactions: [...kept, ...added] };
    }),
  // Leaves lastLoadedPage alone, so the next attempt asks for the same page again.
  [ActionTypes.USER_REACTION_FAILURE]: (lists, action) =>
    change(lists, action, () => ({ loadingState: 'idle', errorMessage: action.errorMessage })),
});
