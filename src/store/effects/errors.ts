import { isObject, VALIDATION_ERROR } from '@/api/validators';
import { t } from '@/i18n';
import type { Action } from '../action';
import { encodeEnt, shortContent } from '@/lib/text';

/** The kinds of failure that start-up tells apart on its error screen. */
export const errorTypes = Object.freeze({
  changeTranslationError: 'changeTranslationError',
  dynamicFontLoadingError: 'dynamicFontLoadingError',
  noData: 'noData',
  appInternalError: 'appInternalError',
});
export type ErrorType = keyof typeof errorTypes;

/** The function's result, or the fallback when it fails. */
export function runOrDefault<Result>(run: () => Result): Result | undefined;
export function runOrDefault<Result, Fallback>(run: () => Result, fallback: Fallback): Result | Fallback;
export function runOrDefault<Result>(run: () => Result, fallback?: unknown) {
  try {
    return run();
  } catch {
    return fallback;
  }
}

/**
 * Reads a nested field that may be missing at any level:
 * `const read = getOrDefault(member); read((m) => m.avatar_urls.thumb, '')`.
 */
export const getOrDefault =
  <Source>(source: Source) =>
  <Result, Fallback = Result>(getter: (source: Source) => Result, fallback: Fallback): NonNullable<Result> | Fallback =>
    runOrDefault(() => getter(source), undefined) ?? fallback;

type ErrorField = 'message' | 'code';

const fieldText = (record: unknown, field: ErrorField): string | undefined => {
  const value: unknown = (record as Partial<Record<ErrorField, unknown>> | null | undefined)?.[field];
  return typeof value === 'string' || typeof value === 'number' ? String(value) : undefined;
};

/** A failure is the site's error body itself, or a transport error that may carry that body under its response. */
const readError = (failure: unknown, field: ErrorField): string | undefined => {
  const response = (failure as { response?: { data?: unknown } } | null | undefined)?.response;
  return fieldText(failure, field) || fieldText(response?.data, field) || undefined;
};

/** The site lacks the plug-in that would answer. Its own message is for developers. */
export const isMissingRoute = (failure: unknown) =>
  [failure, (failure as { response?: { data?: unknown } } | null | undefined)?.response?.data].some(
    (body) => fieldText(body, 'code') === 'rest_no_route',
  );

/** An answer without a body: the client then speaks of a status code, in English. */
const isWordless = (failure: unknown) =>
  isObject(failure) && ['ERR_BAD_REQUEST', 'ERR_BAD_RESPONSE'].includes(String(failure.code));

const isMarkedUp = (text: string) => /<[a-z!/][^<>]*>/i.test(text);

const scriptErrors: unknown[] = ['TypeError', 'SyntaxError', 'RangeError', 'ReferenceError'];
const isScriptError = (failure: unknown) => isObject(failure) && scriptErrors.includes(failure.name);

/** Whether a failure's text is for developers only: a JavaScript error, or the message about a malformed reply. */
export const isTechnical = (failure: unknown) =>
  isScriptError(failure) || (typeof failure === 'string' && failure.startsWith(VALIDATION_ERROR));

/** A string body may be a web server's HTML error page, which is no message to show. */
const textForm = (failure: unknown, inPlaceOfUnreadable: string): string => {
  if (typeof failure === 'string') return isMarkedUp(failure) || isTechnical(failure) ? inPlaceOfUnreadable : failure;
  return failure === undefined || failure === null ? '' : 'Unknown error';
};

/** The site's messages may contain HTML tags, or characters as HTML spells them. */
const readMessage = (failure: unknown): string | undefined => {
  if (isScriptError(failure) || isWordless(failure)) return t('common:failDefaultMessage');
  if (isMissingRoute(failure)) return t('toasts:rest_no_route');
  const message = readError(failure, 'message');
  return message && (isMarkedUp(message) ? shortContent(message) : encodeEnt(message));
};

export const getErrorMessage = (failure: unknown): string =>
  readMessage(failure) ?? textForm(failure, t('common:failDefaultMessage'));

export const getErrorCode = (failure: unknown): string => readError(failure, 'code') ?? textForm(failure, 'default');

/** Turns an error into the feature's failure action, with a message to show. */
export const errorToAction = <Failed extends Action>(
  failure: unknown,
  actionCreator: (errorMessage: string) => Failed,
): Failed => actionCreator(runOrDefault(() => getErrorMessage(failure), 'default'));

/** Turns an error into a failure action that tells errors apart by the site's code. */
export const errorToActionWithMessage = <Failed extends Action>(
  failure: unknown,
  actionCreator: (errorCode?: string, errorMessage?: string) => Failed,
): Failed => actionCreator(readError(failure, 'code'), readMessage(failure));
