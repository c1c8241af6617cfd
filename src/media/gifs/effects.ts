/*
 * Turns requests for GIFs into calls to the GIF service and reports back in actions. A request
 * first waits out the pause; a newer one within it takes its place. It then goes to search or to
 * the trending list, and emits a loading action followed by a success or a failure, which the gifs
 * reducer stores.
 */
import { concat, of } from 'rxjs';
import { catchError, debounceTime, map, switchMap, takeUntil } from 'rxjs/operators';
import { ActionTypes } from '@/store/actionTypes';
import { getPlatformSettings, Settings } from '@/store/config';
import { asObservable, ofType, type Epic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import type { RootState } from '@/store/state';
import { gifsFetchFail, gifsFetchLoading, gifsFetchSuccess, gifsPaginationLoading } from './actions';

/**
 * In milliseconds. It delays first loads and further pages too, since they pass through the same
 * debounce.
 */
const TYPING_PAUSE = 300;

function gifService(state: RootState) {
  const settings = getPlatformSettings(state);
  return {
    base_url: `${settings[Settings.GIPHY_API_URL] || state.config.giphy.base_url}/gifs`,
    api_key: encodeURIComponent(settings[Settings.GIPHY_API_KEY] ?? ''),
  };
}

/** Only the latest request counts, so an older term's GIFs never replace a newer one's. */
export const loadGifs: Epic = (action$, store, { getApi }) =>
  action$.pipe(
    ofType(ActionTypes.GIFS_FETCH_REQUEST),
    debounceTime(TYPING_PAUSE),
    switchMap(({ offset = 0, searchQuery }) => {
      const state = store.getState();
      const api = getApi(state.config);
      const page = { offset, limit: 20, rating: 'PG-13' };
      // An undefined term and an empty one both lead to the trending list.
      const request = searchQuery
        ? api.searchGifs({ ...page, q: searchQuery }, gifService(state))
        : api.getGifs(page, gifService(state));
      // The error is caught inside the inner stream, so a failed call doesn't end the epic and the
      // next request still works. Logging out drops a pending answer, which would otherwise refill
      // the state that the reducer has just reset.
      return concat(
        of(offset ? gifsPaginationLoading(true) : gifsFetchLoading(true)),
        asObservable(request).pipe(
          map((response) => gifsFetchSuccess(response ?? {})),
          catchError((error: unknown) => of(errorToAction(error, gifsFetchFail))),
        ),
      ).pipe(takeUntil(action$.pipe(ofType(ActionTypes.LOGOUT))));
    }),
  );
