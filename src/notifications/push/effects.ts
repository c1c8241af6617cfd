/*
 * Names the push epics for the store and sets for each one when it runs: gated lets no action in
 * unless the build uses Firebase, and untilSiteChanges ends it at SITES_WILL_CHANGE.
 */
import { gated, untilSiteChanges } from './gate';
import { setNativeBadgeValue } from './iconBadge';
import { loadNotificationsOnReceive, manageFirstNotification, manageNotifications } from './incoming';
import { deleteFirebaseToken, initializeFirebase, manageFirePushToken } from './registration';
import { notificationClickHandler } from './taps';
import { updateFirebaseTopics } from './topics';

/**
 * untilSiteChanges wraps gated and not the reverse, so it listens to the unfiltered actions and
 * ends the epic even where the gate is shut.
 */
export const firebaseEpics = {
  initializeFirebase: gated(initializeFirebase),
  deleteFirebaseToken: untilSiteChanges(gated(deleteFirebaseToken)),
  manageFirePushToken: untilSiteChanges(manageFirePushToken),
  updateFirebaseTopics: untilSiteChanges(gated(updateFirebaseTopics)),
  manageNotifications: untilSiteChanges(gated(manageNotifications)),
  manageFirstNotification: gated(manageFirstNotification),
  setNativeBadgeValue: untilSiteChanges(gated(setNativeBadgeValue)),
  notificationClickHandler,
  loadNotificationsOnReceive: untilSiteChanges(loadNotificationsOnReceive),
};
