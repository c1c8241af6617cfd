/*
 * Takes a member of a locked site from the login through the purchase of a membership to the app's
 * tabs, with a detour into the terms on the way. The page must then show the subscription.
 */
import assert from 'node:assert/strict';
import { button, exactButton } from './find.ts';
import { onBothPhones, sendLogin, type Phone } from './phone.ts';

const press = (phone: Phone, name: string) => exactButton(phone, name).click();

onBothPhones(
  'A locked app opens after buying a membership',
  async (phone) => {
    const { page, site } = phone;
    await sendLogin(phone);
    await button(phone, 'Friend of the garden').click();
    await page.getByRole('link', { name: 'Terms of Service' }).last().click();
    await page.getByText('Changing your mind').waitFor();
    await press(phone, 'Close');
    await press(phone, 'Subscribe');
    await press(phone, 'Buy');
    await press(phone, 'OK');
    await page.getByRole('tab', { name: 'More' }).click();
    await button(phone, 'Membership').click();
    await page.getByText('Subscribed').waitFor();
    // However many buttons confirm the purchase, it is booked once.
    assert.equal(site.db.orders.length, 1);
  },
  { seed: 'locked' },
);
