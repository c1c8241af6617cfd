import { makeAction } from '../action';

export const STORE_CLOSED = 'STORE_CLOSED';

/** A store's last action, as when the site is switched. Effects that hold a socket or a timer end with it. */
export const storeClosed = () => makeAction(STORE_CLOSED);
