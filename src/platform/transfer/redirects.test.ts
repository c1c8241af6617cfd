/*
 * Sends a signed-in download through followRedirects with a table in place of a server, and checks
 * which address is asked next and which headers still go there.
 */
import { followRedirects } from './redirects';

const part = { Range: 'bytes=5-' };
const signedIn = { ...part, accessToken: 'secret' };

/** The requests that are made where each address leads to the next. */
async function follow(leadsTo: Record<string, string>) {
  const sent: unknown[] = [];
  await followRedirects('https://site.example/a', signedIn, async (url, headers) => {
    sent.push([url, headers]);
    return { status: leadsTo[url] ? 302 : 200, headers: { get: () => leadsTo[url] ?? null } };
  });
  // The first request goes to the address asked for in any case, so only those after it are
  // compared.
  return sent.slice(1);
}

// The token stays on the same host over https. Another host, plain http or a path under /wp-json
// gets the Range alone, and a file address is not requested at all.
test.each([
  ['/b', [['https://site.example/b', signedIn]]],
  ['https://files.example/b', [['https://files.example/b', part]]],
  ['http://site.example/b', [['http://site.example/b', part]]],
  ['/wp-json/b', [['https://site.example/wp-json/b', part]]],
  ['file:///data/store', []],
])('a download that is sent on to %s', async (location, sent) => {
  expect(await follow({ 'https://site.example/a': location })).toEqual(sent);
});

// The address leads to itself, so it is requested 21 times, the first time and after 20 redirects,
// before followRedirects throws.
test('a circle ends', () => expect(follow({ 'https://site.example/a': '/a' })).rejects.toThrow('too many'));
