import { Observable } from 'rxjs';
import { tidyJson } from '@/api';
import { isObject } from '@/api/validators';
import type { Id } from '@/lib/id';
import { createRealtimeClient, type RealtimeClient, type RealtimeOptions } from '@/platform/realtime';
import { siteAddress } from '@/platform/siteAddress';
import { buildConfig } from '@/store/config/buildConfig';
import { runOrDefault } from '@/store/effects/errors';
import type { RootState } from '@/store/state';
import { hasPusherConfigChanged, isSameListener, noteRealtimeOptions, realtimeOptionsOf } from '../realtimeOptions';
import type { SendParams } from '../types';
import {
  Events,
  getPrivateThreadChannelName,
  getPrivateUserEventsChannelName,
  type EventName,
  type Payload,
} from './events';
import { getCurrentUserIdHash, isLiveMessagingOn } from './selectors';

type Handler = (payload: unknown) => void;

/** The realtime client and its channels. An event of a channel has one handler at most, so it is delivered once. */
class PusherManager {
  readonly channels: Map<string, Map<string, Handler>>;
  readonly client: RealtimeClient;

  /** The channels of an earlier client stay, with their handlers. */
  constructor(options: RealtimeOptions, channels: typeof this.channels = new Map()) {
    this.channels = channels;
    this.client = createRealtimeClient(options);
    for (const name of channels.keys()) this.join(name);
  }

  private join(name: string) {
    this.client.subscribe(name, (event, payload) => this.channels.get(name)?.get(event)?.(payload));
  }

  subscribeToChannel(name: string) {
    if (this.channels.has(name)) return;
    this.channels.set(name, new Map());
    this.join(name);
  }

  isChannelSubscribed = (name: string) => this.channels.has(name) && this.client.isSubscribed(name);

  unsubscribeChannel(name: string) {
    if (this.channels.delete(name)) this.client.unsubscribe(name);
  }

  /** Returns what unbinds the handler, unless the event has one already. */
  bindEvent(channelName: string, eventName: string, handler: Handler) {
    const handlers = this.channels.get(channelName);
    if (!handlers || handlers.has(eventName)) return undefined;
    handlers.set(eventName, handler);
    return () => {
      // The channel may have been subscribed anew since, with other handlers.
      if (this.channels.get(channelName) === handlers) this.unbindEvent(channelName, eventName);
    };
  }

  unbindEvent(channelName: string, eventName: string) {
    this.channels.get(channelName)?.delete(eventName);
  }

  /** Calls the handler whenever the connection enters that state. Returns what unbinds it. */
  bindConnectionEvent(stateName: string, handler: () => void) {
    return this.client.onState((state) => {
      if (state === stateName) handler();
    });
  }

  /** Says nothing on a channel that isn't confirmed. */
  triggerEvent(channelName: string, event: EventName, data: unknown) {
    if (this.isChannelSubscribed(channelName)) this.client.trigger(channelName, Events[event], data);
  }
}

let manager: PusherManager | undefined;

const getHeaders = ({ auth, config }: RootState) =>
  auth.token ? { appid: buildConfig.app_id, appversion: config.app_version, accessToken: auth.token } : undefined;

/** The embedded site runs a realtime service of its own. */
const isEmbedded = (address: string) =>
  address === siteAddress() || /^http:\/\/(localhost|127\.0\.0\.1|10\.0\.2\.2)[:/]/.test(address);

/** None while there is no service, or nobody for whom the site would open a channel. */
export function getPusherConfig(state: RootState): RealtimeOptions | undefined {
  const { key, cluster, auth } = realtimeOptionsOf(state);
  if (!key || typeof key !== 'string' || !auth.params || !getCurrentUserIdHash(state)) return undefined;
  // They become part of an address. With a quote or a space in it, Android ends the app.
  if (/["'\s]/.test(key + (cluster ?? ''))) return undefined;
  const site = siteAddress() ?? buildConfig.server_url;
  const routes = `${site}/wp-json/tessarine/v1/pusher`;
  return {
    key,
    cluster,
    auth,
    authEndpoint: `${routes}/auth`,
    userAuthentication: { endpoint: `${routes}/user-auth`, headers: getHeaders(state) },
    host: isEmbedded(site) ? site : undefined,
  };
}

export function disconnectPusher() {
  manager?.client.close();
  manager = undefined;
  noteRealtimeOptions(undefined);
}

/** The client as it is, unless the member or the service need another. Questions ask this: they connect nothing. */
const findPusherManager = (state: RootState) =>
  manager && !hasPusherConfigChanged(state) && !manager.client.isBroken() ? manager : undefined;

/**
 * Builds the client when it is first needed, and anew once the member or the service differ. The same member, with a new
 * name or picture, keeps their channels.
 */
export function getPusherManager(state: RootState) {
  const current = findPusherManager(state);
  if (current) return current;
  const channels = isSameListener(state) ? manager?.channels : undefined;
  disconnectPusher();
  const options = getPusherConfig(state);
  if (options) {
    manager = new PusherManager(options, channels);
    noteRealtimeOptions(realtimeOptionsOf(state));
  }
  return manager;
}

/** Where there is a connection, it becomes that of the member as they are now. */
export function renewPusherManager(state: RootState) {
  if (manager) getPusherManager(state);
}

export const isChannelSubscribedToPusher = (channelName: string, state: RootState) =>
  findPusherManager(state)?.isChannelSubscribed(channelName) ?? false;

/** Subscribes the channel if need be. None while there is no client. */
export function getSubscribedChannel(channelName: string, state: RootState) {
  const current = getPusherManager(state);
  current?.subscribeToChannel(channelName);
  return (
    current && {
      bind: (event: EventName, handler: Handler) => current.bindEvent(channelName, Events[event], handler),
      trigger: (event: EventName, data: unknown) => current.triggerEvent(channelName, event, data),
    }
  );
}

export const getPusherConnectionState = (state: RootState) => findPusherManager(state)?.client.getState();

/** Custom code relies on this spelling. */
export const reconnnectPusher = (state: RootState) => getPusherManager(state)?.client.connect();

/**
 * Whether the site's events will tell of a change in that thread, or, without one, of a change in the member's threads.
 * If not, the app must go by the site's answers, as without live messaging.
 */
export const isSentLive = (state: RootState, threadId?: Id) =>
  isLiveMessagingOn(state) &&
  isChannelSubscribedToPusher(
    threadId ? getPrivateThreadChannelName(threadId) : getPrivateUserEventsChannelName(state.user.userObject?.id),
    state,
  );

const decisions = new WeakMap<object, boolean>();

/** Decided once for each request: the connection may come or go before the site has answered. */
export function goesLive(request: { params: SendParams }, state: RootState): boolean {
  const isLive = decisions.get(request) ?? isSentLive(state, request.params.id);
  decisions.set(request, isLive);
  return isLive;
}

/** A record, or a record as JSON text; anything else is nothing. */
export function readPayload(sent: unknown): Payload | undefined {
  const value: unknown = typeof sent === 'string' ? runOrDefault(() => JSON.parse(sent)) : sent;
  return isObject(value) ? (tidyJson(value, 'LivePayload') as Payload) : undefined;
}

/** The deliveries of one event. Listening subscribes the channel. */
export const channelEvents = (state: RootState, channelName: string, event: EventName) =>
  new Observable<Payload>((subscriber) => {
    const channel = getSubscribedChannel(channelName, state);
    const unbind = channel?.bind(event, (sent) => subscriber.next(readPayload(sent) ?? {}));
    if (!unbind) subscriber.complete();
    return unbind;
  });
