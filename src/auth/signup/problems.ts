import { isObject } from '@/api';
import { getErrorMessage, runOrDefault } from '@/store/effects/errors';
import { shortContent } from '@/lib/text';
import { signupFailure } from '../social/actions';

/** The site marks up parts of its sentences. */
const textsOf = (messages: object): Record<string, string> =>
  Object.fromEntries(Object.entries(messages).map(([field, message]) => [field, shortContent(String(message))]));

/** The site refused some of the fields, and says why for each. */
export const fieldsRefused = (messages: object) => {
  const fieldErrors = textsOf(messages);
  return signupFailure(`\n${Object.values(fieldErrors).join('\n\n')}`, fieldErrors);
};

/** A request that failed: with a message for the form or one for each field, or with no answer at all. */
export const requestFailed = (failure: unknown) => {
  const message = isObject(failure) ? failure.message : undefined;
  if (!isObject(message)) return signupFailure(runOrDefault(() => getErrorMessage(failure), '') || undefined);
  const fieldErrors = textsOf(message);
  return signupFailure(fieldErrors, fieldErrors);
};
