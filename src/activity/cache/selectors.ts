import { createSelector } from 'reselect';
import type { Id } from '@/lib/id';
import { entitiesFromCache, withoutDeleted } from '@/store/lists';
import type { RootState } from '@/store/state';
import { idOfComment, type ActivityRecord, type ActivityRecords } from './record';

/** A record whose comments are records too, to any depth. */
export interface ActivityTree extends ActivityRecord {
  comments?: ActivityTree[];
}

/** The last tree of each record. It stays the same object while nothing in it changes, so that its row isn't redrawn. */
const trees = new WeakMap<ActivityRecord, ActivityTree>();

function withComments(record: ActivityRecord, cache: ActivityRecords): ActivityTree {
  const comments = Array.isArray(record.comments) ? getChildren(record.comments.map(idOfComment), cache) : undefined;
  const known = trees.get(record);
  if (
    known &&
    known.comments?.length === comments?.length &&
    !comments?.some((one, at) => one !== known.comments?.[at])
  ) {
    return known;
  }
  const tree = { ...record, comments };
  trees.set(record, tree);
  return tree;
}

export const getChildren = (ids: Iterable<Id>, cache: ActivityRecords): ActivityTree[] =>
  entitiesFromCache(ids, cache).map((record) => withComments(record, cache));

export const getActivitiesCache = ({ activitiesCache }: RootState) => activitiesCache.byId;

/** For feeds, to which no post comes back that was deleted while the site answered. */
export const withPostNews = withoutDeleted(getActivitiesCache);

export const checkIsActivityThere = (state: RootState) => (id: Id) => getActivitiesCache(state).has(String(id));

export const getActivityById = (state: RootState) => (id: Id) => getActivitiesCache(state).get(String(id));

export const getActivityByIdWithComments =
  (state: RootState) =>
  (id: Id): ActivityTree | undefined =>
    getChildren([id], getActivitiesCache(state))[0];

/** Joins comments only to the few records that a widget takes, since each like changes the cache. */
export const getWidgetActivitiesMap = createSelector([getActivitiesCache], (cache) => ({
  get: (id: string): ActivityTree | undefined => getChildren([id], cache)[0],
}));
