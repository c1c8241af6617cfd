/*
 * Opens an address through Node's own HTTP client, which follows no redirects, so openUrl goes
 * after them itself and then hands out the body chunk by chunk. The exports for downloads without
 * the app do nothing here and only complete the shape of the phone's module.
 */
import { get as getHttp, type IncomingMessage } from 'node:http';
import type { Answer } from './index';

const REDIRECTS = 20;

/**
 * Resolves as soon as the status and headers are there, with the body still unread. A connection
 * that fails or is aborted before that rejects.
 */
const get = (url: string, headers: Record<string, string>, signal: AbortSignal) =>
  new Promise<IncomingMessage>((resolve, reject) => {
    getHttp(url, { headers, signal }, resolve).on('error', reject);
  });

export async function openUrl(url: string, headers: Record<string, string>, signal: AbortSignal): Promise<Answer> {
  let response = await get(url, headers, signal);
  for (let count = 0; response.headers.location; count += 1) {
    // Counts 0 to 19 each follow one redirect, so the twentieth is still followed and the next one
    // throws.
    if (count === REDIRECTS) throw new Error('Too many redirects');
    // Node holds the connection until a body is consumed, so the one of a redirect is read and
    // thrown away.
    response.resume();
    response = await get(new URL(response.headers.location, url).href, headers, signal);
  }
  // One iterator serves all reads, so each goes on where the last one stopped.
  const chunks = response[Symbol.asyncIterator]();
  return {
    status: response.statusCode ?? 0,
    headers: response.headers as Record<string, string>,
    // After the last chunk the value is undefined, which is how an Answer tells its end.
    read: async () => (await chunks.next()).value as Buffer | undefined,
  };
}

export const goesOnWithoutApp = () => false;
export const downloadWithoutApp = async () => ({ status: 200, headers: {} });
export const letAppSleep = () => {};
