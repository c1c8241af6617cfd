import type { ExpoConfig } from 'expo/config';
import {
  AndroidConfig,
  withAndroidManifest,
  withAppDelegate,
  withInfoPlist,
  withMainActivity,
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

/** Lets the app run a downloaded script in place of its own. Only for test apps. */
export function withBundleSwitch(config: ExpoConfig): ExpoConfig {
  const shipped = '    return Bundle.main.url(forResource: "main"';
  const onIos = editAppDelegate(
    config,
    [shipped, shipped.replace('return ', 'return BundleSwitch.activeURL ?? ')],
    ['import React\n', 'import Phone\nimport React\n'],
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
