import assert from 'node:assert/strict';
import { onBothPhones } from './phone.ts';

onBothPhones('The app starts and asks the site for what it needs in one request', async ({ page, site }) => {
  await page.getByText('Sign in').waitFor();
  const first = site.requests.find(({ inBatch }) => !inBatch);
  assert.equal(first?.path, '/wp-json/tessarine-app/v1/batch');
});
