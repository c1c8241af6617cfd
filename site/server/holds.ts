import { setImmediate, setTimeout } from 'node:timers/promises';
import type { SiteRequest } from './route.ts';
import { which, type Which } from './troubles.ts';

/** Keeps a request waiting. `finished` settles when its answer is on the wire, or was dropped because nobody listens. */
type Gate = (request: SiteRequest, finished: Promise<unknown>) => Promise<void> | undefined;

/** A client in this process reads its socket in the event loop's next turn, and may pass the answer on by a timer. */
async function letClientRead() {
  await setImmediate();
  await setImmediate();
  await setTimeout(0);
}

/** Lets a test decide when the site answers, so that it never has to guess with a delay. */
export function collectHolds() {
  const gates = new Set<Gate>();

  /** Holds back the answers to matching requests: to all, or to the first `times`. */
  function hold(what: Which, times = Infinity) {
    const isMeant = which(what);
    const first = Promise.withResolvers<SiteRequest>();
    const released = Promise.withResolvers<void>();
    const held: Promise<unknown>[] = [];
    const gate: Gate = (request, finished) => {
      if (held.length >= times || !isMeant(request)) return undefined;
      held.push(finished);
      first.resolve(request);
      return released.promise;
    };
    gates.add(gate);

    return {
      /** The first held request, once it has come. */
      arrived: first.promise,
      /** Answers what was held and ends the hold. Afterwards the app has read those answers, unless it hung up. */
      release: async () => {
        gates.delete(gate);
        released.resolve();
        await Promise.all(held);
        await letClientRead();
      },
    };
  }

  /** What keeps this request waiting, if anything does. */
  function pass(request: SiteRequest, finished: Promise<unknown>) {
    const waits = [...gates].flatMap((gate) => gate(request, finished) ?? []);
    return waits.length ? Promise.all(waits) : undefined;
  }

  return { hold, pass };
}
