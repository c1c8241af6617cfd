/*
 * Replaces or removes the first matching item of an immutable list. The two general functions take
 * a rule for matching and return the function that does the work; the others give them the
 * comparison by id. Lists are never changed in place, and one without a match is returned itself,
 * so callers can tell by identity whether anything happened.
 */
import type { List, Map } from 'immutable';

interface WithId {
  id?: unknown;
}
type Match<Item> = (item: Item, element: Item) => boolean;

/**
 * Ids are compared strictly: 1 and "1" differ. A missing item matches nothing.
 */
const isSameId = (item?: WithId | null, element?: WithId | null): boolean =>
  Boolean(item && element) && item!.id === element!.id;

/** The list with the first match replaced; the very same list where nothing matches. */
export const replaceInList =
  <Item>(matches: Match<Item>) =>
  (list: List<Item>, item: Item, merge: (old: Item, item: Item) => Item = (_old, next) => next): List<Item> => {
    const at = list.findIndex((element) => matches(item, element));
    return at < 0 ? list : list.set(at, merge(list.get(at)!, item));
  };

export const removeInList =
  <Item>(matches: Match<Item>) =>
  (list: List<Item>, item: Item): List<Item> => {
    const at = list.findIndex((element) => matches(item, element));
    return at < 0 ? list : list.delete(at);
  };

export const replaceInListById = <Item extends WithId>(
  list: List<Item>,
  item: Item,
  merge?: (old: Item, item: Item) => Item,
) => replaceInList<Item>(isSameId)(list, item, merge);

export const removeInListById = <Item extends WithId>(list: List<Item>, item: Item) =>
  removeInList<Item>(isSameId)(list, item);

/**
 * A bare record with the id is enough, since the comparison reads no other field.
 */
export const removeIdFromList = <Item extends WithId>(list: List<Item>, id: unknown): List<Item> =>
  removeInList<WithId>(isSameId)(list, { id }) as List<Item>;

export const removeIdFromMap = <Key, Item extends WithId>(map: Map<Key, List<Item>>, id: unknown) =>
  map.map((list) => removeIdFromList(list, id));
