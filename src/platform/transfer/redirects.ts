import { redirectRule } from '@/lib/urls';

type Headers = Record<string, string>;
type Reply = { status: number; headers: { get(name: string): string | null } };

const MOST_REDIRECTS = 20;
const redirects = [301, 302, 303, 307, 308];

/** What says which part of a file is wanted, and nothing of who wants it. */
const forAnyHost = (headers: Headers) =>
  Object.fromEntries(Object.entries(headers).filter(([name]) => /^(range|accept-encoding)$/i.test(name)));

/** Left to themselves the phones take every header along to wherever they are sent, the member's token too. */
export async function followRedirects<R extends Reply>(
  url: string,
  headers: Headers,
  send: (url: string, headers: Headers) => Promise<R>,
): Promise<R> {
  const mayCarryOn = redirectRule(url);
  for (let count = 0; count <= MOST_REDIRECTS; count++) {
    const reply = await send(url, headers);
    const location = redirects.includes(reply.status) && reply.headers.get('location');
    if (!location) return reply;
    const next = new URL(location, url).href;
    // The client would also read a file of the phone.
    if (!/^https?:/.test(next)) return reply;
    if (!mayCarryOn(next, url)) headers = forAnyHost(headers);
    url = next;
  }
  throw new Error('too many HTTP redirects');
}

/**
 * Where redirects end, with the headers that may go there, for those who would follow them with all of their headers. It
 * asks for the shortest part that one can ask for.
 */
export async function followBeforehand<R extends Reply>(
  url: string,
  headers: Headers,
  send: (url: string, headers: Headers) => Promise<R>,
) {
  let last = { uri: url, headers };
  const reply = await followRedirects(url, { ...headers, Range: 'bytes=0-0' }, (uri, sent) => {
    const { Range: _, ...kept } = sent;
    last = { uri, headers: kept };
    return send(uri, sent);
  });
  return { ...last, reply };
}
