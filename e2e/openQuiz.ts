/*
 * Finds a course by search and presses each step in turn, waiting for its heading so that the next
 * press meets the screen just opened.
 */
import { button, searchIn } from './find.ts';
import type { Phone } from './phone.ts';

/** From the tabs, through the steps that hold it. */
export async function openQuiz(phone: Phone, ...steps: string[]) {
  const { page } = phone;
  await page.getByRole('tab', { name: 'Courses' }).click();
  await searchIn(phone, 'Courses', 'Winter salads');
  await page.getByRole('link', { name: 'Winter salads' }).click();
  for (const step of steps) {
    await button(phone, step).click();
    await page.getByRole('heading', { name: step }).last().waitFor();
  }
}
