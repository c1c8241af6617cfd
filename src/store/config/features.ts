/*
 * Records which features are on, as a map from name to boolean, and keeps apart two questions
 * about a feature. shouldFeatureBeEnabled reads the site's settings for this platform, while
 * isFeatureEnabled reads what has been recorded in the store. Results arrive as pairs of name and
 * flag and are merged into the map, so a name that an action leaves out keeps its earlier status.
 */
import type { AppSettings } from '@/api/records';
import { makeAction } from '../action';
import { ActionTypes } from '../actionTypes';
import { slice } from '../slice';
import { isEnabledForPlatform } from './buildConfig';

/**
 * Each value is one whole key. The dot in "learndash.offline" doesn't lead into a nested object,
 * unlike the dots in the path given to configItemChanged.
 */
export const Features = Object.freeze({
  MULTISITE: 'multisite_network',
  IN_APP_PURCHASES: 'in_app_purchases',
  SOCIAL_LOGIN: 'social_login',
  APPLE_LOGIN: 'apple_login',
  FACEBOOK_LOGIN: 'facebook_login',
  GOOGLE_LOGIN: 'google_login',
  TWITTER_LOGIN: 'twitter_login',
  TESSARINE_MEDIA: 'tessarine_media',
  INTERCOM: 'intercom',
  OFFLINE_SUPPORT: 'learndash.offline',
  COURSE_AUTHOR_VISIBLE: 'learndash.author_visible',
  COURSE_DATE_VISIBLE: 'learndash.date_visible',
  READER_APP: 'learndash.reader_app_compatibility',
  GAMIPRESS: 'gamipress',
  PUSH_NOTIFICATIONS: 'push_notifications',
  PRIVATE_APP: 'private_app',
  SHAREAPPLINK: 'share_app_link',
  LEARNDASH: 'learndash',
  DEV_ACCESS: 'developer_access',
});

export interface FeatureStatuses {
  features: Record<string, boolean>;
}

/**
 * Returns the same state when every pair already holds, so that readers comparing by identity see
 * no change. A name not yet recorded is undefined, so a first false still makes a new state,
 * although isFeatureEnabled answers false before and after. If a name comes twice with different
 * flags, the last one wins.
 */
const switched = (state: FeatureStatuses, pairs: [name: string, isEnabled: boolean][]): FeatureStatuses =>
  pairs.every(([name, isEnabled]) => state.features[name] === isEnabled)
    ? state
    : { features: { ...state.features, ...Object.fromEntries(pairs) } };

/** The features that start-up found enabled. None is until it has finished. */
export const featureStatuses = slice<FeatureStatuses>(
  { features: {} },
  {
    [ActionTypes.FEATURES_STATUS_CHANGED]: (state, { features }) => switched(state, features),
    [ActionTypes.FEATURE_STATUS_CHANGED]: (state, { featureName, isEnabled }) =>
      switched(state, [[featureName, isEnabled]]),
  },
);

export const featureStatusesChanged = (features: [name: string, isEnabled: boolean][]) =>
  makeAction(ActionTypes.FEATURES_STATUS_CHANGED, { features });

/** A feature's settings for this platform. */
export const shouldFeatureBeEnabled = (name: string, state: { settings: { settings: AppSettings } }): boolean =>
  isEnabledForPlatform(state.settings.settings?.features?.[name]);

/**
 * Takes the state first and the name second, so the function it returns can be used for many
 * names. A name that was never recorded counts as off.
 */
export const isFeatureEnabled =
  (state: { featureStatuses: FeatureStatuses }) =>
  (name: string): boolean =>
    state.featureStatuses.features[name] ?? false;

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof featureStatusesChanged> {
    // Only custom code dispatches it.
    FEATURE_STATUS_CHANGED: { featureName: string; isEnabled: boolean };
  }
}
