import type { Page, Response } from 'playwright-core';
import { chooseFiles, type Phone } from './phone.ts';

/** A button's name may begin with the glyph of its icon. */
export const button = (page: Page, name: string) => page.getByRole('button', { name: new RegExp(`^\\W*${name}$`) });

/** Scrolls the feed to Rosa's much discussed post, and opens it. */
export async function openPopularPost(page: Page) {
  const comments = page.getByRole('article').filter({ hasText: 'Open garden day' }).getByText('21 Comments');
  await page.getByRole('article').first().waitFor();
  await page.mouse.move(200, 500);
  while (!(await comments.count())) {
    await page.mouse.wheel(0, 600);
    await page.evaluate('new Promise(requestAnimationFrame)');
  }
  await comments.click();
  const single = page.getByTestId('comments-page');
  await single.getByText('Which one is the striped tomato').waitFor();
  return single;
}

/** Does something, and gives the body of the request that follows from it once the site has answered. */
export async function bodySent({ page }: Phone, path: RegExp, act: () => Promise<unknown>) {
  const isAnswer = (response: Response) =>
    !['GET', 'OPTIONS'].includes(response.request().method()) && path.test(new URL(response.url()).pathname);
  const [answer] = await Promise.all([page.waitForResponse(isAnswer), act()]);
  return answer.request().postDataJSON();
}

export async function pickPhoto(page: Page, opener = 'Add photo', count = 1) {
  const buffer = await page.screenshot({ clip: { x: 0, y: 0, width: 120, height: 120 } });
  await button(page, opener).click();
  const gallery = page.getByText(/^Gallery$/i).last();
  await chooseFiles(
    page,
    () => gallery.click(),
    Array.from({ length: count }, (_, at) => ({ name: `bed${at || ''}.png`, mimeType: 'image/png', buffer })),
  );
}
