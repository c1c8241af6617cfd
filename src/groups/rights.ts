import type { Group } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';

/** The roles that a group's setting can demand. */
export const GroupPermissions = Object.freeze({ members: 'members', mods: 'mods', admins: 'admins' });

type Roles = Pick<Group, 'is_admin' | 'is_mod' | 'is_member'> | null | undefined;

/** Whether the current member's role reaches the level. An unknown level, as before the settings load, needs an admin. */
export const isUserAuthorisedForGroupActions = (group: Roles, level?: unknown): boolean => {
  if (group?.is_admin) return true;
  if (level === GroupPermissions.mods) return Boolean(group?.is_mod);
  return level === GroupPermissions.members && Boolean(group?.is_mod || group?.is_member);
};

/** A photo or video is changed by its owner, and by those who lead its group. */
export const isUserAuthorizedForMediaActions = (memberId: Id | undefined, ownerId: Id | undefined, group: Roles) =>
  isSameId(memberId, ownerId) || isUserAuthorisedForGroupActions(group, GroupPermissions.mods);
