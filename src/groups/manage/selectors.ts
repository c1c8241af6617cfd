import { createSelector } from 'reselect';
import { isSameId, type Id } from '@/lib/id';
import type { RootState } from '@/store/state';

export const GROUP_DETAIL_FIELDS = {
  name: 'group-name',
  description: 'group-desc',
  notifyMembers: 'group-notify-members',
} as const;

/** The fields of a group's name and description; null until they are loaded. */
export const getSingleGroupDetails = createSelector(
  [
    (groupId: Id | null, _state: RootState) => groupId,
    (_groupId: Id | null, { singleGroup }: RootState) => singleGroup.details,
  ],
  (groupId, details) => {
    if (!isSameId(groupId, details.groupId)) return null;
    const field = (key: keyof typeof GROUP_DETAIL_FIELDS) =>
      details.fields.find(({ name }) => name === GROUP_DETAIL_FIELDS[key]);
    return { name: field('name'), desc: field('description'), notifyMembers: field('notifyMembers') };
  },
);
