/*
 * Tries the picker of reactions with a held, sliding, cancelling and tapping finger, and reports a
 * post. longPress opens the picker and gives its buttons while the mouse is still down, so each
 * caller has to release it; slideTo moves onto one of them in between. What a gesture chose is
 * read with bodySent from the request that follows it.
 */
import assert from 'node:assert/strict';
import type { Locator, Page } from 'playwright-core';
import { logIn, onBothPhones } from './phone.ts';
import { bodySent, button, openPopularPost } from './posting.ts';

const FAVORITE = /favorite$/;

/** Presses until the picker is open, and keeps the finger down. */
async function longPress(page: Page, like: Locator) {
  // A picker that is still closing would otherwise be taken for the new one.
  await page.getByRole('toolbar').waitFor({ state: 'detached' });
  await like.hover();
  await page.mouse.down();
  await page.getByText('Slide finger across').last().waitFor();
  // Looks once a frame until the bar has faded in fully, so that callers do not act on it halfway.
  while ((await page.getByRole('toolbar').evaluate(({ style }) => style.opacity)) !== '1') {
    await page.evaluate('new Promise(requestAnimationFrame)');
  }
  return page.getByRole('toolbar').getByRole('button');
}

async function slideTo(page: Page, cell: Locator) {
  const { x, y } = (await cell.boundingBox())!;
  // In one go, as a quick finger does: the first move already lands on another button.
  await page.mouse.move(x + 25, y + 25);
}

// The steps go by a button's place in the bar and its measured position, so they serve both seeds.
for (const seed of ['community', 'rtl'] as const) {
  onBothPhones(
    `A member slides to a reaction (${seed})`,
    async (phone) => {
      const { page } = phone;
      await logIn(phone);
      const single = await openPopularPost(page);
      const cells = await longPress(page, single.getByRole('button', { name: 'Like', exact: true }).first());
      await slideTo(page, cells.nth(1));
      // Read from the button itself: the same name must show above it now and on the post's own
      // button after the release.
      const name = (await cells.nth(1).getAttribute('aria-label'))!;
      await cells.nth(1).getByText(name).waitFor();
      // bodySent begins to listen before it lets the finger go, so a quick answer is not missed.
      // The second button stands for reaction 2.
      assert.equal((await bodySent(phone, FAVORITE, () => page.mouse.up())).reaction_id, 2);
      await single.getByRole('button', { name, exact: true }).first().waitFor();
    },
    { seed },
  );
}

onBothPhones('A member cancels the picker, taps in it, and sees who has reacted', async (phone) => {
  const { page, site } = phone;
  await logIn(phone);
  const single = await openPopularPost(page);
  const like = single.getByRole('button', { name: 'Like', exact: true }).first();

  await longPress(page, like);
  await page.mouse.wheel(0, 200);
  await page.mouse.move(370, 200, { steps: 4 });
  await single.getByText('Release to cancel').waitFor();
  // The wheel was turned while the finger was down, and the page must not have scrolled under the
  // picker.
  assert.equal(await single.evaluate(({ scrollTop }) => scrollTop), 0);
  await page.mouse.up();
  await single.getByText('Release to cancel').waitFor({ state: 'detached' });

  await single.getByRole('button', { name: /others/ }).click();
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('tab', { name: 'All' }).waitFor();
  await sheet.getByText('Amina Haddad').waitFor();
  await sheet.getByRole('tab').last().click();
  // The last tab lists a part of those under "All", and she is not in it.
  await sheet.getByText('Amina Haddad').waitFor({ state: 'detached' });
  // Query values arrive as text, hence '20' and not 20.
  assert.equal(site.sent('GET tessarine/v1/user-reactions')[0]!.query.per_page, '20');
  await page.keyboard.press('Escape');
  await sheet.waitFor({ state: 'detached' });

  // Near the top the bar opens below its button.
  await like.evaluate((element) => element.scrollIntoView({ block: 'start' }));
  // Taken before the press, because the button cannot be found by its role while the bar is open.
  const { y } = (await like.boundingBox())!;
  const cells = await longPress(page, like);
  // Released without a slide, the bar stays open and waits for a tap.
  await page.mouse.up();
  await single.getByText('Tap to select a reaction').waitFor();
  // A screen reader only finds the bar.
  await like.waitFor({ state: 'detached' });
  assert.ok((await cells.nth(2).boundingBox())!.y > y);
  assert.equal((await bodySent(phone, FAVORITE, () => cells.nth(2).click())).reaction_id, 3);
  // The cancelled press at the beginning has sent nothing; only the tap has.
  assert.equal(site.sent('POST tessarine/v1/activity/:id/favorite').length, 1);
});

onBothPhones('A member reports a post with a note, once', async (phone) => {
  const { page } = phone;
  await logIn(phone);
  await openPopularPost(page);
  // Run twice: the first time it leads to the form, the second time to the notice that the post is
  // already reported.
  const report = async () => {
    await button(page, 'More').first().click();
    await button(page, 'Report.*').click();
  };
  await report();
  await page.getByRole('radio', { name: 'Other' }).click();
  await page.getByPlaceholder('Write your report content').fill('Too many jars');
  const body = await bodySent(phone, /report$/, () => button(page, 'Submit').click());
  assert.deepEqual([body.note, body.report_category, body.item_type], ['Too many jars', 'other', 'activity']);
  await page.getByText('Report Activity').waitFor({ state: 'detached' });
  await report();
  await page.getByText(/^You have already reported this/).waitFor();
});
