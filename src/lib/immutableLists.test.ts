/*
 * Checks changes by id, and that lists without a match stay the same object.
 */
import { List, Map } from 'immutable';
import { removeIdFromMap, removeInListById, replaceInListById } from './immutableLists';

/**
 * Two records share id 2, to show that only the first is touched.
 */
const list = List([
  { id: 1, name: 'a' },
  { id: 2, name: 'b' },
  { id: 2, name: 'c' },
]);

test('only the first match is replaced or removed, and without one the list stays the same', () => {
  // The joined name shows that the old record comes first and the new one second.
  const merge = (old: { name: string }, next: { id: number; name: string }) => ({
    ...next,
    name: old.name + next.name,
  });
  expect(
    replaceInListById(list, { id: 2, name: '!' }, merge)
      .map(({ name }) => name)
      .toArray(),
  ).toEqual(['a', 'b!', 'c']);
  expect(
    removeInListById(list, { id: 2, name: '' })
      .map(({ name }) => name)
      .toArray(),
  ).toEqual(['a', 'c']);
  // Compared by identity, since an equal copy would look like a change.
  expect(replaceInListById(list, { id: 3, name: '' })).toBe(list);
  expect(removeInListById(list, { id: 3, name: '' })).toBe(list);
});

test('a record leaves all lists of a map', () => {
  const other = List([{ id: 5 }]);
  const lists = removeIdFromMap(Map({ all: List([{ id: 1 }, { id: 5 }]), mine: other, others: List([{ id: 1 }]) }), 1);
  expect(lists.toJS()).toEqual({ all: [{ id: 5 }], mine: [{ id: 5 }], others: [] });
  // A list that never held the id is handed on as it was.
  expect(lists.get('mine')).toBe(other);
});
