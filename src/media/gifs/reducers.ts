/*
 * Holds the GIFs that the picker shows, together with how their loading stands. A first page
 * replaces the list and a further one is appended; each has its own loading flag. Success and
 * failure clear both flags, and logging out returns to the initial state.
 */
import type { GifPage } from '@/api/records';
import { ActionTypes } from '@/store/actionTypes';
import { runOrDefault } from '@/store/effects/errors';
import { slice } from '@/store/slice';
import { toGifRecord, type GifRecord } from './records';

export interface GifsState {
  /** Of a first page; further ones load in `pagination`. */
  loading: boolean;
  data: GifRecord[];
  pagination: GifPage['pagination'] & { totalCount?: number; loading: boolean };
  error: string | null;
}

const initialState: GifsState = {
  loading: false,
  data: [],
  pagination: { count: 0, offset: 0, totalCount: 0, loading: false },
  error: null,
};

/**
 * The offset in the answer decides, not the one that was asked for. With 20 held, a page of 20 at
 * offset 20 makes 40, while the same page at offset 0, or without pagination, leaves just its own
 * 20. An answer without data changes nothing.
 */
function withPage(held: GifRecord[], { data, pagination }: Partial<GifPage>) {
  if (!data) return held;
  const page = data.map(toGifRecord);
  return (pagination?.offset ?? 0) > 0 ? [...held, ...page] : page;
}

const paginating = (state: GifsState, loading: boolean) => ({ ...state, pagination: { ...state.pagination, loading } });

export const gifs = slice(initialState, {
  [ActionTypes.GIFS_FETCH_LOADING]: (state, { loading }) => ({ ...state, loading }),
  [ActionTypes.GIFS_PAGINATION_LOADING]: (state, { loading }) => paginating(state, loading),
  [ActionTypes.GIFS_FETCH_SUCCESS]: (state, { response }) => ({
    loading: false,
    // An answer that can't be read leaves what is shown.
    data: runOrDefault(() => withPage(state.data, response), state.data),
    pagination: { ...response.pagination, loading: false },
    error: null,
  }),
  // The held GIFs stay, so a failed page leaves the picker filled.
  [ActionTypes.GIFS_FETCH_FAILURE]: (state, { errorMessage }) => ({
    ...paginating(state, false),
    loading: false,
    error: errorMessage,
  }),
  [ActionTypes.LOGOUT]: () => initialState,
});
