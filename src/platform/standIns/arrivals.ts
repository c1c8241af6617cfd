import type { PushMessage } from '../push';

/** What reaches the played phone from outside the app. */
export type Arrivals = {
  /** Someone opens a link to the app. */
  link: string;
  /** A push message, with the app in front or not. */
  push: PushMessage;
  /** A touch on the notification of a push message. */
  pushTouch: PushMessage;
  pushToken: string;
};

type Listeners = { [Kind in keyof Arrivals]: Set<(what: Arrivals[Kind]) => void> };

const listeners: Listeners = { link: new Set(), push: new Set(), pushTouch: new Set(), pushToken: new Set() };

export function onArrival<Kind extends keyof Arrivals>(kind: Kind, listener: (what: Arrivals[Kind]) => void) {
  listeners[kind].add(listener);
  return () => {
    listeners[kind].delete(listener);
  };
}

export function arrive<Kind extends keyof Arrivals>(kind: Kind, what: Arrivals[Kind]) {
  for (const listener of listeners[kind]) listener(what);
}
