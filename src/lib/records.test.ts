/*
 * Checks that the search looks at the record itself and at each level of the path, and copes with
 * a path longer than the record is deep.
 */
import { checkPathAtMultipleLevels } from './records';

test('a value is found in a record and along a path', () => {
  const record = { id: 1, parent: { id: 2, parent: { id: 3 } } };
  const isAt = (id: unknown) => checkPathAtMultipleLevels(record, id, 'id', ['parent', 'parent', 'parent']);
  // Looking for 4 passes ids 1, 2 and 3, then the third step meets `undefined` and ends it. "3"
  // fails because types must match.
  expect([1, 2, 3, 4, '3'].map(isAt)).toEqual([true, true, true, false, false]);
  expect(checkPathAtMultipleLevels(undefined, 1, 'id', [])).toBe(false);
});
