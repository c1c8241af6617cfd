/*
 * Joins lists of ids with cached records, for friends and for requests. The ids come from the list
 * slices, the records from the users' cache or from `byId`.
 */
import { List } from 'immutable';
import { createSelector } from 'reselect';
import type { Id } from '@/lib/id';
import { entitiesFromCache } from '@/store/lists';
import type { RootState } from '@/store/state';
import { getUsersMap } from '../users/selectors';
import type { filters } from './actions';

const noIds = List<Id>();

/**
 * Lists are keyed by string, so 7 and '7' find the same one; a member without a list yet gets the
 * empty one.
 */
const friendIds = ({ profileFriends }: RootState, filter: string, userId: Id) =>
  profileFriends[filter as (typeof filters)[number]].ids.get(String(userId), noIds);

export const getUsersFriends = createSelector([friendIds, getUsersMap], entitiesFromCache);

export const getFriendRequests = createSelector(
  [
    ({ friendRequests }: RootState) => friendRequests.requests.ids,
    ({ friendRequests }: RootState) => friendRequests.byId,
  ],
  entitiesFromCache,
);
