/*
 * Builds the actions for loading the members who reacted to an item. A request names the item, its
 * type and one reaction, and the loading, success and failure actions repeat these so that an
 * answer can be matched to its list.
 */
import type { UserReaction } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

/** The list of all reactions has the `reaction_id` 0. */
export const userReactionsActions = {
  // Leaving out the last argument asks for all reactions.
  userReactionsRequest: (refresh: boolean, item_id: Id, itemType: string, reaction_id = 0) =>
    makeAction(ActionTypes.USER_REACTION_REQUEST, { refresh, item_id, itemType, reaction_id }),
  userReactionsLoading: (item_id: Id, itemType: string, reaction_id: number, refresh: boolean) =>
    makeAction(ActionTypes.USER_REACTION_LOADING, { item_id, itemType, reaction_id, refresh }),
  userReactionsSuccess: (
    reactions: UserReaction[],
    item_id: Id,
    itemType: string,
    reaction_id: number,
    lastLoadedPage: number,
    isLastPage: boolean,
    refresh: boolean,
    count: number,
  ) =>
    makeAction(ActionTypes.USER_REACTION_SUCCESS, {
      reactions,
      item_id,
      itemType,
      reaction_id,
      lastLoadedPage,
      isLastPage,
      refresh,
      count,
    }),
  // ReactionsList takes any errorMessage other than null for a failure, even an empty one.
  userReactionsFailure: (item_id: Id, itemType: string, reaction_id: number, errorMessage: string) =>
    makeAction(ActionTypes.USER_REACTION_FAILURE, { item_id, itemType, reaction_id, errorMessage }),
};

declare module '@/store/action' {
  // The fields are derived from the creators above, so a new creator needs no second entry here.
  interface ActionFields extends FieldsOf<typeof userReactionsActions> {}
}
