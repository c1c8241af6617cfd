/*
 * Checks the pages that play videos, the links they are built from and the messages they send
 * back. Most cases look at the HTML as text. Two take the script out of a page and run it in a
 * fresh `node:vm` context with stubs for the browser's objects, so they test what the script does
 * and not how it is written.
 */
import { runInNewContext } from 'node:vm';
import { getVideoInfo } from '@/lib/videoInfo';
import { isAndroid } from '@/platform/os';
import { pageFor, readPageMessage } from './pages';
import type { PlayerOptions } from './pages/page';
import { loadVimeoCall } from './pages/vimeo';
import { getLinkFromUrl, getVimeoId } from './videoLinks';

const optionsFor = (url: string, options?: Partial<PlayerOptions>) => ({
  width: 320,
  videoInfo: getVideoInfo(url),
  ...options,
});
/**
 * The `!` holds because the links used here belong to services with a page, or to no service at
 * all.
 */
const htmlOf = (url: string, options?: Partial<PlayerOptions>) =>
  pageFor(optionsFor(url, options), '#fff', 'https://site.example')!.html;

test.each([
  ['https://vimeo.com/123/abc?share=copy', '123/abc'],
  ['https://vimeo.com/123/', '123'],
  ['https://vimeo.com/123?from=a/b', '123'],
])('the Vimeo id of %s is %s', (link, id) => expect(getVimeoId(link)).toBe(id));

// Without a scheme nothing counts as a link, and the result is then undefined, not an empty list.
test('links are found in any case, up to the next blank', () => {
  expect(getLinkFromUrl('see HTTP://a.org/1 and https://b.org')).toEqual(['HTTP://a.org/1', 'https://b.org']);
  expect(getLinkFromUrl('vimeo.com/1')).toBeUndefined();
});

// The link carries `&amp;`, as one copied from HTML does, and its list must still be found. Width
// 320 gives height 180.
test('a YouTube video loops as a playlist of itself, and keeps the list of its link', () => {
  const html = htmlOf('https://www.youtube.com/watch?v=abcdefghijk&amp;list=PL1', { loop: true });
  expect(html).toContain('"playlist":"abcdefghijk","list":"PL1"}');
  expect(html).toContain('"height":"180","width":"320"');
});

test('YouTube is told a secure address that is not its own', () => {
  const { baseUrl } = pageFor(optionsFor('https://youtu.be/abcdefghijk'), '#fff', 'https://site.example')!;
  expect(baseUrl).toMatch(/^https:\/\/[a-z\d.-]+$/);
  expect(baseUrl).not.toContain('youtube');
});

// Undefined counts as shown; only an explicit false or 0 hides the controls.
test.each([
  [undefined, true],
  [0, false],
  [false, false],
])('a video file with controls %s shows them: %s', (controls, areShown) => {
  expect(/<video[^>]* controls/.test(htmlOf('https://site.example/a.mp4', { controls }))).toBe(areShown);
});

// Controls may be hidden only if the film starts by itself, so the first case shows them although
// they were turned off.
test.each([
  [{ autoPlay: false, controls: false }, true],
  [{ autoPlay: true, controls: false }, false],
])('a Vimeo film with %j has controls: %s', (options, areShown) => {
  // Called with `new`, the mock hands back this object in place of an instance, so the script gets
  // a player with these methods.
  const Player = jest.fn(() => ({ on() {}, ready: async () => {}, getDuration: async () => 1 }));
  const window = { Vimeo: { Player }, ReactNativeWebView: { postMessage() {} } };
  const document = { addEventListener() {}, body: { style: {} } };
  const link = 'https://vimeo.com/123';
  // The pattern wants a bare `<script>` tag, so it passes over the tag that loads Vimeo's library
  // by `src`.
  const [, script = ''] = /<script>(.*)<\/script>/s.exec(htmlOf(link)) ?? [];
  // The script reads both `window.Vimeo` and the bare `Vimeo`, so the stubs are given as globals
  // and under `window`.
  runInNewContext(script + loadVimeoCall(optionsFor(link, options), false, '#000'), { ...window, window, document });
  expect(Player).toHaveBeenCalledWith('player', expect.objectContaining({ controls: areShown }));
});

test('outside text stays text in every page; only an embed code is markup', () => {
  const attack = '</script><script>alert(1)</script>';
  expect(htmlOf(`https://youtu.be/abcdefghijk?list=${attack}`)).not.toContain(attack);
  expect(htmlOf('https://a.org/"onerror="x.mp4', { poster: '"onload="x' })).not.toMatch(/"on(error|load)/);
  expect(loadVimeoCall(optionsFor('vimeo.com/1?"\\'), false, '#000')).toContain(
    '("https://vimeo.com/1?\\"\\\\", "1", 320',
  );
  expect(htmlOf('<iframe src="https://a.org/v"></iframe>')).toContain('<iframe src="https://a.org/v"></iframe>');
});

// `toEqual` ignores undefined keys, so each case names just what the message sets. The text `null`
// is valid JSON and must not throw.
test.each([
  ['PLAYING', { state: 'PLAYING' }],
  ['{"status":"ENDED"}', { state: 'ENDED' }],
  ['{"isFullscreen":false}', { isFullscreen: false }],
  ['null', {}],
])('the message %s is understood', (data, meaning) => expect(readPageMessage(data)).toEqual(meaning));

test('on Android a player pauses by itself when nobody sees its page', () => {
  if (!isAndroid) return;
  const player = { play: () => {}, pause: jest.fn(), addEventListener: () => {} };
  const listeners: Record<string, () => void> = {};
  const document = {
    hidden: false,
    addEventListener: (event: string, listener: () => void) => (listeners[event] = listener),
    // Player and overlay are the same stub, so it needs `addEventListener` for both, and `play` to
    // be taken for a media element.
    getElementById: () => player,
  };
  const [, script = ''] = /<script>(.*)<\/script>/s.exec(htmlOf('https://site.example/a.mp3')) ?? [];
  runInNewContext(script, { document, window: {} });
  // A change while the page is still visible must not pause; the same listener does so once
  // `hidden` is true.
  listeners.visibilitychange?.();
  expect(player.pause).not.toHaveBeenCalled();
  document.hidden = true;
  listeners.visibilitychange?.();
  expect(player.pause).toHaveBeenCalledTimes(1);
});
