import { createSelector } from 'reselect';
import { isSameId, type Id } from '@/lib/id';
import type { RootState } from '@/store/state';

/** A group's name and description as the site has described them; null until they are loaded. */
export const getSingleGroupDetails = createSelector(
  [
    (groupId: Id | null, _state: RootState) => groupId,
    (_groupId: Id | null, { singleGroup }: RootState) => singleGroup.details,
  ],
  (groupId, { groupId: loadedId, fields }) => {
    if (!isSameId(groupId, loadedId)) return null;
    const field = (siteName: string) => fields.find(({ name }) => name === siteName);
    return { name: field('group-name'), desc: field('group-desc'), notifyMembers: field('group-notify-members') };
  },
);
