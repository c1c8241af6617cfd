/*
 * Keeps the presence of the listed members up to date by polling. A login, or a refreshed list
 * while logged in, starts a cycle: one request at once, then another after each interval. A new
 * start replaces the running cycle, and a logout ends it together with any request under way. The
 * ids come from the store, and the answers go back there as `userPresenceUpdate`.
 */
import { concat, defer, EMPTY, timer } from 'rxjs';
import { catchError, concatMap, filter, map, repeat, switchMap, takeUntil } from 'rxjs/operators';
import { getUrlPathName } from '@/lib/urls';
import { userPresenceUpdate } from '@/members/users/actions';
import { getAppState } from '@/platform/appState';
import { isOfType, type Action } from '@/store/action';
import { ActionTypes as Types } from '@/store/actionTypes';
import { getPlatformSettings, isPlatformDisabled, Settings } from '@/store/config';
import { asObservable, ofType, type Epic } from '@/store/effects';
import { STORE_CLOSED } from '@/store/lifecycle/closing';
import { BlockTypes } from '@/store/records/contentBlocks';
import type { RootState } from '@/store/state';
import { getUserIdsForOnlineStatus } from './selectors';

/**
 * Used when the setting is missing, zero or not a number.
 */
const USUAL_SECONDS = 15;

const memberLists = [
  Types.FRIENDS_FETCH_SUCCESS,
  Types.MEMBERS_FETCH_SUCCESS,
  Types.GROUP_MEMBERS_FETCH_SUCCESS,
] as const;

/**
 * The two login actions count by themselves; the others need a member who is logged in already. A
 * list fetched without `refresh` leaves the running cycle alone.
 */
const startsCycle = (action: Action, { auth }: RootState) =>
  isOfType(action, Types.LOGIN_SUCCESS, Types.SOCIALLOGIN_SUCCESS) ||
  (auth.isLoggedIn &&
    (action.type === Types.APP_INITIALISATION_FINISHED ||
      (isOfType(action, Types.BLOCK_CONTENT_DATA_SUCCESS) && action.block?.type === BlockTypes.PLEXARN_MEMBERS) ||
      (isOfType(action, ...memberLists, Types.MESSAGES_FETCH_SUCCESS) && Boolean(action.refresh))));

/**
 * Ends only the repetition. A block of members is in both conditions, so it ends the old
 * repetition and starts a new cycle.
 */
const stopsRepeating = (action: Action) =>
  (isOfType(action, Types.MESSAGES_FETCH_REQUESTED) && Boolean(action.refresh)) ||
  isOfType(action, Types.BLOCK_CONTENT_DATA_SUCCESS, Types.VIEW_AS_RESTORE_REQUEST, Types.VIEW_AS_SWITCH_REQUEST);

/** Asks who is online: at once, and then again and again while the app is in front. */
export const updateUserPresence: Epic = (action$, { getState }, io) =>
  action$.pipe(
    filter((action) => startsCycle(action, getState()) && !isPlatformDisabled(getState().settings.settings)),
    switchMap(() => {
      const settings = getPlatformSettings(getState());
      // Seconds to milliseconds: a setting of "30" gives 30000, while "0" or "abc" falls back to
      // 15000.
      const interval = 1000 * (Number(settings[Settings.PRESENCE_UPDATE_INTERVAL]) || USUAL_SECONDS);
      const endpoint: unknown = settings[Settings.PRESENCE_ENPOINT];
      // The query is put back by hand and the fragment left off: from `?a=1#b` the expression
      // takes `?a=1`. An empty or missing endpoint leaves the path undefined.
      const path =
        typeof endpoint === 'string' && endpoint
          ? getUrlPathName(endpoint, true) + (/\?[^#]*/.exec(endpoint)?.[0] ?? '')
          : undefined;
      const api = io.getApi(getState().config);

      // `defer` reads the ids anew for each request, so people listed since the last one are
      // included. The error is caught in here because outside it would end the whole effect, not
      // just one round.
      const ask$ = defer(() =>
        asObservable(api.updateUserPresence({ ids: getUserIdsForOnlineStatus(getState()) }, path)),
      ).pipe(
        map((records) =>
          userPresenceUpdate(
            Object.fromEntries((records ?? []).flatMap((record) => (record ? [[record.id, record]] : []))),
          ),
        ),
        catchError(() => EMPTY),
      );
      // `repeat` starts the next timer only when the request before it has completed, so requests
      // in the repetition don't overlap. While the app is not active a round sends nothing, but
      // the timer goes on and asking resumes by itself.
      const again$ = timer(interval).pipe(
        concatMap(() => (getAppState() === 'active' ? ask$ : EMPTY)),
        repeat(),
        takeUntil(action$.pipe(filter(stopsRepeating))),
      );
      return concat(ask$, again$).pipe(takeUntil(action$.pipe(ofType(Types.LOGOUT))));
    }),
    // For good: an answer that reaches a closed store late would start the cycle again.
    takeUntil(action$.pipe(ofType(STORE_CLOSED))),
  );
