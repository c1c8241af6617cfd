import assert from 'node:assert/strict';
import type { Locator } from 'playwright-core';
import { now } from '../site/data/time.ts';
import { typeInEditor } from './editor.ts';
import { exactButton, pressUntil } from './find.ts';
import { logIn, onBothPhones, setFlightMode, type Phone } from './phone.ts';

const post = ({ page }: Phone, text: string) => page.getByRole('article').filter({ hasText: text }).first();

async function scrollTo({ page }: Phone, target: Locator) {
  await page.mouse.move(200, 500);
  while (!(await target.count())) {
    await page.mouse.wheel(0, 600);
    await page.evaluate('new Promise(requestAnimationFrame)');
  }
  await target.scrollIntoViewIfNeeded();
}

async function restingTop(row: Locator) {
  await (await row.elementHandle())!.waitForElementState('stable');
  return (await row.boundingBox())!.y;
}

/** Presses a button in the options of a post. */
async function choose(phone: Phone, row: Locator, name: string) {
  await exactButton(phone, 'Close').waitFor({ state: 'detached' });
  await pressUntil(row.getByRole('button', { name: 'More', exact: true }), exactButton(phone, name));
  await exactButton(phone, name).click();
}

onBothPhones('A member reads, filters and searches the feed, and finds it again offline', async (phone) => {
  const { page } = phone;
  await logIn(phone);
  await post(phone, 'The heroic tomato').waitFor();

  await page.getByText('Likes', { exact: true }).click();
  await post(phone, 'The heroic tomato').waitFor({ state: 'detached' });
  await page.getByText('All Updates').click();

  const photos = post(phone, 'Open garden day');
  await scrollTo(phone, photos);
  await photos.getByText('+1').waitFor();
  assert.equal(await photos.getByRole('button', { name: /\d\/5$/ }).count(), 4);
  await scrollTo(phone, exactButton(phone, 'Quick Reply'));
  const long = post(phone, 'leaf mould');
  await scrollTo(phone, long);
  await long.getByText('Read More').click();
  await long.getByText('That is all there is to it.').waitFor();
  await scrollTo(phone, post(phone, 'A pupil from 1994'));

  await setFlightMode(page, true);
  await page.reload();
  await post(phone, 'The heroic tomato').waitFor();
  await setFlightMode(page, false);

  await page.getByPlaceholder('Search').fill('Seed fest');
  await page.getByPlaceholder('Search').press('Enter');
  await post(phone, 'Jonas Weber').frameLocator('iframe').getByText('42 days to go!').waitFor();
});

onBothPhones('An administrator pins, mutes, closes, hides and deletes a post', async (phone) => {
  const { page, site } = phone;
  site.db.members[0]!.role = 'administrator';
  await logIn(phone);
  const own = post(phone, 'The heroic tomato');

  await choose(phone, own, 'Pin to Feed');
  await own.getByLabel('Pinned').waitFor();
  assert.equal(await page.getByLabel('Pinned').count(), 1);
  // Another post in between, so that no press falls into the pause after the last one.
  const other = post(phone, 'The app now remembers');
  await choose(phone, other, 'Turn off commenting');
  await other.getByText(/turned off commenting for this post/).waitFor();
  await choose(phone, own, 'Turn off notifications');
  await own.getByLabel('Notifications off').waitFor();
  await own.getByRole('button', { name: /Privacy|Visibility/ }).click();
  await Promise.all([
    page.waitForResponse((response) => response.request().method() === 'PATCH'),
    page.getByText('Only Me').click(),
  ]);
  assert.equal(site.db.activity[0]!.privacy, 'onlyme');

  await page.reload();
  await own.getByLabel('Pinned').waitFor();
  await own.getByLabel('Notifications off').waitFor();
  await choose(phone, own, 'Delete');
  await page.getByText('Are you sure you want to delete?').waitFor();
  await exactButton(phone, 'Confirm').click();
  await own.waitFor({ state: 'detached' });
});

onBothPhones('Without autoload, further posts come with "Load More"', async (phone) => {
  const { page, site } = phone;
  site.db.settings._embedded.tq_settings[0]!.platform.bp_enable_activity_autoload = false;
  // The app may have read the settings already.
  await page.reload();
  await logIn(phone);
  await scrollTo(phone, page.getByText('Load More'));
  assert.equal(site.sent(({ path, query }) => path.endsWith('/activity') && query.page === '2').length, 0);
  await page.getByText('Load More').click();
  await scrollTo(phone, post(phone, 'A pupil from 1994'));
});

onBothPhones('A new post and the refresh after it leave a reader on the second page in place', async (phone) => {
  const { page, site } = phone;
  // Their pictures grow once they have loaded. In the very moment of a refresh, the list makes up for only one of both.
  site.db.activity = site.db.activity.filter(({ type }) => type !== 'new_blog_post');
  await logIn(phone);
  const read = post(phone, 'Mulukhiyah for eleven people');
  await scrollTo(phone, read);
  const before = await restingTop(read);

  const refresh = site.hold(({ path, query }) => path.endsWith('/activity') && query.page === '1');
  site.db.activity.push({ ...site.db.activity[0]!, id: 9001, created: now(), content: '<p>Posted elsewhere</p>' });
  await exactButton(phone, 'Create a Post').click();
  await typeInEditor(page, 'Hello');
  await exactButton(phone, 'Post').click();
  await refresh.arrived;
  await Promise.all([page.waitForResponse(/[?&]page=1\b/), refresh.release()]);
  await exactButton(phone, 'Post').waitFor({ state: 'detached' });
  const moved = (await restingTop(read)) - before;
  assert.ok(Math.abs(moved) < 2, `The post moved by ${moved}`);

  await page.getByRole('tab', { name: 'Home' }).click();
  await post(phone, 'Posted elsewhere').waitFor();
});
