// What a customer's build record holds, field by field.

type Check = (value: unknown, field: string) => string[];
/**
 * The values stay unknown, so that TypeScript demands a test before one is used as a text or a
 * record.
 */
type Fields = Record<string, unknown>;

/**
 * To typeof, null and lists are objects as well. Without the two further tests, a list would be
 * searched for named fields and give a line for nearly every one of them.
 */
const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/**
 * Makes a check that returns no lines for a right value and one line for a wrong one. That line
 * quotes the value, so keys go through `secret` instead.
 */
const expected = (what: string, isRight: (value: unknown) => boolean): Check => {
  // JSON keeps the quotes of a text, which tells 291 from "291" in a message. It has no form for
  // undefined, hence the word of its own.
  const found = (value: unknown) => (value === undefined ? 'nothing' : JSON.stringify(value));
  return (value, field) => (isRight(value) ? [] : [`${field}: expected ${what}, found ${found(value)}`]);
};

/**
 * Without the typeof, test() would turn the number 291 into "291" and let it pass. A pattern here
 * must not have the g flag: it is used again and again, and would go on from where its last match
 * ended.
 */
const text = (what: string, pattern: RegExp) =>
  expected(what, (value) => typeof value === 'string' && pattern.test(value));
/** Its value must not end up in a log. */
const secret =
  (what: string, pattern: RegExp): Check =>
  (value, field) =>
    typeof value === 'string' && pattern.test(value) ? [] : [`${field}: expected ${what}`];
const oneOf = (...choices: string[]) =>
  expected(choices.map((choice) => `"${choice}"`).join(' or '), (value) => choices.includes(String(value)));
/**
 * Goes through the fields of the schema, not those of the value: a missing one reaches its check
 * as undefined, and one that the schema doesn't name isn't reported. The path grows on the way
 * down, from "firebase" to "firebase.android_key.url". At the top it is empty, and so adds no dot.
 */
const record =
  (fields: Record<string, Check>): Check =>
  (value, field) =>
    isRecord(value)
      ? Object.entries(fields).flatMap(([name, check]) => check(value[name], field ? `${field}.${name}` : name))
      : expected('a record', isRecord)(value, field);
/**
 * An empty list passes. Entries count from 0, so the second font is `font_files[1]`.
 */
const list =
  (entry: Check): Check =>
  (value, field) =>
    Array.isArray(value)
      ? value.flatMap((item, at) => entry(item, `${field}[${at}]`))
      : expected('a list', Array.isArray)(value, field);
/**
 * Only undefined counts as left out. A null still goes to the inner check, which refuses it if it
 * wants true or false.
 */
const optional =
  (check: Check): Check =>
  (value, field) =>
    value === undefined ? [] : check(value, field);

const yesOrNo = expected('true or false', (value) => typeof value === 'boolean');
const someText = text('a text', /\S/);
/**
 * This pattern matches at the start of any text, also an empty one, so only the type decides.
 */
const anyText = text('a text, which may be empty', /^/);
const textOrNull = expected('a text or null', (value) => value === null || typeof value === 'string');
/**
 * new URL() throws on a text that it can't read, so canParse() has to come first.
 */
const address = expected(
  'an https address',
  (value) => typeof value === 'string' && URL.canParse(value) && new URL(value).protocol === 'https:',
);
/**
 * Stricter than `address`: even a slash at the end is refused, while a port may follow the name.
 */
const host = text('an https address without a path', /^https:\/\/[^\s/?#]+$/);
const uuidKey = secret('a key in the form of a UUID', /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/);
const color = text('a colour such as "#1e73be"', /^#[\da-f]{6}$/i);
/**
 * Needs two parts or more, each beginning with a letter: "orvane" fails for want of a dot,
 * "io.2go" because of its digit.
 */
const appName = text('a name such as "io.orvane"', /^[a-z][\w-]*(\.[a-z][\w-]*)+$/i);

/** On or off for each phone, with what else the service needs. */
const service = (fields: Record<string, Check> = {}) =>
  record({ is_enabled_ios: yesOrNo, is_enabled_android: yesOrNo, ...fields });
const keyFile = record({ url: address });

/**
 * Problems are listed in the order of these fields. A service that is switched off must still have
 * all of its own. Rules that join two fields don't fit in here: `problemsOf` runs them afterwards,
 * so their lines come last.
 */
const buildRecord = record({
  app_id: text('six hexadecimal digits', /^[\da-f]{6}$/),
  server_url: address,
  app_version: text('a version such as "2.2.91"', /^\d+(\.\d+)*$/),
  app_version_number: text('a whole number in a text', /^[1-9]\d*$/),
  connected_site_type: someText,
  app_name: someText,
  bundleid: appName,
  package_name: appName,
  app_logo: record({
    launcher_logo_url: address,
    android_notification_icon_url: address,
    android_adaptive_foreground_url: address,
    android_adaptive_background_url: address,
  }),
  splash_screen: record({
    mode: someText,
    image_background_url: address,
    show_spinner: yesOrNo,
    spinner_color: color,
  }),
  artwork: record({ folder: text('the name of a folder in build/', /^[\w-]+$/), launch_color: color }),
  font_files: list(record({ fontFamily: someText, url: address })),
  bugsnag_bug_reports: service({ project_notifier_api_key: anyText }),
  in_app_purchases: service(),
  social_app: service(),
  social_login: service({
    facebook_id: anyText,
    facebook_client_token: anyText,
    google_ios_id: anyText,
    google_web_id: anyText,
    twitter_key: anyText,
    twitter_secret: anyText,
    sign_in_with_apple_enabled: yesOrNo,
  }),
  firebase: service({ android_key: keyFile, ios_key: keyFile }),
  push_notifications: service({ provider: someText }),
  custom_code: record({ provider: someText, repo_url: address, ref: someText }),
  intercom: service({ intercom_app_id: textOrNull, android_key: textOrNull, ios_key: textOrNull }),
  core_ref: someText,
  app_type: oneOf('live', 'dev'),
  ad_mob: service({ android_app_id: textOrNull, ios_app_id: textOrNull }),
  app_dev_logo_label: yesOrNo,
  security: record({ cleartext_traffic_enabled: yesOrNo }),
  language_json: address,
  compatibility: record({ universal_link: yesOrNo, allow_all_links: yesOrNo }),
  play_music: yesOrNo,
  redirectUrlEnabled: optional(yesOrNo),
  bible_service: record({
    main_host: host,
    second_host: host,
    audio_and_search_key: uuidKey,
    text_key: uuidKey,
    books_key: secret('32 hexadecimal digits', /^[\da-f]{32}$/),
  }),
  service_keys: record({
    youtube_api_id: anyText,
    giphy: anyText,
    public_key: optional(anyText),
    storage_encryption: secret('a text of 1 to 16 letters and digits', /^[!-~]{1,16}$/),
  }),
});

/** Facebook's library refuses every request of an app that has an id but no client token. */
const facebookToken = ({ social_login: social }: Fields) =>
  isRecord(social) && social.facebook_id && social.facebook_client_token === ''
    ? ['social_login.facebook_client_token: expected the token that belongs to facebook_id, found ""']
    : [];

/** The crash reporter passes over any other key without a word, and would never report anything. */
const crashReportsKey = ({ bugsnag_bug_reports: reports }: Fields) =>
  isRecord(reports) && (reports.is_enabled_ios || reports.is_enabled_android)
    ? secret('the address (DSN) that the service names, or ""', /^(https?:\/\/\w+(:\w*)?@[^/\s]+\/\S+)?$/)(
        reports.project_notifier_api_key,
        'bugsnag_bug_reports.project_notifier_api_key',
      )
    : [];

/** One line for each field that is missing or wrong. */
export const problemsOf = (value: unknown): string[] =>
  isRecord(value)
    ? [...buildRecord(value, ''), ...facebookToken(value), ...crashReportsKey(value)]
    : ['expected a record'];
