import { isAxiosError } from 'axios';
import { isObject, sessionCodes } from '@/api';

/** Nothing came back from the site, not even an error page, or it is closed for a while, as during an update. */
export const isUnanswered = (failure: unknown) =>
  (isAxiosError(failure) && !failure.response) || httpStatusOf(failure) === 503;

/** The site refused the session, which says nothing about the request. */
export const isSessionOver = (failure: unknown) => isObject(failure) && sessionCodes.has(failure.code);

/** The client fails with the site's error record, or with its own error where the answer was empty. */
export function httpStatusOf(failure: unknown): unknown {
  if (isAxiosError(failure)) return failure.response?.status;
  return isObject(failure) && isObject(failure.data) ? failure.data.status : undefined;
}
