/*
 * Checks `hierarchyOf` on broken parent links.
 */
import { hierarchyOf } from './tree';

test('the walk up ends at a missing or repeated folder', () => {
  // 99 is absent, so 3 counts as top level; 4 and 5 form a loop and stay off it.
  const parents = { 1: '0', 2: '1', 3: '99', 4: '5', 5: '4' };
  const { pathTo, childrenOf } = hierarchyOf(
    Object.entries(parents).map(([id, parent]) => ({ id: Number(id), parent })),
  );
  const paths = [2, 3, 4, 99].map((id) => pathTo(id).map((entry) => entry.id));
  expect(paths).toEqual([[1, 2], [3], [5, 4], []]);
  expect(childrenOf(0).map(({ id }) => id)).toEqual([1, 3]);
});
