import type { ChannelAuthorizationHandler, UserAuthenticationHandler } from 'pusher-js';
import { createBackoff } from '@/lib/backoff';

type Done = Parameters<ChannelAuthorizationHandler>[1];
type Answers = Record<string, { status?: number; data?: Parameters<Done>[1] } | undefined>;

export type AuthParams = Record<string, string | number | undefined>;

export interface Connection {
  /** Whether that socket is still in use. An answer for an earlier one would be refused. */
  isCurrent: (socketId: string) => boolean;
  /** How long the questions of that socket have to wait, in milliseconds. */
  getPause: (socketId: string) => number;
}

const wait = (pause: number) => new Promise((resolve) => setTimeout(resolve, pause));

const formOf = (socketId: string, channels: string[], params: AuthParams) =>
  [
    ['socket_id', socketId],
    ...channels.map((name, at) => [`channel_name[${at}]`, name]),
    ...Object.entries(params).flatMap(([name, value]) =>
      value === undefined ? [] : [[encodeURIComponent(name), String(value)]],
    ),
  ]
    .map(([name, value = '']) => `&${name}=${encodeURIComponent(value)}`)
    .join('');

/** The site, or a machine before it, can't answer now. */
const isForLater = (status: number) => status === 0 || [408, 425, 429].includes(status) || status >= 500;

/**
 * What the site has said, a refusal among it. Nothing if the request was lost, or answered by something else, such as the
 * login page of a hotel. It doesn't go through the site's client, which would add the member's token.
 */
const ask = (url: string, form: string, headers: Record<string, string> = {}) =>
  new Promise<object | undefined>((resolve) => {
    const request = new XMLHttpRequest();
    request.open('POST', url);
    const all = { 'Content-Type': 'application/x-www-form-urlencoded', ...headers };
    for (const [name, value] of Object.entries(all)) request.setRequestHeader(name, value);
    request.addEventListener('loadend', () => {
      try {
        const answer: unknown = isForLater(request.status) ? undefined : JSON.parse(request.responseText);
        resolve(typeof answer === 'object' && answer ? answer : undefined);
      } catch {
        resolve(undefined);
      }
    });
    request.send(form);
  });

/**
 * Asks in one request for all channels that are subscribed within one turn of the event loop, and again, ever more
 * patiently, for those that the site has said nothing of.
 */
export function batchingAuthoriser(
  endpoint: string,
  params: AuthParams = {},
  { isCurrent, getPause }: Connection,
): ChannelAuthorizationHandler {
  const batches = new Map<string, Map<string, Done>>();

  async function send(socketId: string) {
    await wait(getPause(socketId));
    const batch = batches.get(socketId) ?? new Map<string, Done>();
    batches.delete(socketId);
    const backoff = createBackoff();
    while (isCurrent(socketId)) {
      const answer = await ask(endpoint, formOf(socketId, [...batch.keys()], params));
      if (!isCurrent(socketId)) return;
      for (const [channel, done] of answer ? batch : []) {
        const { status = 200, data } = (answer as Answers)[channel] ?? { status: 404 };
        if (isForLater(status)) continue;
        batch.delete(channel);
        if (status === 200 && data) done(null, data);
        else done(Object.assign(new Error(`${channel} was refused.`), { status }), null);
      }
      if (batch.size === 0) return;
      await wait(backoff.getPause());
    }
  }

  return ({ socketId, channelName }, done) => {
    const batch = batches.get(socketId);
    if (!batch) void send(socketId);
    batches.set(socketId, (batch ?? new Map<string, Done>()).set(channelName, done));
  };
}

/** Signs the member in at the service. */
export const authenticator =
  (
    { endpoint, headers }: { endpoint: string; headers?: Record<string, string> },
    { isCurrent, getPause }: Connection,
  ): UserAuthenticationHandler =>
  async ({ socketId }, done) => {
    await wait(getPause(socketId));
    if (!isCurrent(socketId)) return;
    const answer = await ask(endpoint, formOf(socketId, [], {}), headers);
    if (answer && 'auth' in answer) done(null, answer as Parameters<typeof done>[1]);
    else done(new Error('The member was not signed in.'), null);
  };
