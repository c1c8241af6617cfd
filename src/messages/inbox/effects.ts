import { concat, defer, EMPTY, of } from 'rxjs';
import { catchError, map, mergeMap, takeUntil } from 'rxjs/operators';
import { getExternalCodeSetup } from '@/hooks';
import { isOfType, type Action } from '@/store/action';
import { ActionTypes as Types } from '@/store/actionTypes';
import {
  asObservable,
  createColdObservable,
  createRequestObservableCancel,
  listRequestFilter,
  unlessLeft,
  type Epic,
} from '@/store/effects';
import { errorToAction, getCountFromHeaders } from '@/store/effects/errors';
import { getLastLoadedPage, getRowCount, listLoadCancelled, pageAfterRemovals } from '@/store/lists';
import type { RootState } from '@/store/state';
import { messagesFail, messagesLoading, messagesLocalSearch, messagesSuccess } from '../actions';
import { getMessages } from '../selectors';
import { searchContentOf } from '../threads';

const PER_PAGE = 20;

interface Wanted {
  /** Without one, only the cache and the number of archived threads take the answer. */
  filter?: string;
  refresh?: boolean;
  searchTerm?: string;
  localSearchEnabled?: boolean;
  is_hidden: number;
}

function wantedBy(action: Action, getState: () => RootState): Wanted[] {
  if (isOfType(action, Types.MESSAGES_FETCH_REQUESTED) && listRequestFilter(getState, 'messages', action))
    return [{ ...action, is_hidden: Number(action.filter === 'archive') }];
  if (isOfType(action, Types.ON_RECEIVE_NOTIFICATION) && action.notification.data?.component_name === 'messages')
    return [{ refresh: true, is_hidden: 0 }];
  if (isOfType(action, Types.ACTION_THREAD_SUCCESS) && action.action === 'hide_thread')
    return [{ refresh: true, is_hidden: action.value }];
  return [];
}

const foundOnPhone = (state: RootState, searchTerm = '') =>
  getMessages(state, 'searchBackup')
    .filter((thread) => (thread.search_content ?? searchContentOf(thread)).includes(searchTerm.toLowerCase()))
    .map(({ id }) => id);

/** A search shows what the phone holds at once, and asks the site only for the rest. */
export const loadMessagesToList: Epic = (action$, { getState }, io) => {
  /** How many threads each list had when its last page came. */
  const rowCounts = new Map<string, number>();
  const countRows = (filter: string) => getRowCount(getState(), 'messages', filter);
  const nextPage = (filter: string) => {
    const removedCount = Math.max((rowCounts.get(filter) ?? 0) - countRows(filter), 0);
    return pageAfterRemovals(getLastLoadedPage(getState(), 'messages')(filter), removedCount, PER_PAGE);
  };

  return action$.pipe(
    mergeMap((action) => wantedBy(action, getState)),
    mergeMap(({ filter, refresh = false, searchTerm, localSearchEnabled, is_hidden }) => {
      const state = getState();
      const page = refresh || !filter ? 1 : nextPage(filter);
      const exclude = localSearchEnabled || searchTerm ? foundOnPhone(state, searchTerm) : undefined;
      const query = {
        per_page: PER_PAGE,
        page,
        _embed: true,
        is_hidden,
        ...(searchTerm && { search: searchTerm }),
        ...(exclude && { exclude }),
      };
      const loading = messagesLoading(refresh, filter, Boolean(exclude));

      const count$ = defer(() => {
        if (filter) rowCounts.set(filter, countRows(filter));
        return EMPTY;
      });
      const answer$ = createColdObservable(() =>
        asObservable(
          io.getApi(state.config).fetchMessagesFull(getExternalCodeSetup().messagesScreenApi.fetchParamsFilter(query)),
        ),
      ).pipe(
        map(({ data, headers }) =>
          messagesSuccess(
            data.map((thread) => ({ ...thread, search_content: searchContentOf(thread) })),
            page,
            data.length < PER_PAGE,
            refresh,
            getCountFromHeaders(headers),
            Number.parseInt(String(headers['x-wp-archivetotal']), 10) || 0,
            filter,
            Boolean(exclude),
            searchTerm,
          ),
        ),
        mergeMap((success) => concat(of(success), count$)),
        catchError((error: unknown) => of(errorToAction(error, (message) => messagesFail(message, filter)))),
      );

      const output$ = concat(exclude && refresh ? [messagesLocalSearch(exclude, filter)] : [], [loading], answer$);
      const endsSearch = ({ type }: Action) => Boolean(exclude) && type === Types.MESSAGES_SEARCH_CLOSED;
      return unlessLeft(output$, action$, endsSearch, () => listLoadCancelled(loading)).pipe(
        // The late rows of an older request would mix with those of a newer one.
        takeUntil(
          createRequestObservableCancel(
            action$,
            Types.MESSAGES_FETCH_REQUESTED,
            (later) => later.filter === filter && Boolean(later.refresh),
          ),
        ),
      );
    }),
  );
};
