import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { useDispatch } from 'react-redux';
import { useAppSelector } from '@/store/react/useAppSelector';
import { requestGifs } from '../actions';

/** The GIFs for what is typed into the picker. They stay for the next time it opens, and for the next picker. */
export function useGifSearch() {
  const dispatch = useDispatch();
  const { data, loading, error, pagination, searchQuery } = useAppSelector((state) => state.gifs);
  const nextPaginationOffset = data.length;
  const [term, setTerm] = useState('');

  const loadGifs = () => {
    if (term || !nextPaginationOffset) dispatch(requestGifs(0, term));
  };
  const followTerm = useEffectEvent(loadGifs);
  useEffect(() => followTerm(), [term]);

  // What trends moves between two pages, so a GIF can come twice.
  const gifs = useMemo(() => [...new Map(data.map((gif) => [gif.id, gif])).values()], [data]);

  return {
    gifs,
    loading,
    error,
    paginating: pagination.loading,
    searchTerm: term,
    setSearchTerm: (text: string) => {
      // A search bar that has just opened reports that nothing is typed: the time to try again after a failure.
      if (text === term && !text && !loading) loadGifs();
      setTerm(text);
    },
    resetSearch: () => setTerm(''),
    loadMoreGifs: () => {
      if (nextPaginationOffset && !loading && !pagination.loading) {
        dispatch(requestGifs(nextPaginationOffset, term || searchQuery));
      }
    },
  };
}
