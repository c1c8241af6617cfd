import { request as askHttp, type IncomingMessage, type ServerResponse } from 'node:http';
import { request as askHttps } from 'node:https';
import type { Duplex } from 'node:stream';

const ask = (incoming: IncomingMessage, target: string, headers: NodeJS.Dict<string | string[]>) => {
  // A site may stand in a folder of its domain, so its address may end in a path.
  const url = new URL(target + incoming.url!);
  return (url.protocol === 'https:' ? askHttps : askHttp)(url, { method: incoming.method, headers });
};

/** Sends a request on as it came, or with another body, and gives what the target answers. */
export const forward = (incoming: IncomingMessage, target: string, headers = incoming.headers, body?: Buffer) =>
  new Promise<IncomingMessage>((resolve, reject) => {
    const outgoing = ask(incoming, target, headers).on('response', resolve).on('error', reject);
    if (body) outgoing.end(body);
    else incoming.pipe(outgoing);
  });

export function passOn(answer: IncomingMessage, outgoing: ServerResponse) {
  outgoing.writeHead(answer.statusCode!, answer.headers);
  answer.pipe(outgoing);
}

/** Joins a web socket to the target's, once that has agreed. */
export function forwardSocket(incoming: IncomingMessage, socket: Duplex, head: Buffer, target: string) {
  const hangUp = () => socket.destroy();
  ask(incoming, target, incoming.headers)
    .on('upgrade', (answer, other, otherHead) => {
      const names = answer.rawHeaders.filter((_, at) => at % 2 === 0);
      const lines = names.map((name, at) => `${name}: ${answer.rawHeaders[at * 2 + 1]}`);
      socket.write(`HTTP/1.1 101 Switching Protocols\r\n${lines.join('\r\n')}\r\n\r\n`);
      other.unshift(otherHead);
      socket.unshift(head);
      socket.pipe(other).pipe(socket);
      socket.on('error', () => other.destroy());
      other.on('error', hangUp);
      socket.on('close', () => other.destroy());
      other.on('close', hangUp);
    })
    .on('response', hangUp)
    .on('error', hangUp)
    .end();
}

/** Puts one address in place of another, also where JSON writes its slashes as "\/". Bytes that are no text stay. */
function readdress(data: Buffer, from: string, to: string) {
  const text = data.toString('latin1');
  const inJson = from.replaceAll('/', '\\/');
  if (!text.includes(from) && !text.includes(inJson)) return data;
  return Buffer.from(text.replaceAll(from, to).replaceAll(inJson, to), 'latin1');
}

const here = ({ headers }: IncomingMessage) => `http://${headers.host}`;

/** Asks a site elsewhere as if the app stood at its own address. */
export async function forwardElsewhere(incoming: IncomingMessage, site: string) {
  const headers = { ...incoming.headers, host: new URL(site).host, 'accept-encoding': 'identity' };
  if (headers.origin) headers.origin = new URL(site).origin;
  if (headers.referer) headers.referer = headers.referer.replace(here(incoming), site);
  const body = readdress(Buffer.concat(await incoming.toArray()), here(incoming), site);
  if (headers['content-length']) headers['content-length'] = String(body.length);
  return forward(incoming, site, headers, body);
}

/** Headers of a site that would keep its pages and cookies from working at another address. */
const unwanted = ['x-frame-options', 'content-security-policy', 'strict-transport-security', 'transfer-encoding'];

/** Lets an answer from elsewhere look as if the site stood here: browsers need no permission for one address. */
export async function passOnFromElsewhere(
  answer: IncomingMessage,
  incoming: IncomingMessage,
  outgoing: ServerResponse,
  site: string,
) {
  const { headers } = answer;
  for (const name of unwanted) delete headers[name];
  headers.location &&= headers.location.replace(site, here(incoming));
  headers['set-cookie'] &&= headers['set-cookie'].map((cookie) => cookie.replaceAll(/; *(domain=[^;]*|secure)/gi, ''));
  if (!/json|text|javascript/.test(headers['content-type'] ?? '')) return passOn(answer, outgoing);
  const text = readdress(Buffer.concat(await answer.toArray()), site, here(incoming));
  outgoing.writeHead(answer.statusCode!, { ...headers, 'content-length': text.length }).end(text);
}
