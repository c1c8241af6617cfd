/** Finds things as a person does. Screens beneath stay in the page, so the last match is the one on top. */
import type { Page } from 'playwright-core';

interface OnPage {
  page: Page;
}

/** By the beginning of its name, since a button's icon or value may follow. */
export const button = ({ page }: OnPage, name: string) =>
  page.getByRole('button', { name: new RegExp(`^${name}`) }).last();

export const exactButton = ({ page }: OnPage, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).last();

export const see = ({ page }: OnPage, text: string | RegExp) =>
  page.getByText(text).filter({ visible: true }).last().waitFor();
