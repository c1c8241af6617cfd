import type { Cookie } from './cookies';

// A page sees only its own site's cookies, and of those not the ones that are kept from scripts.

const read = (): Cookie[] =>
  document.cookie
    .split('; ')
    .filter(Boolean)
    .map((text) => {
      const end = text.indexOf('=');
      return { name: text.slice(0, end), value: text.slice(end + 1) };
    });

export async function clearCookies(): Promise<void> {
  for (const { name } of read()) document.cookie = `${name}=; path=/; max-age=0`;
}

export async function getCookies(url: string): Promise<Cookie[]> {
  return new URL(url, location.href).host === location.host ? read() : [];
}

export async function setCookie(url: string, { name, value }: Cookie): Promise<void> {
  if (new URL(url, location.href).host === location.host) document.cookie = `${name}=${value}; path=/`;
}
