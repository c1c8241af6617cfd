/*
 * Checks that `lruMemoize` works out a result again only after it was pushed out, and that the
 * cache knows a stored `undefined` from a missing key.
 */
import { lruMemoize, makeLruCache } from './lruCache';

test('what was used last is kept', () => {
  const work = jest.fn((letter: string) => letter.toUpperCase());
  const remembered = lruMemoize(work, 2);
  expect(['a', 'b', 'a', 'c', 'b'].map(remembered)).toEqual(['A', 'B', 'A', 'C', 'B']);
  // With room for two, the second "a" makes "b" the oldest, so "c" pushes "b" out and the last "b"
  // is worked out anew.
  expect(work.mock.calls.flat()).toEqual(['a', 'b', 'c', 'b']);
  expect(lruMemoize(work, 0)).toBe(work);

  const cache = makeLruCache<string, undefined>(1);
  cache.set('a', undefined);
  expect([cache.has('a'), cache.has('b')]).toEqual([true, false]);
});
