export type Cookie = { name: string; value: string };

export async function clearCookies(): Promise<void> {
  throw new Error('Being written');
}

/** The cookies that a request to this address would carry. */
export async function getCookies(_url: string): Promise<Cookie[]> {
  throw new Error('Being written');
}

export async function setCookie(_url: string, _cookie: Cookie): Promise<void> {
  throw new Error('Being written');
}
