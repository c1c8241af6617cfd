import { concat, EMPTY, of } from 'rxjs';
import { catchError, map, mergeMap, takeUntil } from 'rxjs/operators';
import type { MessageThread } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { isSameId } from '@/lib/id';
import { isOfType, type Action, type ActionOf } from '@/store/action';
import { ActionTypes as Types } from '@/store/actionTypes';
import {
  asObservable,
  createColdObservable,
  createPageFinder,
  createRequestObservableCancel,
  listRequestFilter,
  unlessLeft,
  type Epic,
} from '@/store/effects';
import { errorToAction, getCountFromHeaders } from '@/store/effects/errors';
import { getLastLoadedPage, listLoadCancelled } from '@/store/lists';
import type { RootState } from '@/store/state';
import { messagesFail, messagesLoading, messagesLocalSearch, messagesSuccess } from '../actions';
import { getIds, getMessages, getMessagesCache } from '../selectors';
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

/** A live event refreshes the list without a search term. Its rows must not replace those of an open search. */
const isBehindSearch = ({ messages }: RootState, { searchTerm }: ActionOf<'MESSAGES_FETCH_REQUESTED'>) =>
  searchTerm === undefined && messages.searchTerm !== '';

function wantedBy(action: Action, getState: () => RootState): Wanted[] {
  if (isOfType(action, Types.MESSAGES_FETCH_REQUESTED) && listRequestFilter(getState, 'messages', action)) {
    const filter = isBehindSearch(getState(), action) ? undefined : action.filter;
    return [{ ...action, filter, is_hidden: Number(action.filter === 'archive') }];
  }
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

/**
 * The site answers as of when it was asked. A message that came live meanwhile is kept in its thread, and so is the
 * thread's place in front.
 */
function withLiveNews(answered: MessageThread[], asked: RootState, now: RootState, filter?: string): MessageThread[] {
  const news = getMessagesCache(now).filter(
    ({ liveMessage }, id) => liveMessage !== undefined && liveMessage !== getMessagesCache(asked).get(id)?.liveMessage,
  );
  if (news.isEmpty()) return answered;
  const threads = answered.map((thread) => {
    const { messages, liveMessage, date, unread_count } = news.get(String(thread.id)) ?? thread;
    const isKnown = thread.messages?.some(({ id }) => id === messages?.at(-1)?.id);
    return isKnown ? thread : { ...thread, messages, liveMessage, date, unread_count };
  });
  const inFront = getIds(now, filter ?? '')
    .toArray()
    .flatMap((id) =>
      news.has(String(id)) ? [threads.find((thread) => isSameId(thread.id, id)) ?? news.get(String(id))] : [],
    );
  return [...new Set([...inFront, ...threads])].filter((thread) => thread !== undefined);
}

/** A search shows what the phone holds at once, and asks the site only for the rest. */
export const loadMessagesToList: Epic = (action$, { getState }, io) => {
  const { nextPage, countRows$ } = createPageFinder(getState, 'messages');
  const pageAfter = (filter: string) =>
    nextPage(getLastLoadedPage(getState(), 'messages')(filter), () => PER_PAGE, filter);

  return action$.pipe(
    mergeMap((action) => wantedBy(action, getState)),
    mergeMap(({ filter, refresh = false, searchTerm, localSearchEnabled, is_hidden }) => {
      const state = getState();
      const page = refresh || !filter ? 1 : pageAfter(filter);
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

      const answer$ = createColdObservable(() =>
        asObservable(
          io.getApi(state.config).fetchMessagesFull(getExternalCodeSetup().messagesScreenApi.fetchParamsFilter(query)),
        ),
      ).pipe(
        map(({ data, headers }) =>
          messagesSuccess(
            withLiveNews(data, state, getState(), refresh && !exclude ? filter : undefined).map((thread) => ({
              ...thread,
              search_content: searchContentOf(thread),
            })),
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
        mergeMap((success) => concat(of(success), filter ? countRows$(filter) : EMPTY)),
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
            (later) => later.filter === filter && Boolean(later.refresh) && !isBehindSearch(getState(), later),
          ),
        ),
      );
    }),
  );
};
