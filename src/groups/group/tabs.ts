/*
 * Turns a group's tab records into the entries of its screen's tab list: two are dropped, the rest
 * pass through `constructTabs` with the supported ids, and each result gets an icon.
 */
import type { GroupTab } from '@/api/records';
import { constructTabs } from '@/members/tabs/tabs';
import { glyph, type IconRecord } from '@/ui/icons';
import subgroupsIcon from '@/ui/icons/images/ios-groups.png';
import requestsIcon from '../images/group-requests.png';

const icons: Record<string, IconRecord> = {
  activity: glyph('activity'),
  members: glyph('user-avatar'),
  forum: glyph('comments'),
  courses: glyph('file-bookmark'),
  photos: glyph('image'),
  videos: glyph('video'),
  documents: glyph('folder-alt'),
  invite: glyph('user-plus'),
  requests: requestsIcon,
  subgroups: subgroupsIcon,
  messages: glyph('inbox'),
  admin: glyph('cog'),
};

/**
 * Taken from the icon table, so a key added there makes that tab supported too.
 */
export const SUPPORTED_GROUP_TABS = Object.keys(icons);

/** The feed is the group's screen itself, and albums are a part of the photos. */
export const shownTabs = (tabs: GroupTab[]) =>
  constructTabs(
    tabs.filter(({ id }) => id !== 'albums' && id !== 'activity'),
    SUPPORTED_GROUP_TABS,
  ).map((tab) => ({ ...tab, icon: tab.isCustom ? glyph('folder') : icons[tab.id] }));
