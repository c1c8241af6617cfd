import { address } from './address.ts';

/** Where the stand-in for the GIF service answers, and the one key that it takes. */
export const gifService = { url: `${address}/gif-service/v1`, key: 'orvane-gif-key' };
