/*
 * Opens an address with the browser's fetch, which follows redirects by itself, and hands on the
 * body in chunks; the exports for downloads without the app do nothing here.
 */
import type { Answer } from './index';

export async function openUrl(url: string, headers: Record<string, string>, signal: AbortSignal): Promise<Answer> {
  const response = await fetch(url, { headers, signal });
  const body = response.body?.getReader();
  return {
    status: response.status,
    headers: Object.fromEntries(response.headers),
    // A response without a body gives undefined at the first read, just as one that has ended.
    read: async () => (await body?.read())?.value,
  };
}

export const goesOnWithoutApp = () => false;
export const downloadWithoutApp = async () => ({ status: 200, headers: {} });
export const letAppSleep = () => {};
