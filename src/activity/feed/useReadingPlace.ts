import { useCallback, useLayoutEffect, useMemo, useRef, useState } from 'react';
import type { FetchRequest, ListSelectors } from '@/ui/lists/listRequests';
import type { ActivityRecord } from '../cache/record';
import type { KeptPages } from './keptPages';

export interface Feed extends Pick<ListSelectors, 'getLastLoadedPage' | 'getIsLastPage'> {
  data: readonly ActivityRecord[];
  filter?: string;
  fetchRequest: FetchRequest;
}

/**
 * A post keeps its key when others arrive above it. A page may repeat a post of the page before: the repetition gets a
 * key of its own.
 */
function keysOf(posts: Feed['data']) {
  const seen = new Map<number, number>();
  return posts.map(({ id }) => {
    const times = seen.get(id) ?? 0;
    seen.set(id, times + 1);
    return `${id}-${times}`;
  });
}

/**
 * The list holds on to the first row in view by its key. For a reader at the top that would hide new posts above the
 * screen, so there all rows get new keys when another post becomes the first.
 */
function useRowKeys(posts: Feed['data'], isAtTop: boolean) {
  const firstId = posts[0]?.id;
  const [top, setTop] = useState({ firstId, edition: 0 });
  if (top.firstId !== firstId) setTop({ firstId, edition: top.edition + Number(isAtTop) });
  const keys = useMemo(() => keysOf(posts), [posts]);
  return (_: ActivityRecord, index: number) => `${top.edition}-${keys[index]}`;
}

/** A refresh keeps the loaded pages for a reader further down, unless it asks for other posts than those. */
function useKeepingRequest({ filter, fetchRequest, getLastLoadedPage, getIsLastPage }: Feed, isAtTop: boolean) {
  const page = getLastLoadedPage(filter);
  const isLastPage = getIsLastPage(filter);
  const lastQuery = useRef<string>(undefined);
  const keptPages = useRef<KeptPages>(undefined);
  // Before the list's own effects, which ask for the refresh.
  useLayoutEffect(() => {
    if (isAtTop) keptPages.current = undefined;
    // A new post resets the paging, but leaves the rows.
    else if (page > 0) keptPages.current = { page, isLastPage };
  }, [isAtTop, page, isLastPage]);

  return useCallback<FetchRequest>(
    (wanted, params, refresh, searchTerm) => {
      const query = JSON.stringify([wanted, params, searchTerm]);
      if (query !== lastQuery.current) keptPages.current = undefined;
      lastQuery.current = query;
      fetchRequest(wanted, params, refresh, searchTerm, refresh ? keptPages.current : undefined);
    },
    [fetchRequest],
  );
}

const viewabilityConfig = { minimumViewTime: 0 };

/** Keeps the post that is being read where it is, through new posts and refreshes. */
export function useReadingPlace(feed: Feed) {
  const [isAtTop, setAtTop] = useState(true);
  const onViewableItemsChanged = useCallback(({ viewableItems }: { viewableItems: { index: number | null }[] }) => {
    // A list that is covered by another screen may see no rows at all.
    if (viewableItems[0]) setAtTop(!viewableItems[0].index);
  }, []);
  return {
    fetchRequest: useKeepingRequest(feed, isAtTop),
    listProps: { keyExtractor: useRowKeys(feed.data, isAtTop), onViewableItemsChanged, viewabilityConfig },
  };
}
