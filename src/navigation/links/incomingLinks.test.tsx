/*
 * Tests how links from outside are taken up, kept and opened. The first group renders an empty
 * component inside withDeepLinkHandler and records the screens that a navigation service of its
 * own is told to open; requests can be held or made to fail in order to fix the moment at which
 * something happens. The second group opens the whole app and follows a link that has to wait for
 * a login, a menu or the choice of a site. The last test covers the setting for where links open,
 * including a storage that refuses to save it.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { login } from '@/auth/session/login';
import { logout } from '@/auth/session/logout';
import { socialLoginRequested } from '@/auth/social/actions';
import { getExternalCodeSetup } from '@/hooks';
import { getNavigationService } from '@/navigation';
import { withDeepLinkHandler } from '@/navigation/links/withDeepLinkHandler';
import { NavigationService } from '@/navigation/service';
import { createContainer } from '@/navigation/testing';
import * as links from '@/platform/links';
import { playPhone, pressAlert, waitForAlert } from '@/platform/testing';
import { buildConfig } from '@/store/config';
import type { AppStore } from '@/store/lifecycle/createStore';
import { changeMultiSiteSite } from '@/store/lifecycle/restart';
import { AppStorage } from '@/store/persistence/storage';
import { sitesWillChange } from '@/store/slices/sites';
import { ThemeProvider } from '@/ui/theme';
import { openApp } from '@/app/testing/openApp';
import { io, setUpApp } from '@/app/testing';
import { seeds } from '../../../site/data';

const app = setUpApp();
const page = (path: string) => `${app.site.url}${path}`;
const LOOK_UP = 'POST tessarine-app/core/v1/bulk-url-details';
/**
 * Renders nothing itself, so whatever is found on the screen in the first group, such as the
 * Cancel button, comes from around it.
 */
const App = withDeepLinkHandler(() => null);

// The site answers when it likes, not within the steps of a test.
beforeAll(() => void Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false }));

describe('a link from outside', () => {
  let navigationService: NavigationService;
  const open = () =>
    render(
      <Provider store={app.store}>
        <ThemeProvider>
          <App ioOptions={{ ...io, navigationService }} />
        </ThemeProvider>
      </Provider>,
    );
  // Until this is called, the service has no navigator, as in an app whose screens aren't there
  // yet. The returned list goes on growing with what is opened, so a test can keep it and look
  // again later.
  const showScreens = () => {
    const { opened, container } = createContainer();
    navigationService.setNavigator(container);
    return opened;
  };

  // A new service for each test, so that no navigator is left over from the one before. The
  // session has to exist before the handler is rendered, because links wait for a login.
  beforeEach(async () => {
    navigationService = new NavigationService();
    await app.launch();
    await app.start();
    await app.logIn();
  });

  test('that is followed during a logout opens once that has failed', async () => {
    const opened = showScreens();
    await open();
    const route = 'POST tessarine-app/auth/v2/jwt/logout';
    app.site.fail(route, 'dropped connection');
    // The route both fails and is held: the logout stays under way until release, and then ends
    // with the dropped connection.
    const held = app.site.hold(route);
    const { request } = app.store.dispatch(logout());
    await held.arrived;
    playPhone.openLink(page('/journal/journal-1/'));
    // The link is looked up during the logout, but nothing may open yet. The flush gives a screen
    // that came too early the chance to show up in the list.
    await waitFor(() => expect(app.site.sent(LOOK_UP)).toHaveLength(1));
    await app.flush();
    expect(opened).toEqual([]);
    await held.release();
    expect(await request).toBe(false);
    await waitFor(() => expect(opened).toMatchObject([{ name: 'BlogSingleDeeplink' }]));
  });

  test('that starts the app opens once, as soon as there are screens', async () => {
    playPhone.setTraits({ link: page('/journal/journal-1/') });
    const { unmount } = await open();
    // The answer is in the store before there is a navigator, so from here on the link waits for
    // nothing but the screens.
    await waitFor(() => expect(app.store.getState().urls.byUrl.size).toBe(1));
    const first = showScreens();
    await waitFor(() => expect(first).toMatchObject([{ name: 'BlogSingleDeeplink' }]));
    expect(app.site.sent(LOOK_UP)).toHaveLength(1);

    // As when the site ends its maintenance.
    await unmount();
    await open();
    const opened = showScreens();
    playPhone.openLink(page('/members/'));
    await waitFor(() => expect(opened).toMatchObject([{ name: 'MembersScreen' }]));
  });

  test('that comes while the app starts or runs opens once, in place of the one that started it', async () => {
    playPhone.setTraits({ link: page('/journal/journal-2/') });
    // Comes before the handler is mounted, so at that moment the app has two links: the one that
    // started it and this later one. The later one has to win, and the article must not appear at
    // all.
    playPhone.openLink(page('/members/'));
    let { unmount } = await open();
    const opened = showScreens();
    const names = ['MembersScreen'];
    const showsAll = () => waitFor(() => expect(opened.map(({ name }) => name)).toEqual(names));
    await showsAll();

    // A handler that is mounted anew must not repeat an old link, yet has to open an address that
    // was used before if it is followed again. At the end the names are MembersScreen,
    // GroupsScreen, MembersScreen.
    for (const [path, name] of Object.entries({ '/groups/': 'GroupsScreen', '/members/': 'MembersScreen' })) {
      await unmount();
      ({ unmount } = await open());
      playPhone.openLink(page(path));
      names.push(name);
      await showsAll();
    }
  });

  test('goes to the screen that it is for', async () => {
    await open();
    const opened = showScreens();
    const url = 'https://elsewhere.example/';
    playPhone.openLink(url);
    await waitFor(() => expect(opened).toMatchObject([{ name: 'PageScreen', params: { url } }]));

    // With an empty answer the site knows nothing about the address. Neither of the two links may
    // add a screen, so the list keeps its one entry from above.
    app.site.fail(LOOK_UP, { body: [] });
    playPhone.openLink('javascript:alert(1)');
    playPhone.openLink(page('/nowhere/'));
    expect((await waitForAlert()).title).toBe("Can't open link");
    expect(opened).toHaveLength(1);
  });

  test('goes nowhere if it ends a login with Facebook: the system would hand it back to the app for ever', async () => {
    // The scheme of the link below is 'fb' followed by this id, which is how it is recognised as
    // the end of a login.
    jest.replaceProperty(buildConfig.social_login, 'facebook_id', '123');
    const openUrl = jest.spyOn(links, 'openUrl');
    await open();
    const opened = showScreens();
    playPhone.openLink('fb123://authorize#access_token=secret');
    // An ordinary link follows the first one. Once its screen is open, the first has had its turn
    // too, so the check on openUrl doesn't come too early.
    playPhone.openLink(page('/members/'));
    await waitFor(() => expect(opened).toMatchObject([{ name: 'MembersScreen' }]));
    expect(openUrl).not.toHaveBeenCalled();
    // Puts back the replaced id as well as the spied function.
    jest.restoreAllMocks();
  });

  test('to what was closed when it was followed first is asked about again', async () => {
    const post = app.site.db.posts[3]!;
    await open();
    const opened = showScreens();
    // The same address is followed twice, and the article is opened to the member in between.
    // Waiting within the loop makes sure that the first answer is there before the restriction
    // changes.
    for (const can_access of [false, true]) {
      post.isRestricted = !can_access;
      playPhone.openLink(page(`/journal/${post.slug}/`));
      await waitFor(() => expect(opened.at(-1)).toMatchObject({ params: { blog: { tq_access: { can_access } } } }));
    }
  });

  test('to what is closed says so also without an answer', async () => {
    const post = app.site.db.posts[3]!;
    post.isRestricted = true;
    await open();
    const opened = showScreens();
    playPhone.openLink(page(`/journal/${post.slug}/`));
    await waitFor(() => expect(opened).toHaveLength(1));
    // From here on, what the first answer left behind is all that the app has. The second screen
    // has to open from that.
    app.site.fail(LOOK_UP, 'dropped connection');
    playPhone.openLink(page(`/journal/${post.slug}/`));
    await waitFor(() => expect(opened).toHaveLength(2));
  });

  test('can be given up while the site doesn’t say where it leads', async () => {
    // The look-ups stay unanswered until the release at the end, which keeps the Cancel button on
    // the screen long enough to be used.
    const held = app.site.hold(LOOK_UP);
    await open();
    const opened = showScreens();
    const button = { name: 'Cancel' };
    const isGone = () => waitFor(() => expect(screen.queryByRole('button', button)).toBeNull());

    playPhone.openLink(page('/journal/journal-3/'));
    await fireEvent.press(await screen.findByRole('button', button));
    await isGone();
    playPhone.openLink(page('/journal/journal-4/'));
    await screen.findByRole('button', button);
    // True means that the press of the back button was taken, so the phone doesn't act on it
    // itself.
    expect(playPhone.pressBack()).toBe(true);
    await isGone();

    // Another link is followed in its place.
    playPhone.openLink(page('/journal/journal-5/'));
    await screen.findByRole('button', button);
    playPhone.openLink('https://elsewhere.example/');
    await isGone();
    // The answers arrive after all three links were given up or replaced. They must open nothing,
    // so the list holds just the web page.
    await held.release();
    expect(opened).toMatchObject([{ name: 'PageScreen' }]);
  });

  test('is custom code’s to open, with its query as far as that can be read', async () => {
    const navigate = jest.fn();
    getExternalCodeSetup().deeplinksApi.setExternalLinkNavigate(navigate);
    await open();
    // One address with all the cases of a query: '%20' is decoded, a sequence that can't be
    // decoded stays as it is, only the first '=' separates name and value, and a name without '='
    // gets ''. The part after '#' is dropped.
    playPhone.openLink('https://a.example/verses/3?text=a%20b&broken=%E0%A4%A&equation=x=y&empty#end');
    playPhone.openLink('https://a.example/');
    // There is no waiting before this check, so custom code has to be called at once, without a
    // look-up. An address without a path arrives as '/'.
    expect(navigate.mock.calls).toEqual([
      ['/verses/3', { text: 'a b', broken: '%E0%A4%A', equation: 'x=y', empty: '' }, navigationService.navigate],
      ['/', {}, navigationService.navigate],
    ]);
  });
});

describe('a link that is followed while nobody is logged in', () => {
  const current = () => getNavigationService().getCurrentRoute()?.name;
  // Returns with the link looked up and the login form showing. The count of one holds as long as
  // the test sent no look-up before.
  const openOn = async (link: string) => {
    playPhone.setTraits({ link });
    const opened = await openApp(app.site);
    await waitFor(() => expect(app.site.sent(LOOK_UP)).toHaveLength(1));
    await screen.findByText('Forgot Password?');
    return opened;
  };
  // dispatch may return nothing for a login, hence the optional request. Without an account, the
  // member logs in.
  const logIn = (store: AppStore, account = app.site.logins.member) =>
    act(async () => store.dispatch(login(account))?.request);

  const opensItsScreen = () => waitFor(() => expect(current()).toBe('BlogSingleDeeplink'));

  test('opens after the login, once, and not for the next member', async () => {
    const { store, close } = await openOn(page('/journal/journal-6/'));
    await logIn(store);
    await opensItsScreen();

    await act(async () => store.dispatch(logout()).request);
    await screen.findByText('Forgot Password?');
    await logIn(store, app.site.logins.administrator);
    // The tabs show that the second login is complete. Checked any earlier, the article could be
    // missing just because the app wasn't ready.
    await screen.findAllByLabelText('Forums');
    expect(current()).not.toBe('BlogSingleDeeplink');
    await close();
  });

  test('opens after the login also where a push message brought it', async () => {
    buildConfig.firebase.is_enabled_ios = buildConfig.push_notifications.is_enabled_ios = true;
    const first = await openApp(app.site);
    await first.close();
    // The message has data but no title or body, and it is set before the app opens so that it
    // counts as the one that started it.
    playPhone.setTraits({ push: JSON.stringify({ data: { link: page('/members/mara/messages/view/2/') } }) });
    const { store, close } = await openApp(app.site);
    await screen.findByText('Forgot Password?');
    await logIn(store);
    await waitFor(() => expect(current()).toBe('MessagesCreatePostScreen'));
    await close();
    store.dispatch(sitesWillChange());
  });

  test('opens at once where it belongs in the browser', async () => {
    const { store, close } = await openOn(page('/shop/seeds/'));
    await waitFor(() => expect(playPhone.openedUrls).toEqual([page('/shop/seeds/')]));
    await logIn(store);
    await screen.findAllByLabelText('Forums');
    // The browser got the address before the login. Still one entry means that the login didn't
    // open it again.
    expect(playPhone.openedUrls).toHaveLength(1);
    await close();
  });

  test('opens after a social login, whose menu comes later and makes all screens anew', async () => {
    const { store, close } = await openOn(page('/journal/journal-7/'));
    // With the menu held back, the test can look at the time between the social login and the
    // final screens.
    const held = app.site.hold('GET tessarine-app/core/v1/menu/:app', 1);
    const robin = { email: 'robin@example.com', first_name: 'Robin', last_name: 'Example' };
    store.dispatch(socialLoginRequested({ service: 'google', token: 'robin@example.com', ...robin }));
    await held.arrived;
    // By the answer to this, whatever the app wanted to ask meanwhile has arrived too.
    await fetch(page('/handbook/'));
    // This is still the look-up from before the login, so the link isn't asked about again while
    // the menu is awaited.
    expect(app.site.sent(LOOK_UP)).toHaveLength(1);
    // The order of the tabs changes, so the menu that arrives differs from the one before and the
    // screens are built anew. The link has to open on the new ones.
    app.site.db.menu.tabbar.reverse();
    await held.release();
    await opensItsScreen();
    await close();
  });

  test('opens on a network once a site is chosen', async () => {
    const { settings, network } = seeds.multisite();
    // The site becomes a network before the app opens, so a login leads to the choice of a
    // sub-site first.
    Object.assign(app.site.db, { settings, network });
    const { store, close } = await openOn(page('/journal/journal-8/'));
    await logIn(store);
    // The sub-sites come before the session is open.
    await waitFor(() => expect(store.getState().auth.isLoggedIn).toBe(true));
    // Read after the session is open, because the switch to the second site needs both the login
    // and the list of sites.
    const { auth: authState, sites: sitesState } = store.getState();
    await act(async () => changeMultiSiteSite({ authState, sitesState, selectedSite: sitesState.sites![1]! }));
    await opensItsScreen();
    await close();
  });
});

test('a member chooses where links open, and hears when that can’t be kept', async () => {
  const { close } = await openApp(app.site);
  const { navigate } = getNavigationService();
  navigate('noAuth');
  await waitFor(() => expect(getNavigationService().getCurrentRoute()?.name).not.toBe('LoginScreen'));
  navigate('SettingsLinkHandlingScreen');
  const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));
  await press('External Browser');
  await waitFor(async () => expect(await AppStorage.getItem('LINK_HANDLING')).toBe('external_browser'));

  // The store writes its slices meanwhile, so only this key fails.
  const setItem = AppStorage.setItem.bind(AppStorage);
  jest
    .spyOn(AppStorage, 'setItem')
    .mockImplementation((key, value) =>
      key === 'LINK_HANDLING' ? Promise.reject(new Error('full')) : setItem(key, value),
    );
  await press('In-App Browser');
  expect(await waitForAlert()).toMatchObject({ title: 'Choice Not Saved' });
  pressAlert('OK');
  // The choice that was saved earlier is still there, so a failed save neither clears nor replaces
  // it.
  expect(await AppStorage.getItem('LINK_HANDLING')).toBe('external_browser');
  await close();
});
