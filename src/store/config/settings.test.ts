/*
 * Checks settings, feature statuses and the selectors together, on states that the real reducers
 * have produced. A helper feeds a site's answer, some config and some feature flags through their
 * actions, and the selectors then read the result as they would read the store. Names that depend
 * on the platform are built from the current one, so the expectations hold on either phone. The
 * last cases compare two answers of a site to decide whether the features must start anew.
 */
import type { AppSettings, PlatformRecord } from '@/api/records';
import { getExternalCodeSetup, resetExternalCodeSetup } from '@/hooks';
import { os } from '@/platform/os';
import { makeAction } from '../action';
import { ActionTypes } from '../actionTypes';
import { changeUrl, config, configChanged } from './config';
import {
  featureStatuses,
  featureStatusesChanged,
  Features,
  isFeatureEnabled,
  shouldFeatureBeEnabled,
} from './features';
import { PlatformComponents } from './platformKeys';
import * as select from './selectors';
import {
  hasValidData,
  persistorTransform,
  settings,
  settingsLoadedFromCache,
  settingsLoading,
  settingsLoadingFailure,
  settingsLoadingSuccess,
} from './settings';
import { shouldSettingsResetState } from './settingsChange';

/**
 * An action whose type is empty, used to get a reducer's starting state.
 */
const none = { type: '' };
const otherPhone = os === 'ios' ? 'android' : 'ios';
const on = { [`is_enabled_${os}`]: true };
/**
 * Off on this phone but on for the other one, which shows that the lookup reads the current
 * platform's key and not just any switch that is on.
 */
const offHere = { [`is_enabled_${os}`]: false, [`is_enabled_${otherPhone}`]: true };

/**
 * The default server_url gives the site checks a host to compare with. It stands before the
 * spread, so a test can replace it through appConfig.
 */
const stateWith = (site: AppSettings, appConfig: object = {}, features: [string, boolean][] = []) => ({
  settings: settings(undefined, settingsLoadingSuccess(site)),
  config: config(undefined, configChanged({ server_url: 'https://club.example/community', ...appConfig })),
  featureStatuses: featureStatuses(undefined, featureStatusesChanged(features)),
});
/**
 * Places the options where a site's answer embeds them, so getPlatformSettings finds them in the
 * loaded settings without falling back to the config.
 */
const withOptions = (platform: object) => stateWith({ _embedded: { tq_settings: [{ platform }] } });

test('settings load, fail, come back after a restart and go with the site', () => {
  const site = { language: 'de_DE' };
  const loaded = [settingsLoading(), settingsLoadingSuccess(site)].reduce(settings, undefined);
  expect(loaded).toMatchObject({ settings: site, loading: 'idle', restoredState: false });
  // A failed load adds its error code but keeps the settings loaded earlier, so a lost connection
  // doesn't empty the app.
  expect(settings(loaded, settingsLoadingFailure())).toMatchObject({ settings: site, errorCode: 'default' });
  // An empty record from the cache must not overwrite loaded settings; the same state object comes
  // back.
  expect(settings(loaded, settingsLoadedFromCache({}))).toBe(loaded);

  // The trip through JSON imitates storage: whatever beforeWrite returns must survive as text.
  // Afterwards restoredState tells settings read back from the phone from freshly loaded ones,
  // where it is false.
  const restored = persistorTransform.afterRead(JSON.parse(JSON.stringify(persistorTransform.beforeWrite(loaded!))));
  expect(restored).toMatchObject({ settings: site, restoredState: true });
  expect(hasValidData(restored)).toBe(true);
  // Moving to another site drops the settings, so the old site's answers can't be taken for the
  // new one's.
  expect(hasValidData(settings(restored, changeUrl('https://a.example')))).toBe(false);
  expect(hasValidData({ settings: null as never })).toBe(false);
});

test('features are those that start-up found', () => {
  const first = featureStatuses(undefined, featureStatusesChanged([['intercom', true]]));
  const second = featureStatuses(first, featureStatusesChanged([['gamipress', true]]));
  expect(second.features).toEqual({ intercom: true, gamipress: true });
  // Repeating a known status gives back the same object, not an equal copy.
  expect(featureStatuses(second, featureStatusesChanged([['gamipress', true]]))).toBe(second);
  const off = makeAction(ActionTypes.FEATURE_STATUS_CHANGED, { featureName: 'intercom', isEnabled: false });
  const isEnabled = isFeatureEnabled({ featureStatuses: featureStatuses(second, off) });
  // The three names cover the three cases: switched off again, left alone by that action, and
  // never recorded.
  expect(['intercom', 'gamipress', 'learndash'].map(isEnabled)).toEqual([false, true, false]);
});

test('a feature is looked up by its whole name, for this phone', () => {
  const enabled = (features: object) =>
    shouldFeatureBeEnabled(Features.OFFLINE_SUPPORT, stateWith({ features: features as AppSettings['features'] }));
  expect(enabled({ 'learndash.offline': on })).toBe(true);
  expect(enabled({ 'learndash.offline': offHere })).toBe(false);
  // A nested record doesn't count: the name is looked up as a single key with the dot in it.
  expect(enabled({ learndash: { offline: on } })).toBe(false);
});

test('the options of the platform', () => {
  const state = withOptions({ 'bp-active-components': ['groups', 'messages'], bp_enable_activity_like: false });
  expect(select.isPlatformComponentEnabled(state)(PlatformComponents.GROUPS)).toBe(true);
  expect(select.isPlatformComponentEnabled(state)(PlatformComponents.FORUMS)).toBe(false);
  // The list lacks the activity component, and the like option is false. The option's presence is
  // what counts, so the answer is still true.
  expect(select.isActivityComponentEnabled(state)).toBe(true);
  // The copy is a new outer object with the same settings and config inside. The memoized selector
  // compares the options it reads, not the state, and so returns the same array.
  expect(select.getActivePlatformComponents(state)).toBe(select.getActivePlatformComponents({ ...state }));

  const gaps = withOptions({ 'bp-active-components': { 0: 'groups', 3: 'activity' } });
  expect(select.getActivePlatformComponents(gaps)).toEqual(['groups', 'activity']);

  // A site that sent no options at all gives empty results instead of an error.
  const silent = stateWith({});
  expect(select.getPlatformSettings(silent)).toEqual({});
  expect(select.getActivePlatformComponents(silent)).toEqual([]);
  expect(select.isActivityComponentEnabled(silent)).toBe(false);
});

test.each([
  ['6', '10', true],
  ['10', 9, false],
  ['10', undefined, false],
  [undefined, '10', false],
])('build %p where the site asks for %p must update: %p', (build, minimum, must) => {
  // The minimum goes under the current platform's key, the only one the selector reads. The rows
  // mix strings, a number and undefined: 6 against 10 must update, 10 against 9 need not, and an
  // unknown on either side never forces it.
  const state = stateWith({ min_supported_version: { [os]: minimum } }, { app_version_number: build });
  expect(select.shouldEnforceVersionControl(state)).toBe(must);
});

test.each([
  ['the same host on another path', [{ url: 'https://club.example/other', type: 'secondary' }], true],
  ['after another host', [{ url: 'https://b.example' }, { url: 'http://club.example', type: 'secondary' }], true],
  [
    'the first of the host decides',
    [{ url: 'https://club.example' }, { url: 'https://club.example', type: 'secondary' }],
    false,
  ],
  [
    'only another host',
    [
      { url: 'https://b.example', type: 'secondary' },
      { url: 'no address', type: 'secondary' },
    ],
    false,
  ],
])('a secondary site: %s', (_case, connected_sites, is) => {
  expect(select.isSecondarySite(stateWith({ connected_sites }))).toBe(is);
});

test('access, purchases and the tab bar', () => {
  const locked = (iap: AppSettings['iap']) => select.shouldLockApp(stateWith({ iap }));
  expect(locked({ lock_app: true, has_access: false })).toBe(true);
  // A has_access that is missing is not the same as false, so the app stays open.
  expect(locked({ lock_app: true })).toBe(false);

  const app_menu = { [os]: { show_tabbar_on_all_screens: true } };
  expect(select.canAccessApp(stateWith({ app_menu }))).toBe(false);
  // Access is false here for want of access_controls, yet the tab bar shows, because the access
  // check applies only when that record exists. The empty record in the next case is enough to
  // hide it.
  expect(select.showTabBarOnAllScreens(stateWith({ app_menu }))).toBe(true);
  expect(select.showTabBarOnAllScreens(stateWith({ app_menu, access_controls: {} }))).toBe(false);
});

test("custom code decides on verification codes before the site's settings do", () => {
  const state = stateWith({
    app_auth: { signup_form: 'tessarine_registration', enable_inapp_account_verification: true },
  });
  expect(select.isCodeVerificationEnabled(state)).toBe(true);
  // The site's settings still say yes; the false from custom code must win and not be passed over
  // as if it were unset.
  getExternalCodeSetup().configApi.setCodeVerificationEnabled(false);
  expect(select.isCodeVerificationEnabled(state)).toBe(false);
  // The setup is shared by the whole module, so the override is taken back before other tests run.
  resetExternalCodeSetup();
});

test('badges show where the site places them', () => {
  const badges: AppSettings['badges'] = { points_placement: ['activity', 'top'], ranks_placement: ['listing'] };
  // The placements are set but the feature was never recorded as enabled, so each place gets an
  // empty record and not flags of false.
  expect(select.getGamipressBadgesSettings(stateWith({ badges }))).toEqual({
    activity: {},
    membersList: {},
    profile: {},
  });
  expect(select.getGamipressBadgesSettings(stateWith({ badges }, {}, [[Features.GAMIPRESS, true]]))).toEqual({
    activity: { showPoints: true, showRanks: false, showAchievements: false },
    membersList: { showPoints: false, showRanks: true, showAchievements: false },
    profile: { showPoints: true, showRanks: false, showAchievements: false },
  });
});

const platform = (record: PlatformRecord) => ({ _embedded: { tq_settings: [record] } });
const courses = (isOn: boolean) => ({ features: { learndash: { [`is_enabled_${os}`]: isOn } } });
const access = (can_access: boolean) => ({ access_controls: { app: { can_access } } });

// Each row gives the settings before, the settings after and whether features must start anew.
// Only a change between two known values counts: going from an empty record to courses that are on
// is a first answer, not a switch. A change of language alone doesn't count either.
test.each([
  ['the platform goes off', platform({ platform: {} }), platform({ code: 'off' }), true],
  ['the platform was unknown', {}, platform({ code: 'off' }), false],
  ['courses go on', courses(false), courses(true), true],
  ['courses were unknown', {}, courses(true), false],
  ['access is taken', access(true), access(false), true],
  ['texts change', { language: 'en_US' }, { language: 'de_DE' }, false],
])('features start anew: %s', (_case, before, after, does) => {
  expect(shouldSettingsResetState(before, after)).toBe(does);
  expect(settings(undefined, none).settings).toEqual({});
});
