import { createSelector } from 'reselect';
import type { GroupSetting } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';
import type { RootState } from '@/store/state';

export const GROUP_DETAIL_FIELDS = {
  name: 'group-name',
  description: 'group-desc',
  notifyMembers: 'group-notify-members',
} as const;

export const detailsIn = (fields: readonly GroupSetting[]) => {
  const field = (key: keyof typeof GROUP_DETAIL_FIELDS) => fields.find(({ name }) => name === GROUP_DETAIL_FIELDS[key]);
  return { name: field('name'), desc: field('description'), notifyMembers: field('notifyMembers') };
};

/** The fields of a group's name and description; null until they are loaded. */
export const getSingleGroupDetails = createSelector(
  [
    (groupId: Id | null, _state: RootState) => groupId,
    (_groupId: Id | null, { singleGroup }: RootState) => singleGroup.details,
  ],
  (groupId, details) => (isSameId(groupId, details.groupId) ? detailsIn(details.fields) : null),
);
