import type { TextKey } from '@/i18n';
import { glyph, type IconRecord } from '@/ui/icons';
import detailsIcon from '../images/details.png';

interface Section {
  /** Its id among the tabs that the site offers an organizer. */
  serverTab: string;
  /** The site has its own word for courses. */
  title?: TextKey;
  icon?: IconRecord;
  route: string;
}

/** The parts of a group that are set up in the wizard, or changed from the menu "Manage". */
export const sections = {
  details: { serverTab: 'edit-details', title: 'group:itemDetails', icon: detailsIcon, route: 'GroupManageDetails' },
  'group-settings': {
    serverTab: 'group-settings',
    title: 'group:itemGroup-settings',
    icon: glyph('tools'),
    route: 'GroupManageSettings',
  },
  forum: { serverTab: 'forum', title: 'group:itemForum', icon: glyph('comments'), route: 'GroupManageSettingsForm' },
  courses: { serverTab: 'courses', title: undefined, icon: glyph('course'), route: 'GroupManageSettingsForm' },
  photo: { serverTab: 'group-avatar', title: 'group:itemPhoto', icon: glyph('image'), route: 'GroupManagePhoto' },
  coverPhoto: {
    serverTab: 'group-cover-image',
    title: 'group:itemCoverPhoto',
    icon: glyph('image'),
    route: 'GroupManageCoverPhoto',
  },
  invites: { serverTab: 'manage-members', title: 'group:itemInvites', icon: undefined, route: 'SelectGroupMembers' },
  members: {
    serverTab: 'manage-members',
    title: 'group:itemMembers',
    icon: glyph('user-avatar'),
    route: 'GroupManageMembers',
  },
  requests: {
    serverTab: 'membership-requests',
    title: 'group:itemRequests',
    icon: glyph('user-plus'),
    route: 'GroupManageRequests',
  },
  delete: { serverTab: 'delete-group', title: 'group:itemDelete', icon: glyph('trash'), route: 'GroupManageDelete' },
} as const satisfies Record<string, Section>;

export type SectionName = keyof typeof sections;

/** The wizard's steps. */
export const tabs: SectionName[] = ['details', 'group-settings', 'forum', 'courses', 'photo', 'coverPhoto', 'invites'];

export const menuSections: SectionName[] = [
  'details',
  'group-settings',
  'forum',
  'courses',
  'photo',
  'coverPhoto',
  'members',
  'requests',
  'delete',
];

/** Those that the site offers for a group, in their own order. */
export const offered = (names: SectionName[], serverTabs: string[]) =>
  names.filter((name) => serverTabs.includes(sections[name].serverTab));

export const mapIcon = (name: SectionName): IconRecord | undefined => sections[name].icon;

export type Labels = { courses?: string } | undefined;

/** A text's key, or the site's word. */
export const titleOf = (name: SectionName, labels: Labels): string =>
  sections[name].title ?? (labels?.courses || 'group:filterCourses');

/** These sections are forms that the site describes. */
export const isDescribedBySite = (name: SectionName) => sections[name].route.startsWith('GroupManageSettings');
