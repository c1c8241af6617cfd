/** Finds things as a person does. Screens beneath stay in the page, so the last match is the one on top. */
import type { Locator, Page } from 'playwright-core';
import { eventually } from './phone.ts';

interface OnPage {
  page: Page;
}

/** By the beginning of its name, since a button's icon or value may follow. A member's row may first say "Online". */
export const button = ({ page }: OnPage, name: string) =>
  page.getByRole('button', { name: new RegExp(`^(Online,? ?)?${name}`) }).last();

export const exactButton = ({ page }: OnPage, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).last();

export const text = ({ page }: OnPage, words: string | RegExp) =>
  page.getByText(words).filter({ visible: true }).last();

export const see = (phone: OnPage, words: string | RegExp) => text(phone, words).waitFor();

export const press = (phone: OnPage, name: string) => button(phone, name).click();

/** For a button that was pressed shortly before, and is deaf for a while. */
export const pressUntil = (pressed: Locator, next: Locator) =>
  eventually(async () => {
    // It may give way to the next one at any moment.
    if (!(await next.isVisible())) await pressed.click({ timeout: 1000 });
    await next.waitFor({ timeout: 1000 });
  });

export const openTab = ({ page }: OnPage, name: string) => page.getByRole('tab', { name }).last().click();

/** Opens a row of the More menu from any of the tabs. */
export async function openFromMore(phone: OnPage, name: string) {
  await openTab(phone, 'More');
  await press(phone, name);
}

/** Presses a button of the open sheet, and waits until that has gone. */
export async function chooseInSheet(phone: OnPage, name: string) {
  await press(phone, name);
  await button(phone, 'Close').waitFor({ state: 'detached' });
}

/** Waits until the screen has gone, so that the next press can't find one of its buttons. */
export async function goBack(phone: OnPage) {
  const back = (await button(phone, 'Back').elementHandle())!;
  await back.click();
  await back.waitForElementState('hidden');
}

/** Waits for the screen's title first: until its code has loaded, the last field is that of the screen before. */
export async function searchIn({ page }: OnPage, title: string, words: string) {
  await page.getByRole('heading', { name: title, exact: true }).last().waitFor();
  await page.getByPlaceholder('Search').last().fill(words);
}
