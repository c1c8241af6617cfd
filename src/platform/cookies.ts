import { phoneModule } from './phoneModule';

export type Cookie = { name: string; value: string };

/** Also those of the web views. */
export async function clearCookies(): Promise<void> {
  await phoneModule?.clearCookies();
}

/** The cookies that a request to this address would carry. */
export async function getCookies(url: string): Promise<Cookie[]> {
  return (await phoneModule?.getCookies(url)) ?? [];
}

export async function setCookie(url: string, { name, value }: Cookie): Promise<void> {
  await phoneModule?.setCookie(url, name, value);
}
