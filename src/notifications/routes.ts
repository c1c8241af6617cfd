import { laterScreen as later, type RouteRows } from '@/navigation';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    NotificationsScreen: NoParams;
    HomeNotificationsScreen: NoParams;
    NotificationPreferencesScreen: NoParams;
    EmailPreferencesScreen: NoParams;
    SettingsPushScreen: NoParams;
  }
}

const notifications = later('notifications:headerTitle');
const notificationPreferences = later('settings:notificationPreferences');

export const routes = {
  NotificationsScreen: notifications,
  HomeNotificationsScreen: notifications,
  NotificationPreferencesScreen: notificationPreferences,
  EmailPreferencesScreen: notificationPreferences,
  SettingsPushScreen: notificationPreferences,
} satisfies RouteRows;
