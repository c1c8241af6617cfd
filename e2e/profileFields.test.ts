/*
 * Drives the profile editor through the screen, and checks what the page shows against what the
 * test site was sent or has stored. Each test enters through edit, which logs in, walks to the
 * profile and opens one row of its edit menu; openGroup and save then work on the form that is
 * open. openFields does not log in, so it also serves alone after a reload, where the login has to
 * have survived.
 */
import assert from 'node:assert/strict';
import { lift, pointerOf } from './dragging.ts';
import { typeInEditor } from './editor.ts';
import { button } from './find.ts';
import { chooseInField, uploadProfilePhoto } from './members.ts';
import { logIn, onBothPhones, until, type Phone } from './phone.ts';

/**
 * Needs a member who is already logged in. The wait for a field's label keeps callers from
 * pressing or reading before the profile is drawn.
 */
async function openFields(phone: Phone) {
  await phone.page.getByRole('tab', { name: 'More' }).click();
  await button(phone, 'Mara Lindqvist').click();
  await button(phone, '.*Profile$').click();
  await phone.page.getByText('First Name').waitFor();
}

/** Opens a row of the menu behind "Edit". */
async function edit(phone: Phone, row: string) {
  await logIn(phone);
  await openFields(phone);
  await button(phone, 'Edit$').click();
  await button(phone, '.*Cover Photo').waitFor();
  await button(phone, `.*${row}$`).click();
}

/**
 * Save shows that the form is there, so the group is not looked for too early.
 */
async function openGroup(phone: Phone, name: string) {
  await button(phone, 'Save').waitFor();
  await button(phone, name).click();
}

async function save(phone: Phone) {
  await button(phone, 'Save').click();
  // nth counts from 0, so this waits until fewer than two texts match. That is the sign that the
  // form has closed; a caller that reloads sooner could cut the saving short.
  await phone.page.getByText('My garden').nth(1).waitFor({ state: 'detached' });
}

onBothPhones('A member mends a refused field, and finds their texts after a restart', async (phone) => {
  const { page, site } = phone;
  await edit(phone, 'Edit');
  await page.getByLabel('Last Name').fill('');
  // Pressed directly and not through save, which would wait for the form to close, while a refused
  // form stays open.
  await button(phone, 'Save').click();
  await page.getByText('Last Name is a required field.').waitFor();
  // Of the whole form, only the one changed field is sent.
  assert.equal(site.sent('POST tessarine/v1/xprofile/update')[0]?.body.fields.length, 1);

  await page.getByLabel('Last Name').fill('Lindqvist');
  await typeInEditor(page, ' Beans too.');
  await page.getByRole('checkbox', { name: 'Bold' }).waitFor();
  await save(phone);

  // After a reload nothing typed is left in the form's memory, so the text has to come from what
  // was saved.
  await page.reload();
  await openFields(phone);
  await page.getByText(/Beans too\./).waitFor();
});

onBothPhones('A member changes a choice, a date and who sees them', async (phone) => {
  const { page, site } = phone;
  await edit(phone, 'Edit');
  await openGroup(phone, 'My garden');
  await chooseInField(phone, 'Where I grow', 'Allotment', phone.phone === 'ios' ? 'Done' : undefined);
  await chooseInField(phone, 'Gardening since', 'April', 'Confirm');
  // The two phones write the date differently: "14 April 2024" or "Apr 14, 2024".
  await button(phone, 'Gardening since, (14 April|Apr 14,) 2024').waitFor();
  await chooseInField(phone, 'Visibility', 'Only Me');
  await save(phone);
  await button(phone, 'Back').click();
  await page.getByText('April 14, 2024').waitFor();
  await page.getByText('Allotment', { exact: true }).waitFor();
  // What the page calls "Only Me" is stored as "adminsonly".
  assert.equal(
    site.db.profileAnswers.find(({ member, field }) => member === 1 && field === 11)?.visibility,
    'adminsonly',
  );
});

onBothPhones('A member drags their sets into a new order and deletes one', async (phone) => {
  const { page, site } = phone;
  const pointer = await pointerOf(phone);
  const row = (title: string) => button(phone, title);
  const topOf = async (title: string) => (await row(title).boundingBox())!.y;
  // The page slides in, and in edit mode the row slides aside.
  const standsAt = (x: number) => until(async () => (await row('School garden').boundingBox())?.x === x);
  // Starts with the list at rest and leaves it in edit mode with the drag done, so the caller
  // decides between Cancel and Done.
  async function dragSchoolUp() {
    await standsAt(17);
    await button(phone, 'Edit$').click();
    await standsAt(17 + 37);
    const width = (await row('School garden').boundingBox())!.width;
    // A lifted row is wider.
    const isLifted = async () => (await row('School garden').boundingBox())!.width > width + 10;
    await lift(pointer, row('School garden'), isLifted);
    // Measured before the row gives way. With its top at 200 the target is 210, and the wait below
    // ends once the top is past 230; a release before that could drop the held row back into its
    // old place.
    const target = (await topOf('Grandmother')) + 10;
    await pointer.moveTo(target);
    await until(async () => (await topOf('Grandmother')) > target + 20);
    await pointer.release();
    // Until it has settled, it may lie over the button that is pressed next.
    await standsAt(17 + 37);
  }

  await edit(phone, 'Edit');
  await openGroup(phone, 'Plots');
  await dragSchoolUp();
  await button(phone, 'Cancel').click();
  // Cancel has to bring back the old order, with School garden below Balcony.
  await until(async () => (await topOf('School garden')) > (await topOf('Balcony')));

  await dragSchoolUp();
  await button(phone, 'Delete Balcony').click();
  await button(phone, 'Yes').click();
  await button(phone, 'Done').click();
  await button(phone, 'Edit$').waitFor();
  await button(phone, 'Add Another').click();
  await row('New Field').click();
  await page.getByLabel('Plot', { exact: true }).fill('Roof');
  await button(phone, 'Save').click();
  await row('Roof').waitFor();
  // Balcony is gone, School garden has stayed ahead of Grandmother’s yard, and the set added last
  // stands at the end.
  assert.deepEqual(
    site.db.fieldSets[1]?.map(({ values }) => values[9]),
    ['School garden', 'Grandmother’s yard, Lund', 'Roof'],
  );
});

onBothPhones('A member crops and uploads a photo, and deletes it again', async (phone) => {
  const { site } = phone;
  await edit(phone, 'Profile Photo');
  await uploadProfilePhoto(phone);

  await button(phone, 'Delete Photo').click();
  await button(phone, 'Delete Photo').waitFor({ state: 'detached' });
  // The button can vanish before the site has dealt with the request, so the stored photo is
  // awaited separately.
  await until(() => site.db.members[0]?.avatar === null);
});
