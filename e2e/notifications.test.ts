import assert from 'node:assert/strict';
import type { Locator, Page } from 'playwright-core';
import { exactButton } from './find.ts';
import { logIn, onBothPhones, type Phone } from './phone.ts';

const refused = { status: 500, code: 'broken', message: 'Not today' };
const text = (page: Page, wanted: string | RegExp) => page.getByText(wanted).filter({ visible: true }).last();
const gone = (element: Locator) => element.waitFor({ state: 'hidden' });

async function openNotifications(phone: Phone) {
  await logIn(phone);
  await phone.page.getByRole('tab', { name: /Notifications/ }).click();
  await text(phone.page, 'Frost tonight').waitFor();
}

async function openSettings(phone: Phone) {
  await openNotifications(phone);
  await exactButton(phone, 'Notification Options').click();
  await text(phone.page, 'Notification Settings').click();
}

async function swipe(page: Page, row: Locator) {
  const y = (await row.boundingBox())!.y + 8;
  await page.mouse.move(360, y);
  await page.mouse.down();
  await page.mouse.move(30, y, { steps: 12 });
  await page.mouse.up();
}

onBothPhones('notifications are accepted, marked, opened and all read', async (phone) => {
  const { page, site } = phone;
  await openNotifications(phone);
  await exactButton({ page }, 'ACCEPT').click();
  await text(page, /^Accepted$/).waitFor();
  await gone(text(page, /^Accepted$/));

  site.fail('POST tessarine-app/v1/notifications/1000', refused);
  await swipe(page, text(page, /replied to your/));
  await page.getByRole('button', { name: 'Read', exact: true }).first().click();
  await text(page, 'Not today').waitFor();
  await text(page, /replied to your/).waitFor();

  await text(page, 'Frost tonight').click();
  await text(page, /Notification from Jonas/).waitFor();
  await exactButton({ page }, 'Delete Notification').click();
  await gone(text(page, 'Frost tonight'));

  await exactButton({ page }, 'Notification Options').click();
  await text(page, 'Mark All Read').click();
  await text(page, 'Nothing to Show').waitFor();
  await text(page, /^Read$/).click();
  await text(page, 'Your password was changed').waitFor();
});

onBothPhones('a tap opens the link and marks the row', async (phone) => {
  const { page, site } = phone;
  await openNotifications(phone);
  const marked = site.hold('POST tessarine-app/v1/notifications/1001');
  await text(page, /mentioned you/).click();
  await marked.arrived;
  await marked.release();
  await text(page, /@noah/).waitFor();
  assert.equal(site.db.notices.find(({ id }) => id === 1001)?.isNew, false);
});

onBothPhones('channels are chosen, and a subscription is removed', async (phone) => {
  const { page, site } = phone;
  await openSettings(phone);
  await text(page, 'Subscriptions').waitFor();
  await exactButton({ page }, 'Someone mentions me: All').click();
  await page.getByRole('switch', { name: 'Web' }).click();
  await exactButton({ page }, 'Close').click();
  await exactButton({ page }, 'Someone mentions me: Email, App').waitFor();
  await text(page, 'Learn more').click();
  await text(page, 'A notification sent to your inbox').waitFor();
  assert.deepEqual(site.db.accountChoices[1], { notification_mentions_web: 'no' });
  await exactButton({ page }, 'Close').click();

  await text(page, 'Subscriptions').click();
  await text(page, /^Discussions$/).click();
  await text(page, /Posted by/).waitFor();
  await page
    .getByRole('button', { name: /^Unsubscribe: / })
    .first()
    .click();
  await exactButton({ page }, 'Unsubscribe').click();
  await text(page, /You've been unsubscribed from/).waitFor();
  await text(page, /^Groups$/).click();
  await text(page, 'You are not currently subscribed to any groups.').waitFor();
});

onBothPhones(
  'a push shows a banner whose touch opens its link, also at a launch',
  async (phone) => {
    const { page } = phone;
    await openNotifications(phone);
    const logged = await page.evaluate<string[]>('(globalThis.loggedEvents ?? []).map(({ event }) => event)');
    // The example build has push and analytics on Android only.
    assert.equal(logged.includes('login') && logged.includes('screen_view'), phone.phone === 'android');
    if (phone.phone === 'ios') return;

    const { origin } = new URL(page.url());
    const push = (link: string) =>
      JSON.stringify({ notification: { body: 'Come and see' }, data: { link: origin + link } });
    await page.keyboard.press('Alt+P');
    await page.getByRole('textbox').last().fill(push('/members/rosa/'));
    await exactButton({ page }, 'Send').click();
    await text(page, 'Come and see').click();
    await text(page, /@rosa/).waitFor();

    await page.goto(`${origin}/?${new URLSearchParams({ push: push('/members/jonas/') })}`);
    await text(page, /@jonas/).waitFor();
  },
  { traits: { pushService: 'on' } },
);
