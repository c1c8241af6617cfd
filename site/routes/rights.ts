/** Who may do what, as far as several kinds of record ask it. */
import type { Group } from '../data/groups.ts';
import type { Member } from '../data/index.ts';
import type { Eyes } from '../server/route.ts';

export const isAdministrator = (member: Member | undefined) => member?.role === 'administrator';

/** What belongs to a member is changed by that member, or by an administrator. */
export const mayActFor = (ownerId: number, member: Member | undefined) =>
  member?.id === ownerId || isAdministrator(member);

export const roleOf = (group: Group, member: Member | undefined) => (member ? group.members[member.id] : undefined);

export const leads = (group: Group, member: Member | undefined) =>
  roleOf(group, member) === 'admin' || isAdministrator(member);

export const mayAddTo = (group: Group, member: Member | undefined) =>
  roleOf(group, member) !== undefined || isAdministrator(member);

export const mayEnter = (group: Group, member: Member | undefined) =>
  group.status === 'public' || mayAddTo(group, member);

/** Administrators moderate everywhere, and in a group so do those who run it. */
export function mayModerate({ group }: { group?: number }, { db, viewer }: Eyes) {
  const role = viewer && db.groups.find(({ id }) => id === group)?.members[viewer.id];
  return isAdministrator(viewer) || role === 'admin' || role === 'mod';
}
