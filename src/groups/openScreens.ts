/*
 * Opens a group or its member list under a route key that holds the group's id, such as
 * GroupsSingleScreen-7 for group 7. The wizard builds its stack with the same groupRouteKey, so
 * the two agree on a group's screen.
 */
import type { Group, GroupTab } from '@/api/records';
import { t } from '@/i18n';
import type { Id } from '@/lib/id';
import { openScreen, type Target } from '@/navigation';

export const groupRouteKey = (groupId: Id) => `GroupsSingleScreen-${groupId}`;

/** A screen of its own for each group. */
export const openGroup = (navigation: Target, group: Group) =>
  openScreen(navigation, 'GroupsSingleScreen', { group }, groupRouteKey(group.id));

export const openMemberList = (navigation: Target, group: { id: Id }, tabs: GroupTab[]) => {
  const screenTitle = tabs.find(({ id }) => id === 'members')?.title ?? t('group:members');
  openScreen(navigation, 'GroupMembers', { screenTitle, group, groupId: group.id }, `GroupMembers${group.id}`);
};
