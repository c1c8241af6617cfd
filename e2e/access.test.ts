/*
 * Makes one list in the More menu unreadable to the member, then checks that tapping it shows the
 * site's restriction title and that Back leads to the menu again.
 */
import { logIn, onBothPhones } from './phone.ts';

onBothPhones('A member who may not read a list finds the way back', async (phone) => {
  const { page, site } = phone;
  const { menu, settings } = site.db;
  const [, forums] = menu.tabbar;
  const closed = { ...forums!, label: 'Plot holders', tq_access: { can_access: false } };
  menu.more = [closed];
  settings.access_controls = { default_restrict_message: { title: 'For plot holders' } };
  await page.reload();
  await logIn(phone);

  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText(closed.label, { exact: true }).click();
  await page.getByRole('heading', { name: 'For plot holders' }).waitFor();
  await page.getByRole('button', { name: 'Back' }).last().click();
  // A trial click only checks that the item could be clicked, so the gate must no longer cover it.
  await page.getByText(closed.label, { exact: true }).click({ trial: true });
});
