/*
 * Checks how addresses are compared, taken apart and made secure, and above all which of them may
 * carry a member's token. The token rules rest on the others: an address must be on the same site
 * and already have the scheme that `securedAddress` would give it.
 */
import { getUrlPathName, isSameSite, mayCarryOwnToken, mayCarryToken, securedAddress } from './urls';

// Only the host counts, not the port or the case. What stands before "@" is a user's name, not the
// host. A backslash matters before the path begins, not within it. Two texts that are no addresses
// have no host to share.
test.each([
  ['https://site.example:8080/a', 'https://SITE.example/b', true],
  ['https://site.example/a', 'https://site.example.evil.example/a', false],
  ['https://site.example/a', 'https://site.example@evil.example/a', false],
  ['https://site.example\\@evil.example/a', 'https://site.example', false],
  ['https://site.example/a\\b', 'https://site.example', true],
  ['no address', 'no address', false],
])('%s and %s are on one site: %s', (one, other, same) => expect(isSameSite(one, other)).toBe(same));

test.each([
  ['https://site.example/files/Report.PDF?x=1.txt#top', '/files/Report.PDF'],
  ['https://site.example', ''],
  ['file:///data/a.png', '/data/a.png'],
])('the path of %s', (url, path) => {
  expect(getUrlPathName(url)).toBe(path);
  // An empty path has no slash to lose and stays empty.
  expect(getUrlPathName(url, true)).toBe(path.slice(1));
});

// The third is refused because `securedAddress` would change it to "https:", so it is no longer
// the address that was asked about.
test.each([
  ['https://garden.example/a.png', 'https://garden.example', true],
  ['http://garden.example/a.png', 'http://garden.example', true],
  ['http://garden.example/a.png', 'https://garden.example', false],
  ['https://elsewhere.example/a.png', 'https://garden.example', false],
])('may %s carry the token of %s: %s', (url, siteUrl, may) => {
  expect(mayCarryToken(url, siteUrl)).toBe(may);
});

// Only slashes at the very beginning stand for a missing scheme. "/b//c.png" has no host to
// compare and comes back unchanged.
test.each([
  ['//a.example/b.png', 'https://garden.example', 'https://a.example/b.png'],
  ['//a.example/b.png', 'http://garden.example', 'http://a.example/b.png'],
  ['http://garden.example/b.png', 'https://garden.example', 'https://garden.example/b.png'],
  ['/b//c.png', 'https://garden.example', '/b//c.png'],
])('%s on %s leads to %s', (url, siteUrl, address) => expect(securedAddress(url, siteUrl)).toBe(address));

const user = 'wp/v2/users/7';
// The names count only as whole parts of the path, so "wp-json.png" and "the-wp-json-guide" are
// ordinary pages. Other spellings are undone in rounds: "%2577p" becomes "%77p", then "wp". In
// "%7\n7p" the first round only drops the line break, and the next decodes the "%77" that this
// leaves.
test.each([
  // What the site shows to its members, with and without the token.
  ['/wp-content/uploads/2026/05/wp-json.png?size=large', 'both'],
  ['/private-file/?id=7&method=inline', 'both'],
  ['/index.php/journal/the-wp-json-guide/?from=/wp-admin/', 'both'],
  // What only the app asks for.
  [`/wp-json/${user}`, 'own'],
  [`//WP-JSON//${user}`, 'own'],
  [`/a/..\\wp-json/${user}`, 'own'],
  [`/%77p%2djson/${user}`, 'own'],
  [`/%2577p-json/${user}`, 'own'],
  [`/w\np-json/${user}`, 'own'],
  [`/%7\n7p-json/${user}`, 'own'],
  [`/site-2/index.php/wp-json/${user}`, 'own'],
  [`/?rest_route=/${user}`, 'own'],
  [`/a.png?size=1&rest.rou%74e=/${user}`, 'own'],
  ['/wp-admin/admin-ajax.php?action=leave', 'own'],
  ['/wp-login.php?action=logout', 'own'],
  ['/xmlrpc.php', 'own'],
  // What nobody asks for.
  [`/wp-json/${user}?_method=DELETE`, 'none'],
  [`/wp-json/${user}?a=1&%5Fmethod=DELETE`, 'none'],
  [`/?.method=DELETE&rest_route=/${user}`, 'none'],
])('%j may carry the token of its site: %s', (path, who) => {
  const site = 'https://garden.example';
  const [written, own] = [mayCarryToken(site + path, site), mayCarryOwnToken(site + path, site)];
  // `mayCarryToken` begins by asking `mayCarryOwnToken`, so whatever passes the first passes both,
  // and "own" is left for what passes the second alone.
  expect(written ? 'both' : own ? 'own' : 'none').toBe(who);
});
