/*
 * Keeps in the store what the site says about links, by address. Of the stored state only that map
 * comes back.
 */
import { Map } from 'immutable';
import type { PersistorTransform } from '@/store/lists';
import { slice } from '@/store/slice';

export interface UrlsState {
  loading: boolean;
  errorMessage: string;
  /** What the site says a link leads to, by its address. */
  byUrl: Map<string, Record<string, any>>;
}

const initialState: UrlsState = { loading: false, errorMessage: '', byUrl: Map() };

export const urls = slice(initialState, {});

declare module '@/store/state' {
  interface RootState {
    urls: UrlsState;
  }
}

export const persistorTransform: PersistorTransform<UrlsState, UrlsState> = {
  beforeWrite: (state) => state,
  // A request cut off by a restart would otherwise leave `loading` true.
  afterRead: ({ byUrl }) => ({ ...initialState, byUrl }),
};
