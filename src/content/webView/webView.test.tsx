/*
 * Checks the page builders and scripts as text or by running them in a bare VM context, and the
 * web views by rendering them. The tests play both the page, through `post`, and the engine, by
 * firing its events and calling the load filter found in the view's props. Results are read from
 * those props, from the root's height and from what `playPhone` recorded. The tests share one app
 * and its store, and several move the clock, which is put back after each test.
 */
import { runInNewContext } from 'node:vm';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { renewToken } from '@/api';
import { setUpApp } from '@/app/testing';
import { getExternalCodeSetup } from '@/hooks';
import * as device from '@/platform/device';
import { isAndroid, select } from '@/platform/os';
import { playPhone } from '@/platform/testing';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { useSession } from '@/ui/images';
import { AppWebView, composeUserAgent } from './AppWebView';
import { AutoHeightWebView } from './AutoHeightWebView';
import { blockExternalLinksClicks } from './blockExternalLinksClicks';
import { ContentWebView } from './ContentWebView';
import { buildEmbedUrlHeaders } from './embedHeaders';
import { buildHtml, wrapHtml, wrapQuestionHtml } from './pages';
import { ResizingWebView } from './ResizingWebView';
import { generateInjectCssScript, injectCss, sendMessageToApp } from './scripts';

const app = setUpApp();
const wrapper = ({ children }: { children: ReactNode }) => <Provider store={app.store}>{children}</Provider>;
const source = { html: 'page' };
const view = () => screen.getByTestId('web-view');
/**
 * A start and an end at the same height make a tap.
 */
const touchAt = (pageY: number) => ({ nativeEvent: { pageX: 0, pageY } });
/**
 * A string goes out as it is, so a test can send what is no JSON; anything else is written as
 * JSON, as the pages do it.
 */
const post = (message: unknown) =>
  fireEvent(view(), 'message', {
    nativeEvent: { data: typeof message === 'string' ? message : JSON.stringify(message) },
  });

// Without this, the fake timers of `open` and a moved `Date.now` would reach into the next test.
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

describe('pages and scripts', () => {
  test('styles arrive whole whatever they hold, the first one last', () => {
    const appended: string[] = [];
    const document = {
      // The head records nothing. Only text that is put into a style element is kept, so
      // `appended` lists the styles in the order they ran.
      getElementsByTagName: () => [{ appendChild: () => {} }],
      createElement: () => ({ appendChild: (css: string) => appended.push(css) }),
      createTextNode: (css: string) => css,
    };
    // Holds a backslash, both kinds of quote marks that scripts use for text, a template
    // placeholder and a closing script tag, each of which could spoil a script it is pasted into.
    const hostile = 'a::before { content: "\\201c`${boom()}</script>" }';
    // The first call makes two elements in reverse order, the second makes one, with a line break
    // before each text.
    runInNewContext(generateInjectCssScript(hostile, 'b {}') + injectCss('c {}', hostile), { document });
    expect(appended).toEqual(['b {}', hostile, `\nc {}\n${hostile}`]);
    expect(buildHtml('', ['</style><script>'])).not.toContain('</style><script>');
  });

  test('pages are written from right to left where the app is', () => {
    // A function, because the direction is read when a page is written: the second call must build
    // the pages again.
    const pages = () => [wrapHtml('')('a'), wrapQuestionHtml('a', ''), buildHtml('a')].join();
    expect(pages()).not.toContain('dir="rtl"');
    playPhone.turnLayout(true);
    expect(pages().match(/<html dir="rtl">/g)).toHaveLength(3);
  });

  test('zoom is locked unless the caller says otherwise, and custom code may change a question', () => {
    expect(wrapHtml('')('a')).toContain('initial-scale=1 maximum-scale=1.0"');
    expect(wrapHtml('', false)('a')).toContain('initial-scale=1 "');
    // The three values fill the places before `lockZoom`, which is then undefined, and only
    // `false` unlocks the zoom.
    expect(wrapQuestionHtml('a', '', 1, 2, 3)).toContain('maximum-scale');
    // The filter's result replaces the whole page, so 'a' and 'b' come back as 'ab' with no HTML
    // around them.
    getExternalCodeSetup().quizApi.setWrapQuestionHtmlFilter((_page, body, css) => body + css);
    expect(wrapQuestionHtml('a', 'b')).toBe('ab');
  });

  test('a message is posted twice on Android', () => {
    const posted: string[] = [];
    const window = { ReactNativeWebView: { postMessage: (message: string) => posted.push(message) } };
    // Timers run at once here, so Android's delayed post is recorded too. The iOS script wants a
    // `postMessage` with exactly one parameter, as above; with another it would call itself
    // without end.
    runInNewContext(`${sendMessageToApp()} sendMessageToApp('a')`, { window, setTimeout: (run: () => void) => run() });
    expect(posted).toEqual(select({ ios: ['a'], android: ['a', 'a'] }));
  });

  test('only the site learns the token, and custom code has a say in each request', () => {
    const site = 'https://site.example';
    expect(buildEmbedUrlHeaders('https://other.example/a', site, 'secret')).toEqual({});
    // The site gets the header even without a token, then with an empty value.
    expect(buildEmbedUrlHeaders(`${site}/a`, site)).toEqual({ accessToken: '' });
    getExternalCodeSetup().screenHooksApi.setBuildEmbedUrlHeaders((headers, page) => ({ ...headers, page }));
    expect(buildEmbedUrlHeaders(`${site}/a`, site)).toEqual({ accessToken: '', page: `${site}/a` });
    expect(buildEmbedUrlHeaders(`${site}/b`, site, 't')).toEqual({ accessToken: 't', page: `${site}/b` });
  });

  // A pressed web link is refused, but not while the page is still loading, nor when the address
  // doesn't start with "http".
  test.each([
    [{ url: 'https://a.example', navigationType: 'click' }, false],
    [{ url: 'https://a.example', navigationType: 'other', loading: true }, true],
    [{ url: 'mailto:a@a.example', navigationType: 'click' }, true],
  ])('%j may load: %s', (request, mayLoad) => {
    const refused = jest.fn();
    expect(blockExternalLinksClicks(refused)(request)).toBe(mayLoad);
    expect(refused).toHaveBeenCalledTimes(mayLoad ? 0 : 1);
  });
});

describe("the app's web view", () => {
  test("calls itself a phone's browser", () => {
    // On iOS an iPad turns into an iPhone and 17_4 becomes Version/17.4. On Android the build and
    // "wv" go, 8.1 is written 8_1 and also becomes the Version, and Safari takes Chrome's number.
    const [own, composed] = select({
      ios: [
        'Mozilla/5.0 (iPad; CPU OS 17_4 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Mobile/15E148',
        'Mozilla/5.0 (iPhone; CPU iPhone OS 17_4 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/17.4 Mobile/15E148 Safari/605.1.15',
      ],
      android: [
        'Mozilla/5.0 (Linux; Android 8.1; Pixel 2 Build/OP1; wv) AppleWebKit/537.36 (KHTML, like Gecko) Version/4.0 Chrome/120.0.1 Mobile Safari/537.36',
        'Mozilla/5.0 (Linux; Android 8_1; Pixel 2) (KHTML, like Gecko) Version/8.1 Chrome/120.0.1 Mobile Safari/120.0.1',
      ],
    });
    expect(composeUserAgent(own!)).toBe(composed);
  });

  test("shows its page under the engine's own name when the phone's can't be read", async () => {
    // The read fails late, as a rejected promise, so the test below waits for the view instead of
    // expecting it at once.
    const read = jest.spyOn(device, 'getWebViewUserAgent').mockRejectedValue(new Error('No web view'));
    await render(<AppWebView source={source} />);
    expect((await screen.findByTestId('web-view')).props.userAgent).toBeUndefined();
    expect(read).toHaveBeenCalledTimes(isAndroid ? 1 : 0);
  });
});

describe('a web view as high as its page', () => {
  beforeEach(() => app.launch());
  const tell = (uri: string, more = {}) => post({ pageFeature: 'link', uri, href: uri, ...more });
  // The click on the view comes before the page's message and marks the link as somebody's press;
  // `tell` alone is a link that a script pressed.
  const press = async (uri: string, more = {}) => {
    await fireEvent(view(), 'click');
    await tell(uri, more);
  };

  test('follows the page, and keeps its first height for an empty one', async () => {
    await render(<AutoHeightWebView source={source} />, { wrapper });
    await post({ pageFeature: 'size', height: 640 });
    expect(screen.root).toHaveStyle({ height: 640 });
    // 0 is what the page's script reports for an empty body. The view goes back to 200 rather than
    // vanish.
    await post({ pageFeature: 'size', height: 0 });
    expect(screen.root).toHaveStyle({ height: 200 });
  });

  test('sends each kind of link its way', async () => {
    const onLinkPress = jest.fn();
    await render(<AutoHeightWebView source={source} onLinkPress={onLinkPress} />, { wrapper });
    await press('https://a.example/plain');
    await press('https://a.example/handled', { defaultPrevented: true });
    await press('file:///etc/passwd');
    await press('javascript:x()', { className: 'post-page-numbers' });
    // The quote would end a carelessly written script string, leaving a shorter address and a call
    // to `x`. The check at the end expects the address whole.
    await press('https://a.example/2/";x()//', { className: 'post-page-numbers' });
    await press('https://a.example/blank', { target: '_blank' });
    // Nine seconds later the presses above no longer count, so the next two links pass for a
    // script's.
    jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 9000);
    // A script's own press.
    await tell('https://a.example/script');
    await tell('https://a.example/script', { target: '_blank' });

    expect(onLinkPress.mock.calls).toEqual([['https://a.example/plain']]);
    await waitFor(() => expect(playPhone.openedUrls).toEqual(['https://a.example/blank']));
    const window = { location: {} };
    // Runs what was injected against a bare window, where the page-number link shows up as the new
    // location.
    runInNewContext(playPhone.injectedScripts.join(''), { window });
    expect(window.location).toEqual({ href: 'https://a.example/2/";x()//' });
  });
});

describe('a page of the site that leads elsewhere', () => {
  beforeEach(() => app.launch());
  const signedIn = { uri: 'https://site.example/go', headers: { accessToken: 'secret' } };
  // Reads the filter from the props at each call, since it changes with the source. A refusal sets
  // state, hence `act`. The default request looks like a redirect of the page itself.
  const mayLoad = async (url: string, more = {}): Promise<boolean> => {
    const { onShouldStartLoadWithRequest } = (await screen.findByTestId('web-view')).props;
    return act(async () => onShouldStartLoadWithRequest({ url, navigationType: 'other', isTopFrame: true, ...more }));
  };

  // The last case keeps the host but drops to plain http, which also counts as leaving the site.
  test.each([
    ['https://other.example/plain', AppWebView],
    ['https://other.example/content', ContentWebView],
    ['http://site.example/', ContentWebView],
  ])('leaves the token behind on the way to %s', async (url, Page) => {
    await render(<Page source={signedIn} />, { wrapper });
    expect(await mayLoad('https://site.example/moved')).toBe(true);
    // Loads in a frame and forms sent from the page don't carry the app's headers, so they may go
    // to the other host.
    expect(await mayLoad(url, { isTopFrame: false })).toBe(true);
    expect(await mayLoad(url, { navigationType: 'formsubmit' })).toBe(true);
    // The very same object is expected, because a new one would make the view load its page again.
    expect(view().props.source).toBe(signedIn);

    expect(await mayLoad(url)).toBe(false);
    expect(view().props.source).toEqual({ uri: url });
    // The detour belongs to the address it began from. A source with another one is opened with
    // its headers again.
    const next = { ...signedIn, uri: 'https://site.example/next' };
    await screen.rerender(<Page source={next} />);
    expect(view().props.source).toBe(next);
  });

  test.each([ContentWebView, AutoHeightWebView])(
    'waits for the renewal of an expired token, and is loaded anew for the next one only after its end',
    async (Page) => {
      // Builds a new source at each render and takes the token from the session, so a renewal
      // reaches the page's props at once.
      const Signed = () => <Page source={{ uri: signedIn.uri, headers: { accessToken: useSession().token ?? '' } }} />;
      const shown = () => view().props.source.headers.accessToken;
      await app.logIn();
      const { token } = app.store.getState().auth;
      // The real clock is kept before it is replaced, so `rest` counts from the true time: 2, then
      // 4, is four hours on, not six.
      const { now } = Date;
      const rest = (hours: number) => jest.spyOn(Date, 'now').mockImplementation(() => now() + hours * 3_600_000);
      rest(2);
      await render(<Signed />, { wrapper });
      expect(screen.queryByTestId('web-view')).toBeNull();
      await waitFor(() => expect(shown()).toBe(app.store.getState().auth.token));
      expect(shown()).not.toBe(token);

      const renewed = shown();
      rest(4);
      // The token is renewed while the page is open. The page must keep the one it was opened
      // with, or what was typed there would be lost.
      await act(() => renewToken());
      expect(app.store.getState().auth.token).not.toBe(renewed);
      expect(shown()).toBe(renewed);

      // The phone ends the page, which comes back for the present session.
      rest(6);
      await fireEvent(view(), select({ ios: 'contentProcessDidTerminate', android: 'renderProcessGone' }));
      await waitFor(() => expect(shown()).not.toBe(renewed));
      expect(shown()).toBe(app.store.getState().auth.token);
      // Without a token there is nothing to hold on to, and the given source goes straight
      // through.
      await act(async () => void app.store.dispatch(makeAction(ActionTypes.LOGOUT)));
      expect(shown()).toBe('');
    },
  );

  test('a frame opens another app only when it is tapped, and nothing opens a file', async () => {
    await render(<ContentWebView source={signedIn} />, { wrapper });
    await fireEvent(view(), 'loadStart');
    // The same request is made before and after the tap, so only the tap can explain the different
    // outcome.
    const byScript = select({ ios: { isTopFrame: false, navigationType: 'click' }, android: {} });
    // The whitelist lets every scheme through to the filter, which then decides about each address
    // itself.
    expect(view().props.originWhitelist).toEqual(['*']);
    expect(await mayLoad('about:srcdoc', { isTopFrame: false })).toBe(true);
    expect(await mayLoad('tel:1', byScript)).toBe(false);
    jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 1000);
    await fireEvent(view(), 'touchStart', touchAt(0));
    await fireEvent(view(), 'touchEnd', touchAt(0));
    expect(await mayLoad('file:///data/store')).toBe(false);
    // The view is refused the address in both cases; what the tap changes is that the phone opens
    // it.
    expect(await mayLoad('tel:2', byScript)).toBe(false);
    await waitFor(() => expect(playPhone.openedUrls).toEqual(['tel:2']));
  });
});

describe('a web view that remembers its height', () => {
  test('asks its filter about the links that somebody presses', async () => {
    const mayLoad = jest.fn(({ url }: { url: string }) => url.endsWith('in'));
    await render(<ResizingWebView source={source} onShouldStartLoadWithRequest={mayLoad} />);
    const link = (href: string) => post({ pageFeature: 'link', uri: href, href });
    // No click came before this one, so the filter isn't asked about it.
    await link('https://a.example/script');
    await fireEvent(view(), 'click');
    await link('https://a.example/out');
    await link('https://a.example/in');
    const asked = mayLoad.mock.calls.map(([{ url, ...request }]) => [url, request]);
    const click = expect.objectContaining({ navigationType: 'click', loading: false });
    expect(asked).toEqual(['out', 'in'].map((path) => [`https://a.example/${path}`, click]));
    // An allowed link doesn't load by itself, as the page has already stopped it. The app sends
    // the view there by script.
    expect(playPhone.injectedScripts.at(-1)).toContain('"https://a.example/in"');
  });

  const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  // The timers are replaced before rendering, so those that the view starts are under the test's
  // control.
  const open = async (props: object) => {
    jest.useFakeTimers();
    await render(<ResizingWebView source={source} {...props} />);
    await pass(0);
  };
  const tell = async (height: unknown) => {
    await post({ resizingWebViewHeight: height });
    await pass(100);
  };

  test('resizes once for several heights, and comes back at the last without a spinner', async () => {
    await open({ contentId: 7 });
    expect(view().props.startInLoadingState).toBe(true);
    // The messages come 100 ms apart. After 300 ms the height is still 1, and 250 ms later it is
    // the last one, with "640px" read as 640.
    for (const height of [480, 620, '640px']) await tell(height);
    expect(screen.root).toHaveStyle({ height: 1 });
    await pass(250);
    expect(screen.root).toHaveStyle({ height: 640 });

    await open({ contentId: 7 });
    expect(screen.root).toHaveStyle({ height: 640 });
    expect(view().props.startInLoadingState).toBe(false);
    // A height that is taken back before the view settles leaves it at 640.
    await tell(900);
    await tell(640);
    await pass(250);
    expect(screen.root).toHaveStyle({ height: 640 });
  });

  test('passes on what is no height, and keeps a fixed one', async () => {
    const onMessage = jest.fn();
    // The default of 50 is below the minimum, so the fixed height is 80, and the reported 500
    // doesn't change it.
    await open({ autoHeight: false, defaultHeight: 50, minHeight: 80, onMessage });
    await post({ resizingWebViewError: 'broken' });
    await post('A title');
    await tell(500);
    await pass(250);
    expect(onMessage.mock.calls.map(([event]) => event.nativeEvent.data)).toEqual(['A title']);
    expect(screen.root).toHaveStyle({ height: 80 });
  });
});
