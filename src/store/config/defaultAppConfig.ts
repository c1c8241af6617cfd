/*
 * Holds the configuration that applies until the build or the site says otherwise, as one plain
 * object whose inferred type is the base of AppConfig. The styles are put together first and given
 * a wider type, and a few service keys are read from the build configuration on import. The config
 * reducer makes its first state from this object and copies whatever it changes, so the defaults
 * stay as written.
 */
import type { ConfigImage } from '@/api/records';
import { buildConfig } from './buildConfig';

/**
 * One object serves all five text roles below, so changing it in place would change them together.
 * The reducer avoids that by copying: a new value for styles.typography.bodyText.scale leaves
 * appMenus at 100.
 */
const typography = { family: 'Default', scale: 100 };

const defaultStyles = {
  colors: {
    bodyBg: '#f6f6f8',
    bodyFrontBg: '#FFFFFF',
    borderColor: '#c6c6c8',
    primaryColor: '#007ad7',
    highlightColor: '#007ad7',
    linkColor: '#007ad7',
    headerBg: '#f9f9f9',
    headerColor: '#211c44',
    headerIconColor: '#b25bd5',
    bottomTabsBg: '#a8a5a3',
    bottomTabsColor: '#000000',
    bottomTabsActiveColor: '#f4004d',
    primaryButtonBg: '#007ad7',
    primaryButtonColor: '#ffffff',
    secondaryButtonBg: '#edeef2',
    secondaryButtonColor: '#007ad7',
    textColor: '#1E2132',
    headingsColor: '#000000',
    descTextColor: '#606169',
    descLightTextColor: '#8d8f97',
    successColor: '#10d639',
    notifColor: '#ef6e00',
    warningColor: '#ff3b30',
    androidStatusBgColor: '#f9f9f9',
  },
  /** "Default" is the system's font; the scale is a percentage. */
  typography: {
    appHeadings: typography,
    appMenus: typography,
    appTabBar: typography,
    bodyText: typography,
    appHeaderTitle: typography,
  },
  font: { fontSize: 'medium', fontFamily: 'Default' },
  statusBar: {
    androidStatusColor: 'light-content',
    iosStatusWithCoverColor: 'light-content',
    iosStatusWithoutCoverColor: 'dark-content',
  },
  auth: { style: 'dark-content' },
};

type DefaultStyles = typeof defaultStyles;

/** What the theme is made of; the site adds its fonts and the style of its login screens. */
export interface AppStyles extends DefaultStyles {
  fonts?: unknown;
  authStyle?: string;
}
export type AppColors = AppStyles['colors'];

/**
 * The annotation matters: without it the config's inferred type would lack the optional fonts and
 * authStyle.
 */
const styles: AppStyles = defaultStyles;
/**
 * The cast keeps the type at string or null, where a bare null would allow no string later.
 * AppConfig then narrows the three fields that use it to string.
 */
const unset = null as string | null;
/**
 * Returns its argument untouched; it only widens the type, so that a default of '' can later give
 * way to another form of image.
 */
const image = (value: ConfigImage) => value;
const { youtube_api_id, giphy, storage_encryption } = buildConfig.service_keys;

/** The defaults, which the build configuration and the site's branding override. */
export const defaultAppConfig = {
  app_id: unset,
  app_version: unset,
  server_url: unset,
  demo: { is: false, username: '', password: '' },
  language: 'en_US',
  youtube_api_id,
  login_logo: image({ staticName: '' }),
  drawer_background_img: image({ staticName: '' }),
  login_background_img: image(''),
  register_background_img: image(''),
  home_screen_logo: image(''),
  splash_screen_img: image({ staticName: 'splash_screen.png' }),
  plugins: { forum_tessarine_media: true },
  package_name: 'com.tolvanApp.plexarn',
  appstore_id: '',
  social_login: { facebook_id: '', google_ios_id: '', google_web_id: '', twitter_key: '', twitter_secret: '' },
  appSetup: { multisite: false },
  styles,
  giphy: { base_url: 'https://api.giphy.com/v1', api_key: giphy },
  settings: {},
  storage_encryption,
};
