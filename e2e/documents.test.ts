/*
 * Works through the document directory: renaming, moving, deleting, uploading and viewing. Every
 * test starts with openDirectory, which logs in and waits for the Plans folder, so the list is
 * there before anything is pressed. Results are read from the site's stored documents as well as
 * from the screen.
 */
import assert from 'node:assert/strict';
import { exactButton, pressUntil } from './find.ts';
import { chooseFiles, logIn, onBothPhones, until, type Phone } from './phone.ts';
import { bodySent } from './posting.ts';

/**
 * Folders and files lie in one list, so this finds either by its title. A file's title is stored
 * without its ending: Cuts, not Cuts.txt.
 */
const stored = ({ site }: Phone, title: string) => site.db.documents.find((one) => one.title === title);

const openDirectory = async (phone: Phone) => {
  await logIn(phone);
  await phone.page.getByRole('tab', { name: 'More' }).click();
  await exactButton(phone, /Documents/).click();
  await exactButton(phone, /Plans/).waitFor();
};

onBothPhones('A member renames a document and moves it into a new folder', async (phone) => {
  const { page } = phone;
  await openDirectory(phone);
  await exactButton(phone, /Plans/).click();
  await exactButton(phone, /Balcony/).click();
  await exactButton(phone, /Rail planters/).click();
  await exactButton(phone, /Planter, cut list/).click();
  await exactButton(phone, 'Tap to view').waitFor();

  await exactButton(phone, 'More').click();
  await page.getByText('Rename', { exact: true }).click();
  await page.getByRole('textbox', { name: 'Rename the document' }).fill('Cuts');
  await exactButton(phone, /^ok$/i).click();
  // Only Cuts was typed, so the ending must have been kept from the old name.
  const heading = page.getByRole('heading', { name: 'Cuts.txt' });
  await heading.waitFor();

  const move = page.getByText('Move', { exact: true });
  // A single press is not relied on here: More is pressed again until the Move entry shows.
  await pressUntil(exactButton(phone, 'More'), move);
  await move.click();
  // The picker starts in the item's folder, or at the top level when it opens before the tree has come.
  await page.getByText(/Item is currently in '.*Rail planters'/).waitFor();
  // The new folder is created where the picker stands, so Wood ends up inside Rail planters.
  await exactButton(phone, 'Create a Folder').click();
  await page.getByPlaceholder('Enter Folder Name').fill('Wood');
  await exactButton(phone, /^ok$/i).click();
  // Creating a folder does not choose it; it has to be pressed to become the target, which the
  // text below then names.
  await exactButton(phone, /Wood$/).click();
  await page.getByText("Item will be moved to 'Wood'").waitFor();
  await exactButton(phone, 'Move').click();
  await page.getByText('Document was moved successfully').first().waitFor();
  // The file must point at the id that the site gave to the new folder.
  assert.equal(stored(phone, 'Cuts')?.folder, stored(phone, 'Wood')?.id);
});

onBothPhones('A folder cannot be moved below itself, and closes when it is deleted', async (phone) => {
  const { page } = phone;
  await openDirectory(phone);
  await exactButton(phone, /Plans/).click();
  await exactButton(phone, 'More').click();
  await page.getByText('Move', { exact: true }).click();
  // At most one character may follow the name, so longer labels that merely contain it are not
  // matched.
  await exactButton(phone, /Plans.?$/).click();
  await exactButton(phone, /Balcony.?$/).click();
  // Balcony lies inside Plans, the folder being moved. Moving it there would make the folder its
  // own ancestor, so Move must stay disabled.
  await until(() => exactButton(phone, 'Move').isDisabled());
  await exactButton(phone, 'Cancel').click();

  const remove = page.getByText('Delete', { exact: true });
  await pressUntil(exactButton(phone, 'More'), remove);
  await remove.click();
  await exactButton(phone, /^confirm$/i).click();
  // The deleted folder was the one on screen, so the app has to leave it and show the list that it
  // stood in.
  await exactButton(phone, /Sowing calendars/).waitFor();
  // Plans was deleted, but the check looks for a folder inside it, so the deletion must reach
  // everything below.
  await until(() => !stored(phone, 'Balcony'));
});

onBothPhones('A member uploads a file that only they see', async (phone) => {
  const { page } = phone;
  await openDirectory(phone);
  await page.getByRole('button', { name: 'Create Document' }).first().click();
  await page.getByText('Upload Files').click();
  await page.getByPlaceholder(/Write something/).fill('For next spring');
  await exactButton(phone, 'Upload Files').click();
  const file = { name: 'Aubergines.txt', mimeType: 'text/plain', buffer: Buffer.from('Sow early') };
  // The file is made in memory, and its upload request must have gone out before the visibility is
  // changed.
  await bodySent(phone, /document\/upload/, () => chooseFiles(page, () => page.getByText(/^browse/i).click(), file));
  await exactButton(phone, /Public/).click();
  await page.getByRole('radio', { name: /Only Me/ }).click();
  await exactButton(phone, 'Upload').click();
  await exactButton(phone, /Aubergines.txt Mara/).waitFor();
  // Both the visibility and the description were set around the upload, so they must be stored
  // with the file and not lost to it.
  assert.equal(stored(phone, 'Aubergines')?.privacy, 'onlyme');
  assert.match(stored(phone, 'Aubergines')?.description ?? '', /For next spring/);
});

onBothPhones('A document opens in the viewer of the phone', async (phone) => {
  await openDirectory(phone);
  await exactButton(phone, /Community rules/).click();
  // Waiting starts together with the press, since the viewer opens as a new page and its event
  // could come before a later wait.
  const [opened] = await Promise.all([
    phone.page.context().waitForEvent('page'),
    exactButton(phone, 'Tap to view').click(),
  ]);
  await opened.getByText('Community rules').waitFor();
});
