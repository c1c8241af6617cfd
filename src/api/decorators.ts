import { setSiteTime } from '@/lib/siteClock';
import { reportError } from '@/platform/crash';
import { headersFor, isForGuest, isViewingAs, rememberAsker, sessionCodes, withRenewedToken } from './session';
import type { RequestDecorator, RequestRecord, SiteResponse } from './types';
import { filled, isOnSite } from './utils';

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

/** Looks at the replies that still find whoever asked. */
const onReply =
  (look: (response: SiteResponse, request: RequestRecord) => void): RequestDecorator =>
  (next) =>
  async (request) => {
    const isSameAsker = rememberAsker();
    const response = await next(request);
    if (isSameAsker()) safely(() => look(response, request));
    return response;
  };

/** Keeps the site's time. What is only read may come out of a cache, with the date on which it went in. */
const siteClock =
  (siteUrl: string): RequestDecorator =>
  (next) =>
  async (request) => {
    const sentAt = Date.now();
    const response = await next(request);
    const isFresh = request.method.toLowerCase() !== 'get' && isOnSite(request.url, siteUrl);
    if (isFresh) setSiteTime(response.headers.date, sentAt);
    return response;
  };

const unreadCount = (header: string, listener: 'notificationCount' | 'messageCount') =>
  onReply(({ headers }, { url }) => {
    const count = Number.parseInt(headers[header], 10);
    if (!Number.isNaN(count)) listeners[listener](count, url);
  });

/** A token that was replaced while a long upload was under way is refused, and says nothing about the session. */
const hasPresentToken = ({ headers }: RequestRecord, siteUrl: string) =>
  headers.accessToken === headersFor(siteUrl).accessToken;

const checkSessionAndMaintenance = ({ status, headers }: SiteResponse, request: RequestRecord, siteUrl: string) => {
  if (status !== 200 && status !== 404) return;
  if (isForGuest({ headers }) && hasPresentToken(request, siteUrl)) tellLoggedOut();
  if (headers['x-tessarine-app-maintenance-mode'] === 'yes') listeners.maintenanceOn();
  else listeners.maintenanceOff();
};

let lastFailure: { body?: unknown; status?: number } = {};
/** The HTTP status of the request that has just failed with this body, which needn't name it: a web page never does. */
export const statusOfFailure = (body: unknown) => (body === lastFailure.body ? lastFailure.status : undefined);

const failsWithErrorRecord =
  (siteUrl: string): RequestDecorator =>
  (next) =>
  async (request) => {
    const isSameAsker = rememberAsker();
    try {
      return await next(request);
    } catch (error) {
      const reply = (error as { response?: SiteResponse<{ code: string } | undefined> } | undefined)?.response;
      safely(() => {
        if (!isSameAsker() || !isOnSite(request.url, siteUrl)) return;
        if (sessionCodes.has(reply?.data?.code ?? '')) {
          if (hasPresentToken(request, siteUrl)) listeners.expire();
        } else if (reply?.headers) checkSessionAndMaintenance(reply, request, siteUrl);
      });
      if (reply?.data) lastFailure = { body: reply.data, status: reply.status };
      // Callers read the site's own words, where it has some.
      throw reply?.data || error;
    }
  };

/** Other services, as for GIFs and videos, know nothing of the site's session and maintenance. */
const sessionAndMaintenance =
  (siteUrl: string): RequestDecorator =>
  (next) =>
    onReply((response, request) => {
      if (isOnSite(request.url, siteUrl)) checkSessionAndMaintenance(response, request, siteUrl);
    })(failsWithErrorRecord(siteUrl)(next));

const viewAs = onReply(({ headers }) => {
  const userId = headers['tqapp-switched-user'];
  if (userId && !isViewingAs()) listeners.viewAsSwitch(userId);
});

const pushLive = onReply(({ headers }) => {
  const version = headers['app-update'];
  const address = headers['app-update-android'];
  if (version === undefined || address === undefined) return;
  Promise.resolve()
    .then(() => listeners.newPushLive(version, address))
    .catch(doNothing);
});

const withCustomHeaders =
  (siteUrl: string): RequestDecorator =>
  (next) =>
  (request) => {
    // Other services, as for GIFs and videos, learn neither who asks nor from which app.
    const forThisAddress = isOnSite(request.url, siteUrl) ? headersFor(siteUrl) : {};
    return next({ ...request, headers: { ...filled(request.headers), ...filled(forThisAddress) } });
  };

const routeOf = ({ method, url }: RequestRecord) => `${method} ${url.split('?')[0]!.replaceAll(/\d+/g, '0')}`;

/**
 * A route that stays missing is told of again after a minute, then after ever longer waits: the app loads everything
 * again each time, and some routes are polled. What else is missing within that minute has been looked into with it.
 */
const noRoute = (): RequestDecorator => {
  const waits = new Map<string, { until: number; next: number }>();
  return (next) => async (request) => {
    try {
      return await next(request);
    } catch (error) {
      const failure = error as { code?: string; response?: { code?: string; data?: { code?: string } } } | undefined;
      const codes = [failure?.code, failure?.response?.code, failure?.response?.data?.code];
      const { until, next } = waits.get(routeOf(request)) ?? { until: 0, next: 60_000 };
      if (codes.includes('rest_no_route') && Date.now() >= until) {
        waits.set(routeOf(request), { until: Date.now() + next, next: next * 2 });
        safely(tellNoRoute);
      }
      throw error;
    }
  };
};

const keepAlive: RequestDecorator = (next) => (request) =>
  next({ ...request, headers: { ...request.headers, 'keep-alive': true, Connection: 'keep-alive' } });

/** From the one nearest to the site to the outermost one. */
export const builtInDecorators = (siteUrl: string): RequestDecorator[] => [
  siteClock(siteUrl),
  unreadCount('tqp-unread-notifications', 'notificationCount'),
  unreadCount('tqp-unread-messages', 'messageCount'),
  sessionAndMaintenance(siteUrl),
  viewAs,
  pushLive,
  withCustomHeaders(siteUrl),
  noRoute(),
  keepAlive,
  withRenewedToken(({ url }) => isOnSite(url, siteUrl), siteUrl),
];
