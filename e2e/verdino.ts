/*
 * Opens a page by pressing the last tab, then the entry whose whole text is the label.
 */
import type { Phone } from './phone.ts';

/** From the More menu. */
export async function openPage(phone: Phone, label: string) {
  await phone.page.getByRole('tab').last().click();
  await phone.page.getByText(label, { exact: true }).click();
}
