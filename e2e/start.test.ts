import assert from 'node:assert/strict';
import { onBothPhones } from './phone.ts';

onBothPhones('A member logs in and finds the tabs of the site', async ({ page, site }) => {
  await page.getByPlaceholder('Username or email').fill(site.logins.member.username);
  // The customer's code asks for its block types on the side; no screen waits for them.
  const first = site.requests.find(({ inBatch, path }) => !inBatch && !path.startsWith('/wp-json/verdino/'));
  assert.equal(first?.path, '/wp-json/tessarine-app/v1/batch', 'the start asks for everything in one request');

  await page.getByPlaceholder('Password').fill(site.logins.member.password);
  await page.getByText('Login', { exact: true }).click();
  for (const { label } of site.db.menu.tabbar) await page.getByText(label, { exact: true }).last().waitFor();
});
