/**
 * Lists the tab ids: those whose items are kept, and those picked for the own profile or for
 * another member's.
 */
const gamification = [
  'gamipress_points',
  'gamipress_achievements',
  'gamipress_ranks',
  'badgeos_points',
  'badgeos_achievements',
  'badgeos_ranks',
];

const first = ['activities', 'xprofile', 'courses', 'certificates', ...gamification, 'results'];

/**
 * Sent as `per_page` and also used to tell a last page, which has fewer items.
 */
export const TAB_PAGE_SIZE = 20;

/** The tabs whose items are kept for each member. */
export const contentTabs = [
  ...first,
  'favourites',
  'subscribed',
  'replies',
  'topics',
  'friends',
  'groups',
  'blocked_users',
  'documents',
];

export const profileTabsShorten = [...first, 'forums', 'friends', 'groups', 'photos', 'blocked_users', 'documents'];

/**
 * The same array, so a change to one is a change to both.
 */
export const ownAccountProfileTabs = profileTabsShorten;

const privateTabs = ['courses', 'certificates', 'results', 'blocked_users'];
export const notOwnAccountProfileTabs = profileTabsShorten.filter((id) => !privateTabs.includes(id));

export const defaultProfileTab = 'courses';
