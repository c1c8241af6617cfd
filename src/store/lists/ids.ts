import { List, type Map } from 'immutable';
import type { Id } from '@/lib/id';

/** The cached records of the ids, in their order; an id without a record is skipped. */
export const entitiesFromCache = <Entity>(ids: Iterable<Id>, cache: Map<string, Entity>): Entity[] => {
  const entities: Entity[] = [];
  for (const id of ids) {
    const entity = cache.get(String(id));
    if (entity !== undefined) entities.push(entity);
  }
  return entities;
};

type IdLists = Map<string, List<Id>>;

export const hasId = (lists: IdLists, key: Id, id: Id) => lists.get(String(key))?.includes(id) ?? false;

export const removeUpdater = (id: Id) => (ids: List<Id>) => ids.filter((other) => other !== id);

export const removeId = (lists: IdLists, key: Id, id: Id): IdLists =>
  hasId(lists, key, id) ? lists.update(String(key), List(), removeUpdater(id)) : lists;

export const removeListUpdater = (removed: readonly Id[]) => (ids: List<Id>) =>
  ids.filter((id) => !removed.includes(id));

export const removeIds = (lists: IdLists, key: Id, ids: readonly Id[]): IdLists =>
  lists.update(String(key), List(), removeListUpdater(ids));

/**
 * The page to load next. Items that were removed since the last one have moved the site's later ones up, so an earlier
 * page is read again: the next one would leave some out.
 */
export const pageAfterRemovals = (lastLoadedPage: number, removedCount: number, perPage: number) =>
  Math.max(1, lastLoadedPage + 1 - Math.ceil(removedCount / perPage));
