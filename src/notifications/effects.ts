/*
 * Gathers the effects of all notification features into one object. The names must differ between
 * features, since a later spread replaces an earlier entry.
 */
import { firebaseAnalyticsEpics } from './analytics/effects';
import { listEpics } from './list/effects';
import { preferenceEpics } from './preferences/effects';
import { firebaseEpics } from './push/effects';
import { pushSettingsEpics } from './pushSettings/effects';
import { subscriptionEpics } from './subscriptions/effects';

export const effects = {
  ...listEpics,
  ...preferenceEpics,
  ...subscriptionEpics,
  ...pushSettingsEpics,
  ...firebaseEpics,
  ...firebaseAnalyticsEpics,
};
