/*
 * Plays stories of site pages that the app shows in iframes, most of them reached from the
 * handbook in the More tab. Each followed link may stack another iframe on the page, and the
 * helpers from `openHandbook` work on whichever is last at that moment. The stories change the
 * site's database to shape what a page holds, then count iframes or logged requests to tell a
 * pushed page from one that turned in place, and a reload from none.
 */
import assert from 'node:assert/strict';
import { logIn, onBothPhones, onPhone, type Phone } from './phone.ts';

/**
 * The returned `top` is a locator, which Playwright resolves anew at every use. After `follow` has
 * pushed a page it means that page, and after `goBack` the handbook again.
 */
async function openHandbook(phone: Phone) {
  const { page } = phone;
  await logIn(phone);
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Handbook', { exact: true }).click();
  await page.getByRole('heading', { name: 'Gardeners’ Handbook' }).waitFor();
  const top = page.locator('iframe').last().contentFrame();
  return {
    top,
    follow: (name: string) => top.getByRole('link', { name }).click(),
    goBack: async () => {
      await page.getByRole('button', { name: 'Back' }).last().click();
      // Waits until a single iframe is left, so `goBack` expects exactly one page above the
      // handbook. Without the wait, `top` could still resolve to the page that is leaving.
      await page.locator('iframe').nth(1).waitFor({ state: 'detached' });
    },
  };
}

/**
 * Drags 240 pixels down in twelve moves, so that the app sees a finger travelling and not one
 * leap.
 */
async function pull({ page }: Phone) {
  await page.mouse.move(200, 520);
  await page.mouse.down();
  await page.mouse.move(200, 760, { steps: 12 });
  await page.mouse.up();
}

/** They scroll, but under nobody's finger: a counter's frame, a closed menu and one that is faded out. */
const hiddenParts = `<iframe width="1" height="1"></iframe>
  <nav style="position: fixed; left: -300px; width: 300px; height: 200px; overflow: auto"><p style="height: 900px"></nav>
  <nav style="position: fixed; opacity: 0; height: 200px; overflow: auto"><p style="height: 900px"></nav>`;

onBothPhones('a page of the menu pushes the next, turns its pages in place and reloads by a pull', async (phone) => {
  const { page, site } = phone;
  const handbook = site.db.pages.find(({ slug }) => slug === 'handbook')!;
  // Has to happen before the handbook is opened, since the content is served with its first
  // request.
  handbook.content = hiddenParts + handbook.content;
  const { top, follow, goBack } = await openHandbook(phone);
  const [request] = site.sent('GET /handbook/');
  assert.deepEqual([request!.query['mobile-page-mode'], request!.headers.pagemode], ['1', 'template']);

  await follow('The gardening year');
  await page.getByRole('heading', { name: 'The Gardening Year' }).waitFor();
  await follow('2');
  await top.getByText('Water in the evening.').waitFor();
  // The handbook and the year page make two. Had the link to page 2 pushed a page of its own,
  // there would be three.
  assert.equal(await page.locator('iframe').count(), 2);
  await goBack();

  // Changed only after the first load, so the new text can appear only if the pull asks the site
  // again.
  handbook.content = '<p>Revised today.</p>';
  await pull(phone);
  await top.getByText('Revised today.').waitFor();
});

onPhone(
  'android',
  'scrolling up in a form does not reload its page, which would lose what was written',
  async (phone) => {
    const { page, site } = phone;
    const handbook = site.db.pages.find(({ slug }) => slug === 'handbook')!;
    const form = '<div id="popup" style="display: none"><input></div>';
    handbook.content = `<button onclick="popup.style.display = 'block'">Ask us</button>${form}${handbook.content}`;
    const { top, follow } = await openHandbook(phone);
    await top.getByRole('button', { name: 'Ask us' }).click();
    await top.getByRole('textbox').fill('How much water do beans need?');
    await pull(phone);
    // Opening another page from the same frame shows that the handbook still responds, and gives a
    // reload time to reach the log before the count below.
    await follow('The gardening year');
    await page.getByRole('heading', { name: 'The Gardening Year' }).waitFor();
    // The one request is that of opening the handbook; a reload by the pull would make it two.
    assert.equal(site.sent('GET /handbook/').length, 1);
  },
);

onBothPhones('links of a page lead to a player, a shared file and a restriction', async (phone) => {
  const { page, site } = phone;
  site.db.settings.access_controls = { app: { can_access: true } };
  // The app has already started by the time the story runs, so it must load again to meet the
  // changed setting.
  await page.reload();
  const { top, follow, goBack } = await openHandbook(phone);

  await follow('Listen to our blackbird');
  await top.locator('audio').waitFor();
  await goBack();

  await follow('Minutes of the committee');
  await page.getByRole('heading', { name: 'For the committee' }).waitFor();
  await goBack();

  // Holding the answer keeps the file's own screen open long enough to be seen. After the release
  // its heading has to go, while the file's name remains to be found.
  const download = site.hold('GET /files/seed-list.zip');
  await follow('Download the seed list');
  await page.getByRole('heading', { name: 'seed-list.zip' }).waitFor();
  await download.arrived;
  await download.release();
  await page.getByText('seed-list.zip').last().waitFor();
  await page.getByRole('heading', { name: 'seed-list.zip' }).waitFor({ state: 'detached' });
});

onBothPhones('a page that cannot be reached says so, and a pull brings it', async (phone) => {
  const { page } = phone;
  const { top, follow } = await openHandbook(phone);
  // Aborts the requests in the browser, so the site itself stays up and only this page is out of
  // reach.
  await page.route('**/year/**', (route) => route.abort());
  await follow('The gardening year');
  const failure = page.getByText('Something went wrong');
  // Besides waiting for the message, this puts the mouse on it, and the pull below starts from
  // there.
  await failure.hover();

  // The way must be open again before the pull, or the reload would fail like the first attempt.
  await page.unroute('**/year/**');
  await page.mouse.down();
  await page.mouse.move(200, 700, { steps: 12 });
  await page.mouse.up();
  await top.getByText('Sow, and be patient.').waitFor();
});

onBothPhones('a guest reads the terms inside the login sheet and comes back to the form', async ({ site, page }) => {
  // A copy of an existing tab's entry with access denied. Pressing it as a guest is what leads to
  // the login sheet.
  const closed = { ...site.db.menu.tabbar[1]!, label: 'Plot holders', tq_access: { can_access: false } };
  site.db.menu.more = [closed];
  await page.reload();
  await page.getByText('Continue without logging in').click();
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Plot holders', { exact: true }).click();
  await page.getByText('Sign Up').last().click();
  await page.getByText('Terms of Service').last().click();
  await page.locator('iframe').last().contentFrame().getByText('Be a good neighbour').waitFor();
  await page.getByRole('heading', { name: 'Terms of Service' }).waitFor();
  await page.getByRole('button', { name: 'Back' }).last().click();
  // No iframe may remain here, unlike in `goBack`, because the terms are the only page that was
  // opened.
  await page.locator('iframe').waitFor({ state: 'detached' });
});
