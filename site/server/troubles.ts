import { setTimeout } from 'node:timers/promises';
import { Content, matchRoute, Refusal, type SiteRequest } from './route.ts';

/** Which requests: a route as in "GET tessarine/v1/forums/:id", with or without its method, or a test of one's own. */
export type Which = string | ((request: SiteRequest) => boolean);

/**
 * What goes wrong: it takes time, the site refuses, a machine before it answers with a page of this status, the site
 * answers nonsense, or hangs up. A lost answer is one that the site gave, having done what was asked.
 */
export type Trouble =
  | { late: number }
  | { status: number; code?: string; message?: string }
  | { page: number }
  | { body: unknown }
  | 'broken JSON'
  | 'HTML page'
  | 'dropped connection'
  | 'half an answer'
  | 'lost answer';

export const dropped = Symbol('dropped connection');

/** The requests whose answer stops in the middle, with the connection left open. */
export const halved = new WeakSet<SiteRequest>();
/** Those whose answer never arrives. */
export const unheard = new WeakSet<SiteRequest>();

const errorPage = '<!doctype html><title>Error</title><p>There has been a critical error on this website.</p>';

export function which(what: Which): (request: SiteRequest) => boolean {
  if (typeof what === 'function') return what;
  const match = matchRoute(what);
  return (request) => match(request) !== undefined;
}

/** Runs a request into one trouble and gives what is answered instead; without an answer the request goes on. */
async function meet(trouble: Trouble, request: SiteRequest): Promise<{ status: number; body: unknown } | undefined> {
  if (trouble === 'dropped connection') throw dropped;
  if (trouble === 'half an answer') return void halved.add(request);
  if (trouble === 'lost answer') return void unheard.add(request);
  if (trouble === 'broken JSON') return { status: 200, body: new Content('application/json', '{"id":1,"title":') };
  if (trouble === 'HTML page') return { status: 500, body: new Content('text/html', errorPage) };
  if ('page' in trouble) return { status: trouble.page, body: new Content('text/html', errorPage) };
  if ('body' in trouble) return { status: 200, body: trouble.body };
  if ('status' in trouble) {
    throw new Refusal(trouble.status, trouble.code ?? 'rest_error', trouble.message ?? 'Something went wrong.');
  }
  // Nobody waits for a site that was stopped.
  await setTimeout(trouble.late, undefined, { ref: false });
  return undefined;
}

/** The troubles that a test has asked for. */
export function collectTroubles() {
  const all = new Set<{ isMeant: (request: SiteRequest) => boolean; trouble: Trouble; times: number }>();

  /** Makes requests go wrong, always or only so many times; what it returns makes them work again. */
  const fail = (what: Which, trouble: Trouble, times = Infinity) => {
    const one = { isMeant: which(what), trouble, times };
    all.add(one);
    return () => void all.delete(one);
  };

  async function meetAll(request: SiteRequest) {
    for (const one of all) {
      if (!one.isMeant(request) || one.times-- <= 0) continue;
      const instead = await meet(one.trouble, request);
      if (instead) return instead;
    }
    return undefined;
  }

  return { fail, meetAll };
}
