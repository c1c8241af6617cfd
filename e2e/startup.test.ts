/*
 * Puts the app through starts and interruptions that go wrong: no network, a failing or empty
 * batch, maintenance, a session that ended, a change of language, and the way back out of the app.
 * Each test steers the site through `site`, whose replies can be failed or held and whose settings
 * can be changed, and then watches what the page shows. Where the requests themselves matter,
 * `site.requests` is emptied first, so that only what follows is judged. Several tests also read
 * or delete the browser's databases, as the app starts from what it kept there.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { eventually, logIn, onBothPhones, setFlightMode } from './phone.ts';

const batch = 'POST tessarine-app/v1/batch';
const login = (page: Page) => page.getByPlaceholder('Username or email');
/**
 * The same word can stand elsewhere on the page, as "More" does in the heading of its own screen,
 * so the last match is taken.
 */
const tab = (page: Page, name: string) => page.getByText(name, { exact: true }).last();

/** All that the browser has written down, as bytes in text. */
const readStorage = (page: Page) =>
  page.evaluate(async () => {
    const done = <T>(request: IDBRequest<T>) =>
      new Promise<T>((resolve) => (request.onsuccess = () => resolve(request.result)));
    // This encoding makes one character of each byte, so plain text inside binary data stays
    // searchable and no byte sequence is invalid.
    const decoder = new TextDecoder('latin1');
    // Without this, JSON would write an ArrayBuffer as `{}` and a typed array as a list of
    // numbers, and a token inside either would go unnoticed.
    const toText = (_key: string, value: unknown) =>
      value instanceof ArrayBuffer || ArrayBuffer.isView(value) ? decoder.decode(value) : value;

    const found: unknown[] = [Object.entries(localStorage), Object.entries(sessionStorage), document.cookie];
    for (const { name } of await indexedDB.databases()) {
      const database = await done(indexedDB.open(name!));
      for (const store of database.objectStoreNames)
        found.push(await done(database.transaction(store).objectStore(store).getAll()));
      // A connection left open would hold up a later deletion of the database.
      database.close();
    }
    return JSON.stringify(found, toText);
  });

onBothPhones(
  'The app starts without network from what it kept, or says that it has nothing',
  async ({ page, site }) => {
    await login(page).waitFor();
    // What is still on its way would be counted below.
    await page.waitForLoadState('networkidle');
    // The network goes first and the log is emptied after it, so the check for no requests further
    // down covers both reloads.
    await setFlightMode(page, true);
    site.requests.length = 0;
    // The warning shows for one second, which may be over when all has loaded: so every frame is searched for it.
    await page.reload({ waitUntil: 'commit' });
    const warning = 'No Internet Connection';
    // The body may not exist yet at the first looks, as the reload returns once the navigation is
    // committed.
    await page.waitForFunction((text) => document.querySelector('body')?.textContent.includes(text), warning);
    await login(page).waitFor();
    // A screen reader would find it, seen or not.
    await page.getByText(warning).waitFor({ state: 'detached' });

    await page.evaluate(async () => {
      // The deletions are not awaited: one that meets an open connection can finish only when that
      // closes, which the reload brings about.
      for (const { name } of await indexedDB.databases()) indexedDB.deleteDatabase(name!);
    });
    await page.reload();
    await page.getByText('You have no offline content. Connect to the internet.').waitFor();
    assert.deepEqual(site.requests, []);

    await setFlightMode(page, false);
    // Playwright clicks only when the field itself would receive the press, so this also shows
    // that nothing lies over it.
    await login(page).click();
    await page.getByText(/Error Loading|no offline content/).waitFor({ state: 'detached' });
  },
);

onBothPhones('Whoever resets an app that can’t start finds no trace of the old login', async ({ page, site }) => {
  await logIn({ page, site });
  // No count is given, so the failure stays until `mend()` is called, which happens just before
  // the reset is confirmed.
  const mend = site.fail(batch, { status: 500 });
  await page.reload();
  await page.getByText('Retry').click();
  const token = site.requests.findLast(({ headers }) => headers['accesstoken'])!.headers['accesstoken']!;
  const stored = await readStorage(page);
  // The length shows that the storage was really read, since an empty result would hold no token
  // either. The third part of the token is looked for by itself too: of `a.b.c` that is `c`.
  assert.ok(stored.length > 10_000 && !stored.includes(token) && !stored.includes(token.split('.')[2]!));

  await page.getByText('Reset Cache').click();
  mend();
  await page.getByText('Yes', { exact: true }).click();
  await login(page).waitFor();
  site.requests.length = 0;
  for (const _time of ['first', 'second']) {
    await page.reload();
    await login(page).waitFor();
  }
  // Exactly one value, undefined, means that requests were made and that none carried a token. An
  // empty log would give an empty list and fail.
  assert.deepEqual([...new Set(site.requests.map(({ headers }) => headers['accesstoken']))], [undefined]);
});

onBothPhones(
  'The app gives way while the site is being worked on, and to the login once it ended the session',
  async ({ page, site }) => {
    // The page is loaded again under the installed clock, so that the app's timers follow it and
    // can be sent forward below.
    await page.clock.install();
    await page.reload();
    site.signals['tqp-unread-notifications'] = '7';
    await logIn({ page, site });
    await tab(page, '7').waitFor();

    // Pressed first: any other answer would bring the news too, and take the tab away.
    const forums = site.hold('GET tessarine/v1/forums');
    await tab(page, 'Forums').click();
    // The request has to be on its way before maintenance begins, so that its answer is what tells
    // the app.
    await forums.arrived;
    site.maintenance = true;
    await forums.release();
    await page.getByText('Under Maintenance').waitFor();
    site.maintenance = false;
    // The screen may show a moment before its half minute begins.
    await eventually(async () => {
      // Each try moves the page's clock by half a minute without waiting for it, then gives the
      // tab ten real seconds to return.
      await page.clock.fastForward(30_000);
      await tab(page, 'Forums').waitFor({ timeout: 10_000 });
    });

    // With the access token alone refused, the app could still fetch a new one by its refresh
    // token.
    site.sessions.refuse('access');
    site.sessions.refuse('refresh');
    await page.reload();
    await login(page).waitFor();
  },
);

onBothPhones(
  'Open screens speak the site’s new language, and turn around for one when the app restarts',
  async ({ page, site }) => {
    await logIn({ page, site });
    const changeLanguage = async (language: string) => {
      site.db.settings.language = language;
      // A route that is gone lets the app ask what else has changed.
      site.fail('GET tessarine/v1/forums', { status: 404, code: 'rest_no_route' }, 1);
      await tab(page, 'Forums').click();
    };
    await changeLanguage('de_DE');
    await page.getByRole('heading', { name: 'Foren' }).waitFor();

    // Arabic runs from right to left, unlike the two languages before it, so here the app asks for
    // a restart instead of changing in place.
    site.db.settings.language = 'ar_SA';
    await page.reload();
    await page.getByText('Restart', { exact: true }).click();
    await tab(page, 'Forums').waitFor();
    assert.equal(await page.evaluate(() => document.documentElement.dir), 'rtl');
  },
);

onBothPhones('The way back leads through the app’s screens before it leads out', async ({ page, site }) => {
  await logIn({ page, site });
  await tab(page, 'More').click();
  await tab(page, 'Groups').click();
  const groups = page.getByRole('heading', { name: 'Groups' });
  await groups.waitFor();
  await page.goBack();
  await groups.waitFor({ state: 'detached' });
  await page.getByRole('heading', { name: 'More' }).waitFor();
  await page.goBack();
  await page.getByRole('heading', { name: 'News Feed' }).first().waitFor();
  await page.goBack();
  // This is the page that was open before the app, so logging in has left no step of its own in
  // the history.
  await page.waitForURL('about:blank');
});

onBothPhones('A first start says so when the site answers its parts with nothing', async ({ page, site }) => {
  await login(page).waitFor();
  const failed = { status: 500, body: null };
  // The batch as a whole gets an answer, and the failures are only inside it: both parts have
  // status 500 and no body.
  site.fail(batch, { body: { responses: [failed, failed] } });
  // With its databases gone, the app has no kept content to start from in place of the failed
  // parts.
  await page.evaluate(async () => {
    for (const { name } of await indexedDB.databases()) indexedDB.deleteDatabase(name!);
  });
  await page.reload();
  await page.getByText('Error Loading').waitFor();
});
