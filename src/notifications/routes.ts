/*
 * Maps the route names of the notification screens to two lazily imported components, and declares
 * the parameters each route takes.
 */
import type { ReactNode } from 'react';
import { lazyScreen, type RouteRows } from '@/navigation';
import type { Opening } from './list/useNotificationList';

interface PreferencesParams {
  /** The form puts it there. */
  renderHeaderRight?: () => ReactNode;
}

declare module '@/navigation/routeParams' {
  interface RouteParams {
    NotificationsScreen: Opening;
    HomeNotificationsScreen: Opening;
    NotificationPreferencesScreen: PreferencesParams;
    EmailPreferencesScreen: PreferencesParams;
    SettingsPushScreen: PreferencesParams;
  }
}

/**
 * Both list routes share this component, and all three preference routes the next one, so a screen
 * has to tell from its route which one was opened.
 */
const notifications = lazyScreen(() => import('./list/screens/NotificationsScreen'));
const notificationPreferences = lazyScreen(() => import('./preferences/screens/NotificationPreferencesScreen'));

/**
 * `satisfies` checks the rows but keeps the exact route names in the type.
 */
export const routes = {
  NotificationsScreen: notifications,
  HomeNotificationsScreen: notifications,
  NotificationPreferencesScreen: notificationPreferences,
  EmailPreferencesScreen: notificationPreferences,
  SettingsPushScreen: notificationPreferences,
} satisfies RouteRows;
