import { baseRouteName } from '@/ui/tabBar';
import { getFeatures } from './features';
import type { Routes } from './screens/screenOptions';

/** What entries of the site's menu open: their routes take their names from these. */
const menuRoutes = {
  my_library: 'MyLibraryScreen',
  blog: 'BlogScreen',
  bookmarks: 'SavedItemsScreen',
  settings: 'SettingsScreen',
  groups: 'GroupsScreen',
  notifications: 'NotificationsScreen',
  topics: 'TopicsScreen',
  courses: 'CourseCategoriesScreen',
  courses_category: 'CourseCategoriesScreen',
  courses_all: 'CoursesScreen',
  activity: 'ActivityScreen',
  documents: 'DocumentsScreen',
  messages: 'MessagesScreen',
  members: 'MembersScreen',
  forums: 'ForumsScreen',
  app_settings: 'SettingsScreen',
  push_notification_preferences: 'SettingsPushScreen',
  email_preferences: 'EmailPreferencesScreen',
  notification_preferences: 'NotificationPreferencesScreen',
  privacy_settings: 'PrivacySettingsScreen',
  export_data: 'ExportDataScreen',
  app_feedback: 'SendFeedbackScreen',
  app_about: 'SettingsAboutScreen',
  profile: 'ProfileScreen',
  tq_logged_in_profile: 'ProfileScreen',
  tq_logged_in_view: 'ProfileXprofile',
  tq_logged_in_activity: 'ProfileActivities',
  tq_logged_in_groups: 'ProfileGroups',
  tq_logged_in_photos: 'ProfilePhotos',
  tq_logged_in_videos: 'ProfileVideos',
  tq_logged_in_connections: 'ProfileFriends',
  tq_logged_in_forums: 'ProfileForums',
  tq_logged_in_invites: 'ProfileInvites',
  iap_products: 'ProductsScreen',
  photos: 'GlobalPhotosScreen',
  videos: 'GlobalVideosScreen',
  gamipress_achievements: 'ProfileGamipress_achievements',
  badgeos_achievements: 'ProfileBadgeos_achievements',
  course_certificates: 'ProfileCertificates',
};

/** Those whose screen goes by another name when it is pushed. */
const pushedNames: Record<string, string> = {
  ActivityScreen: 'ActivitiesScreen',
  GlobalPhotosScreen: 'GlobalPhotos',
  GlobalVideosScreen: 'GlobalVideos',
};

/** The name under which any menu has the screen of a route of the More menu. Other names stay as they are. */
export const pushedRouteName = (routeName: string): string => {
  const name = baseRouteName(routeName);
  return pushedNames[name] ?? name;
};

const isAboutOneself = (object: string) => object.startsWith('tq_logged_in_');

/** Entries of the menu that are of no use without a login. */
export const guestLoginIngoreScreens = [
  'messages',
  'notifications',
  'profile',
  'settings',
  'my_library',
  'iap_products',
  ...Object.keys(menuRoutes).filter(isAboutOneself),
  'app_settings',
  'push_notification_preferences',
  'email_preferences',
  'privacy_settings',
  'export_data',
  'app_feedback',
  'app_about',
  'course_certificates',
];

/** All routes that can be pushed. A new record each time, since custom code may change it. */
export const buildMainStackScreens = (): Routes =>
  Object.fromEntries(Object.entries(getFeatures().screens).map(([name, screen]) => [name, { screen }]));

/** What each entry of the site's menu opens, as a new record too. */
export const buildMainMenuScreensMap = (): Routes => {
  const { screens } = getFeatures();
  return Object.fromEntries(
    Object.entries(menuRoutes).map(([object, routeName]) => [
      object,
      {
        routeName,
        screen: screens[pushedNames[routeName] ?? routeName]!,
        ...(isAboutOneself(object) && { params: { isOwnAccount: true } }),
      },
    ]),
  );
};
