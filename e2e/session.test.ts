/*
 * Checks what outlasts a restart and how a login gets there: a session after a mistyped password,
 * an activation code begun by a link, and messages that had only just arrived. A reload stands for
 * the restart, and a tab or a message row that appears shows that the app has got that far.
 */
import { openFromMore } from './find.ts';
import { row } from './messages.ts';
import { logIn, onBothPhones, onPhone, setFlightMode } from './phone.ts';

onBothPhones('Whoever mistypes a password tries again, and is still logged in the next day', async ({ page, site }) => {
  const { username, password } = site.logins.member;
  const tab = page.getByText(site.db.menu.tabbar[0]!.label, { exact: true }).last();
  await page.getByPlaceholder('Username or email').fill(username);
  // Leaving out the first character makes the password wrong, whatever it is.
  await page.getByPlaceholder('Password').fill(password.slice(1));
  await page.getByPlaceholder('Password').press('Enter');
  await page.getByText('Ok', { exact: true }).click();
  await page.getByPlaceholder('Password').fill(password);
  await page.getByPlaceholder('Password').press('Enter');
  await tab.waitFor();

  await page.reload();
  await tab.waitFor();
});

onBothPhones(
  'A tap on any cell of an activation code types on after its last digit',
  async ({ page, site }) => {
    const member = site.db.members.find(({ username }) => username === 'omar')!;
    member.activationCode = '123456';
    const field = page.getByLabel('Verification Code');
    // The link has brought 1234 and the tap lands near the left edge. The code becomes 123456 only
    // if 56 goes in behind the 4, and it is then sent without a button.
    await field.click({ position: { x: 20, y: 20 } });
    await page.keyboard.type('56');
    await page.getByRole('tab').first().waitFor();
  },
  { traits: { link: 'ioorvane://activation/omar@orvane.example:1234' } },
);

onPhone('ios', 'What arrived just before the app was closed is there at the next start', async (phone) => {
  const { page } = phone;
  await logIn(phone);
  // The app gathers its writes for 300 ms. From here on that time never runs out.
  await page.evaluate('{ const wait = setTimeout; setTimeout = (run, ms) => wait(run, ms === 300 ? 1e6 : ms); } 0');
  await openFromMore(phone, 'Messages');
  await row(page, 1).waitFor();

  // Offline before the reload, so the row cannot be fetched again and has to come from the phone's
  // own store.
  await setFlightMode(page, true);
  await page.reload();
  await openFromMore(phone, 'Messages');
  await row(page, 1).waitFor();
});
