import { makeAwaitedListeners } from '@/lib/listeners';

/** A link whose screen can't open yet. */
export interface WaitingLink {
  url: string;
  forceRefresh?: boolean;
  /** What has to happen first. Nothing yet, while the site is asked where the link leads. */
  until?: 'app is open' | 'login';
  /** What the site said of it was meant for a guest. */
  isGuests?: boolean;
}

/** It outlives the store, since a network builds another one after the login. A newer link takes its place. */
let waiting: WaitingLink | undefined;

export const getWaitingLink = () => waiting;
export const setWaitingLink = (link?: WaitingLink) => {
  waiting = link;
};

/** The links that activate an account or invite to one, for the login that a guest has over the app. */
export const accountLinks = makeAwaitedListeners<string>();
