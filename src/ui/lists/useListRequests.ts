import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';
import { isEqual } from '@/lib/equality';
import { getActiveSubFiltersCount } from '@/store/lists';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useLinkedAgain } from '../react/useLinkedAgain';
import { getListUtils, hasRowsOfOtherSearch, type ListInputs } from './listRequests';
import { useIsMount } from './useIsMount';
import { useListFiltersChanged } from './useListFiltersChanged';

export interface RequestInputs extends ListInputs {
  /** When false, the first page is not asked for. */
  additionalCondition?: boolean;
  /** Refreshes each time the screen comes into view again. */
  shouldRefreshOnBack?: boolean;
  /** False where something else than the list follows its filters. */
  shouldRefreshOnFilterChange?: boolean;
  onSearchCallback?: (searchTerm: string) => unknown;
  /** Told how many sub-filters have a value. */
  filtersChangedCallback?: (count: number) => unknown;
  /** Called when other rows are on their way. */
  onOtherRows?: () => void;
  /** Whether the first rows are in view; a list that doesn't tell counts as read further down. */
  isAtTop?: () => boolean;
}

/**
 * A list that is emptied from elsewhere, as when someone else logs in, starts again. When the session is resumed, so does
 * one that was still loading or had failed: its request and its failure have gone with the rest.
 */
export const useRestart = (
  { filter, getLastLoadedPage }: Pick<ListInputs, 'filter' | 'getLastLoadedPage'>,
  start: () => unknown,
) => {
  const isLoaded = getLastLoadedPage(filter) > 0;
  const resumptions = useAppSelector(({ auth }) => auth.resumptions);
  const last = useRef({ filter, isLoaded, resumptions });
  const restart = useEffectEvent(start);
  useEffect(() => {
    const before = last.current;
    last.current = { filter, isLoaded, resumptions };
    if (before.filter === filter && !isLoaded && (before.isLoaded || before.resumptions !== resumptions)) restart();
  }, [filter, isLoaded, resumptions]);
};

/** Asks for a list's pages as it opens, is searched, filtered or returned to. Gives the requests that a person makes. */
export const useListRequests = (inputs: RequestInputs) => {
  const { filter, activeSubFilters, online, searchTerm = '', showAdvancedSearch, shouldRefreshOnBack } = inputs;
  const hasDrawn = useIsMount();
  const isFocused = useIsFocused();
  const requests = getListUtils(inputs);

  const start = (isOpening: boolean) =>
    requests.listOnMount(inputs.additionalCondition, hasDrawn && !inputs.isAtTop?.(), isOpening);
  // What was under way may have died with the network, without a word.
  const open = useEffectEvent(() => start(true));
  useEffect(() => open(), [online, showAdvancedSearch]);
  useRestart(inputs, () => start(!hasDrawn));

  const search = useEffectEvent(() => {
    if (!hasDrawn) return;
    inputs.onOtherRows?.();
    requests.listOnSearch();
  });
  const tellTerm = useEffectEvent(() => void inputs.onSearchCallback?.(searchTerm));
  const advancedTerms = JSON.stringify(inputs.advancedSearchParams);
  useEffect(() => tellTerm(), [searchTerm]);
  useEffect(() => search(), [searchTerm, advancedTerms]);

  useListFiltersChanged(filter, activeSubFilters, () => {
    inputs.filtersChangedCallback?.(getActiveSubFiltersCount(activeSubFilters) ?? 0);
    if (!hasDrawn || inputs.shouldRefreshOnFilterChange === false) return;
    inputs.onOtherRows?.();
    requests.listRefresh();
  });

  // Another screen may have filtered the same list otherwise.
  const leftWith = useRef<object>(undefined);
  const returnTo = useEffectEvent(() => {
    const shownWith = inputs.getSubfilters?.(filter);
    const isOtherwise = shownWith && leftWith.current && !isEqual(shownWith, leftWith.current);
    const hasOtherRows = hasRowsOfOtherSearch(inputs) || isOtherwise;
    if (!isFocused) leftWith.current = requests.getAwaitedSubfilters();
    else if (hasDrawn && (shouldRefreshOnBack || hasOtherRows)) requests.listRefresh();
  });
  useEffect(() => returnTo(), [isFocused]);
  useLinkedAgain(requests.listRefresh);

  return requests;
};
export type ListRequests = ReturnType<typeof useListRequests>;
