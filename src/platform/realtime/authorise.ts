import type { ChannelAuthorizationHandler } from 'pusher-js';

type Done = Parameters<ChannelAuthorizationHandler>[1];
type Answers = Record<string, { status?: number; data: Parameters<Done>[1] } | undefined>;

export type AuthParams = Record<string, string | number | undefined>;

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

/** Not through the site's client, which would add the member's token. */
const post = async (url: string, form: string): Promise<Answers> =>
  JSON.parse(
    await new Promise<string>((resolve, reject) => {
      const request = new XMLHttpRequest();
      request.open('POST', url);
      request.setRequestHeader('Content-Type', 'application/x-www-form-urlencoded');
      request.addEventListener('loadend', () =>
        request.status === 200 ? resolve(request.responseText) : reject(new Error(String(request.status))),
      );
      request.send(form);
    }),
  );

/** Asks in one request for all channels that are subscribed within one turn of the event loop. */
export function batchingAuthoriser(endpoint: string, params: AuthParams = {}): ChannelAuthorizationHandler {
  const batches = new Map<string, Map<string, Done>>();

  async function send(socketId: string, batch: Map<string, Done>) {
    batches.delete(socketId);
    const answers = await post(endpoint, formOf(socketId, [...batch.keys()], params)).catch(() => undefined);
    for (const [channel, done] of batch) {
      const { status = 200, data } = answers?.[channel] ?? { status: 404, data: null };
      if (status === 200 && data) done(null, data);
      else done(Object.assign(new Error(`${channel} was refused.`), { status }), null);
    }
  }

  return ({ socketId, channelName }, done) => {
    const batch = batches.get(socketId) ?? new Map<string, Done>();
    if (batch.size === 0) setTimeout(() => void send(socketId, batch), 0);
    batches.set(socketId, batch.set(channelName, done));
  };
}
