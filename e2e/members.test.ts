import assert from 'node:assert/strict';
import { button, chooseInSheet } from './find.ts';
import { openDirectory, openMember } from './members.ts';
import { eventually, logIn, onBothPhones } from './phone.ts';

onBothPhones('A member narrows the directory by the search form, and resets it', async (phone) => {
  const { page } = phone;
  await logIn(phone);
  await openDirectory(phone);

  await button(phone, 'Advanced Search').click();
  await page.getByLabel('Any word').fill('bee');
  await page.getByRole('checkbox', { name: 'Vegetables' }).click();
  await page.getByRole('checkbox', { name: 'Flowers' }).click();
  await page.getByLabel('Square metres').first().fill('200');
  await chooseInSheet(phone, 'Apply');
  // He is also in the list before.
  await eventually(async () => assert.equal(await page.getByRole('button', { name: /^More: / }).count(), 1));
  await button(phone, 'Luca Bianchi').waitFor();

  await button(phone, 'Advanced Search').click();
  assert.equal(await page.getByLabel('Any word').inputValue(), 'bee');
  assert.equal(await page.getByRole('checkbox', { checked: true }).count(), 2);
  await chooseInSheet(phone, 'Reset');
  await button(phone, 'Amina Haddad').waitFor();
});

onBothPhones('A member follows and connects, and finds it so on the profile', async (phone) => {
  const { page } = phone;
  await logIn(phone);
  await openDirectory(phone);
  await button(phone, 'More: Amina Haddad').click();
  await button(phone, 'Follow$').click();
  await page.getByText('Member followed').waitFor();
  await button(phone, 'Close').waitFor({ state: 'detached' });

  await openMember(phone, 'Amina Haddad');
  await button(phone, 'Connect$').click();
  await button(phone, 'Request Sent').waitFor();
  await button(phone, '.*Following').click();
  await chooseInSheet(phone, 'Unfollow');
  await button(phone, 'Follow$').waitFor();

  await button(phone, '.*Seed swap').click();
  await page.getByRole('heading', { name: 'Seed swap' }).waitFor();
});

onBothPhones('A member accepts a request and finds the sender among their connections', async (phone) => {
  const { page } = phone;
  await logIn(phone);
  await page.getByRole('tab', { name: 'More' }).click();
  await button(phone, 'Mara Lindqvist').click();
  await button(phone, '.*Connections').click();
  await button(phone, 'Kenji Mori').waitFor();

  const show = async (from: string, to: string) => {
    await button(phone, from).click();
    await page.getByText(to, { exact: true }).last().click();
    await chooseInSheet(phone, 'Close');
  };
  await show('Connections', 'Requests');
  // They came while the screen was drawn smaller, behind the sheet.
  await eventually(async () => assert.equal((await button(phone, 'Aoife Byrne').boundingBox())?.width, 390));
  await button(phone, 'More: Aoife Byrne').click();
  await chooseInSheet(phone, 'Accept');
  await button(phone, 'Aoife Byrne').waitFor({ state: 'detached' });
  await show('Requests', 'Connections');
  await button(phone, 'Aoife Byrne').waitFor();
});

onBothPhones('A member blocks another one at the second try, and lifts the block', async (phone) => {
  const { page, site } = phone;
  await logIn(phone);
  await openDirectory(phone);
  await openMember(phone, 'Amina Haddad');
  await button(phone, '.*More$').click();
  await button(phone, 'Block').click();
  await page.getByText('See this member’s posts').waitFor();

  site.fail('POST tessarine/v1/moderation', { status: 500, message: 'Not now.' }, 1);
  await button(phone, 'Confirm').click();
  await page.getByText('Not now.').first().waitFor();
  await page.getByText('Not now.').last().waitFor({ state: 'detached' });
  await button(phone, 'Confirm').click();

  await page.getByText('Suspended').waitFor();
  await button(phone, 'Unblock: Amina Haddad').click();
  await button(phone, 'Unblock: Amina Haddad').waitFor({ state: 'detached' });
  assert.equal(await page.getByRole('button', { name: /^Unblock/ }).count(), 1);
});

onBothPhones('An administrator views the app as a member, and returns', async (phone) => {
  const { page, site } = phone;
  await logIn(phone, site.logins.administrator);
  await openDirectory(phone);
  await openMember(phone, 'Amina Haddad');
  await button(phone, '.*More$').click();
  await button(phone, 'View As').click();
  await page.getByText('Viewing as').click();
  await button(phone, 'Switch Back').click();
  await page.getByText('Viewing as').waitFor({ state: 'detached' });
});

onBothPhones('A guest reads the directory, which offers nothing to do', async (phone) => {
  const { page } = phone;
  await page.getByText('Continue without logging in').click();
  await openDirectory(phone);
  assert.equal(await page.getByRole('button', { name: /^More: / }).count(), 0);
  await page.getByRole('link', { name: 'Old oak' }).first().click();
  await page.getByText('900 Points').waitFor();
});
