import assert from 'node:assert/strict';
import { logIn, onBothPhones, type Phone } from './phone.ts';

const button = ({ page }: Phone, name: string | RegExp) => page.getByRole('button', { name, exact: true }).last();
const stored = ({ site }: Phone, title: string) => site.db.documents.find((one) => one.title === title);

const openDirectory = async (phone: Phone) => {
  await logIn(phone);
  await phone.page.getByRole('tab', { name: 'More' }).click();
  await button(phone, /Documents/).click();
  await button(phone, /Plans/).waitFor();
};

onBothPhones('A member renames a document and moves it into a new folder', async (phone) => {
  const { page } = phone;
  await openDirectory(phone);
  await button(phone, /Plans/).click();
  await button(phone, /Balcony/).click();
  await button(phone, /Rail planters/).click();
  await button(phone, /Planter, cut list/).click();
  await button(phone, 'Tap to view').waitFor();

  await button(phone, 'More').click();
  await page.getByText('Rename', { exact: true }).click();
  await page.getByRole('textbox', { name: 'Rename the document' }).fill('Cuts');
  await button(phone, /^ok$/i).click();
  const heading = page.getByRole('heading', { name: 'Cuts.txt' });
  await heading.waitFor();

  // The button is deaf for a moment after a press.
  const move = page.getByText('Move', { exact: true });
  while (!(await move.count()))
    await button(phone, 'More')
      .click({ timeout: 500 })
      .catch(() => {});
  await move.click();
  // The picker starts in the item's folder, or at the top level when it opens before the tree has come.
  await page.getByText(/Item is currently in '.*Rail planters'/).waitFor();
  await button(phone, 'Create a Folder').click();
  await page.getByPlaceholder('Enter Folder Name').fill('Wood');
  await button(phone, /^ok$/i).click();
  await button(phone, /Wood$/).click();
  await page.getByText("Item will be moved to 'Wood'").waitFor();
  await button(phone, 'Move').click();
  await page.getByText('Document was moved successfully').first().waitFor();
  assert.equal(stored(phone, 'Cuts')?.folder, stored(phone, 'Wood')?.id);
});

onBothPhones('A folder cannot be moved below itself, and closes when it is deleted', async (phone) => {
  const { page } = phone;
  await openDirectory(phone);
  await button(phone, /Plans/).click();
  await button(phone, 'More').click();
  await page.getByText('Move', { exact: true }).click();
  await button(phone, /Plans.?$/).click();
  await button(phone, /Balcony.?$/).click();
  assert.ok(await button(phone, 'Move').isDisabled());
  await button(phone, 'Cancel').click();

  const remove = page.getByText('Delete', { exact: true });
  while (!(await remove.count()))
    await button(phone, 'More')
      .click({ timeout: 500 })
      .catch(() => {});
  await remove.click();
  await button(phone, /^confirm$/i).click();
  await button(phone, /Sowing calendars/).waitFor();
  assert.equal(stored(phone, 'Balcony'), undefined);
});

onBothPhones('A member uploads a file that only they see', async (phone) => {
  const { page } = phone;
  await openDirectory(phone);
  await page.getByRole('button', { name: 'Create Document' }).first().click();
  await page.getByText('Upload Files').click();
  await page.getByPlaceholder(/Write something/).fill('For next spring');
  await button(phone, 'Upload Files').click();
  const uploaded = page.waitForResponse(
    (response) => response.url().includes('document/upload') && response.request().method() === 'POST',
  );
  const chooser = page.waitForEvent('filechooser');
  await page.getByText(/^browse/i).click();
  await (await chooser).setFiles({ name: 'Aubergines.txt', mimeType: 'text/plain', buffer: Buffer.from('Sow early') });
  await uploaded;
  await button(phone, /Public/).click();
  await page.getByRole('radio', { name: /Only Me/ }).click();
  await button(phone, 'Upload').click();
  await button(phone, /Aubergines.txt Mara/).waitFor();
  assert.equal(stored(phone, 'Aubergines')?.privacy, 'onlyme');
  assert.match(stored(phone, 'Aubergines')?.description ?? '', /For next spring/);
});

onBothPhones('A document opens in the viewer of the phone', async (phone) => {
  await openDirectory(phone);
  await button(phone, /Community rules/).click();
  const opened = phone.page.context().waitForEvent('page');
  await button(phone, 'Tap to view').click();
  await (await opened).getByText('Community rules').waitFor();
});
