/*
 * Checks where an address ends up: with the phone, on a screen of the app, or nowhere. The first
 * two tests ask plain yes-or-no functions. The others open links, then read the simulated phone's
 * list of opened addresses and, for some, the container's list of opened screens. Opening goes on
 * after the call has returned, so they settle before they read.
 */
import { ExternalLinker } from '@/platform/links';
import { isAndroid, isIos } from '@/platform/os';
import { closeAlerts, playPhone, shownAlert } from '@/platform/testing';
import { createContainer } from '../testing';
import { htmlHandleClicks, LinkHandlingOptions } from './openExternal';
import { handleVideoRequest, isLinkable, openLinkUrl, shouldOpenInExternalBrowser } from './outside';

beforeEach(() => {
  playPhone.reset();
  closeAlerts();
});
afterEach(() => jest.restoreAllMocks());

/**
 * A timer fires after the promise callbacks already queued, which lets the steps behind canOpenUrl
 * and openUrl finish first.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve));

/**
 * isRefused drops blanks and control characters and ignores case, so the second is read as
 * "javascript:alert(1)". The first also ends like a mail address, which must not get it through.
 */
const refused = [
  'javascript:alert(1)//mailto:x@y.example',
  ' java\nscript:alert(1)',
  'data:text/html,x',
  'FILE:///etc/hosts',
];

test('web addresses are told from links for other apps', () => {
  // The first three don't fit the webAddress pattern, for want of a dot or because of "(" and "ü".
  // Their http scheme alone decides.
  const web = [
    'http://localhost:8080/a',
    'https://a.example/b(c)',
    'https://ü.example/',
    'www.a.example',
    'a.example/b?c=d',
  ];
  const others = ['tel:+123', 'mailto:mara@a.example', 'whatsapp://send?x=1', 'a b.example', 'a.example.', 'word'];
  expect(web.filter(isLinkable)).toEqual([]);
  expect(others.filter(isLinkable)).toEqual(others);
});

test('calls, mails, meetings, calendars and the phone’s own store open outside the app', () => {
  const store = { ios: 'https://apps.apple.com/app/1', android: 'https://play.google.com/store/apps/details?id=a' };
  const outside = [
    'tel:+49123',
    'sms:123',
    'mailto:mara@a.example',
    'https://a.example/?ical=1',
    'https://us.zoom.us/j/1',
  ];
  expect(outside.filter(shouldOpenInExternalBrowser)).toEqual(outside);
  expect([store.ios, store.android].map(shouldOpenInExternalBrowser)).toEqual([isIos, isAndroid]);
  expect(shouldOpenInExternalBrowser('https://a.example/tel:')).toBe(false);
});

test('addresses are handed to the phone, except those that would run a script or open a file', async () => {
  const apps = ['mailto:mara@a.example', 'whatsapp://send?text=Seeds'];
  // The spy still calls through, so on Android the web address is expected in openedUrls as well.
  const openInBrowser = jest.spyOn(ExternalLinker, 'openInBrowser');
  for (const url of [...refused, 'weather://today', ...apps, 'https://a.example/']) openLinkUrl(url);
  await settle();
  expect(playPhone.openedUrls).toEqual([...apps, 'https://a.example/']);
  // Android would hand an address of the site back to the app.
  expect(openInBrowser.mock.calls).toEqual(isAndroid ? [['https://a.example/']] : []);
  // An alert needs a phone that said beforehand it could open the address, so "weather:" fails
  // silently.
  expect(shownAlert()).toBeUndefined();
});

test('a link to an Android app opens the address that it names', async () => {
  const named = (address: string, scheme: string) => `intent:${address}#Intent;package=b.example;scheme=${scheme};end`;
  openLinkUrl(named('//a.example/b?c=d', 'https'));
  openLinkUrl(named('//send?text=Seeds', 'whatsapp'));
  // The scheme is put in front before the refusal is checked, so this one becomes
  // "javascript:alert(1)" and is dropped.
  openLinkUrl(named('alert(1)', 'javascript'));
  await settle();
  expect(playPhone.openedUrls).toEqual(['https://a.example/b?c=d', 'whatsapp://send?text=Seeds']);
});

test('nothing but web addresses that phones load gets into the app’s own browser', async () => {
  const { opened, container } = createContainer();
  const click = htmlHandleClicks(container, LinkHandlingOptions.inApp);
  const mail = 'mailto:mara@a.example?subject=Seeds';
  const plain = 'http://a.example/';
  for (const url of [...refused, mail, plain, 'https://a.example/']) await click(undefined, url);
  await settle();
  expect(playPhone.openedUrls).toEqual([mail, plain]);
  expect(opened).toEqual([{ name: 'PageScreen', params: { url: 'https://a.example/' }, key: 'https://a.example/' }]);
});

test('a player stays on its video, and what its buttons lead to opens elsewhere', async () => {
  const { opened, container } = createContainer();
  const loads = (url: string) => handleVideoRequest({ url }, container);
  const signIn = 'https://www.youtube.com/signin?next=1';
  const watch = 'https://www.youtube.com/watch?v=1';
  expect(['https://www.youtube.com/embed/1', 'about:blank'].map(loads)).toEqual([true, true]);
  // The refused address contains "mailto:", so it counts as a player's button: the page may not
  // load it, and nothing else opens it either.
  expect([watch, signIn, ...refused.slice(0, 1)].map(loads)).toEqual([false, false, false]);
  await settle();
  expect(playPhone.openedUrls).toEqual([watch]);
  expect(opened).toMatchObject([{ name: 'PageScreen', params: { url: signIn } }]);
});
