import { hmac } from '@noble/hashes/hmac.js';
import { sha1 } from '@noble/hashes/legacy.js';
import { utf8ToBytes } from '@noble/hashes/utils.js';

/** As OAuth 1.0 wants it: more characters are escaped than `encodeURIComponent` does. */
const escape = (text: string) =>
  encodeURIComponent(text).replace(/[!'()*]/g, (sign) => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`);

const toBase64 = (bytes: Uint8Array) => btoa(String.fromCharCode(...bytes));

/** The signature of a POST request with these parameters, by the keys of the app and of the person. */
export function signRequest(url: string, parameters: Record<string, string>, appSecret: string, tokenSecret = '') {
  const pairs = Object.entries(parameters).map(([name, value]) => `${escape(name)}=${escape(value)}`);
  const signed = ['POST', url, pairs.sort().join('&')].map(escape).join('&');
  const key = `${escape(appSecret)}&${escape(tokenSecret)}`;
  return toBase64(hmac(sha1, utf8ToBytes(key), utf8ToBytes(signed)));
}

export const toAuthorization = (parameters: Record<string, string>) =>
  `OAuth ${Object.entries(parameters)
    .map(([name, value]) => `${escape(name)}="${escape(value)}"`)
    .join(', ')}`;
