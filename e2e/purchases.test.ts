import assert from 'node:assert/strict';
import { logIn, onBothPhones, type Phone } from './phone.ts';

const press = ({ page }: Phone, name: string | RegExp) => page.getByRole('button', { name }).last().click();

onBothPhones(
  'A locked app opens after buying a membership',
  async (phone) => {
    const { page, site } = phone;
    // The tabs that end a login come only after the purchase.
    const opened = logIn(phone);
    await press(phone, /^Friend of the garden/);
    await page.getByRole('link', { name: 'Terms of Service' }).last().click();
    await page.getByText('Changing your mind').waitFor();
    await press(phone, 'Close');
    await press(phone, /^Subscribe$/);
    await press(phone, /^Buy$/);
    await press(phone, 'OK');
    await opened;
    await page.getByRole('tab', { name: 'More' }).click();
    await press(phone, 'Membership');
    await page.getByText('Subscribed').waitFor();
    assert.equal(site.db.orders.length, 1);
  },
  { seed: 'locked' },
);
