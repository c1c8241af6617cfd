import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { readBody, readQuery } from './body.ts';
import { reachedAt } from '../data/address.ts';
import { logins, seeds, type Seed } from '../data/index.ts';
import { unreadMessages, unreadNotices } from '../routes/notifications.ts';
import { collectHolds } from './holds.ts';
import { partOf } from './ranges.ts';
import { startRealtime } from './realtime.ts';
import { Content, Refusal, type Call, type Reply, type SiteRequest } from './route.ts';
import { Sessions } from './sessions.ts';
import { findRoute } from '../routes/index.ts';
import { collectTroubles, dropped, halved, unheard, which, type Which } from './troubles.ts';
import { checkListQuery, understood } from './wordpress.ts';

export type { Trouble, Which } from './troubles.ts';

/** Starts a community site on this machine, with the records of a seed and a port of its own unless one is given. */
export async function startSite({ seed = 'community', port = 0 }: { seed?: Seed; port?: number } = {}) {
  const db = seeds[seed]();
  const sessions = new Sessions();
  const requests: SiteRequest[] = [];
  const troubles = collectTroubles();
  const holds = collectHolds();
  const answerHolds = collectHolds();
  /** Headers that every reply carries, such as "tqapp-switched-user". */
  const signals: Record<string, string> = {};

  async function answer(request: SiteRequest, finished: Promise<unknown>): Promise<Reply> {
    requests.push(request);
    await holds.pass(request, finished);
    const reply = await respond(request, (inner) => answer(inner, finished));
    const isHeld = answerHolds.pass(request, finished);
    // What happens meanwhile changes the records, not this answer.
    if (isHeld && !(reply.body instanceof Content)) reply.body = structuredClone(reply.body);
    await isHeld;
    // What a test wants to be said goes over what is true.
    return { ...reply, headers: { ...reply.headers, ...signals } };
  }

  async function respond(request: SiteRequest, ask: Call['ask']): Promise<Reply> {
    const reply = { status: 200, headers: {} as Record<string, string> };
    try {
      const instead = await troubles.meetAll(request);
      if (instead) return { ...reply, ...instead };
      const viewer = whoAsks(request, reply.headers);
      const route = findRoute(request);
      if (!route) {
        throw new Refusal(404, 'rest_no_route', 'No route was found matching the URL and request method.');
      }
      checkListQuery(request);
      const call = { ...request, params: route.params, db, sessions, viewer, reply, ask, say: live.say };
      const body = await route.answer(call);
      // The route may have changed the count, or deleted whoever asked.
      if (viewer) reply.headers['tqp-unread-notifications'] = String(unreadNotices(db, viewer));
      if (viewer && !db.members.includes(viewer)) reply.headers['tqapp-logged-in'] = 'no';
      return { ...reply, body: withoutEmbedded(body, request) };
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      return { ...reply, status: error.status, body: error.record };
    }
  }

  /** Finds the member that a token belongs to and tells the app what it watches for in the reply's headers. */
  function whoAsks({ headers }: SiteRequest, replyHeaders: Record<string, string>) {
    const token = headers['accesstoken'];
    const session = sessions.read(token, 'access');
    const viewingAs = session && sessions.viewingAs.get(session.session);
    const viewer = session && db.members.find(({ id }) => id === (viewingAs ?? session.user));
    if (token) replyHeaders['tqapp-logged-in'] = viewer ? 'yes' : 'no';
    if (viewingAs) replyHeaders['tqapp-switched-user'] = String(viewingAs);
    if (viewer) {
      sessions.lastSeen.set(viewer.id, Date.now());
      replyHeaders['tqp-unread-notifications'] = String(unreadNotices(db, viewer));
      replyHeaders['tqp-unread-messages'] = String(unreadMessages(db, viewer));
    }
    return viewer;
  }

  async function serve(incoming: IncomingMessage, outgoing: ServerResponse, finished: Promise<unknown>) {
    const bytes = Buffer.concat(await incoming.toArray());
    const url = incoming.url!;
    const [fullPath, query = ''] = url.split('?') as [string, string?];
    // All sites of the network hold the same records.
    const path = fullPath.replace(/^\/site-\d+(?=\/)/, '');
    const headers = incoming.headers as Record<string, string>;
    const request = understood({
      method: incoming.method!,
      url,
      path,
      query: readQuery(query),
      headers,
      body: readBody(bytes, headers['content-type']),
      inBatch: false,
    });
    const reply = await answer(request, finished);
    if (unheard.has(request)) throw dropped;
    const { type, data } = reply.body instanceof Content ? reply.body : asJson(reply.body, headers.host!);
    const isFile = reply.body instanceof Content && reply.status === 200;
    const sent = isFile ? partOf(data, headers.range) : { status: reply.status, headers: {}, data };
    outgoing.writeHead(sent.status, { 'content-type': type, ...sent.headers, ...reply.headers });
    if (halved.has(request)) outgoing.write(sent.data.slice(0, sent.data.length / 2));
    else outgoing.end(sent.data);
  }

  const server = createServer((incoming, outgoing) => {
    const served = Promise.withResolvers<void>();
    const closed = new Promise((resolve) => outgoing.on('close', resolve));
    void serve(incoming, outgoing, Promise.all([served.promise, closed]))
      .catch((error: unknown) => {
        if (error !== dropped) console.error(error);
        incoming.socket.destroy();
      })
      .finally(served.resolve);
  });
  const live = startRealtime(sessions);
  server.on('upgrade', (request, socket, head) => live.connect(request, socket, head));
  const listen = (on: number) => new Promise<void>((resolve) => server.listen(on, '127.0.0.1', resolve));
  await listen(port);
  const ownPort = (server.address() as AddressInfo).port;

  async function goAway() {
    live.stop();
    server.closeAllConnections();
    await new Promise((resolve) => server.close(resolve));
  }

  return {
    url: `http://127.0.0.1:${ownPort}`,
    db,
    sessions,
    signals,
    logins,
    /** Everything that came, the inner requests of batches included. */
    requests,
    /** The requests of one kind, as in sent('POST tessarine/v1/topics'). */
    sent: (what: Which) => requests.filter(which(what)),
    fail: troubles.fail,
    /** Requests wait at the site's door: their answers are as of the moment when they are let in. */
    hold: holds.hold,
    /** Answers wait on their way back: they are as of the moment of the request, and may be out of date on arrival. */
    holdAnswer: answerHolds.hold,
    set maintenance(isOn: boolean) {
      if (isOn) signals['x-tessarine-app-maintenance-mode'] = 'yes';
      else delete signals['x-tessarine-app-maintenance-mode'];
    },
    /** The realtime service, to say something on its channels as the site does. */
    live,
    /** From now on nobody answers at the site's address, until it comes back. */
    goAway,
    comeBack: () => listen(ownPort),
    stop: goAway,
  };
}

export type Site = Awaited<ReturnType<typeof startSite>>;

/** Links in the records lead to the site by the address that it was reached at. */
const asJson = (body: unknown, host: string) =>
  new Content('application/json; charset=UTF-8', reachedAt(host, JSON.stringify(body ?? null)));

/** Embedded records are only sent when they were asked for. */
function withoutEmbedded(body: unknown, { query }: SiteRequest): unknown {
  if (query['_embed'] !== undefined || typeof body !== 'object' || body === null || body instanceof Content)
    return body;
  if (Array.isArray(body)) return body.map((one) => withoutEmbedded(one, { query } as SiteRequest));
  const { _embedded, ...rest } = body as Record<string, unknown>;
  return rest;
}
