/*
 * Selectors that turn the ids held by a list slice into activities from the shared cache. Each
 * pairs a source of ids with that cache and leaves joining the two to `getChildren`.
 */
import { createSelector } from 'reselect';
import type { Id } from '@/lib/id';
import type { NestedListState } from '@/store/lists';
import type { RootState } from '@/store/state';
import { getActivitiesCache, getChildren } from '../cache/selectors';

/**
 * One shared array, so a list without ids gives the same input each time and does not cause a
 * recomputation.
 */
const noIds: never[] = [];

const postsOf = (slice: 'profileActivities' | 'groupActivities') =>
  createSelector(
    [
      (state: RootState, filter: string, ownerId?: Id) => {
        // Entries of a slice may also be booleans, hence the object check before `ids` is read.
        const lists: Record<string, NestedListState | boolean | undefined> = state[slice];
        const list = lists[filter];
        return (typeof list === 'object' && list.ids.get(String(ownerId))) || noIds;
      },
      getActivitiesCache,
    ],
    getChildren,
  );

export const getProfileActivities = postsOf('profileActivities');
export const getGroupActivities = postsOf('groupActivities');

export const getScheduleActivities = createSelector(
  [({ scheduleActivities }: RootState) => scheduleActivities.scheduled.ids, getActivitiesCache],
  getChildren,
);
