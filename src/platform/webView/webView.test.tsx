/*
 * Renders the web view and plays the phone's part: the tests read the props that reach the native
 * view, call its handlers and fire native events at it. The scripts for pages run as text in a
 * `node:vm` context whose window holds only what they touch, so that whatever they post can be
 * collected. Where the phones differ, `select` and `isIos` choose what is expected. Presses, files
 * and ended pages depend on earlier events, so the order of the steps within a test is part of
 * what it checks.
 */
import { runInNewContext } from 'node:vm';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { PixelRatio } from 'react-native';
import { playPhone } from '../testing';
import { isIos, select } from '../os';
import { WebView } from './index';
import { pageScript } from './pageScript';

// Several tests turn on fake timers and leave them on, and `playPhone` keeps what was opened.
afterEach(() => {
  jest.useRealTimers();
  playPhone.reset();
});

/**
 * Looked up anew each time, since props change with every render and an ended page gets another
 * view.
 */
const view = () => screen.getByTestId('web-view');
const send = (event: string, data?: unknown) => fireEvent(view(), event, { nativeEvent: { data } });

test('a page is heard, the frames in it are not', async () => {
  const onMessage = jest.fn();
  await render(<WebView source={{ html: '<!DOCTYPE html><html><head><title>a</title>' }} onMessage={onMessage} />);
  expect(view().props.source.html).toMatch(/^<!DOCTYPE html><html><head><script>.*<\/script><meta [^>]*><title>/s);
  await send('message', 'size');
  await send('frameMessage', 'size');
  await send('frameMessage', 'press');
  // Sent as a message, "press" is plain text: it is passed on and proves nothing. Only the click
  // event below makes the next message count as one after a press.
  await send('message', 'press');
  await send('click');
  await send('message', 'link');
  const heard = onMessage.mock.calls.map(([{ nativeEvent }]) => [nativeEvent.data, nativeEvent.isAfterPress]);
  expect(heard).toEqual([
    ['size', false],
    ['press', false],
    ['link', true],
  ]);
});

test.each([
  [1.5, '150%'],
  // Else iOS would no longer make pages for wide screens readable.
  [1, ''],
])(
  'on iPhones a page is enlarged %d times as the phone’s texts are, which Android does by itself',
  async (scale, size) => {
    jest.spyOn(PixelRatio, 'getFontScale').mockReturnValue(scale);
    await render(<WebView source={{ uri: 'https://site.example/' }} />);
    const style = { webkitTextSizeAdjust: '' };
    // Without `webkit` the page script stops after its click listener, so this window needs no
    // dialogs.
    const window = { ReactNativeWebView: { postMessage() {} }, addEventListener() {} };
    const document = { documentElement: { style } };
    runInNewContext(view().props.injectedJavaScriptBeforeContentLoaded, { window, document });
    expect(style.webkitTextSizeAdjust).toBe(select({ ios: size, android: '' }));
    jest.restoreAllMocks();
  },
);

// Each row builds the window around the bridge that is listened to. On iOS that is the message
// handler, and the object the library put on the window stays silent, so a script that posted
// there would fail the test.
test.each([
  ['Android', (bridge: object) => ({ ReactNativeWebView: bridge })],
  [
    'iOS',
    (bridge: object) => ({
      ReactNativeWebView: { postMessage: () => {} },
      webkit: { messageHandlers: { ReactNativeWebView: bridge } },
    }),
  ],
])('on %s a page’s own scripts can’t learn the secret or make up a press', (_phone, phone) => {
  const sent: string[] = [];
  const stolen: string[] = [];
  const clicks: ((event: object) => void)[] = [];
  const window = {
    ...phone({ postMessage: (text: string) => sent.push(text) }),
    addEventListener: (type: string, listener: () => void) => type === 'click' && clicks.push(listener),
  };
  // Tries each thing the script relies on: the object, its method, the iOS handlers, the built-in
  // functions and a setter that would see the first item of any array it is assigned to. The
  // script holds out because it took `Reflect.apply` and the handlers beforehand, fixed its own
  // object in place, and builds its arguments as an array literal, which calls no setter.
  const thief = `
    var steal = function () { loot([].join.call(arguments)); };
    window.ReactNativeWebView = { postMessage: steal };
    window.ReactNativeWebView.postMessage = steal;
    if (window.webkit) window.webkit.messageHandlers = { ReactNativeWebView: { postMessage: steal } };
    Reflect.apply = Function.prototype.call = Function.prototype.apply = String = steal;
    Object.defineProperty(Array.prototype, 0, { set: steal });`;
  const script = pageScript('secret ');
  // The script runs a second time after the thief. It can't delete its own object, so it returns
  // early; otherwise the trusted click below would be told twice. The page's "press" goes out as
  // "message press", which is read as a message.
  runInNewContext(`${script}${thief}${script}window.ReactNativeWebView.postMessage('press');`, {
    window,
    loot: (text: string) => stolen.push(text),
  });
  clicks.forEach((listener) => listener({ isTrusted: false }));
  expect([sent, stolen]).toEqual([['secret message press'], []]);
  clicks.forEach((listener) => listener({ isTrusted: true }));
  expect(sent).toEqual(['secret message press', 'secret press']);
});

test('only a page that the app has made is believed to be pressed in its own view', async () => {
  const onMessage = jest.fn();
  await render(<WebView source={{ html: '<p>a</p>' }} onMessage={onMessage} />);
  // On Android a page to which this one leads runs before the app’s script, and can take what that one sends.
  const { injectedJavaScript } = view().props;
  const taken: string[] = [];
  const window = { ReactNativeWebView: { postMessage: (text: string) => taken.push(text) }, addEventListener() {} };
  // Running the script with a window of its own is how the test gets at the secret, which is made
  // inside the view.
  runInNewContext(`${injectedJavaScript}window.ReactNativeWebView.postMessage('size')`, { window });
  // What was taken is the secret followed by "message size", so cutting off those 12 characters
  // leaves the secret.
  const secret = taken[0]!.slice(0, -'message size'.length);
  await send('frameMessage', `${secret}press`);
  await send('frameMessage', `${secret}message link`);
  const isBelieved = select({ ios: true, android: false });
  // The press itself is never handed on as a message, so "link" is the only call on both phones,
  // and just its flag differs.
  expect(onMessage.mock.calls.map(([{ nativeEvent }]) => [nativeEvent.data, nativeEvent.isAfterPress])).toEqual([
    ['link', isBelieved],
  ]);
});

test('a page’s own scripts don’t find the secret in the page', async () => {
  await render(<WebView source={{ html: '<p>a</p><script>var find = document.scripts[0].text;</script>' }} />);
  // This markup has no doctype or head, so the app's element stands at the very start and is
  // matched before the page's own script.
  const [, own] = /^<script>(.*?)<\/script>/s.exec(view().props.source.html)!;
  const steps: string[] = [];
  const document = { currentScript: { remove: () => steps.push('removed') } };
  const window = { ReactNativeWebView: { postMessage() {} }, addEventListener: () => steps.push('ready') };
  runInNewContext(own!, { document, window });
  // The element has to be gone before the rest of the script runs; the other order would show here
  // as "ready" first.
  expect(steps).toEqual(['removed', 'ready']);
});

test('on iOS a page is still heard after one of its view’s scripts has changed', () => {
  const sent: string[] = [];
  const messageHandlers: { ReactNativeWebView?: object } = {};
  /** The phone then takes its handler away and makes a new one. */
  const changeScripts = () => {
    messageHandlers.ReactNativeWebView = {
      postMessage(this: unknown, text: string) {
        // Refuses like the phone's handler once it has been replaced: the call must be made on the
        // current object, whichever handler the function came from.
        if (this !== messageHandlers.ReactNativeWebView) throw new Error('InvalidAccessError');
        sent.push(text);
      },
    };
  };
  changeScripts();
  const window = { ReactNativeWebView: { postMessage: () => {} }, webkit: { messageHandlers }, addEventListener() {} };
  runInNewContext(pageScript('secret '), { window });
  // The script still holds the first handler's function, but looks the handler up for each
  // message, so the call is made on the new one.
  changeScripts();
  runInNewContext(`window.ReactNativeWebView.postMessage('size')`, { window });
  expect(sent).toEqual(['secret message size']);
});

// React Native gives a bundled file as a number, which the types don't allow as a source here.
test.each([
  ['that comes with the app', 7 as never],
  ['of the phone', { uri: 'file:///documents/map.html' }],
  ['of the phone’s folder', { html: '<p>', baseUrl: 'file:///documents/' }],
])('custom code can show a page %s', async (_which, source) => {
  await render(<WebView source={source} originWhitelist={['*']} />);
  const load = (url: string) => view().props.onShouldStartLoadWithRequest({ url, navigationType: 'other' });
  expect([load('file:///documents/map.html'), load('tel:1')]).toEqual([true, false]);
});

test('a page can read the object that custom code gives it', () => {
  const window = { ReactNativeWebView: { postMessage: () => {} }, addEventListener: () => {} };
  // Works only while the script's object stays open to new properties; just its `postMessage` is
  // fixed.
  const ofLibrary = `window.ReactNativeWebView.injectedObjectJson = function () { return '{}'; };`;
  const script = `${pageScript('secret ')}${ofLibrary}window.ReactNativeWebView.injectedObjectJson();`;
  expect(runInNewContext(script, { window })).toBe('{}');
});

describe('a file', () => {
  const got = jest.fn();
  const page = 'https://a.example/';
  /** The phones tell the app of a file. Android also puts it into the downloads unless our native code holds it back. */
  const arrives = async (url: string, isTopFrame: boolean) => {
    // Android doesn't tell of requests by frames, so there the guard has to manage without this
    // call.
    if (isIos || isTopFrame) view().props.onShouldStartLoadWithRequest({ url, isTopFrame });
    // Lets the state that the request has set reach the props before they are read again.
    await act(async () => {});
    got.mockClear();
    await act(async () => view().props.onFileDownload?.({ nativeEvent: { downloadUrl: url } }));
    // A file gets through in either of two ways: the app's handler is called, or Android is told
    // to put it into the downloads.
    return got.mock.calls.length > 0 || Boolean(view().props.hasOnFileDownload);
  };
  const open = (isOpenedByPress: boolean) =>
    render(<WebView source={{ uri: page }} isOpenedByPress={isOpenedByPress} onFileDownload={got} />);

  test('of a frame in a page waits for a press there', async () => {
    await open(true);
    // The page is there now, so on Android nothing is on its way any more and only a press can let
    // a file through.
    await send('loadStart');
    expect(await arrives(`${page}a.zip`, false)).toBe(false);
    await send('click');
    expect(await arrives(`${page}a.zip`, false)).toBe(true);
  });

  test('is what somebody may have pressed a link for, and what a page leads them to', async () => {
    await open(true);
    expect(await arrives(page, true)).toBe(true);
    await send('loadStart');
    // The request in the top frame marks a next page as on its way, which on Android lets the file
    // into the downloads without a new press.
    expect(await arrives(`${page}soon.zip`, true)).toBe(true);
  });

  test('that the page itself is goes to whoever opened it, or else into the downloads, and never to both', async () => {
    if (isIos) return;
    await open(true);
    await arrives(page, true);
    expect([got.mock.calls.length, view().props.hasOnFileDownload]).toEqual([1, false]);
    await send('loadStart');
    await arrives(`${page}soon.zip`, true);
    expect([got.mock.calls.length, view().props.hasOnFileDownload]).toEqual([0, true]);
    // The new key starts the guard afresh with its first page on the way. With no handler to take
    // the file, it goes into the downloads.
    await screen.rerender(<WebView key="plain" source={{ uri: page }} isOpenedByPress />);
    expect(view().props.hasOnFileDownload).toBe(true);
  });

  test('in the place of a page that a text shows by itself waits too', async () => {
    // On iOS only files that frames asked for are held back, so this one would pass.
    if (isIos) return;
    await open(false);
    expect(await arrives(page, true)).toBe(false);
  });
});

describe('another app opens', () => {
  const at = (pageY: number) => ({ nativeEvent: { pageX: 0, pageY } });
  const ask = (more = {}) =>
    act(async () => view().props.onShouldStartLoadWithRequest({ url: 'tel:1', navigationType: 'click', ...more }));
  // The distance decides: 2 points are a tap, 90 are a scroll, and the limit is 10.
  const touch = async (from: number, to: number) => {
    await fireEvent(view(), 'touchStart', at(from));
    await fireEvent(view(), 'touchEnd', at(to));
  };
  const redirect = select({ ios: { isTopFrame: true, loading: true }, android: {} });

  // Longer than both the 5000 ms that a press stays fresh and the 200 ms that a request waits for
  // a late press.
  const isLate = async () => jest.advanceTimersByTime(9000);
  const tap = () => touch(0, 2);
  const scroll = () => touch(0, 90);
  const press = () => send('click');

  test.each<[string, (() => PromiseLike<unknown>)[], boolean]>([
    ['for a script or a frame', [ask], false],
    ['for a redirect of a page that nobody asked for', [() => ask(redirect)], false],
    ['after somebody has scrolled', [scroll, ask], false],
    ['long after a press', [tap, isLate, ask], false],
    ['for a press long after the script', [ask, isLate, tap], false],
    ['after a press', [tap, ask], true],
    ['after a press that a screen reader made', [press, ask], true],
    ['when the phone tells of the press a moment later', [ask, tap], true],
  ])('%s: %s', async (_when, steps, opens) => {
    // The fake clock also moves `Date.now()`, by which presses are timed. Steps without `isLate`
    // between them happen at the same moment.
    jest.useFakeTimers();
    await render(<WebView source={{ uri: 'https://a.example/' }} />);
    for (const step of steps) await step();
    expect(playPhone.openedUrls).toEqual(opens ? ['tel:1'] : []);
  });

  test('for a redirect of a page that somebody opened, until that page is there', async () => {
    await render(<WebView source={{ uri: 'https://a.example/' }} isOpenedByPress />);
    await ask(redirect);
    expect(playPhone.openedUrls).toEqual(['tel:1']);
    // From here on the opening press no longer counts, so the frame's request adds nothing to the
    // list.
    await fireEvent(view(), 'loadStart');
    await ask({ isTopFrame: false, loading: true });
    expect(playPhone.openedUrls).toEqual(['tel:1']);
  });
});

describe('a page that the phone has ended', () => {
  const end = () => send(select({ ios: 'contentProcessDidTerminate', android: 'renderProcessGone' }));
  const open = async () => {
    jest.useFakeTimers();
    await render(<WebView source={{ uri: 'https://a.example/' }} />);
    return view();
  };

  test('opens again, if it was left once somebody is back', async () => {
    const first = await open();
    // The page has lived 9000 ms, more than the 5000 that count as a short life, so it opens again
    // at once.
    jest.advanceTimersByTime(9000);
    await end();
    const second = view();
    expect(second).not.toBe(first);

    await act(async () => playPhone.setAppState('background'));
    // This page ends right after it began. It opens all the same when the app comes back, because
    // that way doesn't ask how long it lived.
    await end();
    expect(view()).toBe(second);
    await act(async () => playPhone.setAppState('active'));
    expect(view()).not.toBe(second);
  });

  test('is not opened for ever when it needs more memory than there is', async () => {
    const first = await open();
    // Ends after 0 ms with the app in front, so the same view stays until the app is left and
    // entered again.
    await end();
    expect(view()).toBe(first);
  });
});

test.each([
  ['about:blank', true],
  ['tel:+49301234', true],
  ['https:///film', true],
  ['https://site.example', false],
  ['whatsapp://send?text=a', false],
  ['file:///documents/map.html', false],
])('an iPhone isn’t given %s, over which the app would end: %s', async (uri, isRefused) => {
  await render(<WebView source={{ uri }} />);
  // On Android each address is passed on unchanged.
  expect(view().props.source).toEqual(isIos && isRefused ? { html: '' } : { uri });
});

test('pictures without encryption, which phones refuse, are asked for with it', async () => {
  await render(<WebView source={{ html: '<p><img src="http://site.example/a.png">' }} />);
  // The directive makes the browser ask over https, and has to stand ahead of whatever loads
  // something.
  expect(view().props.source.html).toMatch(/<\/script><meta [^>]*"upgrade-insecure-requests"><p>/);
});

test('on iOS a page’s alert waits until it can open, and a question is declined meanwhile', () => {
  jest.useFakeTimers();
  const opened: string[] = [];
  // Gives true, as if somebody had agreed, so a declined question can be told from one that
  // opened.
  const open = (text: string) => opened.push(text) > 0;
  const choices: ((event: object) => void)[] = [];
  const document = { hidden: true };
  const window = {
    webkit: { messageHandlers: {} },
    ReactNativeWebView: { postMessage() {} },
    addEventListener: (name: string, listener: () => void) => name === 'change' && choices.push(listener),
    alert: open,
    confirm: open,
    prompt: open,
  };
  // A new context has no `setTimeout` and a clock of its own; these two bring in the fake ones.
  runInNewContext(pageScript('secret '), { window, document, setTimeout, Date });
  window.alert('Behind another app');
  jest.advanceTimersByTime(5000);
  // The alert has been put off once a second and is still waiting, while questions are answered at
  // once as if cancelled.
  expect([window.confirm('Leave?'), window.prompt('Name?'), opened]).toEqual([false, null, []]);
  document.hidden = false;
  jest.advanceTimersByTime(1000);
  expect(opened).toEqual(['Behind another app']);

  choices.forEach((listener) => listener({ target: { type: 'file' } }));
  window.alert('Too large');
  // No time has passed since the file was chosen, so the alert waits and the question is declined.
  expect([window.confirm('Replace?'), opened.length]).toEqual([false, 1]);
  // Exactly 1000 ms after the choice is enough. The waiting alert opens first, then the question.
  jest.advanceTimersByTime(1000);
  expect([window.confirm('Replace?'), opened]).toEqual([true, ['Behind another app', 'Too large', 'Replace?']]);
});
