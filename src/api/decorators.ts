import { reportError } from '@/platform/crash';
import type { Headers, RequestDecorator, SiteResponse } from './types';

const doNothing = () => {};

/** What the app does on the site's signals. Each new store puts in its own functions. */
const listeners = {
  expire: doNothing as () => void,
  maintenanceOn: doNothing as () => void,
  maintenanceOff: doNothing as () => void,
  notificationCount: doNothing as (count: number, requestUrl: string) => void,
  messageCount: doNothing as (count: number, requestUrl: string) => void,
  viewAsSwitch: doNothing as (userId: string) => void,
  noRoute: doNothing as () => void,
  newPushLive: doNothing as (version: string, address: string) => unknown,
  /** Whether a new token has taken the place of this one, which had expired. Waits for a renewal under way. */
  renewal: doNothing as (token: string) => Promise<boolean> | void,
};
type Listeners = typeof listeners;

const setter =
  <Name extends keyof Listeners>(name: Name) =>
  (listener: Listeners[Name] | null | undefined) => {
    listeners[name] = listener ?? (doNothing as Listeners[Name]);
  };

export const setOnExpireListener = setter('expire');
export const setMaintenanceModeListener = setter('maintenanceOn');
export const setMaintenanceModeDisabledListener = setter('maintenanceOff');
export const setOnNotificationChangeListener = setter('notificationCount');
export const setOnMessageChangeListener = setter('messageCount');
export const setOnViewAsSwitchListener = setter('viewAsSwitch');
export const setRestNoRouteListener = setter('noRoute');
export const setOnNewPushLiveListener = setter('newPushLive');
export const setRenewalListener = setter('renewal');

let isViewingUserId: unknown;
/** Set while an administrator already sees the app as another member. */
export const setIsViewingUserId = (userId: unknown) => {
  isViewingUserId = userId;
};

let customHeaders: Headers = {};
let sessionSite: string | undefined;
/** Lays headers over each request to a site; the session among them over those to its own site only, if it is named. */
export const setCustomHeaders = (headers: Headers, siteOfSession?: string) => {
  customHeaders = headers;
  sessionSite = siteOfSession;
};

const originOf = (url: string) => {
  try {
    return new URL(url).origin;
  } catch {
    return undefined;
  }
};

const isOnSite = (url: string, siteUrl: string) => originOf(url) !== undefined && originOf(url) === originOf(siteUrl);

/** Lets a signal through, then keeps it back for a while. */
const atMostEvery = (seconds: number, signal: () => void) => {
  let last: number | undefined;
  return () => {
    const now = Date.now();
    if (last !== undefined && now - last < seconds * 1000) return;
    last = now;
    signal();
  };
};

const tellLoggedOut = atMostEvery(31, () => listeners.expire());
const tellNoRoute = atMostEvery(60, () => listeners.noRoute());

/** What listeners do wrong is theirs: the caller gets the reply all the same. */
const safely = (tell: () => void) => {
  try {
    tell();
  } catch (error) {
    reportError(error);
  }
};

const onReply =
  (look: (response: SiteResponse, url: string) => void): RequestDecorator =>
  (next) =>
  async (request) => {
    const response = await next(request);
    safely(() => look(response, request.url));
    return response;
  };

const unreadCount = (header: string, listener: 'notificationCount' | 'messageCount') =>
  onReply(({ headers }, url) => {
    const count = Number.parseInt(headers[header], 10);
    if (!Number.isNaN(count)) listeners[listener](count, url);
  });

/** The error codes by which the site says that the session is over. */
export const sessionCodes = new Set([
  'rest_not_logged_in',
  'not_logged_in',
  'tqapp_rest_authorization_required',
  'bp_rest_authorization_required',
  'tqapp_rest_user_suspended',
  'tq_rest_authorization_required',
]);

const checkSessionAndMaintenance = ({ status, headers }: SiteResponse) => {
  if (status !== 200 && status !== 404) return;
  if (headers['tqapp-logged-in'] === 'no') tellLoggedOut();
  if (headers['x-tessarine-app-maintenance-mode'] === 'yes') listeners.maintenanceOn();
  else listeners.maintenanceOff();
};

const failsWithErrorRecord =
  (siteUrl: string): RequestDecorator =>
  (next) =>
  async (request) => {
    try {
      return await next(request);
    } catch (error) {
      const reply = (error as { response?: SiteResponse<{ code: string } | undefined> } | undefined)?.response;
      safely(() => {
        if (!isOnSite(request.url, siteUrl)) return;
        if (sessionCodes.has(reply?.data?.code ?? '')) listeners.expire();
        else if (reply?.headers) checkSessionAndMaintenance(reply);
      });
      // Callers read the site's own words, where it has some.
      throw reply?.data || error;
    }
  };

/** Other services, as for GIFs and videos, know nothing of the site's session and maintenance. */
const sessionAndMaintenance =
  (siteUrl: string): RequestDecorator =>
  (next) =>
    onReply((response, url) => {
      if (isOnSite(url, siteUrl)) checkSessionAndMaintenance(response);
    })(failsWithErrorRecord(siteUrl)(next));

const viewAs = onReply(({ headers }) => {
  const userId = headers['tqapp-switched-user'];
  if (userId && !isViewingUserId) listeners.viewAsSwitch(userId);
});

const pushLive = onReply(({ headers }) => {
  const version = headers['app-update'];
  const address = headers['app-update-android'];
  if (version === undefined || address === undefined) return;
  Promise.resolve()
    .then(() => listeners.newPushLive(version, address))
    .catch(doNothing);
});

const filled = (headers: Headers) => Object.fromEntries(Object.entries(headers).filter(([, value]) => value));

const withCustomHeaders =
  (siteUrl: string): RequestDecorator =>
  (next) =>
  (request) => {
    const { accessToken, ...ofApp } = customHeaders;
    const ofSession = (sessionSite ?? siteUrl) === siteUrl ? { accessToken } : {};
    // Other services, as for GIFs and videos, learn neither who asks nor from which app.
    const forThisAddress = isOnSite(request.url, siteUrl) ? { ...ofApp, ...ofSession } : {};
    return next({ ...request, headers: { ...filled(request.headers), ...filled(forThisAddress) } });
  };

const noRoute: RequestDecorator = (next) => async (request) => {
  try {
    return await next(request);
  } catch (error) {
    const failure = error as { code?: string; response?: { code?: string; data?: { code?: string } } } | undefined;
    const codes = [failure?.code, failure?.response?.code, failure?.response?.data?.code];
    if (codes.includes('rest_no_route')) safely(tellNoRoute);
    throw error;
  }
};

const keepAlive: RequestDecorator = (next) => (request) =>
  next({ ...request, headers: { ...request.headers, 'keep-alive': true, Connection: 'keep-alive' } });

/** What is asked with an expired token is refused or answered as to a guest: it is sent once more with the new one. */
const onceRenewed =
  (siteUrl: string): RequestDecorator =>
  (next) =>
  async (request) => {
    const { accessToken } = customHeaders;
    const reply = next(request);
    // The renewal and the logout take part in it themselves.
    if (!accessToken || !isOnSite(request.url, siteUrl) || request.url.includes('/tessarine-app/auth/')) return reply;
    const isForGuest = await reply.then(
      ({ headers }) => request.method === 'get' && headers['tqapp-logged-in'] === 'no',
      (error: { code?: string } | undefined) => sessionCodes.has(error?.code ?? ''),
    );
    return isForGuest && (await listeners.renewal(accessToken as string)) ? next(request) : reply;
  };

/** From the one nearest to the site to the outermost one. */
export const builtInDecorators = (siteUrl: string): RequestDecorator[] => [
  unreadCount('tqp-unread-notifications', 'notificationCount'),
  unreadCount('tqp-unread-messages', 'messageCount'),
  sessionAndMaintenance(siteUrl),
  viewAs,
  pushLive,
  withCustomHeaders(siteUrl),
  noRoute,
  keepAlive,
  onceRenewed(siteUrl),
];
