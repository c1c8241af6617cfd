import { logIn, onBothPhones, setFlightMode } from './phone.ts';
import { standInVideoServices } from './videoServices.ts';

onBothPhones('One video plays at a time, none behind another screen, and none offline', async ({ page, site }) => {
  const frames = ['https://www.youtube.com/embed/abcdefghijk', 'https://player.vimeo.com/video/123'];
  const content = frames.map((src) => `<iframe src="${src}" width="640" height="360"></iframe>`).join('');
  const post = site.db.activity.find(({ type }) => type === 'activity_update')!;
  // The only post in the feed, so the iframes at 0 and 1 are surely its two players. It must be
  // set before the login loads the feed.
  site.db.activity = [{ ...post, content }];
  await standInVideoServices(page);
  await logIn({ page, site });
  const youtube = (text: string) => page.locator('iframe').nth(0).contentFrame().getByText(`${text} YouTube video`);
  const vimeo = (text: string) => page.locator('iframe').nth(1).contentFrame().getByText(`${text} Vimeo video`);

  await youtube('Play').click();
  await youtube('Pause').waitFor();
  await vimeo('Play').click();
  await youtube('Play').waitFor();
  await vimeo('Pause').waitFor();

  await page.getByRole('tab', { name: 'Forums' }).click();
  // Waits for attached and not visible, because the player is now behind another tab.
  await vimeo('Play').waitFor({ state: 'attached' });
  await page.getByRole('tab', { name: 'Home' }).click();

  await setFlightMode(page, true);
  await page.getByText('available for offline view').nth(1).waitFor();
});
