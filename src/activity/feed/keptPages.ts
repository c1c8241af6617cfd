import type { Action } from '@/store/action';
import type { LoadedPage } from '@/store/lists';

/** How far a feed had been loaded before a refresh. */
export type KeptPages = Pick<LoadedPage<unknown>, 'page' | 'isLastPage'>;

/** The last field of a feed's request, for a refresh that must not take rows from under the reader. */
export const keptPagesField = (keptPages?: KeptPages) => (keptPages ? { keptPages } : {});

/** With `keptPages` the fresh first page goes in front of the other rows, and paging goes on where it was. */
export const keepingPages =
  <Page extends LoadedPage<unknown>, Request>(success: (loaded: Page, request: Request) => Action) =>
  (loaded: Page, request: Request & { keptPages?: KeptPages }): Action => {
    const action = success(loaded, request);
    // A first page that is also the last is all there is.
    if (!request.keptPages || loaded.isLastPage) return action;
    const inFront = { ...request.keptPages, refresh: false, isFront: true };
    return { ...action, ...inFront };
  };
