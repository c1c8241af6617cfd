import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { WebSocketServer, type WebSocket } from 'ws';
import { reachedAt } from '../data/address.ts';
import type { Db, Member } from '../data/index.ts';
import { signedIn, type Call, type Routes } from './route.ts';
import type { Sessions } from './sessions.ts';

/** The key that the app connects with; the channels themselves open only with this site's signature. */
const REALTIME_KEY = 'orvane-realtime';

export const hashOf = (sessions: Sessions, what: string) => sessions.sign(what).slice(0, 20);

const threadsOf = (db: Db, { id }: Member) => db.threads.filter(({ members }) => members.includes(id));

/** A conversation is heard by its members, a member's own channel by nobody else. */
function mayHear(channel: string, member: Member, db: Db) {
  const thread = /^private-tq-message-thread-(\d+)$/.exec(channel)?.[1];
  if (thread) return threadsOf(db, member).some(({ id }) => id === Number(thread));
  return ['private-tq-pro-global', `private-tq-user-${member.id}`].includes(channel);
}

const authorization = (sessions: Sessions, socket: string, channel: string) => ({
  auth: `${REALTIME_KEY}:${sessions.sign(`${socket}:${channel}`)}`,
});

export const realtime: Routes = {
  'GET tessarine/v1/pusher/data': (call) => {
    const { db, sessions } = call;
    const viewer = signedIn(call);
    const mine = threadsOf(db, viewer);
    return {
      alien_hash: hashOf(sessions, `user ${viewer.id}`),
      group_thread_ids: mine.filter(({ group }) => group).map(({ id }) => id),
      pusher_thread_ids: Object.fromEntries(mine.map(({ id }) => [hashOf(sessions, `thread ${id}`), id])),
    };
  },
  'POST tessarine/v1/pusher/auth': ({ db, sessions, body }: Call) => {
    const member = db.members.find(({ id }) => id === Number(body.tq_pusher_user_id));
    const isKnown = member && body.alien_hash === hashOf(sessions, `user ${member.id}`);
    const channels = Object.values<string>(body.channel_name ?? {});
    return Object.fromEntries(
      channels.map((channel) => [
        channel,
        isKnown && mayHear(channel, member, db)
          ? { status: 200, data: authorization(sessions, body.socket_id, channel) }
          : { status: 403 },
      ]),
    );
  },
  'POST tessarine/v1/pusher/user-auth': (call) => {
    const data = JSON.stringify({ id: String(signedIn(call).id) });
    const signature = call.sessions.sign(`${call.body.socket_id}::user::${data}`);
    return { auth: `${REALTIME_KEY}:${signature}`, user_data: data };
  },
};

/** In bytes; the service drops larger ones. */
const LARGEST_EVENT = 10_240;

type Said = { event: string; channel?: string; data?: any };

/** The realtime service beside the site, as far as its protocol is used: channels, signatures and client events. */
export function startRealtime(sessions: Sessions) {
  const sockets = new WebSocketServer({ noServer: true });
  const rooms = new Map<string, Set<WebSocket>>();
  const hosts = new WeakMap<WebSocket, string | undefined>();
  let count = 0;
  let isRefusing = false;

  const tell = (socket: WebSocket, event: string, data: unknown, channel?: string) =>
    socket.send(JSON.stringify({ event, channel, data: reachedAt(hosts.get(socket), JSON.stringify(data)) }));

  sockets.on('connection', (socket: WebSocket, { headers }: IncomingMessage) => {
    hosts.set(socket, headers.host);
    count += 1;
    // As for a site that has used up its quota.
    if (isRefusing) return socket.close(4004);
    const id = `${count}.${count * 7919}`;
    tell(socket, 'pusher:connection_established', { socket_id: id, activity_timeout: 120 });
    socket.on('close', () => rooms.forEach((room) => room.delete(socket)));
    socket.on('message', (raw: Buffer) => {
      const { event, channel = '', data = {} }: Said = JSON.parse(raw.toString());
      if (event === 'pusher:ping') tell(socket, 'pusher:pong', {});
      if (event === 'pusher:signin') tell(socket, 'pusher:signin_success', { user_data: data.user_data });
      if (event === 'pusher:unsubscribe') rooms.get(data.channel)?.delete(socket);
      if (event === 'pusher:subscribe') {
        if (data.auth !== authorization(sessions, id, data.channel).auth) {
          return tell(socket, 'pusher:subscription_error', { type: 'AuthError', status: 401 }, data.channel);
        }
        if (!rooms.has(data.channel)) rooms.set(data.channel, new Set());
        rooms.get(data.channel)!.add(socket);
        tell(socket, 'pusher_internal:subscription_succeeded', {}, data.channel);
      }
      // What one phone says to a channel reaches all others that listen there.
      const room = rooms.get(channel);
      if (event.startsWith('client-') && room?.has(socket) && raw.length <= LARGEST_EVENT) {
        for (const other of room) if (other !== socket) other.send(raw.toString());
      }
    });
  });

  return {
    connect(request: IncomingMessage, socket: Duplex, head: Buffer) {
      if (!request.url?.startsWith(`/app/${REALTIME_KEY}`)) return void socket.destroy();
      sockets.handleUpgrade(request, socket, head, (open) => sockets.emit('connection', open, request));
    },
    /** Says something to everybody who listens to a channel, as the site does after a change. */
    say: (channel: string, event: string, data: unknown) => {
      for (const socket of rooms.get(channel) ?? []) tell(socket, event, data, channel);
    },
    /** How many phones listen to a channel. */
    listeners: (channel: string) => rooms.get(channel)?.size ?? 0,
    /** How many connections phones have made. */
    connections: () => count,
    /** Turns away whoever connects from now on, or takes them in again. */
    refuse(isOn = true) {
      isRefusing = isOn;
    },
    /** Cuts all connections; phones may come back. */
    stop() {
      for (const socket of sockets.clients) socket.terminate();
    },
  };
}
