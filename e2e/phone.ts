import assert from 'node:assert/strict';
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { after, before, test } from 'node:test';
import { setTimeout } from 'node:timers/promises';
import { chromium, errors, type Browser, type FileChooser, type Page } from 'playwright-core';
import { findChromium, noChromium } from '../scripts/chromium.ts';
import { startGateway } from '../scripts/gateway.ts';
import type { Seed } from '../site/data/index.ts';
import { startSite, type Site } from '../site/server/index.ts';

export interface Phone {
  page: Page;
  site: Site;
  phone: 'ios' | 'android';
  /** Starts the app on one more phone of the same kind, for another member of the same site. */
  openAnother: () => Promise<Phone>;
}

/** The exported web build, and where pictures of failures go. */
export const webBuild = process.env.WEB_BUILD ?? join(import.meta.dirname, '..', 'dist', 'web');
const out = join(import.meta.dirname, 'out');

/** How long one step may take, in milliseconds. It ends a test that hangs; a busy machine must never reach it. */
const PATIENCE = 60_000;

/** A story ends before it would gain from code that is optimised meanwhile. Benches measure the browser as it is. */
const forShortVisits = process.env.BENCH ? [] : ['--js-flags=--no-opt --no-maglev --single-threaded'];

let browser: Browser;
before(async () => {
  const executablePath = findChromium();
  if (!executablePath) throw new Error(noChromium);
  // The tests of CI run as root, where Chromium has no sandbox.
  // A frame in a process of its own would send its first requests before a test can intercept them.
  const args = ['--no-sandbox', '--disable-site-isolation-trials', ...forShortVisits];
  browser = await chromium.launch({ executablePath, args });
});
after(() => browser?.close());

type Story = (phone: Phone) => Promise<void>;

export interface Setting {
  seed?: Seed;
  /** What the phone is like, as src/platform/standIns/traits.ts names it. */
  traits?: Record<string, string>;
  viewport?: { width: number; height: number };
  /** How long the story may take. */
  minutes?: number;
}

async function play(name: string, phone: Phone['phone'], story: Story, setting: Setting) {
  const { seed, traits, viewport = { width: 390, height: 844 } } = setting;
  const site = await startSite({ seed });
  const gateway = await startGateway({ site: site.url, app: { folder: webBuild } });
  const pages: Page[] = [];
  const said: string[] = [];
  const crashes: string[] = [];
  async function openAnother(): Promise<Phone> {
    const context = await browser.newContext({ viewport, hasTouch: true, locale: 'en-US' });
    context.setDefaultTimeout(PATIENCE);
    const page = await context.newPage();
    pages.push(page);
    page.on('console', (message) => said.push(`${message.type()}: ${message.text()}`));
    page.on('pageerror', (error) => crashes.push(error.stack ?? error.message));
    // With the messaging service, the phone would register with the site in the middle of every story.
    await page.goto(`${gateway.url}/?${new URLSearchParams({ os: phone, pushService: 'none', ...traits })}`);
    return { page, site, phone, openAnother };
  }
  const throwCrash = () => {
    if (crashes.length) throw new Error(`The app threw: ${crashes[0]}`);
  };
  try {
    // A story that waits in vain for what a crash has taken away would get a second try.
    await story(await openAnother()).finally(throwCrash);
  } catch (error) {
    mkdirSync(out, { recursive: true });
    const file = join(out, `${name.replaceAll(/\W+/g, '-')}-${phone}`);
    for (const [at, page] of pages.entries()) await page.screenshot({ path: `${file}-${at + 1}.png` }).catch(() => {});
    writeFileSync(`${file}.log`, [...crashes, ...said].join('\n'));
    throw error;
  } finally {
    for (const page of pages) {
      await page.unrouteAll({ behavior: 'ignoreErrors' });
      await page.context().close();
    }
    await Promise.all([gateway.stop(), site.stop()]);
  }
}

/** The site's language may change the direction of the layout, which takes a restart. */
export async function turnLayout({ page, site }: Pick<Phone, 'page' | 'site'>) {
  const isTurning = site.db.settings.rtl_enabled && (await page.evaluate(() => document.dir)) !== 'rtl';
  if (isTurning) await Promise.all([page.waitForEvent('load'), page.getByRole('button', { name: 'Restart' }).click()]);
}

export async function sendLogin({ page, site }: Pick<Phone, 'page' | 'site'>, account = site.logins.member) {
  await turnLayout({ page, site });
  await page.getByPlaceholder(/Username or email|اسم المستخدم/).fill(account.username);
  await page.getByPlaceholder(/Password|كلمة المرور/).fill(account.password);
  await page.getByPlaceholder(/Password|كلمة المرور/).press('Enter');
}

/** Into the site's tabs, as its ordinary member unless another account is given. */
export async function logIn(phone: Pick<Phone, 'page' | 'site'>, account?: typeof phone.site.logins.member) {
  await sendLogin(phone, account);
  await phone.page.getByRole('tab').first().waitFor();
}

/** Opens the settings from any of the tabs. */
export async function openSettings({ page }: Pick<Phone, 'page'>) {
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByRole('button', { name: 'Settings', exact: true }).last().click();
  await page.getByRole('button', { name: 'Login Information' }).waitFor();
}

/** From any of the tabs back to the login form. */
export async function logOut({ page }: Pick<Phone, 'page'>) {
  await openSettings({ page });
  await page.getByRole('button', { name: 'Logout' }).click();
  await page.getByPlaceholder('Username or email').waitFor();
}

/** Repeats a check until it holds, for what a locator can't wait for. In the end its failure is the test's. */
export async function eventually(check: () => unknown) {
  const end = Date.now() + PATIENCE;
  for (;;) {
    try {
      await check();
      return;
    } catch (error) {
      if (Date.now() > end) throw error;
      await setTimeout(100);
    }
  }
}

/** The same for a condition. */
export const until = (holds: () => unknown) =>
  eventually(async () => assert.ok(await holds(), `Never came true: ${String(holds)}`));

/** Presses what lets a person choose from the phone's files, and chooses. */
export async function chooseFiles(
  page: Page,
  press: () => Promise<unknown>,
  files: Parameters<FileChooser['setFiles']>[0],
) {
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press()]);
  await chooser.setFiles(files);
}

/** Cuts or restores the network. The app's own files still load, as they do on a phone. */
export async function setFlightMode(page: Page, isOn: boolean) {
  const isOfApp = ({ pathname }: URL) => /^\/($|_expo\/|assets\/)/.test(pathname);
  await page.route(isOfApp, async (route) => route.fulfill({ response: await route.fetch() }));
  // Some versions of Chromium claim to be online again after a reload, while requests still fail.
  const setOnLine = `Object.defineProperty(navigator, 'onLine', { value: ${!isOn}, configurable: true })`;
  await page.addInitScript(setOnLine);
  await page.evaluate(`void ${setOnLine}`);
  await page.context().setOffline(isOn);
  await page.evaluate((event) => void dispatchEvent(new Event(event)), isOn ? 'offline' : 'online');
}

/** Tells what a person does with the app on one phone, with a community site of its own. */
export function onPhone(phone: Phone['phone'], name: string, story: Story, setting: Setting = {}) {
  const title = `${name} (${phone})`;
  // There must be time for a second try.
  void test(title, { timeout: 2 * (setting.minutes ?? 4) * 60_000 }, async () => {
    try {
      await play(name, phone, story, setting);
    } catch (error) {
      // A press can fall into an animation or a button's pause. A wrong result or a crash gets no second try.
      if (!(error instanceof errors.TimeoutError)) throw error;
      console.log(`Second try: ${title}: ${error.message.split('\n').slice(0, 3).join(' ')}`);
      await play(name, phone, story, setting);
    }
  });
}

export function onBothPhones(name: string, story: Story, setting?: Setting) {
  for (const phone of ['ios', 'android'] as const) onPhone(phone, name, story, setting);
}
