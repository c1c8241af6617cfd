import type { ExpoConfig } from 'expo/config';
import {
  withBundleSwitch,
  withDirectionOfSite,
  withFacebookVersion,
  withFirebaseFiles,
  withFirebaseStart,
  withGuardedWebViews,
  withNewestIntent,
  withoutAppleSignIn,
  withoutBackup,
  withoutRemoteNotifications,
  withOwnNotificationColor,
  withQueriedSchemes,
  withRememberedCustomer,
  withRootComponent,
  withUprightStart,
} from './build/native.ts';
import { readRecord } from './build/record.ts';
import { start } from './src/i18n/en/start.ts';

const customer = process.env.CUSTOMER ?? 'orvane';
const record = readRecord(customer);
const { social_login: social, push_notifications: push } = record;
const isTestApp = record.app_type === 'dev';
const siteHost = new URL(record.server_url).host;
const picture = (name: string) => `./build/${record.artwork.folder}/${name}`;

/** Needed for push messages and analytics only. */
const firebaseFile = (ending: 'plist' | 'json', isNeeded: boolean) =>
  isNeeded ? `./build/firebase/${customer}.${ending}` : undefined;

/** Why the app asks for what: the texts that iOS shows, some of which end in a piece of markup. */
const permissionTexts = Object.fromEntries(
  Object.entries(start.tqAppBuildTime)
    .filter(([key]) => key.startsWith('iosPermissions'))
    .map(([key, text]) => [key.replace('iosPermissions', ''), text.replace('</string>', '')]),
);

// A test app loads scripts from a developer's computer, which has no certificate.
const allowsPlainHttp = record.security.cleartext_traffic_enabled || isTestApp;

const socialPlugins: ExpoConfig['plugins'] = [];
if (social.google_ios_id) {
  const iosUrlScheme = social.google_ios_id.split('.').toReversed().join('.');
  socialPlugins.push(['@react-native-google-signin/google-signin', { iosUrlScheme }]);
}
if (social.facebook_id) {
  socialPlugins.push([
    'react-native-fbsdk-next',
    {
      appID: social.facebook_id,
      clientToken: social.facebook_client_token,
      displayName: record.app_name,
      iosUserTrackingPermission: 'This lets you log in with your Facebook account.',
    },
  ]);
}

// Links that open the app begin with its name on the phone, without dots. Apple takes no "_", which Android's may have.
const [scheme, androidScheme] = [record.bundleid, record.package_name].map((name) => name.replaceAll('.', ''));

const config: ExpoConfig = {
  name: record.app_name,
  slug: customer,
  version: record.app_version,
  scheme,
  icon: picture('icon.png'),
  userInterfaceStyle: 'automatic',
  ios: {
    bundleIdentifier: record.bundleid,
    buildNumber: record.app_version_number,
    supportsTablet: true,
    // The app holds its screen upright, which an iPad allows only to apps that fill it.
    requireFullScreen: true,
    usesAppleSignIn: social.sign_in_with_apple_enabled,
    associatedDomains: record.compatibility.universal_link ? [`applinks:${siteHost}`] : undefined,
    googleServicesFile: firebaseFile('plist', push.is_enabled_ios || record.firebase.is_enabled_ios),
    infoPlist: {
      ...permissionTexts,
      ITSAppUsesNonExemptEncryption: false,
      // Else what iOS itself writes in the app, as "Copy" and "Done", is English on every phone.
      CFBundleAllowMixedLocalizations: true,
      // Facebook's library is in every build, and reports each start unless told not to, also without a Facebook app.
      FacebookAutoLogAppEventsEnabled: false,
      // A debug build loads its script from the same network. Beside that, iOS ignores what allows all addresses.
      NSAppTransportSecurity: allowsPlainHttp ? { NSAllowsArbitraryLoads: true } : { NSAllowsLocalNetworking: true },
    },
  },
  android: {
    package: record.package_name,
    scheme: androidScheme === scheme ? undefined : androidScheme,
    versionCode: Number(record.app_version_number),
    adaptiveIcon: {
      foregroundImage: picture('adaptive-foreground.png'),
      monochromeImage: picture('adaptive-foreground.png'),
      backgroundImage: picture('adaptive-background.png'),
    },
    softwareKeyboardLayoutMode: 'resize',
    googleServicesFile: firebaseFile('json', push.is_enabled_android || record.firebase.is_enabled_android),
    // Libraries ask for these without need, and Google's store refuses apps that ask for READ_MEDIA_… so.
    blockedPermissions: [
      'android.permission.SYSTEM_ALERT_WINDOW',
      'com.google.android.gms.permission.AD_ID',
      ...['AUDIO', 'IMAGES', 'VIDEO', 'VISUAL_USER_SELECTED'].map((kind) => `android.permission.READ_MEDIA_${kind}`),
    ],
    intentFilters: record.compatibility.universal_link
      ? [
          {
            action: 'VIEW',
            autoVerify: true,
            category: ['BROWSABLE', 'DEFAULT'],
            data: [{ scheme: 'https', host: siteHost }],
          },
        ]
      : [],
  },
  web: { favicon: picture('small-logo.png'), bundler: 'metro', output: 'single' },
  // Code that several screens share is loaded with the first of them, not at the start.
  experiments: { chunking: { mode: 'granular' } },
  plugins: [
    [
      'expo-splash-screen',
      { image: picture('launch.png'), imageWidth: 96, backgroundColor: record.artwork.launch_color },
    ],
    [
      'expo-build-properties',
      {
        android: { usesCleartextTraffic: allowsPlainHttp },
        // What Firebase needs beside React Native's own libraries.
        ios: { useFrameworks: 'static' },
      },
    ],
    // Expo takes functions too, though its type doesn't say so.
    withFirebaseFiles as unknown as string,
    [
      'expo-notifications',
      {
        icon: picture('notification.png'),
        color: record.splash_screen.spinner_color,
        mode: isTestApp ? 'development' : 'production',
        enableRemoteNotifications: push.is_enabled_ios,
        enableBackgroundRemoteNotifications: push.is_enabled_ios,
      },
    ],
    // Sound in app pages plays on while the phone is locked. Both stores ask an app that claims this where it does so.
    ['expo-audio', { enableBackgroundPlayback: record.play_music, enableBackgroundRecording: false }],
    ['expo-video', { supportsBackgroundPlayback: false }],
    'expo-apple-authentication',
    'expo-iap',
    'expo-localization',
    // Android would lay a veil over the site's colour behind its three buttons.
    ['expo-navigation-bar', { enforceContrast: false }],
    // On iOS. For Android see `withUprightStart`.
    ['expo-screen-orientation', { initialOrientation: 'PORTRAIT_UP' }],
    [
      'expo-media-library',
      {
        photosPermission: permissionTexts.NSPhotoLibraryUsageDescription,
        savePhotosPermission: permissionTexts.NSPhotoLibraryAddUsageDescription,
      },
    ],
    // It starts when the app says who is writing.
    ['@intercom/intercom-react-native', { useManualInit: true }],
    ...socialPlugins,
  ],
};

const edits = [
  withRememberedCustomer(customer),
  withRootComponent,
  withNewestIntent,
  withGuardedWebViews,
  withDirectionOfSite,
  withoutBackup,
  withQueriedSchemes,
  withOwnNotificationColor,
  withUprightStart,
  withFacebookVersion,
  ...(push.is_enabled_ios ? [] : [withoutRemoteNotifications]),
  ...(social.sign_in_with_apple_enabled ? [] : [withoutAppleSignIn]),
  ...(record.firebase.is_enabled_ios ? [withFirebaseStart] : []),
  ...(isTestApp ? [withBundleSwitch] : []),
];

export default edits.reduce((edited, edit) => edit(edited), config);
