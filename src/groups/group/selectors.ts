import { createSelector } from 'reselect';
import type { GroupTab } from '@/api/records';
import type { Id } from '@/lib/id';
import { getPlatformSettings } from '@/store/config';
import type { RootState } from '@/store/state';

const noTabs: GroupTab[] = [];

export const getTabs = ({ groupTabs }: RootState, groupId: Id) => groupTabs.byGroupId.get(String(groupId), noTabs);

const getForumSlug = (state: RootState): string | undefined => getPlatformSettings(state).forum_slugs?.forum;

/** The site names the forum's tab after its forum slug, which its owner can change. */
const withPlainForumId = (tabs: GroupTab[], slug?: string) =>
  tabs.map((tab) => (slug && tab.id === slug ? { ...tab, id: 'forum' } : tab));

export const getNamedTabs = createSelector([getTabs, getForumSlug], withPlainForumId);

/** The ids of the sections that the member can manage. */
export const getAdminTabs = createSelector([getTabs, getForumSlug], (tabs, slug) => {
  const sections = tabs.find(({ id }) => id === 'admin')?.children;
  return Array.isArray(sections) ? withPlainForumId(sections, slug).map(({ id }) => id) : [];
});

const noElements: string[] = [];

/** Which facts about a group the site shows. */
export const getHeaderElements = (state: RootState): string[] => {
  const elements = getPlatformSettings(state).group_header_elements;
  return Array.isArray(elements) ? elements : noElements;
};

/** Undefined until the group's photos were loaded. */
export const getLoadedPhotosCount = ({ groupPhotos }: RootState, groupId: Id) =>
  groupPhotos['my-photos'].count.get(String(groupId));

// These take the slice itself.

type GroupSettings = RootState['groupSettings'];

export const isFetchingGroupSettings = ({ loading }: GroupSettings, groupId: Id) => loading.has(String(groupId));

export const getGroupSettings = ({ byId }: GroupSettings, groupId: Id) => byId.get(String(groupId));

const valueOf = (field: string) => (groupSettings: GroupSettings, groupId: Id) =>
  getGroupSettings(groupSettings, groupId)?.find(({ name }) => name === field)?.value;

export const getGroupAlbumsWritePermission = valueOf('group-album-status');
export const getGroupPhotosWritePermission = valueOf('group-media-status');
