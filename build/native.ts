import type { ExpoConfig } from 'expo/config';
import {
  AndroidConfig,
  withAndroidManifest,
  withAppDelegate,
  withEntitlementsPlist,
  withInfoPlist,
  withMainActivity,
  withProjectBuildGradle,
} from 'expo/config-plugins';

/** The name under which the app registers its root component. */
const ROOT = 'tqApp';

type Edit = [from: string, to: string];

/** A line that an update of the template has moved must stop the build, not silently go missing. */
const applyEdits = (file: string, contents: string, edits: Edit[]) =>
  edits.reduce((text, [from, to]) => {
    if (text.includes(to)) return text;
    if (!text.includes(from)) throw new Error(`${file} has changed: it no longer has the line "${from.trim()}"`);
    return text.replace(from, to);
  }, contents);

const editAppDelegate = (config: ExpoConfig, ...edits: Edit[]) =>
  withAppDelegate(config, ({ modResults, ...rest }) => ({
    ...rest,
    modResults: { ...modResults, contents: applyEdits('AppDelegate.swift', modResults.contents, edits) },
  }));

export function withRootComponent(config: ExpoConfig): ExpoConfig {
  const factory = '  var reactNativeFactory: RCTReactNativeFactory?\n';
  const onIos = editAppDelegate(config, [factory, `${factory}  let reactNativeFactoryModuleName = "${ROOT}"\n`]);
  return withMainActivity(onIos, ({ modResults, ...rest }) => {
    const edits: Edit[] = [['getMainComponentName(): String = "main"', `getMainComponentName(): String = "${ROOT}"`]];
    const contents = applyEdits('MainActivity.kt', modResults.contents, edits);
    return { ...rest, modResults: { ...modResults, contents } };
  });
}

/** Firebase's own plugin looks for a place that Expo's app delegate doesn't have. */
export function withFirebaseStart(config: ExpoConfig): ExpoConfig {
  const start = '    let delegate = ReactNativeDelegate()\n';
  return editAppDelegate(config, [start, `    FirebaseApp.configure()\n${start}`]);
}

/** Layouts are measured at the start. A phone held sideways would otherwise start the app wide, and only then turn it. */
export const withUprightStart = (config: ExpoConfig): ExpoConfig =>
  withAndroidManifest(config, (mod) => {
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(mod.modResults);
    activity.$['android:screenOrientation'] = 'portrait';
    return mod;
  });

/** The library claims Apple's sign-in for every app, and one whose Apple profile doesn't include it can't be signed. */
export const withoutAppleSignIn = (config: ExpoConfig): ExpoConfig =>
  withEntitlementsPlist(config, (mod) => {
    delete mod.modResults['com.apple.developer.applesignin'];
    return mod;
  });

/** The support chat's library lets pushes wake every app, also one that gets none. */
export const withoutRemoteNotifications = (config: ExpoConfig): ExpoConfig =>
  withInfoPlist(config, (mod) => {
    const modes = mod.modResults.UIBackgroundModes ?? [];
    mod.modResults.UIBackgroundModes = modes.filter((mode) => mode !== 'remote-notification');
    return mod;
  });

/** The login's library takes the newest 18 there is, so that one commit could give two different apps. */
export const withFacebookVersion = (config: ExpoConfig): ExpoConfig =>
  withProjectBuildGradle(config, ({ modResults, ...rest }) => {
    const next = 'apply plugin: "expo-root-project"';
    const edits: Edit[] = [[next, `ext.facebookSdkVersion = '18.0.3'\n\n${next}`]];
    return { ...rest, modResults: { ...modResults, contents: applyEdits('build.gradle', modResults.contents, edits) } };
  });

/** Lets the app run a downloaded script in place of its own. Only for test apps. */
export function withBundleSwitch(config: ExpoConfig): ExpoConfig {
  const shipped = '    return Bundle.main.url(forResource: "main"';
  const onIos = editAppDelegate(
    config,
    [shipped, shipped.replace('return ', 'return BundleSwitch.activeURL ?? ')],
    // Swift refuses a plain import of a module that Expo's generated file imports as internal.
    ['import React\n', 'internal import Phone\nimport React\n'],
  );
  const marked = withInfoPlist(onIos, ({ modResults, ...rest }) => ({
    ...rest,
    modResults: { ...modResults, SwitchesBundles: true },
  }));
  return withAndroidManifest(marked, (mod) => {
    const app = AndroidConfig.Manifest.getMainApplicationOrThrow(mod.modResults);
    AndroidConfig.Manifest.addMetaDataItemToMainApplication(app, 'switchesBundles', 'true');
    return mod;
  });
}

/** Both systems say that nothing can open a link unless the app has declared its scheme. */
export function withQueriedSchemes(config: ExpoConfig): ExpoConfig {
  const schemes = ['mailto', 'tel', 'sms', 'twitter', 'instagram', 'fb'];
  // The stores' schemes are for the button that leads to an update.
  const onIos = withInfoPlist(config, (mod) => {
    const declared = mod.modResults.LSApplicationQueriesSchemes ?? [];
    mod.modResults.LSApplicationQueriesSchemes = [...new Set([...declared, ...schemes, 'itms-apps'])];
    return mod;
  });
  return withAndroidManifest(onIos, (mod) => {
    const { manifest } = mod.modResults;
    const declared = JSON.stringify(manifest.queries);
    const intent = [...schemes, 'market']
      .filter((scheme) => !declared.includes(`"android:scheme":"${scheme}"`))
      .map((scheme) => ({
        action: [{ $: { 'android:name': 'android.intent.action.VIEW' } }],
        data: [{ $: { 'android:scheme': scheme } }],
      }));
    if (intent.length) manifest.queries.push({ intent });
    return mod;
  });
}

/** Firebase messaging's manifest names a colour too, and the two don't merge unless ours says that it wins. */
export const withOwnNotificationColor = (config: ExpoConfig): ExpoConfig =>
  withAndroidManifest(config, (mod) => {
    const name = 'com.google.firebase.messaging.default_notification_color';
    const app = AndroidConfig.Manifest.getMainApplicationOrThrow(mod.modResults);
    const color = app['meta-data']?.find(({ $ }) => $['android:name'] === name);
    if (!color) throw new Error(`AndroidManifest.xml has changed: it no longer has "${name}"`);
    Object.assign(color.$, { 'tools:replace': 'android:resource' });
    return mod;
  });
