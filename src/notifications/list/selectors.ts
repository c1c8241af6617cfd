/*
 * Reads the notification state: all but the last selector take the state, then a filter, and fall
 * back to the values of an unloaded list for an unknown filter.
 */
import { List } from 'immutable';
import type { NotificationRecord } from '@/api/records';
import type { RootState } from '@/store/state';

/**
 * Narrowed to one slice so that useNotificationList can pass an object holding nothing else.
 */
type State = Pick<RootState, 'notifications'>;

/**
 * An unknown filter gives this same list each time, so comparing by reference shows no change.
 */
const noRows = List<NotificationRecord>();

export const getNotifications = (state: State) => (filter: string) => state.notifications.cache.get(filter) ?? noRows;
export const getLoading = (state: State) => (filter: string) => state.notifications.loading.get(filter) ?? 'idle';
export const getLastLoadedPages = (state: State) => (filter: string) =>
  state.notifications.lastLoadedPages.get(filter) ?? 0;
export const getIsLastPages = (state: State) => (filter: string) =>
  state.notifications.isLastPages.get(filter) ?? false;
export const getRemovedCounts = (state: State) => (filter: string) =>
  state.notifications.removedCounts.get(filter) ?? 0;

/** The widget's notifications by id. Custom code knows it by this spelling. */
export const getNotifiationsMap = (state: RootState) => state.notificationsCache.byId;
