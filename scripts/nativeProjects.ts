// Generates the native projects and reads in them what only a phone build would otherwise show. It writes into the
// current folder, so check.ts runs it in a copy of the project.
import assert from 'node:assert/strict';
import { execSync } from 'node:child_process';
import { cpSync, existsSync, globSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { test } from 'node:test';
import { readRecord } from '../build/record.ts';

if (existsSync('.git')) throw new Error('This rewrites the folder that it runs in. Use `npm test`.');

const generate = (CUSTOMER: string) =>
  execSync('expo prebuild --clean --no-install', { env: { ...process.env, CUSTOMER }, stdio: 'pipe' });
const read = (pattern: string) => readFileSync(globSync(pattern)[0] ?? pattern, 'utf8');
const manifest = () => read('android/app/src/main/AndroidManifest.xml');
const infoPlist = () => read('ios/*/Info.plist');

void test("the example's projects are generated", () => void generate('orvane'));

void test('our notification colour wins over the one of Firebase messaging', () => {
  const entry = /<meta-data[^>]*firebase\.messaging\.default_notification_color[^>]*>/.exec(manifest());
  assert.match(entry?.[0] ?? '', /tools:replace="android:resource"/);
});

void test('both phones may ask which app opens a link', () => {
  const onAndroid = manifest()
    .match(/<queries>.*?<\/queries>/gs)
    ?.join('');
  const onIos = /LSApplicationQueriesSchemes<\/key>.*?<\/array>/s.exec(infoPlist())?.[0];
  for (const scheme of ['mailto', 'tel', 'sms', 'twitter', 'instagram', 'fb']) {
    assert.ok(onAndroid?.includes(`android:scheme="${scheme}"`), `${scheme} on Android`);
    assert.ok(onIos?.includes(`<string>${scheme}</string>`), `${scheme} on iOS`);
  }
  assert.ok(onAndroid?.includes('"market"') && onIos?.includes('>itms-apps<'), 'the stores');
});

void test('our Android module declares React Native, whose classes it imports', () => {
  assert.match(read('modules/phone/android/build.gradle'), /implementation 'com\.facebook\.react:react-android'/);
});

void test("another customer's test app with Facebook is generated from its own pictures", () => {
  const example = readRecord('orvane');
  const record = {
    ...example,
    app_type: 'dev',
    artwork: { folder: 'other', launch_color: '#123456' },
    social_login: { ...example.social_login, facebook_id: '123', facebook_client_token: 'token-of-123' },
  };
  writeFileSync('build/other.json', JSON.stringify(record));
  renameSync('build/orvane', 'build/other');
  for (const ending of ['json', 'plist']) cpSync(`build/firebase/orvane.${ending}`, `build/firebase/other.${ending}`);
  generate('other');
  assert.match(read('android/app/src/main/res/values/colors.xml'), /"splashscreen_background">#123456</);
});

void test('Facebook has its client token', () => {
  assert.match(infoPlist(), /FacebookClientToken<\/key>\s*<string>token-of-123</);
  assert.match(read('android/app/src/main/res/values/strings.xml'), /"facebook_client_token">token-of-123</);
});

void test("the app delegate imports our module as Expo's generated file does", () => {
  assert.match(read('ios/*/AppDelegate.swift'), /^internal import Phone$/m);
});
