import { button, openFromMore, press } from './find.ts';
import { chooseFiles, type Phone } from './phone.ts';

export async function openDirectory(phone: Phone) {
  await openFromMore(phone, 'Members$');
  await button(phone, 'Amina Haddad').waitFor();
}

/** On the face, since the chips beside it lead elsewhere. */
export const openMember = (phone: Phone, name: string) => button(phone, name).click({ position: { x: 40, y: 40 } });

/** On a wheel or in a list, as the phone has it. */
export async function chooseInField(phone: Phone, field: string, choice: string, confirm?: string) {
  const { page } = phone;
  await button(phone, field).click();
  await page.getByRole('radio', { name: choice }).click();
  if (confirm) {
    await page.getByRole('radio', { name: choice, checked: true }).waitFor();
    await button(phone, confirm).click();
  }
  await page.getByRole('radio', { name: choice }).waitFor({ state: 'detached' });
}

/** On the screen of the profile photo: picks one, crops it, and waits until it shows. */
export async function uploadProfilePhoto(phone: Phone) {
  const { page } = phone;
  await press(phone, 'Upload Photo');
  const picture = { name: 'me.png', mimeType: 'image/png', buffer: await page.screenshot() };
  await chooseFiles(page, () => page.getByText(/^Gallery$/i).click(), picture);
  // The new picture is fetched as soon as it shows.
  await Promise.all([page.waitForResponse(/\/uploads\/\d+/), press(phone, 'Choose')]);
}
