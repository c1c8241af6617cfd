import type { Page } from 'playwright-core';
import { typeInEditor } from './editor.ts';
import { logIn, type Phone } from './phone.ts';
import { button } from './posting.ts';

export const row = (page: Page, threadId: number) => page.getByTestId(`thread-${threadId}`).last();
export const messagesOf = (page: Page) => page.getByTestId('messages').last();

export async function openInbox({ page, site }: Phone) {
  await logIn({ page, site });
  await page.getByRole('tab', { name: /More/ }).click();
  await page.getByText('Messages', { exact: true }).last().click();
  await page
    .getByTestId(/^thread-/)
    .first()
    .waitFor();
}

/** Until the conversation shows its composer. */
export const whenReady = (page: Page) => button(page, 'Expand editor').last().waitFor();

export async function openThread(page: Page, threadId: number) {
  await row(page, threadId).click();
  await whenReady(page);
}

export async function send(page: Page, text: string) {
  await typeInEditor(page, text);
  await button(page, 'Send').last().click();
}

/** Drags a row aside with the mouse, and waits until it rests. */
export async function swipe(page: Page, threadId: number) {
  await row(page, threadId).hover();
  const { y, height } = (await row(page, threadId).boundingBox())!;
  await page.mouse.move(350, y + height / 2);
  await page.mouse.down();
  await page.mouse.move(60, y + height / 2, { steps: 12 });
  await page.mouse.up();
  await row(page, threadId).getByText('More').hover();
}

/** Mara and another member, each in the inbox of their own phone. */
export async function withSecondPhone(phone: Phone, username: string, story: (other: Page) => Promise<void>) {
  // Two apps at once are slow to draw the feed, so the inbox takes its tab.
  Object.assign(phone.site.db.menu.tabbar[0]!, { object: 'messages', label: 'Messages' });
  const [other] = await Promise.all([phone.openAnother(), phone.page.reload()]);
  await Promise.all([logIn(phone), logIn(other, { username, password: 'garden' })]);
  await story(other.page);
}
