/*
 * Drives carousels, block lists and restricted items in the app, checking what comes on screen.
 * Each test logs in once and then walks through two pages, with a reload between them that clears
 * the first page's screens before the next `openPage`.
 */
import assert from 'node:assert/strict';
import { openPage } from './verdino.ts';
import { button, exactButton, see } from './find.ts';
import { eventually, logIn, onBothPhones } from './phone.ts';

onBothPhones('The featured carousel moves by itself, and the blog carousel by its buttons', async (phone) => {
  const { page } = phone;
  await logIn(phone);
  await openPage(phone, 'Highlights');
  await page.getByLabel('Slide 1 of 3').scrollIntoViewIfNeeded();
  // No button is pressed here: the second slide has to come by the carousel's own timer.
  await page.getByLabel('Slide 2 of 3').waitFor();

  await page.reload();
  await openPage(phone, 'Kitchen notes');
  const isInView = async (title: string) => {
    const box = await page.getByText(title).first().boundingBox();
    // A neighbouring post can be laid out while it stands beside the screen, so being visible
    // isn't enough. Only a left edge strictly between 100 and 170 counts: 135 is in view, 100 is
    // not, nor is a title without a box.
    return box !== null && box.x > 100 && box.x < 170;
  };
  // On a busy machine the page may still be drawn anew, which brings the first post back: then the press counts again.
  const turnTo = async (title: string, arrow: string) => {
    for (let looks = 0; !(await isInView(title)); looks++) {
      // The arrow is pressed at looks 0, 40, 80 and so on, about every four seconds at 100 ms a
      // look. Pressing at each look would run past the post while it is still sliding in.
      if (looks % 40 === 0) await page.getByRole('button', { name: arrow }).first().click();
      // 400 looks make about 40 seconds of waiting, with ten presses, before the test gives up.
      assert.ok(looks < 400, `${title} never came`);
      await page.waitForTimeout(100);
    }
  };
  await turnTo('Green bean chutney', 'Next post');
  await turnTo('Slow roast tomatoes', 'Previous post');
});

onBothPhones('"See all" lists a block, and a restricted item leads to its page or product', async (phone) => {
  const { page, site } = phone;
  await logIn(phone);
  await openPage(phone, 'Recipes and shop');
  await exactButton(phone, 'Browse').click();
  await exactButton(phone, 'Pantry').click();
  await button(phone, 'Garden honey').click();
  await exactButton(phone, 'Tell me more').click();
  await see(phone, site.db.products[0]!.name);

  await page.reload();
  await openPage(phone, 'Recipes and shop');
  await page.getByRole('button', { name: 'See all' }).first().click();
  await exactButton(phone, 'Categories').click();
  await exactButton(phone, 'Preserves').click();
  await exactButton(phone, 'Dismiss').waitFor({ state: 'detached' });
  // `count()` answers at once without waiting for the list, so the comparison is repeated until
  // exactly two entries are there.
  await eventually(async () => assert.equal(await page.getByText(/^Serves \d/).count(), 2));
  await button(phone, 'Green bean chutney').click();
  await see(phone, 'For friends of the garden');
  await exactButton(phone, 'Tell me more').click();
  await see(phone, /^The almanac$/);
});
