import assert from 'node:assert/strict';
import { button } from './find.ts';
import { eventually, logIn, onBothPhones, type Phone } from './phone.ts';

/** A button by the first words that a screen reader says of it. */

const openDirectory = async (phone: Phone) => {
  await logIn(phone);
  await phone.page.getByRole('tab', { name: 'Forums' }).click();
  await button(phone, 'Vegetable beds').waitFor();
};

onBothPhones('A member finds a forum by the order of the list, or by a word', async (phone) => {
  const { page } = phone;
  await openDirectory(phone);
  const titles = async () => {
    const rows = await page.getByRole('button', { name: /\d Discussions?$/ }).allInnerTexts();
    return rows.map((row) => row.split('\n')[0]);
  };

  await button(phone, 'Alphabetical').click();
  const firstThree = ['Balconies & windowsills', 'Flowers & pollinators', 'Fruit trees & berries'];
  await eventually(async () => assert.deepEqual((await titles()).slice(0, 3), firstThree));

  await page.getByPlaceholder('Search').last().fill('aubergines');
  await eventually(async () => assert.deepEqual(await titles(), ['Kitchen & pantry']));
});

onBothPhones('A member follows a forum, and hears why the site refuses', async (phone) => {
  const { page, site } = phone;
  const flowers = site.db.forums.find(({ title }) => title.startsWith('Flowers'))!;
  flowers.content += '<img src="/pictures/tomato-4.png?width=120">';
  await openDirectory(phone);

  await Promise.all([
    page.waitForResponse(/tomato-4\.png\?width=120/),
    button(phone, 'More: Flowers & pollinators').click(),
  ]);
  // The button says so for a second only.
  await Promise.all([button(phone, 'Subscribed').waitFor(), button(phone, 'Subscribe$').click()]);
  await button(phone, 'Subscribed').waitFor({ state: 'detached' });

  site.fail('POST tessarine/v1/forums/subscribe/:id', { status: 403, message: 'Not before the harvest.' });
  await button(phone, 'More: Seed swap').click();
  await button(phone, 'Subscribe$').click();
  await page.getByText('Not before the harvest.').waitFor();
  await button(phone, 'Subscribe$').waitFor({ state: 'detached' });
  await button(phone, 'Seed swap').click();
  await page.getByRole('heading', { name: 'Seed swap' }).waitFor();
  await button(phone, 'More$').click();
  await button(phone, 'Subscribe$').waitFor();
});

onBothPhones('A member goes from forum to forum and finds everything in its place', async (phone) => {
  const { page, site } = phone;
  await openDirectory(phone);
  await page.mouse.move(200, 500);
  await page.mouse.wheel(0, 600);
  await page.waitForFunction(() => [...document.querySelectorAll('div')].some(({ scrollTop }) => scrollTop > 0));
  const forum = button(phone, 'Kitchen & pantry');
  const topic = button(phone, 'Kimchi from your own garden');
  // A trial waits until the list stands still.
  await forum.click({ trial: true });
  const place = await forum.boundingBox();
  await forum.click();
  await topic.waitFor();
  await button(phone, 'Back').click();
  await topic.waitFor({ state: 'detached' });
  assert.equal((await forum.boundingBox())?.y, place?.y);

  // What is known shows at once, however long the site takes. A second press within two seconds counts as a slip.
  site.hold('GET tessarine/v1/topics');
  await page.waitForTimeout(2000);
  await forum.click();
  await topic.waitFor();
});
