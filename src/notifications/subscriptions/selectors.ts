/*
 * Reads the followed types and their lists from the account settings. The types are reshaped into
 * what the filter bar takes, once per change of the stored types.
 */
import { createSelector } from 'reselect';
import { emptySubscriptionList } from '@/settings/notificationSubscriptions';
import type { RootState } from '@/store/state';

export const getNotificationSubscriptionsTypes = createSelector(
  [({ accountSettings }: RootState) => accountSettings.notificationSubscriptions.subscriptionTypes],
  ({ data, loading }) => ({
    filters: data.map(({ type }) => type),
    filterLabels: Object.fromEntries(data.map(({ type, label }) => [type, label ?? type])),
    details: { filters: Object.fromEntries(data.map(({ type, count }) => [type, { count }])), loaded: !loading },
  }),
);

/**
 * An unknown type gives the shared empty list, so the reference stays the same between renders.
 */
export const getSubscriptions = (type: string) => (state: RootState) =>
  state.accountSettings.notificationSubscriptions.subscriptions[type] ?? emptySubscriptionList;
