import { List, type Map } from 'immutable';
import { weakMapMemoize } from 'reselect';
import type { Id } from '@/lib/id';
import { entitiesFromCache, withoutDeleted } from '@/store/lists';
import type { RootState } from '@/store/state';

export const getMediaMap = (state: RootState) => state.mediaCache.byId;
export const getMediaById = (state: RootState) => (id: string) => getMediaMap(state).get(id);
export const getAlbumsMap = (state: RootState) => state.albumsCache.byId;

/** For lists, to which no photo or video comes back that was deleted while the site answered. */
export const withMediaNews = withoutDeleted(getMediaMap);

const noIds = List<Id>();

const recordsIn =
  <Entity>(getCache: (state: RootState) => Map<string, Entity>) =>
  <Args extends unknown[]>(idsOf: (state: RootState, ...args: Args) => List<Id> | undefined) => {
    const join = weakMapMemoize(entitiesFromCache<Entity>);
    return (state: RootState, ...args: Args): Entity[] => join(idsOf(state, ...args) ?? noIds, getCache(state));
  };

/** Makes the selector of a list's records from the selector of its ids, memoised on the ids and the cache. */
export const mediaOf = recordsIn(getMediaMap);
export const albumsOf = recordsIn(getAlbumsMap);
