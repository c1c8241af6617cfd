import { awaited } from '@/store/effects';

export const effects = {
  ...awaited(`
    loadNotifications notificationAction markNotification deleteNotification loadNotificationPreferences
    updateNotificationPreferences loadNotificationSubscriptions updateNotificationSubscriptions
    loadNotificationSubscriptionTypes loadNotificationSubscriptionsList addNewNotificationSubscription
    removeNotificationSubscription initializeFirebase deleteFirebaseToken manageNotifications
    manageFirstNotification manageFirePushToken updateFirebaseTopics setNativeBadgeValue notificationClickHandler
    loadNotificationsOnReceive logViewItemList logSearch logViewSearchResults logLogin setUserId setUserProperties
  `),
};
