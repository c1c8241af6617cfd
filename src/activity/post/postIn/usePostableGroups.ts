/*
 * Fetches the groups one page at a time for a search text. Search and page live in a single query
 * object, and each new object starts a delayed request. The outcome is stored with the query it
 * answers, and loading, failure and the right to load more all follow from comparing that query
 * with the current one.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { getApi } from '@/api';
import type { Group } from '@/api/records';
import { useAppSelector } from '@/store/react/useAppSelector';

/**
 * In milliseconds. It delays every request, including the first one, further pages and retries.
 */
const TYPING_PAUSE = 500;

/** The groups in which the member may post, searched and page by page. `onAnswer` hears of every page. */
export function usePostableGroups(onAnswer: (page: Group[]) => void) {
  const server_url = useAppSelector(({ config }) => config.server_url);
  const user_id = useAppSelector(({ user }) => user.userObject?.id);
  const [query, setQuery] = useState({ search: '', page: 1 });
  const [groups, setGroups] = useState<Group[]>([]);
  const [ended, setEnded] = useState<{ query: typeof query; outcome: 'more' | 'last' | 'failed' }>();
  // Calls the newest callback without making it a dependency, so a caller may pass a new function
  // on each render without restarting the request.
  const tell = useEffectEvent(onAnswer);

  useEffect(() => {
    let cancel: (() => void) | undefined;
    let isWanted = true;
    const timer = setTimeout(() => {
      ({ cancel } = getApi({ server_url })
        .fetchSocialGroups({ can_post: true, show_hidden: true, user_id, ...query })
        .then((page) => {
          // Cancelling may come too late for an answer that is already on its way. Without this
          // check the groups of an old search could replace those of the new one.
          if (!isWanted) return;
          setGroups((known) => (query.page > 1 ? [...known, ...page] : page));
          // Only an empty page ends the list, so the end is found by one request past the last
          // group.
          setEnded({ query, outcome: page.length ? 'more' : 'last' });
          tell(page);
        })
        .catch(() => isWanted && setEnded({ query, outcome: 'failed' })));
    }, TYPING_PAUSE);
    return () => {
      isWanted = false;
      clearTimeout(timer);
      cancel?.();
    };
  }, [query, server_url, user_id]);

  // Compared by identity, so a new query counts as loading from the moment it is set, before its
  // request is even sent.
  const outcome = ended?.query === query ? ended.outcome : undefined;
  return {
    ...query,
    groups,
    isLoading: !outcome,
    hasFailed: outcome === 'failed',
    // Returning the same object for unchanged text keeps the state as it is, so nothing is fetched
    // again.
    setSearch: (search: string) => setQuery((last) => (search === last.search ? last : { search, page: 1 })),
    loadMore: () => outcome === 'more' && setQuery({ ...query, page: query.page + 1 }),
    // The copy has the same values but is a new object, which is enough to run the effect again.
    retry: () => setQuery({ ...query }),
  };
}
