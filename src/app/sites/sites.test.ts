/*
 * Runs the real store against two test servers, a network and a single other site, to check how
 * the app changes sites. Restarts are replaced by recorders that keep what the next store would be
 * built from; a test then passes that to launch itself. launch, logIn and the tests share the
 * current store and persistor, so the order of calls within a test matters. Storage is cleared
 * before each test, and both servers are stopped after it.
 */
import { waitFor } from '@testing-library/react-native';
import { getApi } from '@/api';
import { t } from '@/i18n';
import { getNavigationService } from '@/navigation/service';
import { playPhone } from '@/platform/testing';
import { purchaseClient } from '@/platform/purchases';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { buildConfig } from '@/store/config';
import type { AppStore } from '@/store/createStore';
import type { Persistor } from '@/store/persistence';
import { changeMultiSiteSite, installRestarts, type SiteRestart } from '@/store/restart';
import { changeAppSite, currentSiteId, getSiteId } from '@/store/sites';
import { AppStorage } from '@/store/storage';
import { startSite, type Site } from '../../../site/server';
import { initStore, type Launch } from '../root/initStore';
import { startRequested } from '../startup/appInitialisation';

let site: Site;
let other: Site;
let store: AppStore;
let persistor: Persistor | undefined;

/** What the root component would build the next store from. */
let restart: Launch | undefined;
let restartRecord: SiteRestart | undefined;

const io = { getApi, t, buildConfig, inApp: purchaseClient, navigationService: getNavigationService() };

const launch = async (next: Launch = {}) => {
  // The store of the launch before must stop writing before the next one reads the same storage.
  persistor?.pause();
  // launch(restart) still works: the argument was read before this line empties the variable.
  restart = restartRecord = undefined;
  ({ store, persistor } = await initStore({ ...next, buildConfig, io, userAgent: 'Phone' }));
  store.dispatch(startRequested());
  await waitFor(() => expect(store.getState().appInitialisation).toEqual({ isLoading: false, isLoaded: true }));
};

const logIn = async () => {
  const { config } = store.getState();
  // A real answer of the test server, so the token is one that the server gave out.
  const response = await getApi(config).login(site.logins.member, config.app_id, config.app_version);
  store.dispatch(makeAction(ActionTypes.LOGIN_SUCCESS, { response, user: { id: response.data.user_id } }));
};

beforeEach(async () => {
  playPhone.reset();
  await AppStorage.clear();
  site = await startSite({ seed: 'multisite' });
  other = await startSite();
  // Each test has new servers, so the build's address must be set again.
  buildConfig.server_url = site.url;
  installRestarts({
    restartWithSite: (record) => {
      restartRecord = record;
      restart = { serverUrl: record.serverUrl, configCache: record.config as Launch['configCache'] };
    },
    changeMultiSiteSite: (change) => {
      restart = { mutltiSiteState: change };
    },
  });
});
afterEach(async () => {
  persistor?.pause();
  await site.stop();
  await other.stop();
});

/**
 * Holds undefined for a request without a token. Expecting exactly undefined therefore also proves
 * that the site was asked at all.
 */
const tokensSeenBy = ({ requests }: Site) => new Set(requests.map(({ headers }) => headers['accesstoken']));
const sitesRequests = () => site.sent('GET tessarine-app/v1/network/sites').length;

describe('another connected site', () => {
  test('is moved to as it looks, and never sees the session of the site before', async () => {
    await launch();
    await logIn();
    // Changed on the other server only, so finding this colour later shows whose settings were
    // used.
    other.db.settings.branding.styles.colors.primaryColor = '#123456';
    store.dispatch(changeAppSite({ serverUrl: other.url }));
    expect(store.getState().sites.newSiteConfig).toEqual({ loading: true });
    // Comes after the 500 ms wait before a restart and the writing of the new config.
    await waitFor(() => expect(restart).toBeDefined());
    expect(store.getState().sites.newSiteConfig).toMatchObject({ loading: false, config: { server_url: other.url } });
    expect(restartRecord).toMatchObject({ saveSelection: true, spinnerColor: '#2f7d4f' });

    await launch(restart);
    const { auth, config } = store.getState();
    expect(auth.isLoggedIn).toBe(false);
    expect(config).toMatchObject({ server_url: other.url, styles: { colors: { primaryColor: '#123456' } } });

    await launch({ serverUrl: other.url });
    expect(store.getState().auth.isLoggedIn).toBe(false);
    expect(tokensSeenBy(other)).toEqual(new Set([undefined]));
  });

  test('that says nothing leaves the app where it is', async () => {
    await launch();
    // The site in use is filtered out, so not even loading is set.
    store.dispatch(changeAppSite({ serverUrl: site.url }));
    expect(store.getState().sites.newSiteConfig).toEqual({});

    other.fail('GET tessarine-app/core/v1/settings/:app', { status: 500 });
    store.dispatch(changeAppSite({ serverUrl: other.url }));
    await waitFor(() => expect(store.getState().sites.newSiteConfig?.error).toBeDefined());
    expect(store.getState().sites.newSiteConfig?.loading).toBe(false);
    // The config is written only after the settings have arrived, so a failed request leaves no
    // key behind.
    expect(await AppStorage.getItem('NEW_SITE_CONFIG')).toBeUndefined();
    expect(restart).toBeUndefined();
  });
});

describe('a network', () => {
  test('lists its sub-sites once, and one of them goes on with the session', async () => {
    await launch();
    expect(sitesRequests()).toBe(0);
    await logIn();
    await waitFor(() => expect(store.getState().sites.sites).toHaveLength(3));
    // Any further action must not ask for the list again.
    store.dispatch(makeAction('ANY'));
    expect(sitesRequests()).toBe(1);
    expect([getSiteId(store.getState()), currentSiteId(store.getState())]).toEqual([1, '1']);

    const { auth: authState, sites: sitesState } = store.getState();
    // A sub-site other than the root site that is in use so far.
    const selectedSite = sitesState.sites![1]!;
    changeMultiSiteSite({ authState, sitesState, selectedSite });
    await launch(restart);
    expect(store.getState()).toMatchObject({
      auth: { isLoggedIn: true },
      config: { server_url: selectedSite.siteurl },
    });
    expect(currentSiteId(store.getState())).toBe(selectedSite.blog_id);
    // The sub-site is served by the same test server, so the last request there shows that the old
    // token goes on being used.
    expect(site.requests.at(-1)).toMatchObject({ headers: { accesstoken: authState.token } });

    // A saved choice of the root site doesn't take the sub-site's place.
    await launch({ serverUrl: site.url });
    expect(store.getState().config.server_url).toBe(selectedSite.siteurl);
    await waitFor(() => expect(store.getState().sites.restoredState).toBe(false));
  });

  test('that refuses its list is asked again, but not for ever', async () => {
    const mend = site.fail('GET tessarine-app/v1/network/sites', { status: 401, code: 'rest_not_logged_in' });
    await launch();
    await logIn();
    await waitFor(() => expect(store.getState().sites.sitesLoadingErrorCode).toBeTruthy());
    // Leaves time for repeated requests to pile up before they are counted.
    await new Promise((resolve) => setTimeout(resolve, 500));
    expect(sitesRequests()).toBeLessThan(5);

    // Takes the failure away; the next action, without a new login, then brings the list.
    mend();
    store.dispatch(makeAction('ANY'));
    await waitFor(() => expect(store.getState().sites.sites).toHaveLength(3));
  });
});
