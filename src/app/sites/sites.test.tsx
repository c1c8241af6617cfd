/*
 * Drives the app through setUpApp and checks moves to another connected site and between the
 * sub-sites of a network. beforeEach replaces the restart functions with recorders: what they
 * leave in next is handed to open, which launches and starts the app again. Two tests render
 * MultiSiteRootWrapper instead, with RootWrapper mocked, and look at the launch it is given.
 */
import { act, render, waitFor } from '@testing-library/react-native';
import { forgetSingletons } from '@/learn/offline/singleton';
import { makeAction } from '@/store/action';
import { legacyStorage } from '@/platform/storage';
import { changeMultiSiteSite, installRestarts, restartWithSite, type SiteRestart } from '@/store/lifecycle/restart';
import { changeAppSite, currentSiteId, getSiteId } from '@/store/slices/sites';
import { AppStorage } from '@/store/persistence/storage';
import { startSite, type Site } from '../../../site/server';
import type { Launch } from '../root/initStore';
import { MultiSiteRootWrapper } from '../root/MultiSiteRootWrapper';
import { setUpApp } from '../testing';

/**
 * The name must begin with mock: Jest moves jest.mock above the imports and lets its factory use
 * only outer variables named so. The arrow function reads mockRoot at render, when it has been
 * set.
 */
const mockRoot = jest.fn((_props: { launch: Launch }) => null);
jest.mock('../root/RootWrapper', () => ({ RootWrapper: (props: { launch: Launch }) => mockRoot(props) }));

const app = setUpApp('multisite');
/**
 * Reads app.store at each call, as a launch may have put another store there.
 */
const state = () => app.store.getState();
const sitesRequests = () => app.site.sent('GET tessarine-app/v1/network/sites').length;
const tokensSeenBy = ({ requests }: Site) => new Set(requests.map(({ headers }) => headers['accesstoken']));

let other: Site;
/** What the root component would build the next store from. */
let next: Launch | undefined;
let restart: SiteRestart | undefined;

beforeEach(async () => {
  forgetSingletons();
  other = await startSite();
  // Emptied here and not in open, so one test can use next for several launches.
  next = restart = undefined;
  installRestarts({
    restartWithSite: (record) => {
      restart = record;
      next = { serverUrl: record.serverUrl, configCache: record.config as Launch['configCache'] };
    },
    changeMultiSiteSite: (change) => {
      next = { mutltiSiteState: change };
    },
  });
});
afterEach(() => other.stop());

const open = async (launch?: Launch) => {
  await app.launch(launch);
  await app.start();
};

describe('another connected site', () => {
  test('is moved to as it looks, and never sees the session of the site before', async () => {
    await open();
    await app.logIn();
    other.db.settings.branding.styles.colors.primaryColor = '#123456';
    app.store.dispatch(changeAppSite({ serverUrl: other.url }));
    expect(state().sites.newSiteConfig).toEqual({ loading: true });
    await waitFor(() => expect(next).toBeDefined());
    // The epic saves the config in the store before it restarts, so loading is over by now.
    expect(state().sites.newSiteConfig).toMatchObject({ loading: false, config: { server_url: other.url } });
    // The colour is passed on only when the site's branding asks for a spinner.
    expect(restart).toMatchObject({ saveSelection: true, spinnerColor: '#2f7d4f' });

    await open(next);
    expect(state().auth.isLoggedIn).toBe(false);
    expect(state().config).toMatchObject({
      server_url: other.url,
      styles: { colors: { primaryColor: '#123456' } },
    });
    await open({ serverUrl: other.url });
    expect(state().auth.isLoggedIn).toBe(false);
    // Exactly undefined: the other site was asked, and no request carried a token.
    expect(tokensSeenBy(other)).toEqual(new Set([undefined]));
  });

  test('that says nothing leaves the app where it is', async () => {
    await open();
    app.store.dispatch(changeAppSite({ serverUrl: app.site.url }));
    expect(state().sites.newSiteConfig).toEqual({});

    other.fail('GET tessarine-app/core/v1/settings/:app', { status: 500 });
    app.store.dispatch(changeAppSite({ serverUrl: other.url }));
    await waitFor(() => expect(state().sites.newSiteConfig?.error).toBeDefined());
    expect(state().sites.newSiteConfig?.loading).toBe(false);
    expect(await AppStorage.getItem('NEW_SITE_CONFIG')).toBeUndefined();
    // Without settings the move never gets as far as a restart.
    expect(next).toBeUndefined();
  });

  test('can be chosen again when the app ended on the way', async () => {
    await open();
    // The answer is kept back, so the app ends in the middle of the move. The next start must not
    // take over loading, or it would stay true with no request behind it.
    other.hold('GET tessarine-app/core/v1/settings/:app');
    app.store.dispatch(changeAppSite({ serverUrl: other.url }));
    expect(state().sites.newSiteConfig?.loading).toBe(true);
    await open();
    expect(state().sites.newSiteConfig?.loading).toBe(false);
  });

  test('stays the one in use when the app starts over', async () => {
    await render(<MultiSiteRootWrapper />);
    const startsOn = (launch: Launch) =>
      waitFor(() => expect(mockRoot).toHaveBeenLastCalledWith(expect.objectContaining({ launch })));
    await startsOn(expect.objectContaining({ serverUrl: undefined }));
    await act(() => restartWithSite({ serverUrl: other.url }));
    await startsOn(expect.objectContaining({ serverUrl: other.url }));
    await act(() => changeMultiSiteSite());
    // Changing the sub-site keeps the address chosen before; a call without a change becomes
    // resetSubsite.
    await startsOn(expect.objectContaining({ serverUrl: other.url, mutltiSiteState: { resetSubsite: true } }));
  });

  test('is found again when what an older version of the app has left can’t be read', async () => {
    await AppStorage.setItem('SAVED_SITE_KEY', JSON.stringify({ serverUrl: other.url }));
    // Fails once, so the saved site must be found although the old storage can't be listed.
    jest.spyOn(legacyStorage, 'keys').mockRejectedValueOnce(new Error('Broken'));
    await render(<MultiSiteRootWrapper />);
    const launch = expect.objectContaining({ serverUrl: other.url });
    await waitFor(() => expect(mockRoot).toHaveBeenLastCalledWith(expect.objectContaining({ launch })));
  });
});

describe('a network', () => {
  test('lists its sub-sites once, and one of them goes on with the session', async () => {
    await open();
    expect(sitesRequests()).toBe(0);
    await app.logIn();
    await waitFor(() => expect(state().sites.sites).toHaveLength(3));
    app.store.dispatch(makeAction('ANY'));
    expect(sitesRequests()).toBe(1);
    expect([getSiteId(state()), currentSiteId(state())]).toEqual([1, '1']);

    const { auth: authState, sites } = state();
    const selectedSite = sites.sites![1]!;
    // Stands for a list still loading at the moment of the move; the next store has no such
    // request, so the flag must not be carried over.
    const sitesState = { ...sites, sitesLoading: true };
    changeMultiSiteSite({ authState, sitesState, selectedSite });
    await open(next);
    expect(state()).toMatchObject({ auth: { isLoggedIn: true }, config: { server_url: selectedSite.siteurl } });
    expect(currentSiteId(state())).toBe(selectedSite.blog_id);
    expect(state().sites.sitesLoading).toBe(false);
    // The first request to the sub-site counts: the token must be there from the start, not only
    // after a renewal.
    const first = app.site.requests.find(({ url }) => url.startsWith('/site-2/'));
    expect(first?.headers['accesstoken']).toBe(authState.token);

    // A saved choice of the root site doesn't take the sub-site's place.
    await open({ serverUrl: app.site.url });
    expect(state().config.server_url).toBe(selectedSite.siteurl);
    await waitFor(() => expect(state().sites.restoredState).toBe(false));

    // A preview stays the app that it shows.
    await open({ serverUrl: other.url, appId: 'preview', mutltiSiteState: next?.mutltiSiteState });
    // serverUrl names the other site, yet the sub-site's address wins, while appId still decides
    // the app.
    expect(state().config).toMatchObject({ server_url: selectedSite.siteurl, app_id: 'preview' });
  });

  test('that refuses its list is asked again, but not for ever', async () => {
    const mend = app.site.fail('GET tessarine-app/v1/network/sites', { status: 401, code: 'rest_not_logged_in' });
    await open();
    await app.logIn();
    // In an endless circle, either the list or the session's renewal would always be on its way.
    await waitFor(() =>
      expect(state()).toMatchObject({
        sites: { sitesLoading: false, sitesLoadingErrorCode: expect.stringMatching(/./) },
        auth: { refreshingToken: false },
      }),
    );
    // A few tries are allowed; the limit only rules out an endless circle.
    expect(sitesRequests()).toBeLessThan(5);

    mend();
    app.store.dispatch(makeAction('ANY'));
    await waitFor(() => expect(state().sites.sites).toHaveLength(3));
  });
});
