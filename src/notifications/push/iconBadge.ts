/*
 * Turns three sources into one number on the app's icon: the badge count inside a push message,
 * the count the app itself reports, and zero at logout. The epic dispatches nothing.
 */
import { merge } from 'rxjs';
import { debounceTime, filter, ignoreElements, map, mergeMap, tap } from 'rxjs/operators';
import { isSameId, type Id } from '@/lib/id';
import { cancelAllNotifications, setBadgeNumber } from '@/platform/localNotifications';
import { ActionTypes } from '@/store/actionTypes';
import { ofType, type Epic } from '@/store/effects';
import { currentSiteId } from '@/store/slices/sites';
import { whileLoggedIn } from './gate';

/**
 * Swallows a failure, as an error would end the epic's stream and freeze the badge.
 */
export const updateBadgeCount = (count: number) => setBadgeNumber(Math.max(count, 0)).catch(() => undefined);

/** The number on the app's icon follows the current site's unread notifications. */
export const setNativeBadgeValue: Epic = (action$, store) => {
  const isCurrent = (siteId?: Id) => isSameId(siteId, currentSiteId(store.getState()));
  // An unreadable count becomes 0. Of several messages within half a second only the last one's
  // number is set.
  const pushed$ = action$.pipe(
    ofType(ActionTypes.ON_RECEIVE_NOTIFICATION),
    map(({ notification }) => notification),
    filter(({ site_id, data }) => data?.badge_count !== undefined && isCurrent(site_id ?? data.site_id)),
    map(({ data }) => Number.parseInt(String(data?.badge_count), 10) || 0),
    debounceTime(500),
  );
  const counted$ = action$.pipe(
    ofType(ActionTypes.NOTIFICATIONS_COUNT_CHANGE),
    filter(({ siteId }) => isCurrent(siteId)),
    map(({ count }) => count),
  );
  const loggedOut$ = action$.pipe(
    ofType(ActionTypes.LOGOUT),
    // Those that are still shown tell of the last member's messages.
    tap(() => void cancelAllNotifications().catch(() => undefined)),
    map(() => 0),
  );
  // The login check comes after the debounce, so a count still waiting at logout is dropped. The
  // logout's 0 bypasses the check.
  return merge(merge(pushed$, counted$).pipe(whileLoggedIn(store)), loggedOut$).pipe(
    mergeMap(updateBadgeCount),
    ignoreElements(),
  );
};
