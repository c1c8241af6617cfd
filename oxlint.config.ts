/*
 * Builds the lint settings, above all the rules on which folder of `src/` may import from which.
 * Small pattern objects each describe one forbidden kind of import and the advice shown for it;
 * `restrict` binds a set of them to file globs. The shared folders form a ladder, features stay
 * out of each other's inner files, and customer code gets its own narrow door. Where globs
 * overlap, the later entry replaces the earlier one's patterns and doesn't add to them, so the
 * order of `overrides` matters and each entry must list all it needs.
 */
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { defineConfig } from 'oxlint';

// The shared folders of src/, from the bottom up: each imports only from those named before it.
const basics = ['lib', 'platform', 'i18n', 'hooks', 'api', 'store', 'ui', 'navigation'];
/**
 * Features are read from the disk: a new folder in `src/` falls under the feature rules without a
 * change here, unless it is named in one of these lists.
 */
const features = readdirSync(join(import.meta.dirname, 'src'), { withFileTypes: true })
  .filter((entry) => entry.isDirectory() && ![...basics, 'kit', 'custom', 'app'].includes(entry.name))
  .map(({ name }) => name);

/**
 * Makes a regex group: `['api', 'ui']` becomes `(api|ui)`. The names go in unescaped.
 */
const any = (folders: string[]) => `(${folders.join('|')})`;

// Features import each other's files by name. These are the files that stay closed.
const betweenFeatures = (own: string) => {
  // A feature may use its own screens, reducers and effects, so it is left out here. A name that
  // is no feature, such as `kit`, removes nothing, and then every feature counts as another.
  const other = `^@/${any(features.filter((feature) => feature !== own))}`;
  return [
    {
      regex: `^@/${any(features)}(/index|/routes)?$`,
      message: `A feature's index.ts and routes.ts are for src/app alone. Import the file that holds what you need, as in "@/members/actions".`,
    },
    {
      regex: `${other}/(.+/)?screens/`,
      message: `Another feature's screens are closed. Open a screen by its route's name.`,
    },
    {
      regex: `${other}/(.+/)?reducers$`,
      message: `Another feature's reducers are closed. Read its state through its selectors.`,
    },
    {
      regex: `${other}/(.+/)?effects$`,
      message: `Another feature's effects are closed. Dispatch one of its actions.`,
    },
  ];
};
/**
 * The second half of the regex goes by the capital letter of the last part: "@/ui/Button" is
 * caught, "@/ui/button" is not. Type imports pass, since they load nothing when the app runs.
 */
const noComponents = {
  regex: '(^|/)(components|screens)/|/[A-Z]\\w*$',
  allowTypeImports: true,
  message:
    'Every feature may import actions.ts and selectors.ts, so they import no component. Move this to the component.',
};
// Within src/events, "../events" is a file of its own.
const wayOutOf = (own?: string) => ({
  // src/kit is one file, so a path into a folder of that name stays within a customer's own code.
  regex: `^(\\.\\./)+(${any([...basics, ...features, 'custom', 'app'].filter((folder) => folder !== own))}(/|$)|kit(/index)?$)`,
  message: 'From one folder of src/ to another write "@/folder", as in "@/store/slice".',
});
/**
 * With no folder of its own to spare, this catches a relative path into any folder of the list:
 * "../ui/list" is refused, "./list" is not.
 */
const wayOut = wayOutOf();
const joinedOnlyByApp = {
  regex: '^@/(app|custom)(/|$)',
  message: 'src/app joins the features, and src/custom is called through src/hooks: nothing else imports them.',
};
const siteIsForTests = {
  regex: '^(\\.\\./)+site(/|$)',
  message: 'The embedded site is no part of the app. Reach it through "@/api"; only tests import it.',
};
const kitIsForCustomers = {
  regex: '^@/kit(/|$)',
  message: `"@/kit" is for a customer's code. Import the file that the kit takes it from.`,
};
/**
 * `expo($|-)` takes `expo` itself and names such as `expo-file-system`, but not a package that
 * merely begins with those letters. `react-native` is absent, because only some of its exports are
 * closed, by `phoneParts`.
 */
const phone = {
  regex:
    '^(expo($|-)|@expo/[^v]|@react-native-(async-storage|community|firebase|google-signin)/|@sentry/|@intercom/|react-native-(mmkv|nitro-modules|fbsdk-next|webview|zip-archive|pager-view))',
  message: 'Features reach the phone through "@/platform/…", which also serves the browser.',
};
/**
 * Only the listed names are refused; `View` or `Text` may still come from `react-native`.
 */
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
  message: 'Call "@/platform/…": it knows which phone it is, also in the browser.',
};

type Pattern = { regex: string; message: string };
/**
 * `phoneParts` applies unless the caller passes its own `paths`, so an empty list is what lifts
 * that ban.
 */
const restrict = (files: string[], patterns: Pattern[], paths: object[] = [phoneParts]) => ({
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
    ...basics.map((folder, at) => {
      // For `i18n`, third in the list, this gives "@/lib" and "@/platform". For `lib` it is empty,
      // and the message then says "libraries".
      const below = basics.slice(0, at).map((name) => `@/${name}`);
      // Forbids the folders further up and all features; a folder's own alias isn't in the
      // pattern.
      const upwards = {
        regex: `^@/${any([...basics.slice(at + 1), ...features])}(/|$)`,
        message: `src/${folder} is shared by all features: it may import only ${below.join(', ') || 'libraries'}.`,
      };
      const patterns = [upwards, joinedOnlyByApp, kitIsForCustomers, siteIsForTests, wayOut];
      // `platform` is where the phone's libraries are wrapped, so it alone among the shared
      // folders goes without both phone rules.
      return folder === 'platform'
        ? restrict([`src/${folder}/**`], patterns, [])
        : restrict([`src/${folder}/**`], [...patterns, phone]);
    }),
    ...features.flatMap((feature) => {
      const patterns = [
        ...betweenFeatures(feature),
        joinedOnlyByApp,
        kitIsForCustomers,
        siteIsForTests,
        wayOutOf(feature),
        phone,
      ];
      // The entry for actions and selectors comes second and repeats all the patterns, because it
      // takes the place of the broader one for those files.
      return [
        restrict([`src/${feature}/**`], patterns),
        restrict([`src/${feature}/**/{actions,selectors}.ts`], [...patterns, noComponents]),
      ];
    }),
    restrict(['src/app/**'], [kitIsForCustomers], []),
    restrict(['src/kit/**'], [...betweenFeatures('kit'), joinedOnlyByApp, wayOut]),
    restrict(
      ['src/custom/**'],
      [
        {
          regex: `^@/${any([...basics.filter((folder) => folder !== 'hooks'), ...features, 'app'])}(/|$)`,
          message: 'Customer code reaches the app through "@/hooks" and "@/kit" only. Add what it needs to the kit.',
        },
        wayOut,
      ],
    ),
    // Tests set up the whole app, through "@/app/testing".
    restrict(
      [...basics.filter((folder) => folder !== 'platform'), ...features, 'custom'].map(
        (folder) => `src/${folder}/**/{*.test,*.bench,testing}.{ts,tsx}`,
      ),
      [wayOut, phone],
    ),
  ],
});
