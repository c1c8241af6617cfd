import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { useDispatch } from 'react-redux';
import { useAppSelector } from '@/store/react/useAppSelector';
import { requestGifs } from '../actions';

/** The GIFs for what is typed into the picker. They outlive it, so the next picker starts with them. */
export function useGifSearch() {
  const dispatch = useDispatch();
  const { data, loading, error, pagination } = useAppSelector((state) => state.gifs);
  const nextPaginationOffset = data.length;
  /** Empty keeps the GIFs that are held. None asks for the trending ones again. */
  const [term, setTerm] = useState<string | undefined>('');
  const isFirstReport = useRef(true);

  const loadGifs = useEffectEvent(() => {
    if (term !== '' || !nextPaginationOffset) dispatch(requestGifs(0, term));
  });
  useEffect(() => loadGifs(), [term]);

  // What trends moves between two pages, so a GIF can come twice.
  const gifs = useMemo(() => [...new Map(data.map((gif) => [gif.id, gif])).values()], [data]);

  return {
    gifs,
    loading,
    error,
    paginating: pagination.loading,
    searchTerm: term ?? '',
    setSearchTerm: (text: string) => {
      // A search bar that has just opened reports that nothing is typed.
      setTerm(isFirstReport.current && !text ? undefined : text);
      isFirstReport.current = false;
    },
    resetSearch: () => {
      setTerm('');
      isFirstReport.current = true;
    },
    loadMoreGifs: () => {
      if (nextPaginationOffset && !loading && !pagination.loading) dispatch(requestGifs(nextPaginationOffset, term));
    },
  };
}
