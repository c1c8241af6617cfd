/*
 * Checks the page screen at two levels. The first group calls the functions that build a page's
 * request and its background rule, and compares what they return. The second opens the whole app
 * against a test site and acts through helpers that play the page's script, its links, the phone
 * and the network. It reads the outcome from the web views on the screen, the requests that
 * reached the site and the addresses handed to the phone. Opening the app also yields the function
 * that closes it after the test.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { ComponentType, ReactNode } from 'react';
import { Text } from 'react-native';
import { setUpApp } from '@/app/testing';
import { openApp } from '@/app/testing/openApp';
import { swipeBack } from '@/app/testing/person';
import { getExternalCodeSetup } from '@/hooks';
import { getNavigationService, openScreen } from '@/navigation';
import type { MenuParams, RouteParams } from '@/navigation/routeParams';
import { isAndroid } from '@/platform/os';
import { playPhone } from '@/platform/testing';
import { reloads } from '@/platform/webView/index.fake';
import { changeNetworkStatus } from '@/store/slices/network';
import { EnhancedPageScreen } from './EnhancedPageScreen';
import { backgroundCss, pageSource } from './request';

describe('the request of a page', () => {
  const session = { siteUrl: 'https://site.example', token: 'secret', isViewingAs: true };

  test('has page mode and the session only on the site', () => {
    // The added parameter belongs after the query that is there and before the fragment.
    expect(pageSource('https://site.example/a/?b=1#c', session)).toEqual({
      uri: 'https://site.example/a/?b=1&mobile-page-mode=1#c',
      headers: { accessToken: 'secret', pagemode: 'template', switchuser: 'true' },
    });
    expect(pageSource('https://other.example/a', session)).toEqual({ uri: 'https://other.example/a' });
    expect(pageSource('https://site.example/wp-json/a?_method=POST', session).headers).toBeUndefined();
  });

  test.each([
    ['/wp-admin/admin.php?page=reports', true],
    ['/wp-admin/admin-ajax.php?action=leave', true],
    ['/wp-json/wp/v2/users/7?_method=DELETE', false],
  ])("%s knows the member from the site's own menu: %s, and from no text", (path, isKnown) => {
    const headersOf = (isOfMenu: boolean) =>
      pageSource(`https://site.example${path}`, { ...session, isOfMenu }).headers;
    // The reports page gives the token and then undefined; the DELETE address gives undefined
    // twice, so even the menu doesn't open that one to the session.
    expect([headersOf(true)?.accessToken, headersOf(false)]).toEqual([isKnown ? 'secret' : undefined, undefined]);
  });

  test('never sends the session of a secure site in the clear', () => {
    expect(pageSource('http://site.example/a/', session).uri).toBe('https://site.example/a/?mobile-page-mode=1');
    // Phones load nothing that isn't encrypted.
    expect(pageSource('http://other.example/a', session).uri).toBe('https://other.example/a');
  });

  test('lets neither an MP3 address nor a colour out of its place', () => {
    // An address ending in .mp3 becomes a page of HTML with the address inside it, so its quote
    // and tags have to arrive escaped.
    expect(pageSource('https://a.example/"><script>.mp3', session).html).toMatch(
      /"https.*&lt;script&gt;\.mp3" type="audio\/ogg"/,
    );
    expect(pageSource('https://a.example/Gr%C3%BC%C3%9Fe.mp3', session).html).toContain('<title>Grüße.mp3</title>');
    expect(backgroundCss('#123')).toBe('html { background-color: #123; }');
    // The semicolon and the braces aren't among the characters a colour may have, and one such
    // character drops the whole rule.
    expect(backgroundCss('red; } body { display: none')).toBe('');
  });
});

describe('the page screen', () => {
  const app = setUpApp();
  let close: () => Promise<void>;
  afterEach(() => close());

  const at = (path: string) => `${app.site.url}${path}`;
  // Pages below the current one are aria-hidden, and a plain query would miss them. The order is
  // that of the stack, from the bottom up.
  const views = () => screen.queryAllByTestId('web-view', { includeHiddenElements: true });
  const paths = () => views().map(({ props }) => new URL(props.source.uri).pathname);
  // Speaks for the topmost page.
  const post = (data: string) => fireEvent(views().at(-1)!, 'message', { nativeEvent: { data } });
  const pressLink = async (uri: string) => {
    await fireEvent(views().at(-1)!, 'click');
    await post(JSON.stringify({ pageFeature: 'link', uri, href: uri }));
  };
  const routeName = () => getNavigationService().getCurrentRoute()?.name;

  // Returns once a web view exists, so a test may use the first one right away.
  const open = async (params: RouteParams['PageScreen'] & MenuParams) => {
    playPhone.setTraits({ permissions: 'granted' });
    ({ store: app.store, close } = await openApp(app.site));
    await app.logIn();
    await screen.findAllByText('More');
    await act(async () => openScreen(getNavigationService(), 'PageScreen', params));
    await waitFor(() => expect(views()).not.toEqual([]));
  };

  test('takes its title from the page, pushes a link and goes back once for two quick presses', async () => {
    await open({ url: at('/handbook/') });
    expect(screen.getByTestId('title-placeholder')).toBeOnTheScreen();
    // A message without a boolean scrollsInside is taken for the title. It is HTML: the entity
    // becomes an apostrophe, and the tags go.
    await post('Gardeners&#8217; <em>Handbook</em>');
    await screen.findByText('Gardeners’ Handbook');

    await pressLink(at('/sowing/'));
    await waitFor(() => expect(paths()).toEqual(['/handbook/', '/sowing/']));
    await act(async () => void playPhone.pressBack());
    // The second press may come while the upper page is still sliding out. It must take neither
    // the first page nor the screen.
    await act(async () => void playPhone.pressBack());
    await waitFor(() => expect(paths()).toEqual(['/handbook/']));
    expect(routeName()).toBe('PageScreen');
  });

  test('a swipe back leaves the upper page, and from the first one the screen', async () => {
    await open({ url: at('/handbook/') });
    await pressLink(at('/sowing/'));
    await waitFor(() => expect(paths()).toEqual(['/handbook/', '/sowing/']));
    await swipeBack();
    await waitFor(() => expect(paths()).toEqual(['/handbook/']));
    expect(routeName()).toBe('PageScreen');
    await swipeBack();
    expect(routeName()).not.toBe('PageScreen');
  });

  test('pushes a link once for two quick presses', async () => {
    await open({ url: at('/handbook/') });
    const data = JSON.stringify({ pageFeature: 'link', uri: at('/sowing/'), href: at('/sowing/') });
    // Presses in the bottom page, unlike pressLink, which would turn to the new page after the
    // first press.
    const pressSowing = async () => {
      await fireEvent(views()[0]!, 'click');
      await fireEvent(views()[0]!, 'message', { nativeEvent: { data } });
    };
    await pressSowing();
    await waitFor(() => expect(paths()).toHaveLength(2));
    await pressSowing();
    // Two round trips to the site leave time for a wrong second push to show up before the check.
    await act(() => fetch(at('/ping')));
    await act(() => fetch(at('/ping')));
    expect(paths()).toEqual(['/handbook/', '/sowing/']);
  });

  test('begins anew where a link from outside leads to it again', async () => {
    await open({ url: at('/about/') });
    const follow = () => act(async () => playPhone.openLink(at('/handbook/')));
    await follow();
    await waitFor(() => expect(paths()).toEqual(['/about/', '/handbook/']));
    // The paths alone can't tell a fresh page from the old one uncovered again, so the element
    // itself is compared at the end.
    const old = views()[1];
    await pressLink(at('/sowing/'));
    await waitFor(() => expect(paths()).toEqual(['/about/', '/handbook/', '/sowing/']));
    await follow();
    await waitFor(() => expect(paths()).toEqual(['/about/', '/handbook/']));
    expect(views()[1]).not.toBe(old);
  });

  test('shows outside the screens too, where custom code may put it', async () => {
    const Page = EnhancedPageScreen as ComponentType<object>;
    // No route params and no screen around it: the address comes as a plain prop.
    const Custom = () => <Page {...{ navigation: getNavigationService(), route: {}, url: at('/handbook/') }} />;
    getExternalCodeSetup().navigationApi.addComposeHocs((wrappers) => [...wrappers, () => Custom]);
    ({ close } = await openApp(app.site));
    await waitFor(() => expect(paths()).toEqual(['/handbook/']));
  });

  test('opens a screen of the app for a link, and leaves the back button to that one', async () => {
    await open({ url: at('/handbook/') });
    await pressLink(at(`/forums/forum/${app.site.db.forums[0]!.key}/`));
    await waitFor(() => expect(routeName()).toBe('ForumsSingleScreen'));
    await act(async () => void playPhone.pressBack());
    // Had the page screen underneath answered the press too, its only page would be gone.
    expect(paths()).toEqual(['/handbook/']);
  });

  test("has the session in the administration only for the menu's own entry", async () => {
    // The entry's link becomes the bottom page and the url a second one above it. Both lie in the
    // administration, but only the first comes from the menu.
    await open({ item: { label: 'Reports', data: { link: at('/wp-admin/?a') } }, url: at('/wp-admin/?b') });
    const { token } = app.store.getState().auth;
    expect(views().map(({ props }) => props.source.headers?.accessToken)).toEqual([token, undefined]);
  });

  test("keeps a menu entry's label, and sends its links outside where it says so", async () => {
    // The file address is refused, which leaves the entry's own page as the only one.
    await open({ item: { label: 'Shop', data: { link: at('/about/'), open_external: true } }, url: 'file:///etc' });
    // The label is a fixed title, so this one is ignored.
    await post('About');
    await pressLink(at('/sowing/'));
    // With open_external the press skips the search for a screen of the app and goes straight to
    // the phone, so no page is pushed.
    await waitFor(() => expect(playPhone.openedUrls).toEqual([at('/sowing/')]));
    expect(paths()).toEqual(['/about/']);
    expect(screen.getByText('Shop')).toBeOnTheScreen();
  });

  test('loads anew with the network only what had failed, so that nothing typed there is lost', async () => {
    await open({ url: at('/about/') });
    const breakLine = async () => {
      // Each change has its own act, so that the web view renders offline before it is online
      // again. Together they could pass unnoticed.
      for (const online of [false, true]) await act(async () => void app.store.dispatch(changeNetworkStatus(online)));
    };
    await fireEvent(views()[0]!, 'load');
    await breakLine();
    // The load marked the page as loaded, and coming back online leaves such a page alone.
    expect(reloads).toEqual([]);
    await fireEvent(views()[0]!, 'error');
    await breakLine();
    // The error cleared that mark. The source is still the same, so the existing web view reloads
    // instead of a new one being made.
    expect(reloads).toEqual([expect.stringContaining('/about/')]);
  });

  test('shares a file that it cannot show, and then pops its page', async () => {
    await open({ url: at('/handbook/') });
    await pressLink(at('/files/seed-list.zip'));
    await waitFor(() => expect(app.site.sent('GET /files/seed-list.zip')).toHaveLength(1));
    expect(app.site.sent('GET /files/seed-list.zip')[0]!.headers.accesstoken).toBe(app.store.getState().auth.token);
    // The file's name stands in the header of its page, so its absence shows that the page was
    // popped.
    await waitFor(() => expect(screen.queryAllByText('seed-list.zip', { includeHiddenElements: true })).toEqual([]));
    expect([routeName(), paths()]).toEqual(['PageScreen', ['/handbook/']]);
  });

  test.each(['/course-files/plan', '/moved/plan'])(
    'hears on Android that %s was a file’s, and asks for no page twice',
    async (path) => {
      if (!isAndroid) return;
      await open({ url: at(path) });
      const { uri } = views()[0]!.props.source;
      // Nothing has asked the site for the address yet: the app doesn't look ahead to find out
      // whether it holds a file.
      expect(app.site.sent(({ path: asked }) => asked.includes('plan'))).toEqual([]);
      await fireEvent(views()[0]!, 'fileDownload', {
        nativeEvent: { downloadUrl: path.startsWith('/moved') ? at('/course-files/plan') : uri },
      });
      await waitFor(() => expect(playPhone.openedUrls).toEqual([expect.stringMatching(/plan\.pdf$/)]));
      // The file's page was the only one, so no web view is left.
      await waitFor(() => expect(paths()).toEqual([]));
    },
  );

  test("offers to share a file that it shows, and keeps the token from another host's", async () => {
    // The other host name reaches the same test server but counts as a different site, so the
    // server can record a request that came without the token.
    await open({ url: at('/files/leaf.svg').replace('127.0.0.1', 'localhost') });
    await fireEvent(views()[0]!, 'load');
    await fireEvent.press(await screen.findByLabelText('Share'));
    await waitFor(() => expect(app.site.sent('GET /files/leaf.svg')).toHaveLength(1));
    expect(app.site.sent('GET /files/leaf.svg')[0]!.headers.accesstoken).toBeUndefined();
  });

  test('loads any frame, hands a page of another app to that app, and refuses files', async () => {
    await open({ url: at('/about/') });
    const { originWhitelist, onShouldStartLoadWithRequest: mayLoad } = views()[0]!.props;
    expect(originWhitelist).toEqual(['*']);
    // Frames skip the check for refused addresses and load whatever their scheme, unless custom
    // code objects.
    expect(mayLoad({ url: 'about:srcdoc', isTopFrame: false })).toBe(true);
    await fireEvent(views()[0]!, 'click');
    // Both answers are false for different reasons: the file address is refused outright, while
    // the phone number is handed on first. Hence only the number is among the opened addresses.
    expect([mayLoad({ url: 'file:///etc' }), mayLoad({ url: 'tel:123' })]).toEqual([false, false]);
    await waitFor(() => expect(playPhone.openedUrls).toEqual(['tel:123']));
  });

  test('lets custom code wrap the screen, replace the title, add to the web view and decide on loads', async () => {
    const { pageScreenHooksApi: hooks } = getExternalCodeSetup();
    hooks.setPageScreenTitle(({ title }) => <Text>{`«${title}»`}</Text>);
    // The app's own onMessage is set after the custom props, so this undefined doesn't cut off the
    // title that the test posts below.
    hooks.setWebViewProps(({ index }) => ({ incognito: index === 0, onMessage: undefined }));
    // Custom code is asked before the scheme is looked at, and its no is final. Its yes still
    // leaves the app's own checks to pass.
    hooks.setOnShouldStartLoadWithRequest(({ nextUrl }) => nextUrl.endsWith('yes'));
    // Hands the content back unchanged and records what it was given.
    const wrap = jest.fn((_inputs: unknown, content: ReactNode) => content);
    hooks.setPageComponent(wrap);
    await open({ url: at('/about/') });
    await post('About');
    await screen.findByText('«About»');
    const { incognito, onShouldStartLoadWithRequest: mayLoad } = views()[0]!.props;
    expect([incognito, mayLoad({ url: at('/yes') }), mayLoad({ url: at('/no') })]).toEqual([true, true, false]);
    const { auth, user } = app.store.getState();
    // Earlier renders may have had other inputs, so the last call is the one that counts.
    expect(wrap.mock.lastCall?.[0]).toMatchObject({ token: auth.token, user: user.userObject, online: true });
  });
});
