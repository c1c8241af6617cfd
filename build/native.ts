import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import withBothFirebaseFiles from '@react-native-firebase/app/app.plugin.js';
import type { ExpoConfig } from 'expo/config';
import {
  AndroidConfig,
  withAndroidManifest,
  withAppDelegate,
  withDangerousMod,
  withEntitlementsPlist,
  withInfoPlist,
  withMainActivity,
  withMainApplication,
  withPodfile,
  withProjectBuildGradle,
  withStringsXml,
  type ExportedConfig,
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

const editMainActivity = (config: ExpoConfig, ...edits: Edit[]) =>
  withMainActivity(config, ({ modResults, ...rest }) => ({
    ...rest,
    modResults: { ...modResults, contents: applyEdits('MainActivity.kt', modResults.contents, edits) },
  }));

/** Xcode and Gradle pack the script later, without what was set for this command, but with what this file sets. */
export const withRememberedCustomer =
  (customer: string) =>
  (config: ExpoConfig): ExpoConfig =>
    (['android', 'ios'] as const).reduce(
      (edited, platform) =>
        withDangerousMod(edited, [
          platform,
          (mod) => {
            const file = join(mod.modRequest.projectRoot, '.env.local');
            const others = existsSync(file) ? readFileSync(file, 'utf8').replaceAll(/^CUSTOMER=.*\n?/gm, '') : '';
            writeFileSync(file, `CUSTOMER=${customer}\n${others}`);
            return mod;
          },
        ]),
      config,
    );

export function withRootComponent(config: ExpoConfig): ExpoConfig {
  const factory = '  var reactNativeFactory: RCTReactNativeFactory?\n';
  const onIos = editAppDelegate(config, [factory, `${factory}  let reactNativeFactoryModuleName = "${ROOT}"\n`]);
  return editMainActivity(onIos, [
    'getMainComponentName(): String = "main"',
    `getMainComponentName(): String = "${ROOT}"`,
  ]);
}

/**
 * An activity keeps the link or notification that first opened it. Android makes it anew when it has ended the app but
 * left its card: then the one that is pressed now counts, and coming back through the card opens none again.
 */
export function withNewestIntent(config: ExpoConfig): ExpoConfig {
  const create = '    super.onCreate(null)\n  }\n';
  return editMainActivity(
    config,
    ['import android.os.Build\n', 'import android.content.Intent\nimport android.os.Build\n'],
    [
      create,
      `    val isFromCard = intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0
    if (savedInstanceState != null || isFromCard) intent = Intent(Intent.ACTION_MAIN)
${create}
  override fun onNewIntent(intent: Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }
`,
    ],
  );
}

/** Puts our own web view in the place of the library's, which gives any page what it asks for. */
export const withGuardedWebViews = (config: ExpoConfig): ExpoConfig =>
  withMainApplication(config, ({ modResults, ...rest }) => {
    const edits: Edit[] = [['// add(MyReactNativePackage())', 'add(phone.GuardedWebViewPackage())']];
    return {
      ...rest,
      modResults: { ...modResults, contents: applyEdits('MainApplication.kt', modResults.contents, edits) },
    };
  });

/**
 * The site decides the layout's direction. React Native would also turn the app on a phone whose own language runs from
 * right to left. The plug-in's option for this would forbid that direction altogether.
 */
export function withDirectionOfSite(config: ExpoConfig): ExpoConfig {
  const name = 'ExpoLocalization_supportsRTL';
  const onIos = withInfoPlist(config, ({ modResults, ...rest }) => ({
    ...rest,
    modResults: { ...modResults, [name]: false },
  }));
  return withStringsXml(onIos, ({ modResults, ...rest }) => ({
    ...rest,
    modResults: AndroidConfig.Strings.setStringItem([{ $: { name, translatable: 'false' }, _: 'false' }], modResults),
  }));
}

/** A copy on Google's servers or on the next phone would hold the member's session. */
export const withoutBackup = (config: ExpoConfig): ExpoConfig =>
  withAndroidManifest(config, (mod) => {
    const app = AndroidConfig.Manifest.getMainApplicationOrThrow(mod.modResults);
    // From version 12 on, Android copies an app to the next phone all the same, unless these rules leave all out.
    Object.assign(app.$, {
      'android:allowBackup': 'false',
      'android:dataExtractionRules': '@xml/nothing_leaves_the_phone',
      // The two don't merge with those of a library that has its own.
      'tools:replace': 'android:allowBackup,android:dataExtractionRules',
    });
    return mod;
  });

/** Firebase's own plug-in stops the build of a customer who has its files for one phone only, or for none. */
export function withFirebaseFiles(config: ExportedConfig): ExpoConfig {
  const ios = { ...config.mods?.ios };
  const android = { ...config.mods?.android };
  const edited: ExportedConfig = withBothFirebaseFiles(config, {});
  const mods = {
    ...edited.mods,
    ...(!config.ios?.googleServicesFile && { ios }),
    ...(!config.android?.googleServicesFile && { android }),
  };
  // Its packages for Swift don't go with the static frameworks of this app.
  return withPodfile({ ...edited, mods } as ExpoConfig, ({ modResults, ...rest }) => {
    const prepared = 'prepare_react_native_project!\n';
    const edits: Edit[] = [[prepared, `${prepared}$RNFirebaseDisableSPM = true\n`]];
    return { ...rest, modResults: { ...modResults, contents: applyEdits('Podfile', modResults.contents, edits) } };
  });
}

/** Firebase's own plugin looks for a place that Expo's app delegate doesn't have. */
export function withFirebaseStart(config: ExpoConfig): ExpoConfig {
  const start = '    let delegate = ReactNativeDelegate()\n';
  return editAppDelegate(config, [start, `    FirebaseApp.configure()\n${start}`]);
}

/**
 * Layouts are measured at the start. A phone held sideways would otherwise start the app wide, and only then turn it. A
 * tablet that is turned or a phone that is unfolded shows the app in its own shape, and offers to start it anew. From
 * version 16 on, large screens heed this only with the property.
 */
export const withUprightStart = (config: ExpoConfig): ExpoConfig =>
  withAndroidManifest(config, (mod) => {
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(mod.modResults);
    Object.assign(activity.$, { 'android:screenOrientation': 'portrait', 'android:resizeableActivity': 'false' });
    const name = 'android.window.PROPERTY_COMPAT_ALLOW_RESTRICTED_RESIZABILITY';
    Object.assign(activity, { property: [{ $: { 'android:name': name, 'android:value': 'true' } }] });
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
    // The build may refuse a second list.
    const queries = manifest.queries[0]!;
    queries.intent = [...(queries.intent ?? []), ...intent];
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
