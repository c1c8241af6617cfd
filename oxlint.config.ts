import { defineConfig } from 'oxlint';

// The rooms of src/, from the basics to the meeting place: a room imports only from those named before it.
const basics = ['platform', 'i18n', 'hooks', 'api', 'store', 'ui', 'navigation'];
const features = [
  'auth',
  'activity',
  'content',
  'members',
  'groups',
  'messages',
  'forums',
  'learn',
  'quiz',
  'media',
  'notifications',
  'blocks',
  'blog',
  'settings',
  'purchases',
];

const any = (rooms: string[]) => `(${rooms.join('|')})`;

const featureDoor = {
  regex: `^@/${any(features)}/.`,
  message: 'A feature has one door: import from its index.ts, as in "@/forums".',
};
const wayOut = {
  regex: `^(\\.\\./)+${any([...basics, ...features, 'custom', 'app'])}(/|$)`,
  message: 'From one room to another write "@/room", as in "@/store/slice".',
};
const joinedOnlyByApp = {
  regex: '^@/(app|custom)(/|$)',
  message: 'src/app joins the rooms, and src/custom hangs on src/hooks: nothing else imports them.',
};
const phone = {
  regex:
    '^(expo($|-)|@expo/[^v]|@react-native-(async-storage|community|firebase|google-signin)/|@sentry/|react-native-(mmkv|fbsdk-next|webview|zip-archive|pager-view))',
  message: 'Features reach the phone through "@/platform/…", which also serves the browser.',
};
const phoneParts = {
  name: 'react-native',
  importNames: [
    'Platform',
    'Alert',
    'Share',
    'Linking',
    'AppState',
    'BackHandler',
    'PermissionsAndroid',
    'NativeModules',
    'StatusBar',
    'Vibration',
    'I18nManager',
    'Settings',
  ],
  message: 'Call "@/platform/…": it knows which phone is played, also in the browser.',
};

type Pattern = { regex: string; message: string };
const doors = (files: string[], patterns: Pattern[], paths: object[] = [phoneParts]) => ({
  files,
  rules: { 'no-restricted-imports': ['error', { patterns, paths }] as ['error', object] },
});

export default defineConfig({
  plugins: ['typescript', 'react', 'import', 'unicorn', 'oxc', 'jest'],
  ignorePatterns: ['node_modules', 'android', 'ios', 'dist', 'e2e/out'],
  categories: { correctness: 'error' },
  options: { typeAware: true },
  rules: {
    'react/rules-of-hooks': 'error',
    'react/exhaustive-deps': 'error',
    'typescript/no-floating-promises': 'error',
    'typescript/no-misused-promises': 'error',
    'typescript/consistent-type-imports': 'error',
    'import/no-cycle': 'error',
  },
  overrides: [
    ...basics.map((room, at) => {
      const above = [...basics.slice(at + 1), ...features];
      return doors(
        [`src/${room}/**`],
        [
          {
            regex: `^@/${any(above)}(/|$)`,
            message: `src/${room} is a basic room: it may import only ${
              basics
                .slice(0, at)
                .map((r) => `@/${r}`)
                .join(', ') || 'libraries'
            }.`,
          },
          joinedOnlyByApp,
          wayOut,
          ...(room === 'platform' ? [] : [phone]),
        ],
        room === 'platform' ? [] : [phoneParts],
      );
    }),
    ...features.map((room) => doors([`src/${room}/**`], [featureDoor, joinedOnlyByApp, wayOut, phone])),
    // Tests open the whole app: "@/app/openApp.played".
    doors(
      features.map((room) => `src/${room}/**/*.test.{ts,tsx}`),
      [featureDoor, wayOut, phone],
    ),
    doors(
      ['src/custom/**'],
      [
        {
          regex: `^@/${any([...basics.filter((r) => r !== 'hooks'), ...features, 'app'])}(/|$)`,
          message: 'Customer code touches the app through "@/hooks" only.',
        },
        wayOut,
      ],
    ),
  ],
});
