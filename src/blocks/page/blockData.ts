/*
 * Keeps loaded pages in the store, with marks for those that are loading or have failed, and runs
 * the requests that fill it. A request that passes the trigger marks its page as loading, fetches
 * it, and ends in a success or failure action whose reducer clears the mark.
 */
import { Map, Set } from 'immutable';
import { takeUntil, filter } from 'rxjs/operators';
import type { AppPage } from '@/api/records';
import { isSameId } from '@/lib/id';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, ofType, untilLogout } from '@/store/effects';
import type { PersistorTransform } from '@/store/lists';
import { transformBlocks } from '@/store/records/contentBlocks';
import { on, slice } from '@/store/slice';
import { pageActions } from '../actions';

/** Pages are known by their ids as texts, which is how they come back from storage. */
export interface BlockDataState {
  /** False once some content was reported, or meant for a guest: open pages then load anew. */
  isValid?: boolean;
  cache: Map<string, AppPage>;
  loading: Set<string>;
  /** Those whose last request failed. */
  failed: Set<string>;
}

const initialState: BlockDataState = { isValid: true, cache: Map(), loading: Set(), failed: Set() };

export const blockData = slice(initialState, {
  [ActionTypes.BLOCK_DATA_REQUEST_LOADING]: (state, { id }) => ({
    ...state,
    loading: state.loading.add(String(id)),
    failed: state.failed.delete(String(id)),
  }),
  [ActionTypes.BLOCK_DATA_REQUEST_SUCCESS]: ({ cache, loading, failed }, { id, data }) => ({
    isValid: true,
    cache: cache.set(String(id), data),
    loading: loading.delete(String(id)),
    failed: failed.delete(String(id)),
  }),
  // The cache is left alone, so a page that was loaded before can still be shown after a failed
  // refresh.
  [ActionTypes.BLOCK_DATA_REQUEST_FAILURE]: (state, { id }) => ({
    ...state,
    loading: state.loading.delete(String(id)),
    failed: state.failed.add(String(id)),
  }),
  // A request cut off by an exit brings neither success nor failure, so its mark is cleared here.
  // Left behind, it would make the trigger turn away the next ordinary request.
  BLOCK_DATA_EXIT: (state, { id }) => ({ ...state, loading: state.loading.delete(String(id)) }),
  ...on([ActionTypes.REPORT_CONTENT_SUCCESS, ActionTypes.SESSION_RESUMED], (state: BlockDataState) => ({
    ...state,
    isValid: false,
  })),
});

/**
 * Only pages are written. A stored loading mark would outlive its request and block that page
 * after a restart.
 */
export const persistorTransform: PersistorTransform<BlockDataState, { cache: Record<string, AppPage> }> = {
  beforeWrite: ({ cache }) => ({ cache: cache.toObject() }),
  afterRead: ({ cache }) => ({ cache: Map(Object.entries(cache)), loading: Set(), failed: Set() }),
};

export const blockDataRequest = createRequestEpic({
  ofType: ActionTypes.BLOCK_DATA_REQUEST,
  trigger: ({ id, isPullToRefresh }, state) => isPullToRefresh || !state.blockData.loading.has(String(id)),
  loadingActionBuilder: ({ id }) => pageActions.blockDataLoading(id),
  requestPromiseBuilder: ({ id }, _state, api) => api.getAppPageData(id),
  successActionBuilder: (request, page) => {
    // Checked before a success is built, so that a reply of another shape can't replace a cached
    // page.
    if (!Array.isArray(page.content)) throw new TypeError('The page has no list of blocks.');
    const content = transformBlocks(request.id, page.content);
    return pageActions.blockDataSuccess(request.id, { ...page, content }, request);
  },
  errorActionBuilder: (error, _state, { id }) => pageActions.blockDataFailure(id, error),
  // A request that is never answered must not keep the page from asking when it is opened again.
  afterModifications: (output$, action$, _store, { id }) => {
    // Exits are matched by id, since leaving one page must not cut off the request of another.
    const exit$ = action$.pipe(
      ofType('BLOCK_DATA_EXIT'),
      filter((exit) => isSameId(exit.id, id)),
    );
    return untilLogout(output$, action$).pipe(takeUntil(exit$));
  },
});
