import { remember } from './remember';

export const getHostUrl = (url: string): string | undefined => {
  try {
    return new URL(url).hostname;
  } catch {
    return undefined;
  }
};

/** `URL` ends the host of "https://a.example\@b.example" at the backslash, while the phones' loaders go to b.example. */
const hasUnclearHost = (url: string) => /^[^/?#]*[/\s]*[^/?#]*/.exec(url)![0].includes('\\');

/** Whether two addresses lead to the same host, on whatever port. */
export const isSameSite = (one: string, other: string): boolean => {
  const host = getHostUrl(one);
  return host !== undefined && host === getHostUrl(other) && ![one, other].some(hasUnclearHost);
};

/**
 * Old content links to a secure site by "http:", where the member's token would travel in the clear. An address that
 * begins with "//" takes the site's own scheme, as in a browser.
 */
export const securedAddress = (url: string, siteUrl: string): string => {
  const address = url.replace(/^\s*(?=\/\/)/, /^http:/i.test(siteUrl) ? 'http:' : 'https:');
  return /^https:/i.test(siteUrl) && isSameSite(address, siteUrl) ? address.replace(/^\s*http:/i, 'https:') : address;
};

const decodedOnce = (text: string) =>
  text.replace(/%([\da-f]{2})/gi, (_, code: string) => String.fromCharCode(Number.parseInt(code, 16)));

/**
 * The path and the query as the site may come to read them, lest another spelling hides a name. Each picture asks at
 * each of its renders.
 */
const readBySite = remember((url: string) => {
  const [path = '', ...query] = (url.split('#')[0] ?? '').split('?').map((part) =>
    // The site and what stands before it may each decode once. Loaders leave out control characters.
    [1, 2, 3]
      .reduce((text) => decodedOnce(text).replace(/\p{Cc}/gu, ''), part)
      .replaceAll('\\', '/')
      .toLowerCase(),
  );
  return { path, query: query.join('&') };
});

/** In the names of fields PHP takes dots, spaces and brackets for underscores. */
const methodField = /(?:^|&)[\s+._[]+method/;
const routeField = /(?:^|&)[\s+._[]*rest[\s+._[]+route/;

/** What WordPress does at these addresses, it does with the rights of the member whose token comes along. */
const actingPath = /\/(?:wp-json|wp-admin|xmlrpc\.php|wp-[a-z-]+\.php)(?=[/?;\s]|$)/;

/**
 * Whether the app's own request may carry the member's token: to the site only, and never by "http:" to a secure site.
 * It is for addresses that the app or the site itself has made; `mayCarryToken` is for all others.
 */
export const mayCarryOwnToken = (url: string, siteUrl: string): boolean =>
  isSameSite(url, siteUrl) && securedAddress(url, siteUrl) === url && !methodField.test(readBySite(url).query);

/**
 * Whether an address that somebody else may have written may carry the member's token. It lets the site's pages,
 * pictures and files be had, and nothing be done: WordPress obeys a GET with "_method=DELETE" as if it were a DELETE.
 */
export const mayCarryToken = (url: string, siteUrl: string): boolean => {
  if (!mayCarryOwnToken(url, siteUrl)) return false;
  const { path, query } = readBySite(url);
  return !actingPath.test(path) && !routeField.test(query);
};

/** The rule for where a request may be led on to with the token: a file's can't end at a REST route, which would obey it. */
export const redirectRule = (url: string): typeof mayCarryToken =>
  mayCarryToken(url, url) ? mayCarryToken : mayCarryOwnToken;

/** The path of an address or the address itself where it is only a path, without what follows it. */
export const getUrlPathName = (url: string, dropLeadingSlash = false): string => {
  const path = /^(?:[a-z][a-z\d+.-]*:)?(?:\/\/[^/?#]*)?([^?#]*)/i.exec(url)?.[1] ?? '';
  return dropLeadingSlash ? path.replace(/^\//, '') : path;
};

/** For people to read: without the first "www.". */
export const getFormattedUrl = (text?: string | null): string => (text ?? '').replace('www.', '');

/** The origin that a generated page is given, so that it may load what lies at the address. */
export const getBaseUrl = (url: string): string =>
  `https://${/^(?:[a-z]+:)?\/\/(?:[^/?#]*@)?([^/?#]*)/i.exec(url)?.[1] ?? ''}`;

/** An address as a pressed link gives it, which has "%C3%BC" where its text may have "ü". */
export const pressedAddress = (url: string): string => (URL.canParse(url) ? new URL(url).href : url);

export const decode = (text: string): string => {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
};

/** What a reader would call the page or file that an address leads to. */
export function nameOfAddress(href: string) {
  if (!URL.canParse(href, 'https://site')) return '';
  const { hostname, pathname } = new URL(href, 'https://site');
  const last = decode(pathname.split('/').findLast(Boolean) ?? '');
  return last.replace(/\.\w{2,5}$/, '').replace(/[-_]+/g, ' ') || hostname;
}
