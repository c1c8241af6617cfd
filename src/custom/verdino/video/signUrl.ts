import { sha256 } from '@noble/hashes/sha2.js';
import { utf8ToBytes } from '@noble/hashes/utils.js';
import { siteNow } from '@/kit';

export const PLAYER_LINK_SECONDS = 7200;

const tokenOf = (text: string) =>
  btoa(String.fromCharCode(...sha256(utf8ToBytes(text))))
    .replaceAll('+', '-')
    .replaceAll('/', '_')
    .replaceAll('=', '');

/** The CDN wants five more signs encoded than `encodeURIComponent` does. */
const encode = (value: string) =>
  encodeURIComponent(value).replace(/[!'()*]/g, (sign) => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`);

/**
 * The link with the token that the CDN asks for, good for `lifetime` seconds. With `directoryForm` the token stands
 * before the path, and with `signedPath` it opens all files below that path. What is no link comes back as it is.
 */
export function signUrl(link: string, signingKey?: string, lifetime = 3600, directoryForm = false, signedPath = '') {
  try {
    const { protocol, host, pathname, searchParams } = new URL(link);
    if (signedPath) searchParams.set('token_path', signedPath);
    const kept = [...searchParams].filter(([, value]) => value).sort(([a], [b]) => (a < b ? -1 : a > b ? 1 : 0));
    const expires = Math.floor(siteNow() / 1000) + lifetime;

    const parameterText = kept.map(([name, value]) => `${name}=${value}`).join('&');
    const token = tokenOf(`${signingKey ?? ''}${signedPath || decodeURIComponent(pathname)}${expires}${parameterText}`);
    const proof = `${token}${kept.map(([name, value]) => `&${name}=${encode(value)}`).join('')}&expires=${expires}`;
    return `${protocol}//${host}${directoryForm ? `/bcdn_token=${proof}${pathname}` : `${pathname}?token=${proof}`}`;
  } catch {
    return link;
  }
}

export const isCdnLink = (link: string) => link.includes('cdn');

/** What a player is given: a link of the CDN signed, any other as it is. */
export const playableLink = (link: string, cdnToken?: string) =>
  isCdnLink(link) ? signUrl(link, cdnToken, PLAYER_LINK_SECONDS, false, '') : link;
