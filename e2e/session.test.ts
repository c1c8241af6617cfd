import { onBothPhones } from './phone.ts';

onBothPhones('Whoever mistypes a password tries again, and is still logged in the next day', async ({ page, site }) => {
  const { username, password } = site.logins.member;
  const tab = page.getByText(site.db.menu.tabbar[0]!.label, { exact: true }).last();
  await page.getByPlaceholder('Username or email').fill(username);
  await page.getByPlaceholder('Password').fill(password.slice(1));
  await page.getByPlaceholder('Password').press('Enter');
  await page.getByText('Ok', { exact: true }).click();
  await page.getByPlaceholder('Password').fill(password);
  await page.getByPlaceholder('Password').press('Enter');
  await tab.waitFor();

  await page.reload();
  await tab.waitFor();
});
