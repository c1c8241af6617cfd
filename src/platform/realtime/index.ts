import type Pusher from 'pusher-js';
import { makeListeners } from '@/lib/listeners';
import { onAppStateChange } from '../appState';
import { onNetworkChange } from '../network';
import { authenticator, batchingAuthoriser, type AuthParams } from './authorise';
import { loadLibrary } from './library';

export interface RealtimeOptions {
  key: string;
  cluster?: string;
  authEndpoint: string;
  auth: { params?: AuthParams };
  userAuthentication: { endpoint: string; headers?: Record<string, string> };
  /** The address of a site that runs the service itself. */
  host?: string;
}

type Listener = (event: string, payload: unknown) => void;

const socketAt = (address: string) => {
  const [, scheme, wsHost, port] = /^(\w+):\/\/([^:/]+):?(\d*)/.exec(address) ?? [];
  const forceTLS = scheme === 'https';
  const wsPort = Number(port) || (forceTLS ? 443 : 80);
  return { wsHost, wsPort, wssPort: wsPort, forceTLS, enabledTransports: ['ws' as const] };
};

/** In milliseconds. */
const MOST_SPREAD = 10_000;
/** In milliseconds: somebody who has just taken up the phone, or found a network, is waiting. */
const SOON_AFTER = 30_000;

/**
 * A service that restarts brings all phones back in the same second, and their questions would be too much for the site.
 * So each waits a while before its first one, unless it was away itself and so comes back alone.
 */
function watchReturns() {
  let returned = Date.now();
  const note = () => {
    returned = Date.now();
  };
  const stops = [onAppStateChange(note), onNetworkChange(note)];
  let latest = { socketId: '', asksFrom: 0 };
  return {
    getPause: (socketId: string) => {
      const now = Date.now();
      if (latest.socketId !== socketId)
        latest = { socketId, asksFrom: now - returned < SOON_AFTER ? now : now + Math.random() * MOST_SPREAD };
      return Math.max(0, latest.asksFrom - now);
    },
    stop: () => stops.forEach((stop) => stop()),
  };
}

/** A connection to the realtime service. It can be used at once; its library loads meanwhile. */
export function createRealtimeClient({
  key,
  cluster = '',
  authEndpoint,
  auth,
  userAuthentication,
  host,
}: RealtimeOptions) {
  const channels = new Map<string, Listener>();
  const states = makeListeners<string>();
  let pusher: Pusher | undefined;
  let isClosed = false;
  let isBroken = false;
  const returns = watchReturns();
  const connection = {
    isCurrent: (socketId: string) =>
      !isClosed && pusher?.connection.state === 'connected' && pusher.connection.socket_id === socketId,
    getPause: returns.getPause,
  };

  const join = (listener: Listener, name: string) => pusher?.subscribe(name).bind_global(listener);

  loadLibrary()
    .then((Library) => {
      if (isClosed) return;
      pusher = new Library(key, {
        cluster,
        channelAuthorization: { customHandler: batchingAuthoriser(authEndpoint, auth.params, connection) },
        userAuthentication: { customHandler: authenticator(userAuthentication, connection) },
        ...(host && socketAt(host)),
      });
      pusher.connection.bind('state_change', ({ current }: { current: string }) => !isClosed && states.tell(current));
      pusher.signin();
      channels.forEach(join);
    })
    .catch(() => {
      isBroken = true;
    });

  return {
    /** It could not be set up and never will be. */
    isBroken: () => isBroken,
    getState: (): string => pusher?.connection.state ?? 'initialized',
    onState: states.add,
    /** The listener gets all events of the channel, also after a reconnection. */
    subscribe(name: string, listener: Listener) {
      channels.set(name, listener);
      join(listener, name);
    },
    unsubscribe(name: string) {
      channels.delete(name);
      pusher?.channel(name)?.unbind_global();
      pusher?.unsubscribe(name);
    },
    isSubscribed: (name: string) => pusher?.channel(name)?.subscribed ?? false,
    trigger: (name: string, event: string, data: unknown) => void pusher?.channel(name)?.trigger(event, data),
    connect: () => pusher?.connect(),
    /** For good. */
    close() {
      isClosed = true;
      returns.stop();
      pusher?.disconnect();
    },
  };
}

export type RealtimeClient = ReturnType<typeof createRealtimeClient>;
