/*
 * Runs one table of failures through the functions that put an error into words and into a code,
 * then checks the fallbacks for data that can't be read. Each row is tried on all four functions,
 * because they share the same readers but differ in what they give when nothing is found. The
 * expected sentences are the English translations, so a changed text there changes this table.
 */
import {
  errorToAction,
  errorToActionWithMessage,
  getErrorCode,
  getErrorMessage,
  getOrDefault,
  runOrDefault,
} from './errors';

/**
 * Used bare, and also under `response.data`, since a failure can arrive in either form.
 */
const body = { code: 'rest_forbidden', message: 'You may not do that.', data: { status: 403 } };

/**
 * The tags mark this string as a page, so its words are replaced by the general message.
 */
const page = '<!doctype html><title>Error</title><p>There has been a critical error on this website.</p>';

/**
 * The last column holds the code and message for `errorToActionWithMessage`, which has no text
 * fallback. For 'JSON Array is expected' no field can be read, so both are undefined there, while
 * `getErrorMessage` returns the string itself.
 */
const failures: [what: string, failure: unknown, message: string, code: string, forAction: unknown[]][] = [
  ['the site’s error body', body, body.message, body.code, [body.code, body.message]],
  [
    'words with characters that HTML spells out',
    { ...body, message: 'You can&#8217;t do that &amp; this.' },
    'You can’t do that & this.',
    body.code,
    [body.code, 'You can’t do that & this.'],
  ],
  [
    'a transport error without words of its own',
    { message: '', response: { data: body } },
    body.message,
    body.code,
    [body.code, body.message],
  ],
  [
    'a transport error with words of its own',
    { message: 'Network Error', code: 'ERR_NETWORK', response: { data: body } },
    'Network Error',
    'ERR_NETWORK',
    ['ERR_NETWORK', 'Network Error'],
  ],
  [
    'an error without a body',
    { message: 'Request failed with status code 500', code: 'ERR_BAD_RESPONSE', response: { data: '' } },
    'Server request failed',
    'ERR_BAD_RESPONSE',
    ['ERR_BAD_RESPONSE', 'Server request failed'],
  ],
  [
    'a feature that the site lacks',
    { code: 'rest_no_route', message: 'No route was found matching the URL and request method.' },
    'This feature is not available on this site.',
    'rest_no_route',
    ['rest_no_route', 'This feature is not available on this site.'],
  ],
  [
    'a plain text',
    'JSON Array is expected',
    'JSON Array is expected',
    'JSON Array is expected',
    [undefined, undefined],
  ],
  ['a page of the web server', page, 'Server request failed', 'default', [undefined, undefined]],
  [
    'such a page where a record was expected',
    `API response validation error. JSON Object is expected\n${page}`,
    'Server request failed',
    'default',
    [undefined, undefined],
  ],
  [
    'a reply of the wrong shape',
    'API response validation error. JSON Object is expected in api response but actual response was\n{"id":1,',
    'Server request failed',
    'default',
    [undefined, undefined],
  ],
  [
    'a JavaScript error',
    new TypeError("Cannot destructure property 'status' of null"),
    'Server request failed',
    'Unknown error',
    [undefined, 'Server request failed'],
  ],
  [
    'a sentence that the site marks up',
    { code: 'wrong', message: '<strong>Error:</strong> 1 &lt; 2. <a href="https://a.example">Why?</a>' },
    'Error: 1 < 2. Why?',
    'wrong',
    ['wrong', 'Error: 1 < 2. Why?'],
  ],
  ['nothing', undefined, '', '', [undefined, undefined]],
  ['a record that says nothing', { response: null }, 'Unknown error', 'Unknown error', [undefined, undefined]],
];

test.each(failures)('%s is told in words and by code', (_, failure, message, code, forAction) => {
  expect(getErrorMessage(failure)).toBe(message);
  expect(getErrorCode(failure)).toBe(code);
  expect(errorToAction(failure, (errorMessage) => ({ type: 'FAILED', errorMessage }))).toEqual({
    type: 'FAILED',
    errorMessage: message,
  });
  // The rest parameter collects both arguments, so an undefined code or message still shows in its
  // place.
  expect(errorToActionWithMessage(failure, (...told) => ({ type: 'FAILED', told })).told).toEqual(forAction);
});

test('a failure that can’t be read still ends the request', () => {
  // Reading `message` throws, which an ordinary missing field doesn't. The literal 'default' is
  // then used, as without the catch no failure action would be built.
  const unreadable = {
    get message(): string {
      throw new Error('gone');
    },
  };
  expect(errorToAction(unreadable, (errorMessage) => ({ type: 'FAILED', errorMessage })).errorMessage).toBe('default');
});

test('missing links and values give the fallback, computed ones stand', () => {
  const read = getOrDefault<any>({ hidden: true, name: null });
  // `links` is undefined, so reading `self` throws and the fallback is given.
  expect(read((r) => r.links.self.href, 'none')).toBe('none');
  expect(read((r) => r.name, 'nobody')).toBe('nobody');
  // `!true` is false, a real value that must stand: only null and undefined, or a throw, give way
  // to the fallback.
  expect(read((r) => !r.hidden, true)).toBe(false);
  expect(runOrDefault(() => JSON.parse('{'), [])).toEqual([]);
});
