import { awaited } from '@/store/effects';
import { subscriptionEpics } from './subscriptions/effects';

export const effects = {
  ...subscriptionEpics,
  ...awaited(`
    loadNotifications notificationAction markNotification deleteNotification loadNotificationPreferences
    updateNotificationPreferences loadNotificationSubscriptions updateNotificationSubscriptions
    loadNotificationSubscriptionTypes loadNotificationSubscriptionsList
    initializeFirebase deleteFirebaseToken manageNotifications
    manageFirstNotification manageFirePushToken updateFirebaseTopics setNativeBadgeValue notificationClickHandler
    loadNotificationsOnReceive logViewItemList logSearch logViewSearchResults logLogin setUserId setUserProperties
  `),
};
