import { isAxiosError } from 'axios';
import { statusOfFailure } from './decorators';
import { sessionCodes } from './session';
import { isObject } from './validators';

/** The client fails with what the site has sent, or with its own error where the answer was empty. */
export function httpStatusOf(failure: unknown): unknown {
  if (isAxiosError(failure)) return failure.response?.status;
  return (isObject(failure) && isObject(failure.data) && failure.data.status) || statusOfFailure(failure);
}

/** The site refused the session, which says nothing about the request. */
export const isSessionOver = (failure: unknown) => isObject(failure) && sessionCodes.has(failure.code as string);

/** The site is busy, being updated or out of reach for the machine before it. */
const isSitesTrouble = (status: number) => [401, 408, 425, 429, 502, 503, 504].includes(status);

/** Codes that say nothing about the request: the course plug-in is switched off, or the site's code crashed. */
const codesOfTrouble = ['rest_no_route', 'internal_server_error'];

/**
 * What became of a completed step or quiz that was sent and failed: the site refused it, in its own words about this one.
 * Anything else is no answer, such as a lost network, a fault of the site, a web page or a session that has ended. What
 * had no answer is kept and sent again, however often that takes. A request that doesn't fail is done.
 */
export function isRefused(failure: unknown): boolean {
  // The web server itself turns away a file that is too large, with a page, and would do so each time.
  if (Number(httpStatusOf(failure)) === 413) return true;
  if (!isObject(failure) || failure instanceof Error || !failure.code) return false;
  const status = Number(httpStatusOf(failure));
  // WordPress ends with this code and status where it can't reach its database.
  const isBroken = failure.code === 'wp_die' && status === 500;
  const isOfOthers = isBroken || codesOfTrouble.includes(failure.code as string) || isSessionOver(failure);
  return !isOfOthers && !isSitesTrouble(status);
}

/** The site says that it isn't there: it was deleted or answered elsewhere. */
export const isGone = (failure: unknown) => isRefused(failure) && httpStatusOf(failure) === 404;
