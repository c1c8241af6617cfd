import type * as Firebase from '@react-native-firebase/analytics';

export type AnalyticsParameters = Record<string, unknown>;

/** Loaded at first use: the service can't start in a build that has no key for it. */
const firebase = () => require('@react-native-firebase/analytics') as typeof Firebase;
const service = () => firebase().getAnalytics();

/** Names are the service's own, as "screen_view" or "view_item_list". */
export async function logEvent(name: string, parameters?: AnalyticsParameters): Promise<void> {
  firebase().logEvent<string>(service(), name, parameters);
}

export const setAnalyticsUser = (id: string | null): Promise<void> => firebase().setUserId(service(), id);

export const setUserProperties = (properties: Record<string, string | null>): Promise<void> =>
  firebase().setUserProperties(service(), properties);
