import buildRecord from 'build-config';
import type { PlatformSwitch } from '@/api/records';
import { isIos, os } from '@/platform/os';
import { siteAddress } from '@/platform/siteAddress';

type Text = string | null;

/**
 * What the build service writes for each customer's app. The app reads these fields; the rest of the record is for the
 * phone build.
 */
export interface BuildConfig {
  app_id: string;
  server_url: string;
  app_version: string;
  /** The build number, a whole number as text. */
  app_version_number: string;
  /** "dev" marks a test app. */
  app_type: string;
  app_name: string;
  bundleid: string;
  package_name: string;
  core_ref: string;
  redirectUrlEnabled?: boolean;
  in_app_purchases: PlatformSwitch;
  social_login: PlatformSwitch & {
    facebook_id: string;
    google_ios_id: string;
    google_web_id: string;
    twitter_key: string;
    twitter_secret: string;
    sign_in_with_apple_enabled: boolean;
  };
  firebase: PlatformSwitch;
  push_notifications: PlatformSwitch & { provider: string };
  intercom: PlatformSwitch & { intercom_app_id: Text; android_key: Text; ios_key: Text };
  /** Whether the phones let this build load what isn't encrypted. They do for every test app. */
  security: { cleartext_traffic_enabled: boolean };
  compatibility: { universal_link: boolean; allow_all_links: boolean };
  play_music: boolean;
  /** Where the customer's Bible reader gets its texts and recordings. */
  bible_service: {
    main_host: string;
    second_host: string;
    audio_and_search_key: string;
    text_key: string;
    books_key: string;
  };
  /** Keys of outside services and of the storage on the phone, which go into the app config. */
  service_keys: {
    youtube_api_id: string;
    giphy: string;
    storage_encryption: string;
    /** Verifies the configurations that the site announces: an RSA key in PEM form. Without it none is taken. */
    public_key?: string;
  };
}

/** In the browser the site is served from the app's own origin. */
const reachable = (address: string) => (address === buildRecord.server_url && siteAddress()) || address;

export const buildConfig: BuildConfig = {
  ...buildRecord,
  server_url: reachable(buildRecord.server_url),
  bible_service: {
    ...buildRecord.bible_service,
    main_host: reachable(buildRecord.bible_service.main_host),
    second_host: reachable(buildRecord.bible_service.second_host),
  },
};

/** Where the configuration comes from a context, it may be an empty record. */
type Given = Partial<BuildConfig>;

export const getReferer = () => buildConfig.server_url;

export const isTestApp = () => buildConfig.app_type === 'dev';

/** A test app is built like any other: `isTestApp` tells them apart. */
export const isProductionBuild = () => true;

export const isEnabledForPlatform = (platformSwitch?: PlatformSwitch | null): boolean =>
  Boolean(platformSwitch?.[`is_enabled_${os}`]);

const isGiven = (...texts: unknown[]) => texts.every((text) => typeof text === 'string' && text !== '');

export const isSocialLoginEnabled = ({ social_login }: Given) => isEnabledForPlatform(social_login);

export const isFacebookLoginEnabled = ({ social_login }: Given) => isGiven(social_login?.facebook_id);

export const isGoogleLoginEnabled = ({ social_login }: Given) =>
  isGiven(social_login?.google_ios_id, social_login?.google_web_id);

export const isTwitterLoginEnabled = ({ social_login }: Given) =>
  isGiven(social_login?.twitter_key, social_login?.twitter_secret);

export const isSignInWithAppleEnabled = ({ social_login }: Given) =>
  isIos && social_login?.sign_in_with_apple_enabled === true;

export const shouldUseSocialLogin = (config: Given) =>
  isSocialLoginEnabled(config) &&
  [isSignInWithAppleEnabled, isFacebookLoginEnabled, isGoogleLoginEnabled, isTwitterLoginEnabled].some((isEnabled) =>
    isEnabled(config),
  );

export const isInAppPurchasesEnabled = ({ in_app_purchases }: Given) => isEnabledForPlatform(in_app_purchases);

export const isIntercomEnabled = ({ intercom }: Given) =>
  isEnabledForPlatform(intercom) && isGiven(intercom?.intercom_app_id);
