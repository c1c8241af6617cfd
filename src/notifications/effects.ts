import { awaited } from '@/store/effects';
import { listEpics } from './list/effects';
import { subscriptionEpics } from './subscriptions/effects';

export const effects = {
  ...listEpics,
  ...subscriptionEpics,
  ...awaited(`
    loadNotificationPreferences
    updateNotificationPreferences loadNotificationSubscriptions updateNotificationSubscriptions
    loadNotificationSubscriptionTypes loadNotificationSubscriptionsList
    initializeFirebase deleteFirebaseToken manageNotifications
    manageFirstNotification manageFirePushToken updateFirebaseTopics setNativeBadgeValue notificationClickHandler
    loadNotificationsOnReceive logViewItemList logSearch logViewSearchResults logLogin setUserId setUserProperties
  `),
};
