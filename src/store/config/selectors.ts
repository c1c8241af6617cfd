/*
 * Answers questions about the site and the app from the store's settings and config. Most
 * selectors go through one helper that replaces missing settings with an empty object, so they
 * work before anything has loaded, and a missing field mostly reads as off or undefined. The
 * platform's options have two sources, the loaded settings and the config's copy, and the
 * component checks build on whichever is found. The component list and the badge record are
 * memoized, so unchanged input gives back the same object.
 */
import { createSelector } from 'reselect';
import type { AppSettings, BadgePlace, PlatformOptions } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { os } from '@/platform/os';
import { platformSettings } from './appSettings';
import { isEnabledForPlatform, isTestApp } from './buildConfig';
import type { AppConfig } from './config';
import { Features, isFeatureEnabled, type FeatureStatuses } from './features';
import { PlatformComponents, Settings } from './platformKeys';

/** What the selectors read of the store. */
export interface WithSettings {
  settings: { settings: AppSettings };
}
export interface WithConfig {
  config: AppConfig;
}

/**
 * One shared object stands in for whatever is missing. A fresh {} on each call would look like new
 * input to the memoized selectors and make them compute again.
 */
const nothing = Object.freeze({});

const fromSettings =
  <Value>(read: (settings: AppSettings) => Value) =>
  (state: WithSettings) =>
    read(state.settings.settings ?? nothing);

// The platform's options

export const getPlatform = (_state?: unknown) => os;

/**
 * The loaded settings come first. The config's copy is the fallback, and it outlives an answer
 * that has an error in the place of the platform's record, because the reducer skips such an
 * answer.
 */
export const getPlatformSettings = ({ settings, config }: WithSettings & WithConfig): PlatformOptions =>
  platformSettings(settings.settings)?.platform ?? config.settings.platform ?? nothing;

/**
 * Looks only at the config's copy and hands out the raw option, which can be a string such as '20'
 * or undefined.
 */
export const isPlatformSettingEnabled = (state: WithConfig) => (setting: string) =>
  state.config.settings.platform?.[setting];

/**
 * Recomputed only when the options object changes. For { 0: 'groups', 3: 'activity' } the result
 * is ['groups', 'activity'].
 */
export const getActivePlatformComponents = createSelector([getPlatformSettings], (options): string[] =>
  // The site sends an array with gaps as an object.
  Object.values(options[Settings.ACTIVE_PLATFORM_COMPONENTS] ?? nothing),
);

export const isPlatformComponentEnabled = (state: WithSettings & WithConfig) => (component: string) =>
  getActivePlatformComponents(state).includes(component);

/** Older sites don't list the activity component, but have its options. */
export const isActivityComponentEnabled = createSelector(
  [getPlatformSettings, getActivePlatformComponents],
  (options, components) =>
    components.includes(PlatformComponents.ACTIVITY) ||
    Settings.ENABLE_ACTIVITY_TABS in options ||
    Settings.ENABLE_ACTIVITY_LIKE in options,
);

// Purchases

export const getIapSettings = fromSettings(({ iap }): NonNullable<AppSettings['iap']> => iap ?? nothing);
/**
 * Both comparisons are strict, so the app locks only on an explicit has_access of false; a missing
 * value doesn't lock it.
 */
export const shouldLockApp = fromSettings(({ iap }) => iap?.lock_app === true && iap.has_access === false);
export const shouldPurchaseBeforeRegister = fromSettings(({ iap }) => iap?.purchase_before_register === true);
/** A value of `REGISTER_FLOW`, or nothing when there are no products or none are sold on this phone. */
export const whenToBuyOnRegister = fromSettings(
  ({ iap, features }) =>
    iap?.registration_products_available &&
    isEnabledForPlatform(features?.in_app_purchases) &&
    iap.register_show_products,
);

const hostOf = (url: string | null): string | null => {
  try {
    return url && new URL(url).hostname;
  } catch {
    // What can't be parsed is returned whole and so matches only the identical text. Without the
    // catch, one malformed entry in the site's list would make isSecondarySite throw.
    return url;
  }
};

/**
 * Compares host names only, so scheme, port and path don't matter. The first entry with the same
 * host decides, even if a later one is marked secondary, and with no match the answer is false.
 */
export const isSecondarySite = ({ settings, config }: WithSettings & WithConfig): boolean => {
  const host = hostOf(config.server_url);
  const site = settings.settings?.connected_sites?.find(({ url }) => hostOf(url) === host);
  return site?.type === 'secondary';
};

export const iapTestModeEnabled = (state: WithSettings & WithConfig): boolean =>
  state.config.app_type === 'dev' || isSecondarySite(state);

// Sign-up and access

export const isSignUpEnabled = fromSettings(({ app_auth }) => app_auth?.enable_signup);
export const getLoginMethod = fromSettings(({ app_auth }) => app_auth?.signup_form ?? '');
export const isCodeVerificationEnabled = (state: WithSettings): boolean => {
  const { app_auth } = state.settings.settings ?? nothing;
  // An answer from custom code wins even when it is false, since ?? passes on only null and
  // undefined. Otherwise the site must have both the switch on and this one sign-up form.
  return (
    getExternalCodeSetup().configApi.codeVerificationEnabled ??
    (Boolean(app_auth?.enable_inapp_account_verification) && app_auth?.signup_form === 'tessarine_registration')
  );
};
export const canAccessApp = fromSettings(({ access_controls }) => access_controls?.app?.can_access === true);

/** Whether this build is below the site's minimum version. */
export const shouldEnforceVersionControl = ({ settings, config }: WithSettings & WithConfig): boolean => {
  // Both sides are parsed because they may be strings: as text '6' sorts after '10', as numbers 6
  // is below 10. A missing value becomes NaN, and any comparison with NaN is false, so no update
  // is forced when either side is unknown.
  const minimum = Number.parseInt(String(settings.settings?.min_supported_version?.[os]), 10);
  const build = Number.parseInt(String(config.app_version_number), 10);
  return !isTestApp() && build < minimum;
};

// Look and behaviour

/** The site's own switch. A right-to-left language turns the layout without it. */
export const isRTLEnabled = fromSettings(({ rtl_enabled }) => Boolean(rtl_enabled));
export const getAppLanguage = fromSettings(({ language }) => language);

export const showTabBarOnAllScreens = (state: WithSettings): boolean => {
  const { app_menu, access_controls } = state.settings.settings ?? nothing;
  // Without any access_controls the site restricts nothing here and its switch alone decides. Once
  // the record exists, even empty, canAccessApp must be true as well.
  return Boolean(app_menu?.[os]?.show_tabbar_on_all_screens) && (!access_controls || canAccessApp(state));
};
export const isBugReportingEnabled = fromSettings(({ bugs_email }) => bugs_email?.enabled);
export const isFeedbackEnabled = fromSettings(({ support_email }) => support_email?.enabled);
export const selectLinkHandlingSetting = fromSettings(({ compatibility }) => compatibility?.open_link_in);
export const isLinkHandlingSettingEnabled = (state: WithSettings) => selectLinkHandlingSetting(state) === 'ask_member';
export const getAppSharing = fromSettings(({ app_sharing }) => app_sharing);

export const isBlogPostsBookmarkEnabled = fromSettings(({ bookmark }) => bookmark?.posts);
export const isBlogPostsShareEnabled = fromSettings(({ features }) => isEnabledForPlatform(features?.post_sharing));
export const isBlogRelatedPostsEnabled = fromSettings(({ features }) => isEnabledForPlatform(features?.related_post));

// Points, ranks and achievements

export interface ShownBadges {
  showPoints?: boolean;
  showRanks?: boolean;
  showAchievements?: boolean;
}

/** Which of a member's badges show in activities, in member lists and on the profile. */
export const getGamipressBadgesSettings = createSelector(
  [
    (state: WithSettings & { featureStatuses: FeatureStatuses }) => isFeatureEnabled(state)(Features.GAMIPRESS),
    fromSettings(({ badges }) => badges),
  ],
  (isEnabled, badges) => {
    // With the feature on, each flag is a real boolean, false where the site names no places. With
    // it off the record is empty, so the flags read as undefined.
    const shownIn = (place: BadgePlace): ShownBadges =>
      isEnabled
        ? {
            showPoints: badges?.points_placement?.includes(place) ?? false,
            showRanks: badges?.ranks_placement?.includes(place) ?? false,
            showAchievements: badges?.achievements_placement?.includes(place) ?? false,
          }
        : {};
    // The site's place names differ from the keys used here: 'listing' feeds membersList and 'top'
    // feeds profile. Points placed in ['activity', 'top'] therefore show in activities and on the
    // profile, but not in member lists.
    return { activity: shownIn('activity'), membersList: shownIn('listing'), profile: shownIn('top') };
  },
);
