import { concat, EMPTY, of } from 'rxjs';
import { catchError, mergeMap, takeUntil } from 'rxjs/operators';
import { getCountFromHeaders } from '@/api';
import type { MessageThread } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { readDate } from '@/lib/dates';
import { isSameId } from '@/lib/id';
import { holdsText } from '@/lib/search';
import { isOfType, type Action, type ActionOf } from '@/store/action';
import { ActionTypes as Types } from '@/store/actionTypes';
import { answerTo } from '@/store/answers';
import { shouldSettingsResetState } from '@/store/config';
import {
  asObservable,
  createColdObservable,
  createPageFinder,
  createRequestObservableCancel,
  listRequestFilter,
  unlessLeft,
  type Epic,
} from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { getLastLoadedPage, listLoadCancelled } from '@/store/lists';
import type { RootState } from '@/store/state';
import { messagesFail, messagesLoading, messagesLocalSearch, messagesSuccess } from '../actions';
import { defaultFilter, getIds, getMessages, getMessagesCache, isSearched } from '../selectors';
import { newestIn, searchContentOf, withNews } from '../threads';

const PER_PAGE = 20;

interface Wanted {
  /** Without one, only the cache and the number of archived threads take the answer. */
  filter?: string;
  refresh?: boolean;
  searchTerm?: string;
  localSearchEnabled?: boolean;
  is_hidden: number;
  /** The page goes in front of the inbox, where somebody may be reading further down. */
  isNews?: boolean;
}

/** A live event refreshes the list without a search term. Its rows must not replace those of an open search. */
const isBehindSearch = (state: RootState, { searchTerm }: ActionOf<'MESSAGES_FETCH_REQUESTED'>) =>
  searchTerm === undefined && isSearched(state);

function wantedBy(action: Action, getState: () => RootState): Wanted[] {
  if (isOfType(action, Types.MESSAGES_FETCH_REQUESTED) && listRequestFilter(getState, 'messages', action)) {
    const filter = isBehindSearch(getState(), action) ? undefined : action.filter;
    return [{ ...action, filter, is_hidden: Number(action.filter === 'archive') }];
  }
  if (isOfType(action, Types.ON_RECEIVE_NOTIFICATION) && action.notification.data?.component_name === 'messages')
    return [{ refresh: true, is_hidden: 0, isNews: true }];
  if (isOfType(action, Types.ACTION_THREAD_SUCCESS) && action.action === 'hide_thread')
    // Whoever takes a thread out of the archive looks for it in the inbox.
    return [
      { refresh: true, is_hidden: action.value, filter: action.value || isSearched(getState()) ? undefined : 'all' },
    ];
  return [];
}

const foundOnPhone = (state: RootState, searchTerm = '') =>
  getMessages(state, 'searchBackup')
    .filter((thread) => holdsText(thread.search_content ?? searchContentOf(thread), searchTerm))
    .map(({ id }) => id);

const timeOf = ({ date }: MessageThread) => readDate(date ?? 0).getTime();

/**
 * The site answers as of when it was asked. What was written, read, archived or deleted meanwhile stays so, and a thread
 * with a new message moves up.
 */
function withNewsInAll(answered: MessageThread[], asked: RootState, now: RootState, filter?: string): MessageThread[] {
  const [before, current] = [getMessagesCache(asked), getMessagesCache(now)];
  if (before === current) return answered;
  // A change of the site's features empties the cache.
  const isReset = current.isEmpty() || shouldSettingsResetState(asked.settings.settings, now.settings.settings);
  const isGone = ({ id }: MessageThread) => {
    const [old, thread] = [before, current].map((threads) => threads.get(String(id)));
    if (!old || isReset) return false;
    return !thread || Boolean(thread.is_hidden) !== Boolean(old.is_hidden);
  };

  const threads = answered
    .filter((thread) => !filter || !isGone(thread))
    .map((thread) => withNews(thread, before.get(String(thread.id)), current.get(String(thread.id))));
  if (!filter) return threads;
  // What is older than the answer's last thread has only come with a further page.
  const oldest = newestIn(answered.at(-1));
  const added = getIds(now, filter)
    .toArray()
    .flatMap((id) => current.get(String(id)) ?? [])
    .filter((thread) => newestIn(thread) > Math.max(oldest, newestIn(before.get(String(thread.id)))))
    .filter(({ id }) => !answered.some((thread) => isSameId(thread.id, id)));
  return [...added, ...threads].sort((a, b) => timeOf(b) - timeOf(a));
}

/** A search shows what the phone holds at once, and asks the site only for the rest. */
export const loadMessagesToList: Epic = (action$, { getState }, io) => {
  const { nextPage, countRows$ } = createPageFinder(getState, 'messages');

  return action$.pipe(
    mergeMap((action) => wantedBy(action, getState)),
    mergeMap(({ filter, refresh = false, searchTerm, localSearchEnabled, is_hidden, isNews }) => {
      const state = getState();
      const exclude = localSearchEnabled || searchTerm ? foundOnPhone(state, searchTerm) : undefined;
      /** Custom code may ask for fewer threads a page. */
      const queryOf = (page: number) => {
        const query = {
          per_page: PER_PAGE,
          page,
          _embed: true,
          is_hidden,
          ...(searchTerm && { search: searchTerm }),
          ...(exclude && { exclude }),
        };
        return getExternalCodeSetup().messagesScreenApi.fetchParamsFilter(query) as typeof query;
      };
      const perPageOf = ({ per_page = PER_PAGE }: Partial<ReturnType<typeof queryOf>>) => per_page;
      const pageAfter = (last: number, list: string) => nextPage(last, () => perPageOf(queryOf(last + 1)), list);
      const page = refresh || !filter ? 1 : pageAfter(getLastLoadedPage(state, 'messages')(filter), filter);
      const sent = queryOf(page);
      const loading = messagesLoading(refresh, filter, Boolean(exclude));

      const answer$ = createColdObservable(() => asObservable(io.getApi(state.config).fetchMessagesFull(sent))).pipe(
        mergeMap(({ data, headers }) => {
          const { ids, lastLoadedPage } = getState().messages.all;
          // An inbox that lost all its pages is loaded anew when it is opened.
          const isEmptied = ids.isEmpty() && lastLoadedPage !== 1;
          const inFrontOf = isNews && !isEmptied && !isSearched(getState()) ? defaultFilter : undefined;
          const shownIn = refresh && !exclude ? (filter ?? inFrontOf) : undefined;
          const threads = withNewsInAll(data, state, getState(), shownIn);
          const goneCount = data.filter(({ id }) => !threads.some((thread) => isSameId(thread.id, id))).length;
          const success = messagesSuccess(
            threads.map((thread) => ({ ...thread, search_content: searchContentOf(thread) })),
            page,
            data.length < perPageOf(sent),
            refresh,
            getCountFromHeaders(headers),
            Number.parseInt(String(headers['x-wp-archivetotal']), 10) || 0,
            filter,
            Boolean(exclude),
            searchTerm,
            inFrontOf,
          );
          return concat(of(answerTo(state, success)), filter ? countRows$(filter, undefined, goneCount) : EMPTY);
        }),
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
