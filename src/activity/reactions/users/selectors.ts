/*
 * Defines the state of one list of reactions and how it is found in the store, for the reducer and
 * the epic alike.
 */
import type { UserReaction } from '@/api/records';
import type { Id } from '@/lib/id';
import type { RootState } from '@/store/state';

export interface ReactionsListState {
  reactions: UserReaction[];
  lastLoadedPage: number;
  isLastPage: boolean;
  loadingState: 'idle' | 'loading' | 'refreshing';
  errorMessage: string | null;
}

/**
 * One shared object, so selecting an absent list gives the same reference each time.
 */
export const neverLoaded: ReactionsListState = {
  reactions: [],
  lastLoadedPage: 0,
  isLastPage: false,
  loadingState: 'idle',
  errorMessage: null,
};

/**
 * Item 12 with reaction 3 gives '12/3'; reaction 0 holds the unfiltered list.
 */
export const listKey = (itemId: Id, reactionId: number) => `${itemId}/${reactionId}`;

/** Custom code relies on this spelling. */
export const getUserRactionsListState = (state: RootState, itemId: Id, reactionId: number): ReactionsListState =>
  state.userReactions.get(listKey(itemId, reactionId), neverLoaded);
