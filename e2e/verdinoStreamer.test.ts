/*
 * Tests pages that play video. The first test follows a film from search to the record that the
 * site's database keeps of it; the second plays a YouTube card against a scripted player and then
 * opens a badge.
 */
import { button, exactButton, see } from './find.ts';
import { logIn, onBothPhones, until } from './phone.ts';
import { openPage } from './verdino.ts';
import { standInVideoServices } from './videoServices.ts';

onBothPhones('The streamer is searched, and a film plays from its signed link to the end', async (phone) => {
  const { page, site } = phone;
  await logIn(phone);
  await openPage(phone, 'Cinema');
  await exactButton(phone, 'Explore').click();
  await see(phone, 'Collections');
  await exactButton(phone, 'See all').click();
  await exactButton(phone, 'Show as rows').click();
  await page.getByPlaceholder('Search').last().fill('no such film');
  await see(phone, 'Not Found');
  // `fill` replaces the earlier text, so this search starts from the empty result and not from a
  // list that already showed the film.
  await page.getByPlaceholder('Search').last().fill('SOWING');
  await page.getByText('Trays, labels').click();
  await see(phone, 'Read more');
  await exactButton(phone, 'Play').click();
  await see(phone, '00:12');
  await exactButton(phone, 'Forward 10 seconds').click();
  // The jump forward shortens the wait, but the film must still run out: the test ends once the
  // site has stored a completed viewing for user 1.
  await until(() => site.db.streamer.watched.some(({ completed, user_id }) => completed && user_id === 1));
});

onBothPhones('A YouTube card plays in its pop-up, and a badge opens from the shelf', async (phone) => {
  const { page } = phone;
  // A route catches only requests made after it is set, so this comes before the page that loads
  // the player's script.
  await standInVideoServices(page);
  await logIn(phone);
  await openPage(phone, 'Short films');
  await page.getByText('Sowing under glass').first().click();
  // The scripted button says "Pause" only while playing, so this text proves that the film started
  // without a press inside the frame.
  await page.frameLocator('iframe').getByText('Pause YouTube video').waitFor();
  await exactButton(phone, 'Close').click();
  await page.locator('iframe').waitFor({ state: 'detached' });

  await page.reload();
  await openPage(phone, 'Badges');
  await exactButton(phone, 'See all').click();
  await button(phone, 'Good neighbour').click();
  await see(phone, 'Well done!');
});
