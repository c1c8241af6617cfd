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

/** Old content links to a secure site by "http:", where the member's token would travel in the clear. */
export const securedAddress = (url: string, siteUrl: string): string =>
  /^https:/i.test(siteUrl) && isSameSite(url, siteUrl) ? url.replace(/^\s*http:/i, 'https:') : url;

/** The member's token goes to the site only, and never by "http:" to a secure site. */
export const mayCarryToken = (url: string, siteUrl: string): boolean =>
  isSameSite(url, siteUrl) && securedAddress(url, siteUrl) === url;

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
