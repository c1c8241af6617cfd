/*
 * Tests the full-screen viewer of photos and videos. `openNewest` rewrites the site's media before
 * logging in, so the app loads three known items, and opens the first; `swipe` then turns to the
 * second. Both end in `comesToRest`, so the next press lands on a viewer that stands still. The
 * tests finish by reading the site's own records, not just the screen.
 */
import assert from 'node:assert/strict';
import { exactButton } from './find.ts';
import { eventually, logIn, onBothPhones, type Phone } from './phone.ts';

/** Waits until the viewer and its page have stopped in view. A press on what still moves could scroll the pages on. */
const comesToRest = (phone: Phone) =>
  eventually(async () => {
    const box = () => exactButton(phone, 'Edit description').boundingBox();
    // The `!` checks nothing at run time. Without a button both readings are null and equal, and
    // it is `before.x` below that throws and fails this attempt.
    const before = (await box())!;
    await phone.page.waitForTimeout(50);
    // Two equal readings 50 ms apart mean that the button has stopped moving.
    assert.deepEqual(await box(), before);
    const { width, height } = phone.page.viewportSize()!;
    // A page waiting beyond the right or bottom edge can stand still too, so the button must also
    // lie within those edges.
    assert.ok(before.x + before.width <= width && before.y + before.height <= height);
  });

/** Opens the newest of the site's photos or videos, which are made the member's own. */
const openNewest = async (phone: Phone, type: 'photo' | 'video') => {
  const { page, site } = phone;
  const items = site.db.media.filter((one) => one.type === type).slice(0, 3);
  // The dates fall as the index rises: Item 1 gets 2020-01-09 and Item 3 gets 2020-01-07, so Item
  // 1 is the newest. The day has a single digit, which holds for the three items taken above.
  site.db.media = items.map((item, at) => ({
    ...item,
    author: 1,
    group: 0,
    album: 0,
    title: `Item ${at + 1}`,
    created: `2020-01-0${9 - at}T10:00:00`,
  }));
  await logIn(phone);
  await page.getByRole('tab', { name: 'More' }).click();
  await exactButton(phone, type === 'photo' ? /Photos/ : /Videos/).click();
  await page.getByRole('button', { name: /Item 1/ }).click();
  await comesToRest(phone);
  // These are the site's live records, not copies: what the site later writes to them shows in the
  // caller's variables.
  return site.db.media;
};

const swipe = async (phone: Phone) => {
  const { page } = phone;
  await page.mouse.move(330, 300);
  await page.mouse.down();
  // The drag covers 270 pixels to the left in six moves of 45, so that the app sees a finger
  // moving and not one leap.
  await page.mouse.move(60, 300, { steps: 6 });
  await page.mouse.up();
  // Item 1 lies in a hidden part of the viewer once its page has been left. Hidden content may
  // never count as visible, so being attached is enough.
  await page.locator('[aria-modal] [aria-hidden=true]').getByText('Item 1').waitFor({ state: 'attached' });
  await comesToRest(phone);
};

onBothPhones('A member pages to a photo, describes it and moves it into a new album', async (phone) => {
  const { page, site } = phone;
  const [, second] = await openNewest(phone, 'photo');
  await swipe(phone);
  await exactButton(phone, 'Edit description').click();
  await page.getByPlaceholder('Description').fill('Seen from the shed');
  await exactButton(phone, /^ok$/i).click();
  // Every `div` around the text whose whole content is that text matches as well; the last in
  // document order is the innermost.
  await page
    .locator('[aria-modal] div', { hasText: /^Seen from the shed$/ })
    .last()
    .waitFor();

  await exactButton(phone, 'More').click();
  await page.getByText('Move', { exact: true }).click();
  await page.getByText('Photo is not currently in an album').waitFor();
  await exactButton(phone, 'Create an Album').click();
  await page.getByPlaceholder('Enter Album Name').fill('Sheds');
  await exactButton(phone, /^ok$/i).click();
  await exactButton(phone, /Sheds$/).click();
  await exactButton(phone, 'Move').click();
  await page.getByText('Photo was moved successfully').first().waitFor();
  assert.ok(site.sent('GET tessarine/v1/media/albums').every(({ query }) => query.all === '1'));
  // The description is stored as the record's title. This assertion also tells the compiler that
  // `second` exists, so the next line needs no `?.`.
  assert.equal(second?.title, 'Seen from the shed');
  assert.equal(second.album, site.db.albums.find(({ title }) => title === 'Sheds')?.id);
});

onBothPhones('A video stops when it is paged away, and gets a frame as its poster', async (phone) => {
  const { page, site } = phone;
  const [, second] = await openNewest(phone, 'video');
  await exactButton(phone, 'Play').click();
  // Playback must really have begun, or the check for paused videos after the swipe would pass for
  // one that never played.
  await page.waitForFunction(() => [...document.querySelectorAll('video')].some(({ currentTime }) => currentTime > 0));
  await swipe(phone);
  await page.waitForFunction(() => [...document.querySelectorAll('video')].every(({ paused }) => paused));

  await exactButton(phone, 'More').click();
  await page.getByText('Change Thumbnail').click();
  await page.getByRole('radio', { name: /Choose from Video/ }).click();
  await exactButton(phone, 'Generate Thumbnail').click();
  await page.getByLabel('Choose from Video').first().waitFor();
  await exactButton(phone, 'Change Thumbnail').click();
  await page.getByText('Video thumbnail was successfully updated').waitFor();
  // The list of all posters goes into the failure message, to show which item received the new
  // one.
  const got = site.db.media.map(({ title, picture }) => `${title}: ${picture}`);
  assert.match(second?.picture ?? '', /uploads/, `The poster went elsewhere: ${got.join(', ')}`);
});
