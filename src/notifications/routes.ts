import { lazyScreen, type RouteRows } from '@/navigation';
import type { Opening } from './list/useNotificationList';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    NotificationsScreen: Opening;
    HomeNotificationsScreen: Opening;
    NotificationPreferencesScreen: NoParams;
    EmailPreferencesScreen: NoParams;
    SettingsPushScreen: NoParams;
  }
}

const notifications = lazyScreen(() => import('./list/screens/NotificationsScreen'));
const notificationPreferences = lazyScreen(() => import('./preferences/screens/NotificationPreferencesScreen'));

export const routes = {
  NotificationsScreen: notifications,
  HomeNotificationsScreen: notifications,
  NotificationPreferencesScreen: notificationPreferences,
  EmailPreferencesScreen: notificationPreferences,
  SettingsPushScreen: notificationPreferences,
} satisfies RouteRows;
