/*
 * Answers with the tabs of a member's profile, each with a title and a count. The list is built
 * anew for each call, so the counts follow the database. Some titles, and whether some tabs are to
 * be shown, depend on the viewer being that member. Tabs meant for the member alone stay in the
 * list for others too, marked by `show_for_displayed_user`.
 */
import { address, type Member } from '../data/index.ts';
import { find, type Call, type Fields, type Routes } from '../server/route.ts';

/** One tab of a profile, under the id that the app knows it by. */
const tab = (id: string, title: string, count: number, more: Fields = {}) => ({
  id,
  title,
  count,
  link: '',
  children: [],
  show_for_displayed_user: true,
  hide_in_app: false,
  user_has_access: true,
  ...more,
});

/**
 * Membership is looked up in two ways: a group's `members` is a record keyed by member id, hence
 * the `in`, while a topic's `favorites` is a list of ids.
 */
function tabsOf(member: Member, { db, viewer }: Call) {
  // False for a guest, who has no `viewer`.
  const isOwn = viewer?.id === member.id;
  // Stands on the forums tab and on its first child, so the count of the parent leaves out
  // replies.
  const written = db.topics.filter(({ author }) => author === member.id).length;
  // Media with an empty or missing `privacy` are not counted.
  const shown = db.media.filter(({ author, privacy }) => author === member.id && privacy);
  // Spread over the defaults in `tab`, so it replaces the `true` there.
  const onlyOwn = { show_for_displayed_user: isOwn };
  return [
    tab('xprofile', 'Profile', 0),
    tab('activities', 'Timeline', 0, {
      children: [
        tab('just-me', 'Personal', 0),
        tab('favorites', 'Likes', 0),
        tab('groups', 'Groups', 0),
        tab('mentions', 'Mentions', 0),
      ],
    }),
    tab('friends', 'Connections', member.friends.length),
    tab('groups', 'Groups', db.groups.filter(({ members }) => member.id in members).length),
    tab('forums', 'Forums', written, {
      children: [
        tab('topics', isOwn ? 'My Discussions' : 'Discussions', written),
        tab(
          'replies',
          isOwn ? 'My Replies' : 'Replies',
          db.replies.filter(({ author }) => author === member.id).length,
        ),
        tab('favorites', 'Favorites', db.topics.filter(({ favorites }) => favorites.includes(member.id)).length),
        tab('subscriptions', 'Subscriptions', 0, onlyOwn),
      ],
    }),
    tab('photos', 'Photos', shown.filter(({ type }) => type === 'photo').length),
    tab('videos', 'Videos', shown.filter(({ type }) => type === 'video').length),
    tab('documents', 'Documents', 0),
    tab('courses', 'Courses', 0, onlyOwn),
    tab('certificates', 'Certificates', 0, onlyOwn),
    tab('results', 'Results', 0, onlyOwn),
    tab('gamipress_achievements', 'Achievements', 0),
    tab('gamipress_points', 'Points', 0),
    tab('gamipress_ranks', 'Ranks', 0),
    tab('invites', 'Email Invites', 0, onlyOwn),
    tab('messages', 'Messages', 0, onlyOwn),
    tab('settings', 'Account', 0, onlyOwn),
    // Added by plug-ins of the site: the app knows them by their addresses only.
    tab('seed-swap', 'Seed swap', 0, { link: `${address}/forums/forum/swap/` }),
    tab('sowing-calendar', 'Sowing calendar', 0, { link: 'https://calendar.example/sowing/' }),
  ];
}

export const profileTabs: Routes = {
  'GET tessarine/v1/members/:id/detail': (call) => ({
    tabs: tabsOf(find(call.db.members, call.params.id, 'member'), call),
  }),
};
