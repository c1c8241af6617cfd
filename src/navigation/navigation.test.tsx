/*
 * Runs the whole navigator against a simulated site and checks which screens, tabs and menu
 * entries come up. The features' screens are replaced by one that draws its route's name as a
 * heading, so most checks compare route names. A test usually changes the site's data or registers
 * custom code first, then calls `openApp`, and then moves about by presses or through the
 * navigation service. Later changes reach the running app as actions sent to its store.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { useEffect } from 'react';
import { Text } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { Provider } from 'react-redux';
import type { Menu, MenuItem } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { TranslationProvider } from '@/i18n';
import { getNavigationService, RootNavigator, useScreenProps, type ScreenInputs } from '@/navigation';
import { getFeatures, installFeatures } from '@/navigation/features';
import { menuSettingsLoadingSuccess, menuSettingsRequested } from '@/navigation/menuSettings';
import { isIos, os } from '@/platform/os';
import * as screenReader from '@/platform/screenReader';
import { playPhone, shownAlert } from '@/platform/testing';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { settingsLoadingSuccess } from '@/store/config/settings';
import { changeNetworkStatus } from '@/store/slices/network';
import { constructMoreMenuRouteName } from '@/ui/tabBar';
import { ThemeProvider } from '@/ui/theme';
import '@/app/routes';
import { io, setUpApp } from '@/app/testing';
import { unlistedRoute } from './routeParams';
import { buildMainMenuScreensMap, buildMainStackScreens, pushedRouteName } from './routes';

const navigationService = getNavigationService();
const { navigationApi } = getExternalCodeSetup();

/** Stands in for the features' screens, which have tests of their own. */
const Feature = ({ route }: ScreenInputs) => <Text role="heading">{route.name}</Text>;
const features = getFeatures();
const standIns = (names: object) => Object.fromEntries(Object.keys(names).map((name) => [name, Feature]));
/**
 * Held in a variable because the tests on blocked members put another `BlockScreen` into this same
 * object later on.
 */
const screens: typeof features.screens = standIns(features.screens);
installFeatures({
  ...features,
  screens,
  gates: standIns(features.gates) as typeof features.gates,
  buildAuthStackScreens: () => ({ LoginScreen: { screen: Feature } }),
});

const app = setUpApp();

beforeAll(() => {
  // The real function is taken before the spy replaces it; otherwise passing on the other errors
  // would call the spy again without end.
  const { error } = console;
  // The site's replies and animations go on while a test looks elsewhere.
  jest.spyOn(console, 'error').mockImplementation((text, ...details) => {
    if (!String(text).includes('not wrapped in act')) error(text, ...details);
  });
  // A tab's own screen goes by the tab's name, which the navigators remark upon.
  jest.spyOn(console, 'warn').mockImplementation(() => {});
});

/** Starts the app on the site as it is, for a member or a guest. */
const openApp = async ({ isGuest = false } = {}) => {
  // The login comes before the render, so the navigator's first drawing already knows whether it
  // serves a member or a guest.
  await app.launch();
  await app.start();
  if (!isGuest) await app.logIn();
  await render(
    <GestureHandlerRootView>
      <TranslationProvider>
        <Provider store={app.store}>
          <ThemeProvider>
            <RootNavigator ioOptions={io} />
          </ThemeProvider>
        </Provider>
      </TranslationProvider>
    </GestureHandlerRootView>,
  );
};

/**
 * Gives the first heading in the tree and throws when there is none, so waiting on it also covers
 * the time before a screen is drawn.
 */
const heading = () => screen.getAllByRole('heading')[0]!.props.children as string;
const go = (name: string, params?: object) => act(async () => navigationService.navigate(unlistedRoute(name), params));
/**
 * The tab bar's entries have the role of a button on iOS and of a tab elsewhere.
 */
const press = (name: string) => fireEvent.press(screen.getByRole(isIos ? 'button' : 'tab', { name }));
/**
 * Goes through the labels of the site's menu and keeps those on screen, so an empty list means
 * that none of its tabs is drawn.
 */
const tabs = () => app.site.db.menu.tabbar.map(({ label }) => label).filter((name) => screen.queryByLabelText(name));

describe('what the app opens on', () => {
  const everywhere = { is_enabled_ios: true, is_enabled_android: true };
  const closed = { can_access: false, restrict_action: 'login_screen' };
  // The order of this list is the precedence under test: a gate further up must hide those below
  // it. The last one closes nothing and stands for the app itself.
  const gates: [why: string, close: () => void, shown: string][] = [
    ['maintenance', () => void (app.site.maintenance = true), 'Under Maintenance'],
    [
      'an old build',
      () => Object.assign(app.site.db.settings.min_supported_version, { [os]: 1e9 }),
      'New Version Available',
    ],
    ['no access', () => void (app.site.db.settings.access_controls = { app: closed }), 'LoginScreen'],
    ['a network', () => void (app.site.db.settings.features.multisite_network = everywhere), 'AuthSiteSelectionScreen'],
    ['a lock', () => Object.assign(app.site.db.settings.iap, { lock_app: true, has_access: false }), 'AppLockScreen'],
    ['nothing', () => {}, 'ActivityScreenTabRoute0'],
  ];

  test.each(gates.map(([why, , shown], at) => [why, shown, at] as const))(
    'is told by %s before all that comes after it',
    async (_why, shown, at) => {
      // Closes the gate at `at` and all those after it. For 'a network', at 3, both the network
      // and the lock apply, and the site selection has to win over the lock screen.
      for (const [, close] of gates.slice(at)) close();
      await openApp();
      await waitFor(() => expect(heading()).toBe(shown));
    },
  );

  test.each([
    ['login_screen', 'LoginScreen'],
    ['iap_products', 'AppLockScreen'],
    ['app_page', 'noAuth'],
    ['unheard_of', 'noAuth'],
  ])('follows the site where it lets nobody in: %s', async (restrict_action, shown) => {
    // The user is logged in here, so it is the site's rule and not a missing session that keeps
    // the tabs away. An unknown action ends up on the same screen as `app_page`.
    app.site.db.settings.access_controls = { app: { can_access: false, restrict_action } };
    await openApp();
    expect(heading()).toBe(shown);
    expect(tabs()).toEqual([]);
  });

  test('is the app again once the site accepts this build after all', async () => {
    app.site.db.settings.min_supported_version[os] = 1e9;
    await openApp();
    await waitFor(() => expect(heading()).toBe('New Version Available'));
    // An empty object names no minimum for this platform. Sending the settings to the store shows
    // that the gate opens without a restart.
    const accepting = { ...app.store.getState().settings.settings, min_supported_version: {} };
    await act(async () => app.store.dispatch(settingsLoadingSuccess(accepting)));
    expect(heading()).toBe('ActivityScreenTabRoute0');
  });

  test('is the login for a guest, who then finds the tabs that are of use without one', async () => {
    await openApp({ isGuest: true });
    expect(heading()).toBe('LoginScreen');
    // Leads past the login to the app as a guest sees it. Of the five tabs, Notifications is the
    // one left out.
    await go('noAuth');
    expect(tabs()).toEqual(['Home', 'Forums', 'Courses', 'More']);
  });
});

describe('the site’s menu', () => {
  const opened = () => navigationService.getCurrentRoute()?.name;

  test('has tabs that say how much they hold unread', async () => {
    app.site.signals['tqp-unread-notifications'] = '12';
    await openApp();
    const tab = (name: string) => screen.getByRole(isIos ? 'button' : 'tab', { name });
    await waitFor(() => expect(tab('Notifications')).toHaveAccessibilityValue({ text: '12 Unread' }));
    expect(tab('Home').props.accessibilityValue?.text).toBeUndefined();
  });

  test('gives tabs in its order, but for what this app doesn’t know, and says which opens first', async () => {
    // Taken out before the list is replaced. The made-up entry copies a real one except for its
    // object and label, so only the unknown object can be why it is dropped.
    const [home, forums, courses] = app.site.db.menu.tabbar;
    app.site.db.menu.tabbar = [forums!, { ...home!, object: 'weather', label: 'Weather' }, courses!];
    await openApp();
    expect(tabs()).toEqual(['Forums', 'Courses']);
    expect(opened()).toBe('ForumsScreenTabRoute0');

    const menu = { ...app.site.db.menu, more: [] };
    // The third argument names the entry to open first. Its route ends in 2 although Courses is
    // the second tab shown, because the number is its place in the site's list, where the unknown
    // entry still holds 1.
    await act(async () => app.store.dispatch(menuSettingsLoadingSuccess(menu, false, courses)));
    expect(opened()).toBe('CoursesScreenTabRoute2');
  });

  test('closes what is open only when it has changed', async () => {
    await openApp();
    await go('GroupsSingleScreen', { group: { id: 3 } });
    const load = (menu: Menu) => act(async () => app.store.dispatch(menuSettingsLoadingSuccess(menu)));

    // A copy with equal content but a new identity. A comparison by reference would take it for a
    // changed menu and close the group.
    const same = JSON.parse(JSON.stringify(app.store.getState().menuSettings.menu)) as Menu;
    await load(same);
    expect(opened()).toBe('GroupsSingleScreen');
    // Without Home the list starts with Forums, which therefore gets the number 0 and is what the
    // app falls back to.
    await load({ ...same, tabbar: same.tabbar.slice(1) });
    expect(opened()).toBe('ForumsScreenTabRoute0');
  });

  test('may have no tabs, which an administrator can mend', async () => {
    app.site.db.menu.tabbar = [];
    await openApp();
    expect(heading()).toBe('App Unavailable');
    const permissions = { loggedin_user_permissions: { can_moderate: true } };
    // Adds the permission to the stored user, so that the other message appears through a store
    // update alone, with the menu still empty.
    const user = { ...app.store.getState().user.userObject, ...permissions };
    await act(async () => app.store.dispatch(makeAction(ActionTypes.GET_USER_SUCCESS, { user })));
    expect(heading()).toBe('Tab Bar Empty');
  });

  test('leads to the course behind a page, or to the page where the site sends no course', async () => {
    const [item] = app.site.db.menu.tabbar;
    // Builds an entry that is a page by type but carries a course action. Only the embedded list
    // differs between the two tabs: one course for the first, none for the second.
    const page = (label: string, course: object[]) => ({
      ...item!,
      label,
      type: 'page',
      object: 'page',
      deeplink_data: { action: 'open_sfwd-courses', _embedded: { course } },
    });
    app.site.db.menu.tabbar = [page('Pruning', [{ id: 31 }]), page('Lost', [])];
    await openApp();
    const { name, params } = navigationService.getCurrentRoute()!;
    expect(name).toBe('CoursesSingleScreenTabRoute0');
    // The course screen is told the name of the tab's own route, number included, rather than the
    // plain screen name.
    expect(params).toMatchObject({ id: 31, courseRouteName: name, isMainNavigator: true });
    await press('Lost');
    expect(opened()).toBe('PageScreenTabRoute1');
  });

  test('keeps the bar in view where the site wants it, with a way back to each tab’s first screen', async () => {
    app.site.db.settings.app_menu[os].show_tabbar_on_all_screens = true;
    await openApp();
    await go('GroupsScreen');
    // `GroupsScreen` is not a tab here but is opened over them, so five visible tabs prove that
    // the bar stays in view on other screens too.
    expect([heading(), tabs().length]).toEqual(['GroupsScreen', 5]);
    // A screen draws its own header unless it asks for one.
    expect(screen.getAllByRole('heading')).toHaveLength(1);
    await press('Home');
    await waitFor(() => expect(heading()).toBe('ActivityScreenTabRoute0'));
  });
});

test('a menu that was asked for in another session never reaches the next one', async () => {
  await openApp({ isGuest: true });
  const { menu } = app.store.getState().menuSettings;
  const asked = 'GET tessarine-app/core/v1/menu/:app';
  // Keeps the reply back so that the login can take place while the request is still under way. It
  // has to be set up before the request is sent.
  const held = app.site.hold(asked);
  // Makes the site's menu differ from the stored one, so a late reply that got through would show.
  app.site.db.menu.tabbar = [];
  await act(async () => app.store.dispatch(menuSettingsRequested()));
  expect(app.store.getState().menuSettings.menuLoading).toBe(true);
  await held.arrived;
  // The change of session alone must end the loading state, since the reply is still held at this
  // point.
  await act(app.logIn);
  expect(app.store.getState().menuSettings.menuLoading).toBe(false);
  await act(held.release);
  // Compares identity: even an equal menu from the old request would fail here.
  expect(app.store.getState().menuSettings.menu).toBe(menu);
});

describe('custom code', () => {
  const Mine = () => <Text role="heading">Mine</Text>;

  test('replaces screens, and adds some that menus and links open', async () => {
    navigationApi.replaceScreenComponent('GroupsScreen', Mine);
    navigationApi.addNavigationRoute('bible', 'BibleScreen', Mine, 'Main');
    navigationApi.addNavigationRoute('verse', 'VerseScreen', Mine, 'All');
    // The site's menu has five tabs, numbered 0 to 4, so the added one opens as
    // `BibleScreenTabRoute5`.
    app.site.db.menu.tabbar.push({ ...app.site.db.menu.tabbar[0]!, id: 900, object: 'bible', label: 'Bible' });
    await openApp();
    await press('Bible');
    expect([heading(), navigationService.getCurrentRoute()?.name]).toEqual(['Mine', 'BibleScreenTabRoute5']);
    // Returning to `ForumsScreen` before each route makes sure that the heading 'Mine' comes from
    // the route just opened and not from the one before.
    for (const route of ['GroupsScreen', 'verse']) {
      await go('ForumsScreen');
      expect(heading()).toBe('ForumsScreen');
      await go(route);
      expect(heading()).toBe('Mine');
    }
  });

  test('has screens that step to their next record in place', async () => {
    navigationApi.addNavigationRoute('verse', 'VerseScreen', Mine, 'All');
    await openApp();
    await go('ForumsScreen');
    await go('verse', { topicId: 1 });
    await go('verse', { topicId: 2 });
    // One step back is enough to reach the forums. Had the second topic been stacked on the first,
    // this would show topic 1 instead.
    await act(async () => navigationService.dispatch({ type: 'GO_BACK' }));
    expect(navigationService.getCurrentRoute()?.name).toBe('ForumsScreen');
  });

  test.each([false, true])(
    'hears of the navigator, and chooses where members land: tab bar on all screens %s',
    async (isOn) => {
      app.site.db.settings.app_menu[os].show_tabbar_on_all_screens = isOn;
      const created = jest.fn();
      navigationApi.addNavigatorCreatedCallback(created);
      navigationApi.setInitialAfterAuthRoute(() => 'GroupsScreen');
      await openApp();
      expect(heading()).toBe('GroupsScreen');
      expect(created).toHaveBeenCalledTimes(1);
      // Custom code made `GroupsScreen` the landing screen, so the test first goes to `Main` and
      // then opens it again. Only then does the setting decide whether tabs are in view.
      await go('Main');
      await go('GroupsScreen');
      expect(tabs().length > 0).toBe(isOn);
    },
  );
});

test('a screen is told each time it comes into view and goes out of it', async () => {
  const heard: string[] = [];
  navigationApi.replaceScreenComponent('GroupsScreen', ({ navigation }) => {
    // Registers once per navigation object; without the dependency list a redraw would add the
    // callbacks again and the lists below could hold repeats.
    useEffect(() => {
      navigation.onStartCallback(() => heard.push('seen'));
      navigation.onStopCallback(() => heard.push('left'));
    }, [navigation]);
    return null;
  });
  await openApp();
  await go('GroupsScreen');
  await go('BlogScreen');
  expect(heard).toEqual(['seen', 'left']);
  // Coming back must give another 'seen', which shows that the callbacks aren't spent after the
  // first round.
  await go('GroupsScreen');
  expect(heard).toEqual(['seen', 'left', 'seen']);
});

test('a screen reader is led to the title of a screen that opens over another one, and back', async () => {
  const heard: string[] = [];
  // The mock returns a function as the real one does for its caller to run later, so the list
  // records both the lead to a title and the way back.
  jest.spyOn(screenReader, 'leadReaderToTitle').mockImplementation(() => {
    heard.push('title');
    return () => heard.push('back');
  });
  await openApp();
  // The app's first screen lies over nothing, so the reader isn't led anywhere yet.
  expect(heard).toEqual([]);
  await go('GroupsScreen');
  await go('BlogScreen');
  expect(heard).toEqual(['title', 'title']);
  await act(async () => navigationService.dispatch({ type: 'GO_BACK' }));
  await waitFor(() => expect(heard).toEqual(['title', 'title', 'back']));
});

test('screens see at once that the phone is offline and that the session was renewed, and stay open', async () => {
  const drawn = jest.fn();
  navigationApi.replaceScreenComponent('GroupsScreen', () => {
    const { online, auth } = useScreenProps(['online', 'auth']);
    return <Text role="heading">{`${online} ${auth.token}`}</Text>;
  });
  navigationApi.replaceScreenComponent('BlogScreen', () => {
    // Counts the draws of a screen that asks for `colors` only. It is opened first, so it lies
    // beneath `GroupsScreen` when the network and the token change.
    drawn(useScreenProps(['colors']));
    return null;
  });
  await openApp();
  await go('BlogScreen');
  await go('GroupsScreen');
  // Drops the draws from opening the screens, so the count that follows belongs to the two actions
  // alone.
  drawn.mockClear();

  await act(async () => {
    app.store.dispatch(changeNetworkStatus(false));
    app.store.dispatch(makeAction(ActionTypes.VALIDATE_TOKEN_SUCCESS, { response: { access_token: 'new' } }));
  });
  expect(heading()).toBe('false new');
  expect(drawn).not.toHaveBeenCalled();
});

describe('somebody who may not enter', () => {
  const logout = 'POST tessarine-app/auth/v2/jwt/logout';
  beforeEach(async () => {
    app.site.db.settings.access_controls = { app: { can_access: false, restrict_action: 'app_page' } };
    // Draws just the left side of the header, which gives the tests the Back button to press
    // without the rest of the screen.
    screens.BlockScreen = ({ headerProps }) => headerProps.getHeaderLeft();
    await openApp();
  });
  afterEach(() => void (screens.BlockScreen = Feature));

  const leave = () => fireEvent.press(screen.getByRole('button', { name: 'Back' }));

  test('is logged out on the site, which needs the tokens, before the app forgets them', async () => {
    // Read before leaving, because the store no longer holds it afterwards. The check below
    // expects exactly one logout request, sent with this token.
    const { token } = app.store.getState().auth;
    await leave();
    await waitFor(() => expect(heading()).toBe('LoginScreen'));
    expect(app.site.sent(logout).map(({ headers }) => headers['accesstoken'])).toEqual([token]);
  });

  test('gets to the login also when the site doesn’t answer', async () => {
    // The request is sent and gets no answer, so the way to the login must not depend on its
    // success.
    app.site.fail(logout, 'dropped connection');
    await leave();
    await waitFor(() => expect(heading()).toBe('LoginScreen'));
  });
});

describe('the More menu', () => {
  const isShown = (label: string) => screen.queryByText(label) !== null;
  const pressEntry = (label: string) => fireEvent.press(screen.getByText(label));
  const opened = () => navigationService.getCurrentRoute();
  /** The search follows once the typing pauses. */
  const search = async (term: string, expected: string) => {
    await fireEvent.changeText(screen.getByRole('searchbox'), term);
    await screen.findByText(expected);
  };

  test('lists the site’s entries under their headings, and searches them', async () => {
    app.site.db.menu.more.push({
      ...app.site.db.menu.more[0]!,
      label: 'Weather',
      section: [{ object: 'rain' }],
    } as never);
    await openApp();
    await press('More');
    expect(['COMMUNITY', 'Groups', 'YOU', 'WEATHER'].map(isShown)).toEqual([true, true, true, false]);
    // Matches whatever the case: 'MEMB' finds both Membership and Members. Groups doesn't hold it,
    // and a section with no match loses its heading as well.
    await search('MEMB', 'Membership');
    await waitFor(() => expect(['Members', 'Groups', 'LEARN AND READ'].map(isShown)).toEqual([true, false, false]));
    await search('membrane', 'No results found!');
  });

  test('opens an entry’s screen with what it needs to know', async () => {
    await openApp();
    await press('More');
    await pressEntry('My photos');
    const { name, params } = opened()!;
    // The route's name carries the suffix of the More menu, while the `routeName` handed to the
    // screen is the plain one.
    expect(name).toBe('ProfilePhotosMoreMenu4');
    expect(params).toMatchObject({ isOwnAccount: true, routeName: 'ProfilePhotos', item: { label: 'My photos' } });
  });

  test('asks a guest to log in for what is of no use without one, and opens the rest', async () => {
    await openApp({ isGuest: true });
    await go('noAuth');
    await press('More');
    await pressEntry('Groups');
    expect(opened()?.name).toBe('GroupsScreenMoreMenu3');
    await go('MoreScreen');
    await pressEntry('Messages');
    // The login lies over it.
    await waitFor(() => expect(isShown('Messages')).toBe(false));
    // The login is a modal and not a route, so the navigator still stands on the menu beneath it.
    expect(opened()?.name).toBe('MoreScreen');
  });

  const link = 'https://weather.example/';
  // The first two rows differ only in `open_external`. The third has a link equal to the one in
  // the app's sharing settings, which `openMenuItem` checks before it looks for web pages.
  test.each<[what: string, entry: Partial<MenuItem>, opensIn: string]>([
    ['a page outside the app', { type: 'custom', object: 'custom', data: { link, open_external: true } }, link],
    ['a page inside the app', { type: 'custom', object: 'custom', data: { link } }, 'PageScreen'],
    ['the share sheet for the app itself', { type: 'custom', object: 'custom', data: { link: 'app' } }, 'Invite'],
  ])('opens %s', async (_what, entry, opensIn) => {
    app.site.db.settings.app_sharing = { enabled: true, label: 'Invite', link: 'app' };
    app.site.db.settings.compatibility.open_link_in = 'in_app_browser';
    app.site.db.menu.more.unshift({ ...app.site.db.menu.more[0]!, ...entry, label: 'Somewhere' } as never);
    await openApp();
    await press('More');
    await pressEntry('Somewhere');
    // Collects the three places where an entry can show up: the title of the share sheet, the last
    // address given to the phone and the current route. Each row names the one it expects.
    await waitFor(() => expect([shownAlert()?.title, playPhone.openedUrls.at(-1), opened()?.name]).toContain(opensIn));
  });

  test('can be another one, which opens entries by what it is given', async () => {
    const Entries = (inputs: Record<string, any>) => {
      const { navigation, toUserBasedOnSettings, isFeatureEnabled, attemptDeepLink, urlRequiresLogin } = inputs;
      const { authModal, auth, linkHandling } = inputs;
      const { item, routeName } = inputs.sections[0].screens[0];
      // The handler takes its arguments by position, so their order here must match that of
      // `openMenuItem`. The sharing settings are left out at the end, which does no harm while
      // `canShareApp` is false.
      const helpers = [toUserBasedOnSettings, isFeatureEnabled, attemptDeepLink(), urlRequiresLogin, linkHandling];
      const open = () =>
        inputs.onMenuItemPress(navigation, routeName, item, 1, ...helpers, authModal, auth.isLoggedIn, false);
      return <Text onPress={open}>{`My ${item.label}`}</Text>;
    };
    getExternalCodeSetup().screenHooksApi.setCustomMoreScreenRenderer(Entries);
    await openApp();
    await press('More');
    await pressEntry('My Members');
    expect(opened()?.name).toBe('MembersScreenMoreMenu4');
  });

  test('tells a member’s row of custom code how the site wants pictures chosen', async () => {
    const Row = ({ user, profileAvatarType }: Record<string, any>) => (
      <Text>{`${user.fullname}, ${profileAvatarType}`}</Text>
    );
    getExternalCodeSetup().moreScreenApi.setMoreScreenProfileItem(Row);
    await openApp();
    await press('More');
    expect(screen.getByText(/, Tessarine$/)).toBeVisible();
  });

  test('leads where custom code wants', async () => {
    const { moreScreenApi } = getExternalCodeSetup();
    // Makes the replacements compare plain route names. With the menu's suffix still on, neither
    // `originalRoute` below would match.
    moreScreenApi.enableUseOriginalRouteNames();
    // Replacements are applied one after the other to the result so far: `GroupsScreen` becomes
    // `ForumsScreen`, which the second rule turns into `BlogScreen`. In the opposite order the
    // entry would end at `ForumsScreen`.
    moreScreenApi.setReplaceMenuItemRoutes([
      { originalRoute: 'GroupsScreen', replaceWith: 'ForumsScreen' },
      { originalRoute: 'ForumsScreen', replaceWith: 'BlogScreen' },
    ]);
    await openApp();
    await press('More');
    await pressEntry('Groups');
    expect(opened()?.name).toBe('BlogScreen');
  });
});

test('each screen of the More menu is there in every menu, under the name by which it is pushed', () => {
  // Compares the two lists of routes without drawing anything. A menu screen missing from the
  // stack would otherwise come to light only when somebody pressed its entry. The 4 is just a
  // sample position for building the menu's route name.
  const pushed = Object.keys(buildMainStackScreens());
  for (const { routeName } of Object.values(buildMainMenuScreensMap()))
    expect(pushed).toContain(pushedRouteName(constructMoreMenuRouteName(String(routeName), 4)));
});
