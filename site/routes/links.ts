/*
 * Translates web addresses of the site into the actions by which the app opens its screens, many
 * in one request. Each address is tried against a table of patterns from top to bottom, and the
 * first resolver that returns something decides. A resolver that returns undefined passes the
 * address on to later patterns, and one that nobody takes becomes `open_404`. The order of the
 * table therefore matters: narrow patterns must stand above the wide ones that also match their
 * addresses.
 */
import { readQuery } from '../server/body.ts';
import { showActivity } from './activityRecord.ts';
import { categoriesOf, categoryId, showPost } from './blog.ts';
import { showForum, showTopic } from './forums.ts';
import { showGroup } from './groups.ts';
import { courseCategoriesOf, showCourse } from './courses.ts';
import { resolveStep } from './courseSteps.ts';
import { showThread } from './threadRecord.ts';
import { showMember } from './members.ts';
import { accessTo } from './pages.ts';
import { listOf, type Call, type Fields, type Routes } from '../server/route.ts';

/**
 * `namespace` may be left out, as `resolve` fills in `site`. Other fields go to the app as they
 * are.
 */
type Resolved = { action: string; namespace?: string; _embedded?: Fields; [field: string]: unknown };

/**
 * `found` is what the pattern's first group caught, or an empty string where it has no group.
 * Undefined means that the search goes on.
 */
type Resolve = (found: string, call: Call, query: Fields, hash: string) => Resolved | undefined;

/** The pages below a member's address; each has an action in its name. */
const memberPages = (
  'profile front activity friends groups forums courses photos documents invites ' +
  'notifications messages achievements points ranks'
).split(' ');

/**
 * The path is what stands between `/members/` and the last slash. `rowan/friends/requests` gives
 * `open_member_friends` with the tab `requests`, and `rowan` alone opens the profile. A page that
 * isn't in the list is left to later patterns, as an action made from its name would not be a
 * known one.
 */
const resolveMember: Resolve = (path, call) => {
  const [username, page = 'profile', tab] = path.split('/');
  const member = call.db.members.find((one) => one.username === username);
  if (!member || !memberPages.includes(page)) return undefined;
  return { action: `open_member_${page}`, tab, _embedded: { member: [showMember(member, call)] } };
};

const resolveGroup: Resolve = (path, call) => {
  const [slug, tab = 'app_home', sub_tab] = path.split('/');
  const group = call.db.groups.find((one) => one.slug === slug);
  if (!group) return undefined;
  // False on other tabs and undefined when the group's forum isn't found. Either way the group
  // itself opens, with the tab passed along.
  const forum = tab === 'forum' && call.db.forums.find((one) => one.id === group.forum);
  return forum
    ? { action: 'open_groups_forum', _embedded: { forum: [showForum(forum, call)] } }
    : { action: 'open_groups', item_id: group.id, tab, sub_tab, _embedded: { group: [showGroup(group, call)] } };
};

/**
 * Makes a resolver for topics, because the address in a group and the one in the forums differ
 * only in the action.
 */
const topicAs =
  (action: string): Resolve =>
  (id, call, _query, hash) => {
    const topic = call.db.topics.find((one) => one.id === Number(id));
    // `#post-57` gives 57. Any other hash leads to NaN, which becomes undefined so that no reply
    // is named.
    const reply_id = Number(/^#post-(\d+)$/.exec(hash)?.[1]) || undefined;
    // An unknown topic isn't the end of the search. `/groups/hikers/forum/topic/9/` goes on to
    // `resolveGroup`, which reads the slug `hikers` and the tab `forum`, and so opens the group's
    // forum.
    return topic && { action, reply_id, _embedded: { topic: [showTopic(topic, call)] } };
  };

/** What the site's own addresses lead to, in the words that the app opens screens by. */
const addresses: [pattern: RegExp, resolve: Resolve][] = [
  [
    /^\/members\/[\w-]+\/messages\/view\/(\d+)/,
    (id, call) => {
      // A thread opens only for its participants. Others, guests included, get the same answer as
      // for a thread that doesn't exist: the list of messages.
      const thread = call.db.threads.find((one) => one.id === Number(id) && one.members.includes(call.viewer?.id ?? 0));
      return thread
        ? { action: 'open_member_messages_thread', _embedded: { messages: [showThread(thread, call)] } }
        : { action: 'open_member_messages' };
    },
  ],
  [/^\/tqapp\/settings\/([\w-]*)/, (page) => ({ action: 'open_settings', namespace: 'core', item_id: page })],
  [/^\/members\/[\w-]+\/settings\//, () => ({ action: 'open_member_settings' })],
  [/^\/members\/[\w-]+\/messages\/archived\//, () => ({ action: 'open_member_profile', tab: 'archived' })],
  [/^\/members\/(.+)\//, resolveMember],
  [/^\/members\/$/, () => ({ action: 'open_members' })],
  [/^\/groups\/[\w-]+\/forum\/topic\/(\d+)/, topicAs('open_groups_topic')],
  [/^\/groups\/(.+)\//, resolveGroup],
  [/^\/groups\/$/, () => ({ action: 'open_groups' })],
  [
    /^\/forums\/forum\/([\w-]+)\//,
    (key, call) => {
      // Forums are found by `key` here, while a group points to its forum by id.
      const forum = call.db.forums.find((one) => one.key === key);
      return forum && { action: 'open_forum', _embedded: { forum: [showForum(forum, call)] } };
    },
  ],
  [/^\/forums\/discussion\/(\d+)/, topicAs('open_topic')],
  [/^\/forums\/$/, () => ({ action: 'open_archive', post_type: 'forum' })],
  [
    /^\/activity\/(\d+)/,
    (id, call) => {
      // An unknown activity doesn't fall through as most records do: the screen still opens, with
      // an empty object in place of the activity. `item_id` stays a string as it stood in the
      // address.
      const one = call.db.activity.find((activity) => activity.id === Number(id));
      return { action: 'open_activity', item_id: id, _embedded: { activity: one ? [showActivity(one, call)] : [{}] } };
    },
  ],
  [/^\/activity\/$/, () => ({ action: 'open_home' })],
  [/^\/photos\/$/, () => ({ action: 'open_media' })],
  [/^\/videos\/$/, () => ({ action: 'open_video' })],
  [/^\/documents\/$/, () => ({ action: 'open_document' })],
  [/^\/course-category\/$/, () => ({ action: 'open_taxonomy', taxonomy: 'ld_course_category' })],
  [
    /^\/course-category\/(\d+)/,
    (id, { db }) => {
      // Category ids are computed and not stored, so the number is looked up in the list built
      // from the courses.
      const category = courseCategoriesOf(db).find((one) => one.id === Number(id));
      return (
        category && { action: 'open_term', taxonomy: 'ld_course_category', name: category.name, term_id: category.id }
      );
    },
  ],
  [/^\/(?:courses\/\d+\/(?:lessons|topics)|quizzes)\/(\d+)/, resolveStep],
  [
    /^\/courses\/(\d+)/,
    (id, call) => {
      // This pattern also matches the addresses of lessons and topics, and so has to stand below
      // theirs. A step that `resolveStep` doesn't find ends up here and opens its course:
      // `/courses/5/lessons/99/` can still open course 5.
      const course = call.db.courses.find((one) => one.id === Number(id));
      return course && { action: 'open_course', _embedded: { course: [showCourse(course, call)] } };
    },
  ],
  [
    /^\/journal\/([\w-]+)\//,
    (slug, call) => {
      // An unknown slug finds no later match either, as the pattern for pages allows one segment
      // only, and becomes `open_404`.
      const post = call.db.posts.find((one) => one.slug === slug);
      return post && { action: 'open_post', _embedded: { posts: [showPost(post, call)] } };
    },
  ],
  [/^\/journal\/$/, () => ({ action: 'open_archive', post_type: 'post' })],
  [/^\/(\d{4})\/$/, (year) => ({ action: 'open_archive', post_type: 'post', year: Number(year) })],
  [
    /^\/category\/([\w-]+)\//,
    (slug, { db }) => {
      // Categories are plain names, so the slug is compared with each name in lower case and the
      // answer carries the name as written.
      const name = categoriesOf(db).find((one) => one.toLowerCase() === slug);
      return name ? { action: 'open_term', taxonomy: 'category', name, term_id: categoryId(db, name) } : undefined;
    },
  ],
  [
    /^\/tqapp\/page\/(\d+)/,
    (id, { db }) =>
      db.appPages.some((page) => page.id === Number(id))
        ? { action: 'open_app_page', namespace: 'core', item_id: id }
        : undefined,
  ],
  [
    /^\/tqapp\/products?\/(\d+)/,
    (id, { db }) =>
      db.products.some((product) => product.id === Number(id))
        ? { action: 'open_iap_product', namespace: 'core', item_id: id }
        : undefined,
  ],
  [/^\/tqapp\/screen\/(\w+)\//, (screen) => ({ action: 'open_screen', namespace: 'core', item_id: screen })],
  // The customer's code reads the chapter and verses from the address.
  [/^\/bible\//, () => ({ action: 'inapp' })],
  [
    /^\/tqapp\/profile\/(\w+)\//,
    (tab, { viewer }) => viewer && { action: 'open_profile', namespace: 'core', item_id: tab, user_id: viewer.id },
  ],
  // The site's owner wants the calendar in the app, and the shop in the phone's browser.
  [/^\/calendar\//, () => ({ action: 'inapp' })],
  [/^\/shop\//, () => ({ action: 'outapp' })],
  // The app has no screen for a file.
  [/^\/(files|sounds)\//, () => ({ action: 'open_attachment' })],
  [/^\/wp-login\.php/, (_, __, { key, login }) => ({ action: 'open_reset_password', namespace: 'core', key, login })],
  [
    /^\/([\w-]+)\/$/,
    (slug, call) => {
      // The widest pattern stands last and takes any single segment. `/forums/` or a year such as
      // `/2024/` has been answered before, so a page with such a slug can't be reached by its
      // address.
      const page = call.db.pages.find((one) => one.slug === slug);
      if (!page) return undefined;
      const { id, link } = page;
      // Names the fields that go out one by one; whatever else the page holds stays behind.
      const shown = { id, slug, link, title: { rendered: page.title }, tq_access: accessTo(page, call) };
      return { action: 'open_page', _embedded: { pages: [shown] } };
    },
  ],
];

/**
 * Expects an address that parses, since `new URL` throws on others; the route filters them out
 * first.
 */
function resolve(url: string, call: Call) {
  const { pathname, search, hash } = new URL(url);
  // Many patterns end in a slash, so `/groups` must become `/groups/` to match.
  const path = pathname.endsWith('/') ? pathname : `${pathname}/`;
  for (const [pattern, open] of addresses) {
    const found = pattern.exec(path);
    // The patterns have no `g` flag, so `exec` starts afresh each time and the shared table keeps
    // no state between addresses.
    const resolved = found && open(found[1] ?? '', call, readQuery(search), hash);
    // The spread comes last, so a resolver's own `core` replaces the default `site`.
    if (resolved) return { url, namespace: 'site', ...resolved };
  }
  return { url, action: 'open_404', namespace: 'core', item_id: '404' };
}

/**
 * Addresses that don't parse are dropped, so the answer can be shorter than the request. Each
 * result repeats its `url`, by which it can be matched.
 */
export const links: Routes = {
  'POST tessarine-app/core/v1/bulk-url-details': (call) =>
    listOf(call.body.urls)
      .filter((url) => URL.canParse(url))
      .map((url) => resolve(url, call)),
};
