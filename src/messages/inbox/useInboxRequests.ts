import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useStore } from 'react-redux';
import type { RootState } from '@/store/state';
import type { FetchRequest } from '@/ui/lists';
import { useWhenSet } from '@/ui/react/useWhenSet';
import { messagesRequested, messagesSearchClose, messagesSearchOpen } from '../actions';
import { getIds } from '../selectors';

/** How a list of threads asks for its pages and is searched. */
export function useInboxRequests(filter: string) {
  const store = useStore<RootState>();
  const isFocused = useIsFocused();
  const search = useRef({ isOpen: false, hasAsked: false, term: '' });
  /** The list as it was before the search. */
  const searchIds = () => getIds(store.getState(), 'searchBackup');

  const fetchRequest: FetchRequest = (wanted, subFilters, refresh, term) => {
    const { isOpen } = search.current;
    search.current = { isOpen, hasAsked: isOpen, term };
    store.dispatch(messagesRequested(wanted, subFilters, refresh, term, isOpen && !searchIds().isEmpty()));
  };

  const searchOpenedCallback = () => {
    if (search.current.isOpen) return;
    search.current.isOpen = true;
    store.dispatch(messagesSearchOpen(getIds(store.getState(), filter)));
  };

  const searchClosedCallback = () => {
    const { isOpen, hasAsked, term } = search.current;
    search.current = { isOpen: false, hasAsked: false, term: '' };
    if (!isOpen) return;
    store.dispatch(messagesSearchClose(hasAsked ? searchIds() : getIds(store.getState(), filter), filter));
    // The paging is still that of the search. Where a term is dropped, the frame asks anew by itself.
    if (hasAsked && !term) fetchRequest(filter, {}, true, '');
  };

  const endSearch = useEffectEvent(() => {
    if (search.current.isOpen) store.dispatch(messagesSearchClose(searchIds(), filter));
  });
  useEffect(() => () => endSearch(), []);

  // Live events refresh the list that was asked for last, and a content report empties both.
  useWhenSet(isFocused, () => {
    const isStale = store.getState().messages.currentFilter !== filter || getIds(store.getState(), filter).isEmpty();
    if (isStale) fetchRequest(filter, {}, true, search.current.term);
  });

  return { fetchRequest, searchOpenedCallback, searchClosedCallback, isFocused };
}
