import { laterScreen as later } from '@/navigation';

const notifications = later('notifications:headerTitle');
const notificationPreferences = later('settings:notificationPreferences');

export const routes = {
  NotificationsScreen: notifications,
  HomeNotificationsScreen: notifications,
  NotificationPreferencesScreen: notificationPreferences,
  EmailPreferencesScreen: notificationPreferences,
  SettingsPushScreen: notificationPreferences,
};
