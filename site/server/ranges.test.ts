/*
 * Runs partOf over a ten-byte text whose digits equal their own offsets, so an expected slice can
 * be read off the range.
 */
import { partOf } from './ranges';

test.each([
  [undefined, 200, '0123456789', undefined],
  ['bytes=2-4', 206, '234', 'bytes 2-4/10'],
  ['bytes=7-', 206, '789', 'bytes 7-9/10'],
  ['bytes=-2', 206, '89', 'bytes 8-9/10'],
  ['bytes=8-99', 206, '89', 'bytes 8-9/10'],
  ['bytes=10-', 416, '', 'bytes */10'],
  ['lines=1-2', 200, '0123456789', undefined],
])('a file asked for with the range %s is answered with %d', (range, status, text, contentRange) => {
  const part = partOf('0123456789', range);
  expect([part.status, Buffer.from(part.data).toString()]).toEqual([status, text]);
  // The Map lookup gives undefined where partOf sets no content-range, as with status 200.
  expect(new Map(Object.entries(part.headers)).get('content-range')).toBe(contentRange);
});
