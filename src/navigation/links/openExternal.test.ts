/*
 * Checks where a web address opens: on a page in the app, outside it, or nowhere. The option of
 * the site, the stored choice of the member and the record of a link decide this together.
 * Storage, alerts and notes are reset before each test, since a stored choice would change the
 * next result.
 */
import { Map } from 'immutable';
import type { DeepLinkRecord } from '@/api/records';
import { closeAlerts, playPhone, pressAlert, shownAlert, waitForAlert } from '@/platform/testing';
import { AppStorage } from '@/store/persistence/storage';
import { createContainer } from '../testing';
import { getLinkHandlingSetting, htmlHandleClicksWithDeep, LinkHandlingOptions, openExternal } from './openExternal';

const url = 'https://garden.example/about/';
const inApp = { name: 'PageScreen', params: { url }, key: url };
const { askMember, external } = LinkHandlingOptions;

let phone: ReturnType<typeof createContainer>;
/**
 * Screens of the app come first and addresses given to the phone after them, whatever the order in
 * time.
 */
const opened = () => [...phone.opened, ...playPhone.openedUrls];
const open = async (linkHandling?: string) => {
  await openExternal(url, phone.container, linkHandling);
  await new Promise((resolve) => setTimeout(resolve));
};

beforeEach(async () => {
  playPhone.reset();
  closeAlerts();
  await AppStorage.clear();
  phone = createContainer();
});

test('the member says once where links open, where the site leaves it to them', async () => {
  await open(askMember);
  expect(shownAlert()).toEqual({
    title: 'Opening Link',
    message: 'Where do you want to view this page?',
    buttons: ['External', 'In App'],
  });
  pressAlert('In App');
  await open(askMember);
  expect(shownAlert()).toBeUndefined();
  expect(opened()).toEqual([inApp, inApp]);

  // The stored choice is `in_app_browser`, but it is read only under `ask_member`, so the site's
  // own option wins. Without an option, as in the next call, the member is asked again despite the
  // stored choice, and the new answer replaces it.
  await open(external);
  expect(opened()).toEqual([inApp, inApp, url]);
  await open();
  pressAlert('External');
  expect(await getLinkHandlingSetting()).toBe(external);
});

describe('a tap', () => {
  const tap = async (record: DeepLinkRecord, noExternal = false, linkHandling: string = external) => {
    // The key remains the tapped address even where the record brings another `url`, as `outside`
    // does.
    const links = Map([[url, { url, ...record }]]);
    const isOn = () => true;
    const click = htmlHandleClicksWithDeep(phone.container, isOn, 0, links, noExternal, isOn, false, linkHandling);
    const answer = click(undefined, ` ${url} `);
    // The click doesn't wait for `openExternal`, so its effects get a turn here.
    await new Promise((resolve) => setTimeout(resolve));
    return answer;
  };
  const outside = { namespace: 'external_url', url: 'https://shop.example/' };

  test('goes where the site says that the link leads, else by the option', async () => {
    expect(await tap({ action: 'open_home' })).toBe(true);
    expect(await tap(outside)).toBe(true);
    expect(await tap({})).toBe(false);
    expect(opened()).toMatchObject([{ name: 'ActivitiesScreen' }, outside.url, url]);
  });

  test('opens nothing outside where it must not', async () => {
    expect([await tap(outside, true), await tap({}, true)]).toEqual([false, false]);
    expect(opened()).toEqual([]);
  });
});

test('a quiz in a web page is not for the app', async () => {
  void openExternal(`${url}?quiz=dontshow`, phone.container, external);
  expect((await waitForAlert()).title).toBe('Quiz from content is not available from app.');
  expect(opened()).toEqual([]);
});
