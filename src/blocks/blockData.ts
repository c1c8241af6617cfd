/*
 * Keeps app pages by their id, along with the ids of those being loaded, and turns this state into
 * a form that can be stored.
 */
import { Map, Set } from 'immutable';
import type { PersistorTransform } from '@/store/lists';
import { slice } from '@/store/slice';

/** An app page made of blocks. */
export interface AppPage {
  id: number | string;
  title?: { rendered?: string };
  content?: Record<string, any>[];
  [field: string]: any;
}

export interface BlockDataState {
  cache: Map<string, AppPage>;
  /** The pages that are being loaded. */
  loading: Set<string>;
}

const initialState: BlockDataState = { cache: Map(), loading: Set() };

export const blockData = slice(initialState, {});

export const persistorTransform: PersistorTransform<BlockDataState, { cache: Record<string, AppPage> }> = {
  // Immutable maps are written as plain objects, and `loading` is left out.
  beforeWrite: ({ cache }) => ({ cache: cache.toObject() }),
  // No load outlives a restart, so `loading` begins empty. The keys are strings, so a page under
  // '12' is found under '12' again.
  afterRead: ({ cache }) => ({ ...initialState, cache: Map(Object.entries(cache)) }),
};
