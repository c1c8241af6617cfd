/*
 * Loads the members who reacted, page by page, for one item and one reaction at a time. Each
 * request looks up its own list in the store to decide whether to fetch and which page, then emits
 * a loading action followed by success or failure.
 */
import { of } from 'rxjs';
import { catchError, map, mergeMap, startWith } from 'rxjs/operators';
import { getCountFromHeaders } from '@/api';
import { ActionTypes } from '@/store/actionTypes';
import { asObservable, ofType, untilLogout, type Epic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { userReactionsActions } from './actions';
import { getUserRactionsListState } from './selectors';

const PAGE_SIZE = 20;

export const loadUserReactions: Epic = (action$, { getState }, io) =>
  action$.pipe(
    ofType(ActionTypes.USER_REACTION_REQUEST),
    mergeMap(({ refresh, item_id, itemType, reaction_id }) => {
      const { loadingState, isLastPage, lastLoadedPage } = getUserRactionsListState(getState(), item_id, reaction_id);
      // A list that is busy or complete ignores a request for more; a refresh passes even then.
      if (!refresh && (loadingState !== 'idle' || isLastPage)) return [];

      const { userReactionsLoading, userReactionsSuccess, userReactionsFailure } = userReactionsActions;
      const list = [item_id, itemType, reaction_id] as const;
      // A list never loaded has lastLoadedPage 0, so its first request asks for page 1.
      const page = refresh ? 1 : lastLoadedPage + 1;
      const query = {
        item_id,
        item_type: itemType,
        per_page: PAGE_SIZE,
        page,
        ...(reaction_id ? { reaction_id } : {}),
      };
      // Errors are caught inside the inner stream, so a failed request leaves the epic listening
      // for the next. A page shorter than 20 is the last; with exactly 40 reactions, it takes an
      // empty third page to find that out.
      const output$ = asObservable(io.getApi(getState().config).fetchUserReactions(query)).pipe(
        map(({ data, headers }) =>
          userReactionsSuccess(data, ...list, page, data.length < PAGE_SIZE, refresh, getCountFromHeaders(headers)),
        ),
        catchError((error: unknown) => of(errorToAction(error, (text) => userReactionsFailure(...list, text)))),
        startWith(userReactionsLoading(...list, refresh)),
      );
      return untilLogout(output$, action$);
    }),
  );
