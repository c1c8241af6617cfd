import type Pusher from 'pusher-js';
import { makeListeners } from '@/lib/listeners';
import { batchingAuthoriser, type AuthParams } from './authorise';
import { loadLibrary } from './library';

export interface RealtimeOptions {
  key: string;
  cluster?: string;
  authEndpoint: string;
  auth: { params?: AuthParams };
  userAuthentication: { endpoint: string; transport: 'ajax'; headers?: Record<string, string> };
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

  const join = (listener: Listener, name: string) => pusher?.subscribe(name).bind_global(listener);

  loadLibrary()
    .then((Library) => {
      if (isClosed) return;
      pusher = new Library(key, {
        cluster,
        channelAuthorization: { customHandler: batchingAuthoriser(authEndpoint, auth.params) },
        userAuthentication,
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
      pusher?.disconnect();
    },
  };
}

export type RealtimeClient = ReturnType<typeof createRealtimeClient>;
