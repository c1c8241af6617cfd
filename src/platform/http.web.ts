/** The browser writes these itself and complains in its console about a script that tries. */
export const refusedHeaders: readonly string[] = ['User-Agent', 'Connection', 'Keep-Alive', 'Cookie'];
