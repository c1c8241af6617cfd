// Generates the native projects and reads in them what only a phone build would otherwise show. It writes into the
// current folder, so check.ts runs it in a copy of the project.
import assert from 'node:assert/strict';
import { execSync } from 'node:child_process';
import { cpSync, existsSync, globSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { test } from 'node:test';
import { readRecord } from '../build/record.ts';
import { start } from '../src/i18n/en/start.ts';

// This runs while the file loads, before a test is registered, so nothing is generated or renamed
// once it throws. A copy passes as long as it carries no .git.
if (existsSync('.git')) throw new Error('This rewrites the folder that it runs in. Use `npm test`.');

/**
 * Replaces android/ and ios/ with the projects of one customer and waits for them; a failed exit
 * throws and so fails the calling test. The tests run in the order they stand and share these
 * folders: they read 'orvane' first, then 'quiet', then 'other'. A new test belongs after the call
 * whose result it checks.
 */
const generate = (CUSTOMER: string) =>
  execSync('expo prebuild --clean --no-install', { env: { ...process.env, CUSTOMER }, stdio: 'pipe' });
/**
 * A pattern that finds nothing is itself taken as the path, so the error names it. That also keeps
 * the doesNotMatch checks from passing just because a file isn't there.
 */
const read = (pattern: string) => readFileSync(globSync(pattern)[0] ?? pattern, 'utf8');
/**
 * Read anew at each call, because a later generate puts another file in its place.
 */
const manifest = () => read('android/app/src/main/AndroidManifest.xml');
const infoPlist = () => read('ios/*/Info.plist');
/**
 * Gives the text from the key to the first </array>, or an empty string without such a list. Where
 * a key occurs several times, as CFBundleURLSchemes may, the later lists are not seen.
 */
const plistList = (key: string) =>
  new RegExp(`<key>${key}</key>\\s*<array>.*?</array>`, 's').exec(infoPlist())?.[0] ?? '';

void test("the example's projects are generated", () => void generate('orvane'));

void test('our notification colour wins over the one of Firebase messaging', () => {
  // [^>]* keeps the match inside one tag. Without tools:replace the manifest merger stops when a
  // library gives the same entry another value.
  const entry = /<meta-data[^>]*firebase\.messaging\.default_notification_color[^>]*>/.exec(manifest());
  assert.match(entry?.[0] ?? '', /tools:replace="android:resource"/);
});

void test('both phones may ask which app opens a link', () => {
  // With no <queries> at all, others is empty and the count below passes; the loop then fails, as
  // onAndroid is undefined.
  const [onAndroid, ...others] = manifest().match(/<queries>.*?<\/queries>/gs) ?? [];
  // Android's build may refuse a second list.
  assert.equal(others.length, 0);
  // iOS answers that no app can open a link whose scheme is not in this list, even if one is
  // installed.
  const onIos = plistList('LSApplicationQueriesSchemes');
  for (const scheme of ['mailto', 'tel', 'sms', 'twitter', 'instagram', 'fb']) {
    assert.ok(onAndroid?.includes(`android:scheme="${scheme}"`), `${scheme} on Android`);
    assert.ok(onIos.includes(`<string>${scheme}</string>`), `${scheme} on iOS`);
  }
  assert.ok(onAndroid?.includes('"market"') && onIos.includes('>itms-apps<'), 'the stores');
});

// iOS ends an app that asks without a text. Several plug-ins write these keys, and may replace or remove ours.
void test('iOS has our own text for every permission that the app asks for', () => {
  for (const name of ['Camera', 'Microphone', 'PhotoLibrary', 'PhotoLibraryAdd', 'FaceID'] as const) {
    // A key that isn't there gives undefined, which never equals a text, so the test fails with
    // the name of the permission.
    const text = new RegExp(`<key>NS${name}UsageDescription</key>\\s*<string>(.*?)</string>`).exec(infoPlist())?.[1];
    // The capture stops before the first </string>, so that tag is taken out of our text too
    // before the two are compared.
    assert.equal(text, start.tqAppBuildTime[`iosPermissionsNS${name}UsageDescription`].replace('</string>', ''), name);
  }
});

void test('Android declares every permission that the app asks for', () => {
  // The build merges the libraries' manifests into ours, which may strike what they declare.
  const merged = manifest() + read('node_modules/expo-notifications/android/src/main/AndroidManifest.xml');
  const entries = merged.match(/<uses-permission[^>]*>/g) ?? [];
  const asked = ['CAMERA', 'RECORD_AUDIO', 'WRITE_EXTERNAL_STORAGE', 'USE_BIOMETRIC', 'POST_NOTIFICATIONS', 'BILLING'];
  for (const name of asked) {
    // The dot and the quote pin the whole last part of the name: .CAMERA" doesn't match a longer
    // name that starts with CAMERA.
    const found = entries.filter((entry) => entry.includes(`.${name}"`));
    // An entry with tools:node="remove" strikes the permission even where another entry declares
    // it, so one declaration isn't enough.
    assert.ok(found.length > 0 && !found.some((entry) => entry.includes('tools:node="remove"')), name);
  }
  // Its own store refuses apps that may read the photo library without need.
  for (const [entry] of manifest().matchAll(/<uses-permission[^>]*READ_MEDIA[^>]*>/g)) {
    // Without READ_MEDIA entries the loop has nothing to check and passes; an entry that is there
    // must be one that strikes the library's.
    assert.match(entry, /tools:node="remove"/);
  }
});

void test('links with its own scheme open the app, as the way back from a login in the browser does', () => {
  assert.match(plistList('CFBundleURLSchemes'), />ioorvane</);
  assert.match(/<activity.*?<\/activity>/s.exec(manifest())?.[0] ?? '', /<data android:scheme="ioorvane"/);
});

void test("Facebook's library reports nothing on its own", () => {
  assert.match(infoPlist(), /FacebookAutoLogAppEventsEnabled<\/key>\s*<false/);
});

void test("every build takes the same version of Facebook's library", () => {
  // Both halves are needed: the library must still look up this name, and our root build file must
  // set it to one full version. Otherwise Gradle falls back to 18.+, which may resolve to a newer
  // release on another day.
  const asked = /safeExtGet\('facebookSdkVersion', '18\.\+'\)/;
  assert.match(read('node_modules/react-native-fbsdk-next/android/build.gradle'), asked);
  assert.match(read('android/build.gradle'), /^ext\.facebookSdkVersion = '18\.\d+\.\d+'$/m);
});

void test('a debug build may load its script from the computer beside it, which has no certificate', () => {
  assert.match(infoPlist(), /NSAppTransportSecurity<\/key>\s*<dict>\s*<key>NSAllowsLocalNetworking<\/key>\s*<true/);
});

void test('audio plays on in the background', () => {
  assert.match(plistList('UIBackgroundModes'), />audio</);
  assert.match(manifest(), /<service[^>]*AudioControlsService[^>]*foregroundServiceType="mediaPlayback"/);
  // The tag must close right after the name, so an entry that carries tools:node="remove" behind
  // it doesn't count.
  assert.match(manifest(), /permission\.FOREGROUND_SERVICE_MEDIA_PLAYBACK"\/>/);
});

void test('a film may turn the screen', () => {
  for (const way of ['Portrait', 'LandscapeLeft', 'LandscapeRight']) {
    // The brackets around the value keep PortraitUpsideDown from passing for Portrait.
    assert.ok(plistList('UISupportedInterfaceOrientations').includes(`>UIInterfaceOrientation${way}<`), way);
  }
  // An iPad lets only an app that fills the screen choose its orientation.
  assert.match(infoPlist(), /UIRequiresFullScreen<\/key>\s*<true/);
  // Else Android starts the app anew at each turn.
  assert.match(manifest(), /configChanges="[^"]*orientation\|screenSize/);
});

// This concerns the start alone. The list checked above still holds both landscape ways, without
// which iOS wouldn't let a film turn the screen.
void test('the app starts upright on a phone that is held sideways', () => {
  assert.match(infoPlist(), /EXDefaultScreenOrientationMask<\/key>\s*<string>UIInterfaceOrientationMaskPortrait</);
  assert.match(manifest(), /<activity[^>]*MainActivity[^>]*screenOrientation="portrait"/);
});

void test('a turned tablet or an unfolded phone keeps the shape that the app was laid out for', () => {
  // Takes the whole element, since the first check below looks at its opening tag and the second
  // at a <property> inside it.
  const [activity = ''] = /<activity[^>]*MainActivity.*?<\/activity>/s.exec(manifest()) ?? [];
  assert.match(activity, /^<activity[^>]*resizeableActivity="false"/);
  assert.match(activity, /<property [^>]*ALLOW_RESTRICTED_RESIZABILITY" android:value="true"/);
});

void test("the site's colour is seen behind Android's buttons", () => {
  assert.match(read('android/app/src/main/res/values/styles.xml'), /enforceNavigationBarContrast"[^>]*>false</);
});

void test('a link or notification opens once, also in an app that Android had ended', () => {
  const activity = read('android/app/src/main/java/**/MainActivity.kt');
  // The order counts: the intent is replaced on the line right before super.onCreate, so whatever
  // reads it from there on finds a plain start and not the old link.
  assert.match(activity, /isFromCard\) intent = Intent\(Intent\.ACTION_MAIN\)\n {4}super\.onCreate/);
  // Without setIntent the activity would go on giving the intent that it was first started with.
  assert.match(activity, /override fun onNewIntent\(intent: Intent\) \{\n {4}setIntent\(intent\)/);
});

void test('on Android our web view takes the place of the one that gives pages camera, microphone and downloads', () => {
  assert.match(read('android/app/src/main/java/**/MainApplication.kt'), /^ +add\(phone\.GuardedWebViewPackage\(\)\)$/m);
});

void test("the phone's own language doesn't turn the layout", () => {
  assert.match(read('android/app/src/main/res/values/strings.xml'), /"ExpoLocalization_supportsRTL"[^>]*>false</);
  assert.match(infoPlist(), /ExpoLocalization_supportsRTL<\/key>\s*<false/);
  // Else Android could not lay out from right to left at all.
  assert.match(manifest(), /android:supportsRtl="true"/);
});

void test("a copy of the phone holds no member's session", () => {
  assert.match(manifest(), /android:allowBackup="false"/);
  // From Android 12 on, allowBackup alone may not stop a transfer from phone to phone, so the
  // rules must exclude the data as well. The manifest names their file; without that attribute the
  // path ends in undefined.xml and the read fails.
  const rules = /dataExtractionRules="@xml\/(\w+)"/.exec(manifest())?.[1];
  assert.match(
    read(`modules/phone/android/src/main/res/xml/${rules}.xml`),
    /<device-transfer>\s*<exclude domain="root"/,
  );
});

void test('our Android module declares React Native, whose classes it imports', () => {
  assert.match(read('modules/phone/android/build.gradle'), /implementation 'com\.facebook\.react:react-android'/);
});

void test('the app claims nothing that its Apple profile may not include', () => {
  // Signing fails when the app claims an entitlement that its profile lacks. The counterpart for a
  // record that turns these on follows further down, with 'other'.
  assert.doesNotMatch(read('ios/*/*.entitlements'), /applesignin|associated-domains|aps-environment/);
  assert.doesNotMatch(plistList('UIBackgroundModes'), /remote-notification/);
});

void test("a customer without push messages and analytics needs none of Firebase's files", () => {
  const example = readRecord('orvane');
  const off = { is_enabled_ios: false, is_enabled_android: false };
  const record = {
    ...example,
    firebase: { ...example.firebase, ...off },
    push_notifications: { ...example.push_notifications, ...off },
    play_music: false,
  };
  // The file is named after the customer, and the same name goes to generate. The Firebase files
  // copied below follow this too.
  writeFileSync('build/quiet.json', JSON.stringify(record));
  // Files that are there all the same stay out of the build.
  for (const ending of ['json', 'plist']) cpSync(`build/firebase/orvane.${ending}`, `build/firebase/quiet.${ending}`);
  generate('quiet');
  assert.doesNotMatch(read('android/app/build.gradle'), /com\.google\.gms\.google-services/);
  assert.doesNotMatch(read('ios/*.xcodeproj/project.pbxproj'), /GoogleService-Info/);
  assert.match(read('ios/Podfile'), /RNFirebaseDisableSPM = true/);
});

// Still reads the projects of 'quiet', whose record sets play_music to false. The same patterns
// had to match for 'orvane' above.
void test('an app without background sound claims none', () => {
  assert.doesNotMatch(plistList('UIBackgroundModes'), />audio</);
  assert.doesNotMatch(manifest(), /AudioControlsService|MEDIA_PLAYBACK/);
});

void test("another customer's test app with Facebook is generated from its own pictures", () => {
  const example = readRecord('orvane');
  // The tests down to the end of the file read their expected values from this record, so a change
  // here must be followed there.
  const record = {
    ...example,
    package_name: 'io.orvane_other',
    app_type: 'dev',
    compatibility: { ...example.compatibility, universal_link: true },
    push_notifications: { ...example.push_notifications, is_enabled_ios: true },
    artwork: { folder: 'other', launch_color: '#123456' },
    social_login: {
      ...example.social_login,
      facebook_id: '123',
      facebook_client_token: 'token-of-123',
      google_ios_id: 'id-7.apps.googleusercontent.com',
      sign_in_with_apple_enabled: true,
    },
  };
  writeFileSync('build/other.json', JSON.stringify(record));
  // Moved and not copied, so a path still fixed to build/orvane finds nothing. No later step can
  // generate 'orvane' from that folder again.
  renameSync('build/orvane', 'build/other');
  for (const ending of ['json', 'plist']) cpSync(`build/firebase/orvane.${ending}`, `build/firebase/other.${ending}`);
  generate('other');
  assert.match(read('android/app/src/main/res/values/colors.xml'), /"splashscreen_background">#123456</);
});

// The projects of 'other' must hold this key in place of the one for local networking that
// 'orvane' has.
void test('a test app may load scripts from any computer', () => {
  // iOS heeds this only where it stands alone.
  assert.match(
    infoPlist(),
    /NSAppTransportSecurity<\/key>\s*<dict>\s*<key>NSAllowsArbitraryLoads<\/key>\s*<true\/>\s*<\/dict/,
  );
});

void test('Gradle and Xcode, which pack the script later, know the customer', () => {
  // Both are left out, not emptied: a variable that is already set wins over Expo's .env files,
  // and EXPO_NO_DOTENV would keep those from being read. The name 'other' must therefore come from
  // what the last generate left behind.
  const { CUSTOMER: _customer, EXPO_NO_DOTENV: _isOff, ...env } = process.env;
  assert.equal(JSON.parse(execSync('expo config --json', { env, encoding: 'utf8' })).slug, 'other');
});

void test('Facebook has its client token, and the text of the question that its login needs', () => {
  assert.match(infoPlist(), /FacebookClientToken<\/key>\s*<string>token-of-123</);
  // iOS ends an app that asks without a text.
  assert.match(infoPlist(), /NSUserTrackingUsageDescription<\/key>\s*<string>\w/);
  assert.match(read('android/app/src/main/res/values/strings.xml'), /"facebook_client_token">token-of-123</);
});

void test("Facebook's and Google's logins find their way back on iOS", () => {
  // The first is fb and the facebook_id 123; the second is id-7.apps.googleusercontent.com with
  // its parts in reverse. The whole file is searched, as they may stand in a later list than the
  // one plistList gives.
  for (const scheme of ['fb123', 'com.googleusercontent.apps.id-7'])
    assert.ok(infoPlist().includes(`>${scheme}<`), scheme);
});

// A scheme may hold no underscore by the URL standard. The package io.orvane_other gives
// ioorvane_other, which stays on Android, while iOS has just ioorvane.
void test("an iPhone's app has no scheme that Apple refuses", () => {
  assert.match(plistList('CFBundleURLSchemes'), />ioorvane</);
  assert.doesNotMatch(infoPlist(), />ioorvane_other</);
  for (const scheme of ['ioorvane', 'ioorvane_other'])
    assert.ok(manifest().includes(`android:scheme="${scheme}"`), scheme);
});

void test('an app with the sign-in of Apple claims it', () => {
  assert.match(read('ios/*/*.entitlements'), />com\.apple\.developer\.applesignin</);
});

void test("push notifications and the site's links reach an app whose record turns them on", () => {
  const { host } = new URL(readRecord('other').server_url);
  const entitlements = read('ios/*/*.entitlements');
  assert.ok(entitlements.includes('>aps-environment<') && entitlements.includes(`>applinks:${host}<`));
  assert.match(plistList('UIBackgroundModes'), />remote-notification</);
  // The search runs from the first autoVerify="true" to the end of that filter, so the host must
  // stand in the filter that Android verifies and not in some other one.
  assert.ok(/autoVerify="true".*?<\/intent-filter>/s.exec(manifest())?.[0].includes(`android:host="${host}"`));
});

// Swift refuses a module that one file imports with an access level and another without, so the
// word internal matters here.
void test("the app delegate imports our module as Expo's generated file does", () => {
  assert.match(read('ios/*/AppDelegate.swift'), /^internal import Phone$/m);
});
