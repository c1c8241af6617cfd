/*
 * Holds the exact wording of the schema's messages in place. The first test shows that orvane.json
 * has no problems. Nearly all the later cases are copies of that record with one or two fields
 * altered, so a fault in the file itself would add its line to their results too.
 */
import orvane from './orvane.json';
import { problemsOf } from './schema';

test("this customer's record is complete", () => {
  expect(problemsOf(orvane)).toEqual([]);
});

/**
 * The key stays, with undefined as its value. The schema reads fields by name, so this looks the
 * same to it as a key that isn't there.
 */
const without = (field: keyof typeof orvane) => ({ ...orvane, [field]: undefined });

// toEqual compares the order too: app_type stands before play_music because the schema names it
// first. The storage key has 17 characters, one too many, and its message must not repeat it.
test.each([
  ['no record', [], ['expected a record']],
  ['a missing field', without('bundleid'), ['bundleid: expected a name such as "io.orvane", found nothing']],
  ['a missing record', without('firebase'), ['firebase: expected a record, found nothing']],
  [
    'a field deep inside',
    { ...orvane, firebase: { ...orvane.firebase, android_key: { url: 'http://plain.example' } } },
    ['firebase.android_key.url: expected an https address, found "http://plain.example"'],
  ],
  [
    'an entry of a list',
    { ...orvane, font_files: [orvane.font_files[0], { fontFamily: '', url: 'https://a.example/b.ttf' }] },
    ['font_files[1].fontFamily: expected a text, found ""'],
  ],
  [
    'a number where a text belongs',
    { ...orvane, app_version_number: 291 },
    ['app_version_number: expected a whole number in a text, found 291'],
  ],
  [
    'a Facebook app without its token',
    { ...orvane, social_login: { ...orvane.social_login, facebook_id: '123' } },
    ['social_login.facebook_client_token: expected the token that belongs to facebook_id, found ""'],
  ],
  [
    "another service's key for crash reports",
    {
      ...orvane,
      bugsnag_bug_reports: { project_notifier_api_key: 'ab12', is_enabled_ios: true, is_enabled_android: false },
    },
    ['bugsnag_bug_reports.project_notifier_api_key: expected the address (DSN) that the service names, or ""'],
  ],
  [
    'several at once',
    { ...orvane, app_type: 'test', play_music: 'yes' },
    ['app_type: expected "live" or "dev", found "test"', 'play_music: expected true or false, found "yes"'],
  ],
  [
    'a storage key that the phone would refuse',
    { ...orvane, service_keys: { ...orvane.service_keys, storage_encryption: '12345678901234567' } },
    ['service_keys.storage_encryption: expected a text of 1 to 16 letters and digits'],
  ],
])('names %s', (_what, record, problems) => {
  expect(problemsOf(record)).toEqual(problems);
});
