/*
 * Runs whole starts of the app against a played site and phone and checks what reaches the store.
 * A launch puts a new store in place while saved data stays; a start then asks the site. Tests
 * change the site's data, hold or fail its replies, or cut the network between the two, and
 * compare the state, the list of action types and the requests sent. The groups cover kept copies,
 * expired sessions, overlapping starts, broken or refused parts, legal pages, text direction and
 * signals in replies.
 */
import { waitFor } from '@testing-library/react-native';
import { t } from '@/i18n';
import { menuSettingsRequested } from '@/navigation/menuSettings';
import { isRtl } from '@/platform/layoutDirection';
import { playPhone, pressAlert, shownAlert } from '@/platform/testing';
import { ActionTypes } from '@/store/actionTypes';
import { Features, isFeatureEnabled, settingsRequested } from '@/store/config';
import { changeNetworkStatus } from '@/store/slices/network';
import { setUpApp } from '../testing';
import { startRequested } from './appInitialisation';

const app = setUpApp();
const batch = 'POST tessarine-app/v1/batch';
const state = () => app.store.getState();
const menuChanges = [ActionTypes.MENU_SCREEN_LOADING_SUCCESS, ActionTypes.SETTINGS_LOADING_SUCCESS] as string[];

test('a start asks the site once and opens the app as the site wants it', async () => {
  const { settings, menu } = app.site.db;
  settings.branding.styles.colors.primaryColor = '#123456';
  // Sent without a scale, so that the 100 below must come from withScale.
  settings.branding.styles.typography = { bodyText: { family: 'Default' } };
  settings.features[Features.GAMIPRESS] = { is_enabled_ios: true, is_enabled_android: true };
  await app.launch();
  await app.start();
  expect(app.site.sent(batch)).toHaveLength(1);
  expect(state().config.styles).toMatchObject({
    colors: { primaryColor: '#123456' },
    typography: { bodyText: { family: 'Default', scale: 100 } },
  });
  expect(state().menuSettings.menu.tabbar).toHaveLength(menu.tabbar.length);
  expect(isFeatureEnabled(state())(Features.GAMIPRESS)).toBe(true);
});

test('what the site said before is neither stored nor applied again', async () => {
  await app.launch();
  await app.start();
  await app.launch();
  await app.start();
  // One batch for each launch. The site is asked again, but an equal answer sets off no loading of
  // menu or settings, so a type matching either name fails the test.
  expect(app.site.sent(batch)).toHaveLength(2);
  expect(app.types).not.toEqual(expect.arrayContaining([expect.stringMatching(menuChanges.join('|'))]));
  expect(app.types).toContain(ActionTypes.APP_INITIALISATION_FINISHED);
});

test('without network the app opens with what it kept, or says that it has nothing', async () => {
  playPhone.setOffline();
  await app.launch();
  await app.start();
  expect(state().appInitialisation.error).toMatchObject({
    errorType: 'noData',
    error: 'You have no offline content. Connect to the internet.',
  });

  // The start with network fills the copy that the next launch opens with; the two offline starts
  // send no batch, which leaves the count at one.
  playPhone.setOnline();
  await app.start();
  playPhone.setOffline();
  await app.launch();
  await app.start();
  expect(state().appInitialisation.isLoaded).toBe(true);
  expect(state().menuSettings.menu.tabbar).not.toHaveLength(0);
  expect(app.site.sent(batch)).toHaveLength(1);
});

test.each([
  ['lacks a list', { more: undefined }],
  ['has another list', { sidebar: [] }],
])('without network the app opens also with a menu that %s', async (_what, change) => {
  // Changed before the first launch, so that the copy itself comes from the odd menu.
  Object.assign(app.site.db.menu, change);
  await app.launch();
  await app.start();
  await app.launch();
  await app.start();
  expect(app.types).not.toContain('MENU_SCREEN_LOADING_SUCCESS');
  playPhone.setOffline();
  await app.launch();
  await app.start();
  expect(state().appInitialisation.isLoaded).toBe(true);
  // A missing `more` has become a list, and the unknown `sidebar` is gone.
  expect(state().menuSettings.menu).toEqual({ tabbar: app.site.db.menu.tabbar, more: expect.any(Array) });
});

test('a failed batch is really sent again, and no third time', async () => {
  await app.launch();
  // One failure: the second try succeeds, so two batches are sent. The failure further down has no
  // count and hits both tries of the next start, which makes four.
  app.site.fail(batch, 'dropped connection', 1);
  await app.start();
  expect(state().appInitialisation.isLoaded).toBe(true);
  expect(app.site.sent(batch)).toHaveLength(2);

  app.site.fail(batch, { status: 500, message: 'The site is tired.' });
  app.store.dispatch(startRequested());
  await waitFor(() => expect(state().appInitialisation.error).toBe('The site is tired.'));
  expect(app.site.sent(batch)).toHaveLength(4);
});

describe('with what the last start kept', () => {
  /** Waits by rxjs end at once. */
  const losePatience = () => {
    // The real function is taken before the spy replaces it; otherwise the mock would call itself.
    // The timers of rxjs run on setInterval, so PATIENCE shrinks from 5000 ms to 0.
    const { setInterval } = globalThis;
    jest.spyOn(globalThis, 'setInterval').mockImplementation((tick) => setInterval(tick, 0));
  };
  const loadings = () => app.types.filter((type) => type === ActionTypes.APP_INITIALISATION_FINISHED).length;
  // Leaves a copy of the full menu and a launched app that has not started, while the site now has
  // one tab fewer. A new menu can thus be told from the copy.
  beforeEach(async () => {
    await app.launch();
    await app.start();
    await app.launch();
    app.site.db.menu.tabbar.pop();
  });
  afterEach(() => jest.restoreAllMocks());

  test('the app opens when the site takes long, and gets its answer later', async () => {
    const held = app.site.hold(batch, 1);
    const { menu } = state().menuSettings;
    losePatience();
    await app.start();
    jest.restoreAllMocks();
    expect(state().appInitialisation.isLoaded).toBe(true);
    expect(state().menuSettings.menu).toBe(menu);
    await held.release();
    // Finished once with the copy and once with the late answer.
    await waitFor(() => expect(loadings()).toBe(2));
    expect(state().menuSettings.menu.tabbar).toHaveLength(menu.tabbar.length - 1);
  });

  test('an answer that comes after a switch to another site changes nothing there', async () => {
    const held = app.site.hold(batch, 1);
    losePatience();
    await app.start();
    jest.restoreAllMocks();
    // Takes the place of the store whose batch is still held. Its start fetches the shortened
    // menu, so the start after the release finds nothing new, and a menu loaded then could come
    // from the held answer alone.
    await app.launch();
    await app.start();
    const before = app.types.length;
    await held.release();
    await app.start();
    expect(app.types.slice(before)).not.toContain(ActionTypes.MENU_SCREEN_LOADING_SUCCESS);
  });

  test('the app opens when two tries got no answer', async () => {
    // Without a count both tries fail. The stream then completes empty, and the copy opens at
    // once; patience need not be shortened here.
    app.site.fail(batch, 'dropped connection');
    await app.start();
    expect(state().appInitialisation).toEqual({ isLoaded: true, isLoading: false });
  });
});

/**
 * The user to whom the access token in a request belongs, or undefined for a guest.
 */
const whoAsks = ({ headers }: { headers: Record<string, string> }) =>
  app.site.sessions.read(headers['accesstoken'], 'access')?.user;

test('a member whose access token has expired is asked for as the member, not as a guest', async () => {
  await app.launch();
  await app.start();
  // Tokens given at this login have run out already; the life of 3600 set later makes the renewed
  // one valid.
  app.site.sessions.life.access = -1;
  await app.logIn();
  await app.launch();
  app.site.sessions.life.access = 3600;
  // Forgets the earlier requests, among them the batch that went out before the login and named
  // nobody.
  app.site.requests.length = 0;
  await app.start();
  expect(app.site.sent(batch).map(whoAsks)).not.toContain(undefined);
});

describe('while the site does not renew an expired session', () => {
  const renewal = 'POST tessarine-app/auth/v2/jwt/access-token';
  const troubles: [what: string, trouble: () => void][] = [
    [
      'refuses',
      () => {
        app.site.fail(renewal, { status: 502, message: 'Bad gateway' }, 1);
        // The first renewal counts 1, is not held and gets the 502. From the second on, as with 2
        // > 1, it is held without an answer.
        let asked = 0;
        // The next one would bring the new menu.
        app.site.hold(({ path }) => path.endsWith('/jwt/access-token') && ++asked > 1);
      },
    ],
    [
      'never answers',
      () => {
        // A renewal without an answer would keep onceRenewed waiting for its full 5000 ms, hence
        // the shortened timers.
        app.site.hold(renewal, 1);
        // Whatever waits for a time by rxjs waits no longer.
        const { setInterval } = globalThis;
        jest.spyOn(globalThis, 'setInterval').mockImplementation((tick) => setInterval(tick, 0));
      },
    ],
  ];
  test.each(troubles)('the app opens with what the member last got, when it %s', async (_what, trouble) => {
    await app.launch();
    await app.start();
    app.site.sessions.life.access = -1;
    await app.logIn();
    await app.launch();
    app.site.sessions.life.access = 3600;
    app.site.db.menu.tabbar.pop();
    const { menu } = state().menuSettings;
    app.site.requests.length = 0;
    trouble();
    await app.start();
    jest.restoreAllMocks();
    expect(state().appInitialisation.isLoaded).toBe(true);
    expect(state().menuSettings.menu).toBe(menu);
    expect(app.site.sent(batch).map(whoAsks)).not.toContain(undefined);
  });
});

test('a newer start takes the place of a running one, of which nothing late shows', async () => {
  await app.launch();
  const held = app.site.hold(batch, 1);
  app.store.dispatch(startRequested());
  // The first start must have reached the site before the second begins, or there would be no late
  // answer to ignore.
  await held.arrived;
  app.site.db.settings.language = 'de_DE';
  await app.start();
  await held.release();
  // The released answer belongs to a start that switchMap has left, so one finish is counted and
  // the German texts of the second stay.
  expect(app.types.filter((type) => type === ActionTypes.APP_INITIALISATION_FINISHED)).toHaveLength(1);
  expect(t('common:cancel')).toBe('Abbrechen');
});

test('no start waits for what was bought', async () => {
  await app.launch();
  await app.logIn();
  const held = app.site.hold('GET tessarine-app/iap/v1/order');
  await app.start();
  expect(state().appInitialisation.isLoaded).toBe(true);
  // Proves that the order was asked for at all; without this the test would also pass if no
  // request went out.
  await held.arrived;
  await held.release();
});

describe('a part that the site refuses', () => {
  const settings = 'GET tessarine-app/core/v1/settings/:app';
  const refusal = { status: 403, code: 'forbidden', message: 'Not for you.' };

  test('stops a first start with the words of the site', async () => {
    await app.launch();
    app.site.fail(settings, refusal);
    await app.start();
    expect(state().appInitialisation.error).toBe('Not for you.');
    expect(state().settings.settings).toEqual({});
  });

  test('leaves what is held', async () => {
    await app.launch();
    await app.start();
    const held = state().settings.settings;
    app.site.fail(settings, refusal);
    app.site.fail('GET tessarine-app/core/v1/menu/:app', refusal);
    await app.start();
    expect(state().settings.settings).toBe(held);
    expect(state().menuSettings.menu.tabbar).not.toHaveLength(0);
  });
});

describe('a broken batch', () => {
  const SETTINGS = 'GET tessarine-app/core/v1/settings/:app';
  const MENU = 'GET tessarine-app/core/v1/menu/:app';
  const failed = { status: 500, body: null };

  // Each row wraps one argument, the list of parts: two failures, an empty body with status 200, a
  // null part, no parts. The batch itself is answered.
  test.each([[[failed, failed]], [[{ status: 200, body: {} }]], [[null]], [[]]])(
    'fails a first start that gets the parts %j',
    async (responses) => {
      await app.launch();
      app.site.fail(batch, { body: { responses } });
      await app.start();
      expect(state().appInitialisation).toMatchObject({ isLoaded: false, error: expect.stringMatching(/\w/) });
    },
  );

  test.each([[{}], [null], [[null]], [{ code: 'oops', message: 'Oops.' }]])(
    'leaves the saved settings and menu when they come as %j',
    async (body) => {
      await app.launch();
      await app.start();
      const { settings, menuSettings } = state();
      app.site.fail(SETTINGS, { body });
      app.site.fail(MENU, { body });
      await app.start();
      expect(state().appInitialisation.isLoaded).toBe(true);

      // Outside a batch too.
      app.store.dispatch(settingsRequested());
      app.store.dispatch(menuSettingsRequested());
      await waitFor(() =>
        expect([state().settings.loading, state().menuSettings.menuLoading]).toEqual(['idle', false]),
      );
      expect(state().settings.settings).toBe(settings.settings);
      expect(state().menuSettings.menu).toBe(menuSettings.menu);
    },
  );

  test('gives the menu without its empty entries', async () => {
    const entry = { object: 'forums' };
    app.site.fail(MENU, { body: { tabbar: [null, entry], more: [{ section: [entry, null] }] } });
    await app.launch();
    await app.start();
    expect(state().menuSettings.menu).toEqual({ tabbar: [entry], more: [{ section: [entry] }] });
  });

  test('does not replace the member by a record without an id', async () => {
    await app.launch();
    await app.start();
    await app.logIn();
    // An empty record counts as a failed load, so the member from the login stays.
    app.site.fail('GET wp/v2/users/:id', { body: {} });
    await app.start();
    await waitFor(() => expect(app.types).toContain(ActionTypes.GET_USER_FAILURE));
    expect(state().user.userObject?.id).toBeDefined();
  });
});

test('terms and privacy pages are told apart by their ids, in whatever order they come', async () => {
  await app.launch();
  await app.start();
  const platform = app.site.db.settings._embedded.tq_settings[0]?.platform ?? {};
  // The pages are asked for once the settings have come, so they may arrive after the start is
  // over.
  await waitFor(() => expect(state().settings.privacyPolicy).toBeTruthy());
  expect(state().settings.termsOfService).toMatchObject({ id: Number(platform.bp_page_terms) });
  expect(state().settings.privacyPolicy).toMatchObject({ id: Number(platform.bp_page_privacy) });
});

test('a right-to-left language turns the layout once the person restarts the app', async () => {
  app.site.db.settings.language = 'ar_SA';
  await app.launch();
  await app.start();
  expect(shownAlert()).toMatchObject({ title: 'Restart App' });
  pressAlert('Restart');
  expect(playPhone.takeRestarts()).toBe(1);

  // Plays the effect of a restart: the layout now follows the direction asked for.
  playPhone.turnLayout();
  await app.launch();
  await app.start();
  expect(shownAlert()).toBeUndefined();

  // Of two changes without a restart in between, the last one holds, and nobody has to restart for it.
  for (const [language, asks] of [
    ['en_US', true],
    ['ar_SA', false],
  ] as const) {
    // For en_US the layout still runs right to left, so a restart is asked for. For ar_SA the
    // request is turned back, and the layout, which has not turned meanwhile, already fits.
    app.site.db.settings.language = language;
    await app.start();
    expect(Boolean(shownAlert())).toBe(asks);
    if (asks) pressAlert('Restart');
  }
  playPhone.turnLayout();
  expect(isRtl()).toBe(true);

  // As after an update from an old version of the app.
  playPhone.turnLayout(false);
  // The stored direction and he_IL agree, but the phone's layout does not, which alone must bring
  // the alert.
  app.site.db.settings.language = 'he_IL';
  await app.start();
  expect(shownAlert()).toMatchObject({ title: 'Restart App' });
});

test('a language that came while the app was open turns the layout at the next start', async () => {
  await app.launch();
  await app.start();
  app.site.db.settings.language = 'ar_SA';
  // Loads the settings without a start, so the layout check does not run. At the next start the
  // held language is ar_SA already, and the check has to run all the same.
  app.store.dispatch(settingsRequested());
  await waitFor(() => expect(state().settings.settings.language).toBe('ar_SA'));
  expect(shownAlert()).toBeUndefined();
  await app.start();
  expect(shownAlert()).toMatchObject({ title: 'Restart App' });
});

describe('signals in replies', () => {
  test('switch maintenance on and off, and a badge to what the site counts', async () => {
    await app.launch();
    await app.start();
    app.site.maintenance = true;
    await app.start();
    expect(state().maintenanceMode.isMaintenanceModeOn).toBe(true);
    app.site.maintenance = false;
    await app.logIn();
    // Not a number: the badge must not become NaN. The later '7' has to arrive as the number 7.
    app.site.signals['tqp-unread-messages'] = 'many';
    await app.start();
    expect(state().maintenanceMode.isMaintenanceModeOn).toBe(false);
    expect(state().messages.badgeNumbers).not.toMatchObject({ 1: { value: NaN } });
    app.site.signals['tqp-unread-messages'] = '7';
    await app.start();
    expect(state().messages.badgeNumbers).toMatchObject({ 1: { value: 7 } });
  });

  test('no longer pass between the site and a store that was dropped', async () => {
    await app.launch();
    await app.logIn();
    // Lets the loads that follow a login finish, so that none of them is mistaken for a request of
    // the next app.
    for (const answer of ['PERMISSIONS_REQUEST_SUCCESS', 'PUSHER_SETTINGS_SUCCESS', 'USER_PRESENCE_UPDATE'])
      await waitFor(() => expect(app.types).toContain(answer));
    const { store: dropped } = app;
    await app.launch({ mutltiSiteState: { resetSubsite: true } });
    // A change in the old store must set off nothing that reaches the site with the member's
    // token.
    dropped.dispatch(changeNetworkStatus(false));
    app.site.requests.length = 0;
    await app.start();
    expect(app.site.requests.filter(({ headers }) => headers['accesstoken'])).toEqual([]);
  });

  test('bring the settings anew when a route is gone', async () => {
    await app.launch();
    await app.start();
    app.site.fail('GET tessarine/v1/forums', { status: 404, code: 'rest_no_route', message: 'No route' });
    const { getApi } = await import('@/api');
    // The call itself fails with the 404, which is expected; what counts is the second batch that
    // the missing route sets off.
    await getApi(state().config)
      .fetchForums({})
      .promise.catch(() => undefined);
    await waitFor(() => expect(app.site.sent(batch)).toHaveLength(2));
  });
});

test('an unsteady network is told to all screens', async () => {
  await app.launch();
  app.store.dispatch(changeNetworkStatus(false, 'none'));
  expect(state().network).toEqual({ online: false, connectionType: 'none' });
});
