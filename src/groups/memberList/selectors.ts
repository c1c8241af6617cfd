/*
 * Reads a group's members for one filter, either as the plain list or in sections by role that are
 * built from that same list and remembered until it changes.
 */
import { List } from 'immutable';
import { createSelector } from 'reselect';
import type { GroupMember } from '@/api/records';
import type { Id } from '@/lib/id';
import type { RootState } from '@/store/state';

export interface RoleSection {
  title: string;
  titlePlural: string;
  data: GroupMember[];
}

/**
 * Shared, so that a list not yet loaded gives the same reference each time.
 */
const nobody = List<GroupMember>();

const getList = ({ groupMembers }: RootState, filter: string, groupId: Id) =>
  groupMembers[filter as keyof typeof groupMembers]?.members.get(String(groupId)) ?? nobody;

/**
 * Sections follow the order in which roles first occur: admin, member, admin gives two sections,
 * the first with two members.
 */
const getSections = createSelector([getList], (members) => {
  const sections = new Map<string, RoleSection>();
  for (const member of members) {
    const { role = '', plural_role = role } = member;
    const section = sections.get(role) ?? { title: role, titlePlural: plural_role, data: [] };
    section.data.push(member);
    sections.set(role, section);
  }
  return [...sections.values()];
});

/** The selector of a group's members: in sections by role, or as one list. */
export function getMembers(isGrouped: true): typeof getSections;
export function getMembers(isGrouped: false): typeof getList;
export function getMembers(isGrouped: boolean) {
  return isGrouped ? getSections : getList;
}
