/*
 * Opens the community screens that a link's action names. The table at the end maps each action to
 * an opener, which reads link.record and hands screen and params to go. Openers for a group, topic
 * or forum are wrapped in withFirst, which gives them the record to pass on, while plain lists
 * need none.
 */
import type { Forum, ForumTopic, Group } from '@/api/records';
import { titleTrim } from '@/lib/text';
import { getUrlPathName } from '@/lib/urls';
import { firstOf } from '../record';
import { accessParams, forMembers, go, toList, withFirst, type Open } from './link';

/** The tabs of a group that have screens of their own; the others are parts of the group's screen. */
const groupTabs = new Map<string, `Group${'Requests' | 'Invite' | 'Members'}`>([
  ['requests', 'GroupRequests'],
  ['invite', 'GroupInvite'],
  ['members', 'GroupMembers'],
]);
/**
 * These tabs have no route of their own: they open the group's screen, which is given the group
 * but not the tab.
 */
const groupParts = ['activity', 'app_home', 'forum'];

const openGroups: Open = (link) => {
  const { item_id, tab, sub_tab } = link.record;
  if (!item_id) return go(link, 'GroupsScreen', accessParams(link));
  return withFirst<Group>('group', (group) => {
    // Requests to join sit under the admin tab, so 'admin' with 'membership-requests' becomes
    // 'requests' and opens GroupRequests. 'admin' with another sub_tab stays as it is, is found in
    // neither list and ends in false.
    const shown = (tab === 'admin' && sub_tab === 'membership-requests' ? 'requests' : tab) ?? '';
    if (groupParts.includes(shown)) return go(link, 'GroupsSingleScreen', { group });
    const screen = groupTabs.get(shown);
    if (!screen) return false;
    const params = { group, isDeeplinkNavigation: true, groupId: group.id, screenSubtitle: titleTrim(group.name) };
    // For group 7 the last argument is 'GroupTab-7', which differs from group to group.
    const open: Open = () => go(link, screen, params, `GroupTab-${group.id}`);
    // The list of members opens directly, while requests and invitations go through forMembers. An
    // undefined answer becomes false.
    return (screen === 'GroupMembers' ? open : forMembers(open))(link) ?? false;
  })(link);
};

/**
 * Needs the slash after the number: '/page/3/' matches and '/page/3' doesn't.
 */
const replyPage = /\/page\/(\d+)\//;

const openTopic = withFirst<ForumTopic>('topic', (topic, link) => {
  const { url = '', reply_id } = link.record;
  // A path with '/page/3/' gives the string '3', not a number. Without a match this is undefined,
  // and the spread below then adds no key at all.
  const replyPageNumber = replyPage.exec(getUrlPathName(url))?.[1];
  return go(link, 'TopicsSingleScreen', {
    topic,
    ...(reply_id && { replyId: reply_id }),
    ...(replyPageNumber && { replyPageNumber }),
  });
});

const openForum = withFirst<Forum>('forum', (forum, link) => go(link, 'ForumsSingleScreen', { forum }));

const openActivity: Open = (link) => {
  // The embedded record counts only if the link names an item. Without either, the list of
  // activities opens.
  const activity = link.record.item_id ? firstOf(link.record._embedded?.activity) : undefined;
  if (!activity) return go(link, 'ActivitiesScreen');
  // The site sends an empty record for one that was deleted.
  if (!activity.id) return go(link, 'ContentUnavailableScreen');
  return go(link, 'ActivitySingleScreen', { id: activity.id, activity });
};

export const communityActions: Record<string, Open> = {
  open_home: toList('ActivitiesScreen'),
  open_activity: openActivity,
  open_members: toList('MembersScreen'),
  open_groups: openGroups,
  open_topic: openTopic,
  open_groups_topic: openTopic,
  open_forum: openForum,
  open_groups_forum: openForum,
  open_document: toList('DocumentsScreen'),
  open_media: toList('GlobalPhotos'),
  open_video: toList('GlobalVideos'),
};
