import assert from 'node:assert/strict';
import { onBothPhones } from './phone.ts';

onBothPhones(
  'A member of a network works in the sub-site that they chose, also the next time',
  async ({ page, site }) => {
    await page.getByPlaceholder('Username or email').fill(site.logins.member.username);
    await page.getByPlaceholder('Password').fill(site.logins.member.password);
    await page.getByText('Login', { exact: true }).click();
    await page.getByRole('radio', { name: 'Orvane Nord' }).click();
    await page.getByText('Continue', { exact: true }).click();

    const opened = () => page.getByText(site.db.menu.tabbar[0]!.label, { exact: true }).last().waitFor();
    await opened();
    site.requests.length = 0;
    await page.reload();
    await opened();
    const [start] = site.sent('POST tessarine-app/v1/batch');
    assert.match(start!.url, /^\/site-2\//);
    assert.ok(start!.headers['accesstoken'], 'the session came along');
  },
  { seed: 'multisite' },
);
