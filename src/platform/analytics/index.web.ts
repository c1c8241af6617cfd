import type * as Phone from './index';

export type * from './index';

type Logged = { event: string; parameters?: Phone.AnalyticsParameters };

/** What the service would have been told since the start. */
export const loggedEvents: Logged[] = [];
// For the browser's console, and for tests that drive a browser.
Object.assign(globalThis, { loggedEvents });

const log = async (event: string, parameters?: Phone.AnalyticsParameters) => {
  loggedEvents.push({ event, parameters });
};

export const logEvent: typeof Phone.logEvent = log;
export const setAnalyticsUser: typeof Phone.setAnalyticsUser = (id) => log('user', { id });
export const setUserProperties: typeof Phone.setUserProperties = (properties) => log('user properties', properties);
