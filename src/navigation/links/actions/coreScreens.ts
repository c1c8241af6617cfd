/*
 * Maps the site's names for the app's own screens to openers, and runs the one that
 * link.record.item_id names. Screens that belong to a member are wrapped in forMembers; the others
 * open through toList or toScreen.
 */
import { forMembers, go, toList, toScreen, type Link, type Open } from './link';

/** An app page of which only the id is known. */
export const openAppPageById = (link: Link, id: string | number = '') =>
  go(link, 'BlockScreen', { id, item: { data: { id } } }, String(id));

/**
 * A link without products still opens the screen, with an empty list.
 */
const openProducts: Open = (link) => {
  const { iap_products = [] } = link.record;
  return go(link, 'ProductsScreen', { item: { data: { iap_products } } });
};

/** The app's own screens, by the names that the site has for them. */
const coreScreens = new Map<unknown, Open>(
  Object.entries({
    // For id 42 the params are { id: 42, item: { data: { id: 42 } } }, followed by the string
    // '42'. The id is in both places, so they have to change together.
    app_page: (link) => openAppPageById(link, link.record.id),
    iap_products: openProducts,
    settings: forMembers(toScreen('SettingsScreen')),
    blog: toList('BlogScreen'),
    bookmarks: forMembers(toScreen('SavedItemsScreen')),
    notifications: forMembers(toScreen('NotificationsScreen')),
    my_library: forMembers(toScreen('MyLibraryScreen')),
    courses_all: toScreen('CoursesScreen'),
    course_certificates: forMembers(toScreen('ProfileCertificates')),
    courses: toScreen('CourseCategoriesScreen'),
    courses_category: toScreen('CourseCategoriesScreen'),
    groups: toList('GroupsScreen'),
    members: toList('MembersScreen'),
    activity: toList('ActivitiesScreen'),
    messages: forMembers(toScreen('MessagesScreen')),
    profile: forMembers(toScreen('ProfileScreen')),
    documents: toList('DocumentsScreen'),
    photos: toList('GlobalPhotos'),
    videos: toList('GlobalVideos'),
    forums: toList('ForumsScreen'),
    topics: toScreen('TopicsScreen'),
    badgeos_achievements: forMembers(toScreen('ProfileBadgeos_achievements')),
    gamipress_achievements: forMembers(toScreen('ProfileGamipress_achievements')),
  } satisfies Record<string, Open>),
);

export const openCoreScreen: Open = (link) => {
  // A Map finds only what was put in: an item_id such as 'constructor' gives undefined, where a
  // plain object would find an inherited member. An unknown name opens nothing.
  coreScreens.get(link.record.item_id)?.(link);
  // The opener's own answer is dropped: the result is true for a name that isn't in the map as
  // well.
  return true;
};
