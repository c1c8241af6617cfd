/*
 * Builds the app's navigation: a flat tab bar and a More menu of titled sections. Each entry
 * starts as the default object from item, and the helpers override parts of it for sections, app
 * pages and the tab bar. Some entries point at content by number or link, so these have to agree
 * with the data they open: the Handbook entry uses id 904 and the slug that pages.ts gives that
 * page.
 */
import { address } from './address.ts';

/** An entry of the tab bar or the More menu; `icon` names a glyph of the app's icon font. */
const item = (id: number, object: string, label: string, icon: string, more: object = {}) => ({
  id,
  object,
  type: 'core',
  label,
  icon: {
    type: 'tessarine',
    id: icon,
    uri: '',
    uri_active: '',
    color: '#7a8578',
    fg_color: '',
    fill_color: true,
    box_style: 'none',
    style: 'lined',
  },
  data: { id: 0, link: '', open_external: false },
  ...more,
});

/**
 * A heading with its entries nested under the key section. The type has to follow the spread, or
 * the 'core' that item sets would win. The heading itself gets an empty icon id.
 */
const section = (id: number, label: string, entries: object[]) => ({
  ...item(id, 'section', label, ''),
  type: 'section',
  section: entries,
});

/**
 * The first id is the menu entry's own, the second that of the page it opens. The data object is
 * given in full because item merges only at the top level: a partial one would replace the
 * defaults, not complete them.
 */
export const appPageItem = (id: number, pageId: number, label: string, icon: string) =>
  item(id, 'app_page', label, icon, { type: 'post_type', data: { id: pageId, link: '', open_external: false } });

/** This customer's tab bar has the site's primary colour, on which the usual grey can't be made out. */
export const onTabBar = (entry: ReturnType<typeof item>) => ({ ...entry, icon: { ...entry.icon, color: '#b9d3bf' } });

/**
 * Builds new objects on every call, so a caller may change its menu without touching another's.
 * Entries appear in array order, not by id: the section with id 130 stands last.
 */
export const seedMenu = () => ({
  tabbar: [
    item(101, 'activity', 'Home', 'activities'),
    item(102, 'forums', 'Forums', 'comments-square'),
    item(103, 'courses_all', 'Courses', 'book-open'),
    item(104, 'notifications', 'Notifications', 'bell'),
    item(105, 'more', 'More', 'ellipsis-h'),
  ].map(onTabBar),
  more: [
    section(110, 'Community', [
      item(111, 'members', 'Members', 'user-friends'),
      item(112, 'groups', 'Groups', 'users'),
      item(113, 'messages', 'Messages', 'inbox'),
      item(114, 'topics', 'Discussions', 'comment-square-dots'),
      item(115, 'photos', 'Photos', 'image'),
      item(116, 'videos', 'Videos', 'video'),
      item(117, 'documents', 'Documents', 'folder-alt'),
    ]),
    section(120, 'Learn and read', [
      item(121, 'courses', 'Course categories', 'books'),
      item(122, 'my_library', 'My library', 'book'),
      item(123, 'course_certificates', 'Certificates', 'certificate'),
      item(124, 'blog', 'Garden journal', 'newspaper'),
      item(125, 'bookmarks', 'Saved', 'bookmark'),
      item(126, 'page', 'Handbook', 'file', {
        type: 'page',
        data: { id: 904, link: `${address}/handbook/`, open_external: false },
      }),
    ]),
    section(140, 'Around the garden', [
      appPageItem(141, 951, 'Today', 'home'),
      appPageItem(142, 952, 'Almanac', 'book-open'),
      appPageItem(143, 953, 'The shed', 'lock'),
      appPageItem(144, 954, 'As authors build it', 'file'),
    ]),
    section(150, 'Verdino', [
      appPageItem(151, 961, 'Highlights', 'certificate'),
      appPageItem(152, 962, 'Growing guides', 'image'),
      appPageItem(153, 963, 'Kitchen notes', 'newspaper'),
      appPageItem(154, 964, 'What is on', 'bell'),
      appPageItem(155, 965, 'Recipes and shop', 'book'),
      appPageItem(156, 971, 'Short films', 'video'),
      appPageItem(157, 972, 'Cinema', 'video'),
      appPageItem(158, 973, 'Welcome', 'user'),
      appPageItem(159, 974, 'Badges', 'certificate'),
    ]),
    section(130, 'You', [
      { ...item(131, 'tq_logged_in_profile', 'Profile', 'user'), type: 'tq_logged_in' },
      { ...item(132, 'tq_logged_in_photos', 'My photos', 'images'), type: 'tq_logged_in' },
      item(133, 'iap_products', 'Membership', 'gen', { data: { iap_products: [1, 2] } }),
      item(134, 'settings', 'Settings', 'cog'),
    ]),
  ],
});

/**
 * Describes entries by the defaults of item alone. Fields added through its last argument are
 * typed as a plain object, so the compiler knows neither the nested section nor that the
 * Membership entry's data holds iap_products in place of id and link.
 */
export type Menu = { tabbar: ReturnType<typeof item>[]; more: ReturnType<typeof item>[] };
