/**
 * The browser writes these itself, and complains in its console about a script that tries. What phones say in a cookie
 * text for one request still reaches the embedded site.
 */
export const refusedHeaders: Readonly<Record<string, string | undefined>> = {
  'User-Agent': undefined,
  Connection: undefined,
  'Keep-Alive': undefined,
  Cookie: 'X-Cookie',
};
