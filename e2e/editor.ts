import type { Page } from 'playwright-core';

/** The text of the rich-text editor that was opened last. It lies in a frame, where `page.getBy…` doesn't look. */
export const editorOf = (page: Page) =>
  page.getByTestId('rich-text-editor').last().frameLocator('iframe').getByRole('textbox');

/** Taps into the editor, unless the cursor is there, and types key by key; "\n" is the Enter key. */
export async function typeInEditor(page: Page, text: string) {
  const editor = editorOf(page);
  if (!(await editor.evaluate((element) => document.hasFocus() && document.activeElement === element))) {
    await editor.click();
    await page.keyboard.press('Control+End');
  }
  await page.keyboard.type(text);
}
