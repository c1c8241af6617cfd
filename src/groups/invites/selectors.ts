import { OrderedMap } from 'immutable';
import { createSelector } from 'reselect';
import type { Id } from '@/lib/id';
import { entitiesFromCache, idsUnder } from '@/store/lists';
import type { RootState } from '@/store/state';
import type { Invitee } from './actions';

/** A list's invitations, without those that were answered or withdrawn. One that two pages brought counts once. */
export const getGroupInvites = createSelector(
  [idsUnder('groupInvites'), ({ groupInvites }: RootState) => groupInvites.byId],
  (ids, invites) => entitiesFromCache(ids.toOrderedSet(), invites),
);

export const getUserGroupInvites = getGroupInvites;

const nobody = OrderedMap<string, Invitee>();

/** The place of their draft. */
export const picksFor = (groupId: Id) => `members to invite to group ${groupId}`;

export const getUsersToInvite = ({ groupInvites }: RootState, groupId: Id) =>
  groupInvites.usersToInvite.get(String(groupId), nobody);
