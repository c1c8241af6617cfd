/*
 * Opens links about members, either as a tab of a profile through the link's `openProfile` or as a
 * screen of the app through `go`. Most profile actions need the member that the site sent along
 * and answer false without one. Actions wrapped in `forMembers` ask a guest to log in before
 * anything is looked up.
 */
import type { DeepLinkRecord } from '@/api/records';
import { titleTrim } from '@/lib/text';
import { Features } from '@/store/config';
import { openConversation } from '../../openConversation';
import { firstOf } from '../record';
import { forMembers, go, ofCore, toScreen, withFirst, type Link, type Open } from './link';

const own = { isOwnAccount: true };

/**
 * The subtitle is spread last, so `paramsOf` can add params but can't replace it.
 */
const toProfile = (tab?: string, paramsOf: (record: DeepLinkRecord) => object = () => ({})): Open =>
  withFirst('member', (member, { openProfile, record }) => {
    openProfile(tab, member, { ...paramsOf(record), screenSubtitle: titleTrim(member.display_name) });
    return true;
  });

const toOwn = (tab: string) => toProfile(tab, () => own);

/** Points and ranks come from one of two plug-ins of the site. */
const byPlugin = <Name extends string>({ isFeatureEnabled }: Link, gamipress: Name, badgeos: Name) =>
  isFeatureEnabled(Features.GAMIPRESS) ? gamipress : badgeos;

const toArchive = forMembers((link) => go(link, 'MessagesScreen', { isHidden: true, filter: 'archive' }));

/**
 * The archive is checked first because it needs no member in the record, while `toProfile` would
 * answer false without one.
 */
const toMember: Open = (link) => (link.record.tab === 'archived' ? toArchive(link) : toProfile()(link));

/**
 * Tabs whose name in the link differs from the one in the app. Others pass unchanged.
 */
const profileTabs = new Map([
  ['view', 'xprofile'],
  ['activity', 'activities'],
]);

/** To a tab of one's own profile, or of another member's. */
const openCoreProfile: Open = (link) => {
  const { record, openProfile, screenTitle } = link;
  const tab = String(record.item_id ?? '');
  if (!tab) return go(link, 'ProfileScreen');
  // A bare `user_id` of 8 becomes `{ id: 8 }`, enough to open the tab. With neither, the answer is
  // undefined rather than false, so custom code still gets its turn in `deepLinking`.
  const member = firstOf(record._embedded?.member) ?? (record.user_id ? { id: record.user_id } : undefined);
  if (!member) return undefined;
  openProfile(profileTabs.get(tab) ?? tab, member, { screenTitle, fromDeepLinking: true });
  return true;
};

export const memberActions: Record<string, Open> = {
  open_member_profile: toMember,
  open_member_front: toMember,
  open_member_activity: toProfile('activities'),
  open_member_forums: toProfile('forums'),
  open_member_friends: toProfile('friends', ({ tab }) => ({ ...own, tab: tab === 'my-friends' ? 'friends' : tab })),
  open_member_groups: toProfile('groups', ({ tab }) => ({ ...own, tab })),
  // The tab depends on the record, so the opener is made when the link is followed, not when this
  // table is built.
  open_member_courses: (link) => toOwn(link.record.tab === 'certificates' ? 'certificates' : 'courses')(link),
  open_member_points: (link) => toOwn(byPlugin(link, 'gamipress_points', 'badgeos_points'))(link),
  open_member_ranks: (link) => toOwn(byPlugin(link, 'gamipress_ranks', 'badgeos_ranks'))(link),
  open_member_photos: toOwn('photos'),
  open_member_documents: toOwn('documents'),
  open_member_invites: forMembers(toOwn('invites')),
  open_member_achievements: forMembers((link) =>
    go(link, byPlugin(link, 'ProfileGamipress_achievements', 'ProfileBadgeos_achievements')),
  ),
  open_member_notifications: forMembers(toScreen('NotificationsScreen')),
  open_member_settings: forMembers(toScreen('SettingsScreen')),
  open_member_messages: forMembers(toScreen('MessagesScreen')),
  open_member_messages_thread: forMembers((link) => {
    // Without messages the thread id is null and the list undefined. Threads without an id are
    // dropped, and the ids of the others become numbers.
    const messages = link.record._embedded?.messages;
    openConversation(link.navigation, {
      threadId: firstOf(messages)?.id ?? null,
      messages: messages?.flatMap((thread) => (thread.id ? [{ ...thread, id: Number(thread.id) }] : [])),
      forceRefresh: link.forceRefresh,
      focusOnCreate: false,
      isNewMessage: false,
    });
    return true;
  }),
  open_profile: ofCore(forMembers(openCoreProfile)),
};
