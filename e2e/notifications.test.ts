import assert from 'node:assert/strict';
import type { Locator, Page } from 'playwright-core';
import { exactButton, see, text } from './find.ts';
import { eventually, logIn, onBothPhones, type Phone } from './phone.ts';

const refused = { status: 500, code: 'broken', message: 'Not today' };
const gone = (element: Locator) => element.waitFor({ state: 'hidden' });

async function openNotifications(phone: Phone) {
  await logIn(phone);
  await phone.page.getByRole('tab', { name: /Notifications/ }).click();
  await see(phone, 'Frost tonight');
}

async function openSettings(phone: Phone) {
  await openNotifications(phone);
  await exactButton(phone, 'Notification Options').click();
  await text(phone, 'Notification Settings').click();
}

async function swipe(page: Page, row: Locator) {
  // A trial waits until the row stands still.
  await row.click({ trial: true });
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
  await see(phone, /^Accepted$/);
  await gone(text(phone, /^Accepted$/));

  site.fail('POST tessarine-app/v1/notifications/1000', refused);
  await swipe(page, text(phone, /replied to your/));
  await page.getByRole('button', { name: 'Read', exact: true }).first().click();
  await see(phone, 'Not today');
  await see(phone, /replied to your/);

  await text(phone, 'Frost tonight').click();
  await see(phone, /Notification from Jonas/);
  await exactButton({ page }, 'Delete Notification').click();
  await gone(text(phone, 'Frost tonight'));

  await exactButton({ page }, 'Notification Options').click();
  await text(phone, 'Mark All Read').click();
  await see(phone, 'Nothing to Show');
  await text(phone, /^Read$/).click();
  await see(phone, 'Your password was changed');
});

onBothPhones('a tap opens the link and marks the row', async (phone) => {
  const { site } = phone;
  await openNotifications(phone);
  await text(phone, /mentioned you/).click();
  await see(phone, /@noah/);
  await eventually(() => assert.equal(site.db.notices.find(({ id }) => id === 1001)?.isNew, false));
});

onBothPhones('channels are chosen, and a subscription is removed', async (phone) => {
  const { page, site } = phone;
  await openSettings(phone);
  await see(phone, 'Subscriptions');
  await exactButton({ page }, 'Someone mentions me: All').click();
  await page.getByRole('switch', { name: 'Web' }).click();
  await exactButton({ page }, 'Close').click();
  await exactButton({ page }, 'Someone mentions me: Email, App').waitFor();
  await text(phone, 'Learn more').click();
  await see(phone, 'A notification sent to your inbox');
  await eventually(() => assert.deepEqual(site.db.accountChoices[1], { notification_mentions_web: 'no' }));
  await exactButton({ page }, 'Close').click();

  await text(phone, 'Subscriptions').click();
  await text(phone, /^Discussions$/).click();
  await see(phone, /Posted by/);
  await page
    .getByRole('button', { name: /^Unsubscribe: / })
    .first()
    .click();
  await exactButton({ page }, 'Unsubscribe').click();
  await see(phone, /You've been unsubscribed from/);
  await text(phone, /^Groups$/).click();
  await see(phone, 'You are not currently subscribed to any groups.');
});

onBothPhones(
  'a push shows a banner whose touch opens its link, also at a launch',
  async (phone) => {
    const { page } = phone;
    await openNotifications(phone);
    await eventually(async () => {
      const logged = await page.evaluate<string[]>('(globalThis.loggedEvents ?? []).map(({ event }) => event)');
      // The example build has push and analytics on Android only.
      assert.equal(logged.includes('login') && logged.includes('screen_view'), phone.phone === 'android');
    });
    if (phone.phone === 'ios') return;

    // The list of notifications takes banners away soon after it has opened.
    await page.getByRole('tab', { name: 'Home' }).click();
    const { origin } = new URL(page.url());
    const push = (link: string) =>
      JSON.stringify({ notification: { body: 'Come and see' }, data: { link: origin + link } });
    await page.keyboard.press('Alt+P');
    await page.getByRole('textbox').last().fill(push('/members/rosa/'));
    await exactButton({ page }, 'Send').click();
    await text(phone, 'Come and see').click();
    await see(phone, /@rosa/);

    await page.goto(`${origin}/?${new URLSearchParams({ push: push('/members/jonas/') })}`);
    await see(phone, /@jonas/);
  },
  { traits: { pushService: 'on' } },
);
