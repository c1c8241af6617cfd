import { isAxiosError } from 'axios';
import { httpStatusOf, isObject, sessionCodes } from '@/api';

/** By these the site, or a machine before it, says that it can't answer now. */
const isForLater = (status: number) => [408, 429, 502, 503, 504].includes(status) || (status >= 520 && status <= 527);

/** A hotel's network, for one, answers with its login, and with the status 200. */
const isWebPage = (failure: unknown) =>
  typeof failure === 'string' && /^(?:[^\n]*\n)?\s*<(?:!doctype|html)\b/i.test(failure);

/** The site has said nothing of the request itself, and may do so in a while. */
export const isUnanswered = (failure: unknown) => {
  if (isAxiosError(failure) && !failure.response) return true;
  const status = Number(httpStatusOf(failure)) || 200;
  return isForLater(status) || (status < 400 && isWebPage(failure));
};

/** The site refused the session, which says nothing about the request. */
export const isSessionOver = (failure: unknown) => isObject(failure) && sessionCodes.has(failure.code);
