/*
 * Keeps one socket to the bundler and passes its messages to any number of listeners. On opening,
 * the session id is sent as `auth`; the answer `authenticated` is met with `app_connected`, and
 * the bundler's own `app_connected` with a question for its status. Failure and closing reach the
 * listeners as messages too, so they need just one callback.
 */
import { setDevelopmentSocket } from '@/api';
import { os } from '@/platform/os';

/** What app and bundler say to each other. */
export const WebSocketCodes = Object.freeze({
  RELOAD: 'reload',
  GET_BUNDLE: 'get_bundler',
  BUNDLER_STATUS: 'bundler_status',
  BUNDLE_URL: 'bundle_url',
  AUTHENTICATED: 'authenticated',
  APP_CONNECTED: 'app_connected',
  BUNDLER_PROGRESS: 'bundler_generating_percentage',
  INCORRECT_AUTH: 'incorrect_auth',
  DEBUG_LOG: 'debug_log',
  DEBUG_API: 'debug_api',
  KEEP_ALIVE: 'keepalive',
  NETWORK_LOG: 'network_log',
});

/** What the connection itself tells its listeners, in the form of messages. */
export const WebSocketEvents = Object.freeze({
  CONNECT: 'connect',
  CONNECT_FAILED: 'connectFailed',
  CLOSE: 'close',
  ERROR: 'error',
  MESSAGE: 'message',
});

export interface SocketMessage {
  code: string;
  msg?: unknown;
}

type Listener = (message: Required<SocketMessage>) => void;

/**
 * The default stands in for an undefined `msg` alone; null is kept.
 */
const complete = ({ code, msg = '' }: SocketMessage) => ({ code, msg });

/**
 * Binary data, broken JSON and values without a text as `code` all give undefined and are dropped.
 * The `?.` covers the valid JSON text `null`.
 */
const parse = (data: unknown): SocketMessage | undefined => {
  try {
    const message = typeof data === 'string' ? JSON.parse(data) : undefined;
    return typeof message?.code === 'string' ? message : undefined;
  } catch {
    return undefined;
  }
};

/** The connection to the bundler on a developer's computer. */
export class WebSocketManager {
  /**
   * As a set, it calls a function subscribed twice just once, and one unsubscribe removes it.
   */
  listeners = new Set<Listener>();
  isConnected = false;
  private socket?: WebSocket;

  /**
   * `isConnected` is reset by hand because the old socket's close handler returns early once a new
   * socket is in place. A malformed address makes the constructor throw, and the error goes to the
   * caller.
   */
  connect(sessionId: string, host: string, port: string | number) {
    this.disconnect();
    this.isConnected = false;
    this.socket = new WebSocket(`ws://${host}:${port}`);
    this.configureHandlers(sessionId);
  }

  /**
   * Closing takes a moment: the fields change and listeners hear of it when `onclose` runs.
   */
  disconnect() {
    this.socket?.close();
  }

  configureHandlers(sessionId: string) {
    const { socket } = this;
    if (!socket) return;
    socket.onopen = () => {
      this.isConnected = true;
      this.sendMessage({ code: 'auth', msg: sessionId });
    };
    socket.onerror = (event) => this.updateListeners({ code: WebSocketEvents.CONNECT_FAILED, msg: event });
    socket.onclose = () => {
      // An older connection may end after the next one has begun.
      if (this.socket !== socket) return;
      // Cleared before listeners are told, so that one which connects again at once does not have
      // its new socket wiped.
      this.socket = undefined;
      this.isConnected = false;
      this.updateListeners({ code: WebSocketEvents.CLOSE });
    };
    socket.onmessage = ({ data }) => {
      const message = parse(data);
      if (message && message.code !== WebSocketCodes.KEEP_ALIVE) this.receive(message);
    };
  }

  sendMessage(message: SocketMessage) {
    // `send` throws while the socket is still connecting, and `JSON.stringify` on circular data.
    // Such a message is lost, as is one without a socket; nothing is queued.
    try {
      this.socket?.send(JSON.stringify(complete(message)));
    } catch {
      // The log of a session is no reason to fail.
    }
  }

  subscribe(listener: Listener) {
    if (typeof listener !== 'function') throw new Error('listener must be a function');
    this.listeners.add(listener);
    return () => this.unsubscribe(listener);
  }

  unsubscribe(listener: Listener) {
    this.listeners.delete(listener);
  }

  updateListeners(message: SocketMessage) {
    this.listeners.forEach((listener) => listener(complete(message)));
  }

  /**
   * The protocol's reply goes out before listeners hear of the message.
   */
  private receive(message: SocketMessage) {
    if (message.code === WebSocketCodes.AUTHENTICATED)
      this.sendMessage({ code: WebSocketCodes.APP_CONNECTED, msg: `${os}|live` });
    if (message.code === WebSocketCodes.APP_CONNECTED) this.sendMessage({ code: WebSocketCodes.BUNDLER_STATUS });
    this.updateListeners(message);
  }
}

let manager: WebSocketManager | undefined;

/**
 * Created on first use and then shared, so the API is given the socket once.
 */
export const getWebSocketManager = (): WebSocketManager => {
  if (!manager) {
    manager = new WebSocketManager();
    // From here on the site's requests and replies are told as well, while the connection is open.
    setDevelopmentSocket(manager);
  }
  return manager;
};
