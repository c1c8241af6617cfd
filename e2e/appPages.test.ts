/*
 * Drives pages built from blocks and widgets: loading in batches, reading offline, links, the
 * gate, sound, embedded frames and layout at two sizes. A test that needs its own page puts it
 * into the site's data through startWith, which must run before anything is opened because it
 * reloads and logs in; the others log in and open a page from More. Text further down is reached
 * with scrollTo, and anything inside an iframe with frameWith, which polls until some frame holds
 * the element.
 */
import assert from 'node:assert/strict';
import type { Frame, Page } from 'playwright-core';
import { seedAppPages, widget } from '../site/data/appPages.ts';
import { audio, heading, paragraph, webBlocks, type Block } from '../site/data/blocks.ts';
import { appPageItem } from '../site/data/menu.ts';
import { openFromMore } from './find.ts';
import { logIn, onBothPhones, setFlightMode, until, type Phone } from './phone.ts';

const BATCH = 'POST tessarine-app/v1/batch';

/**
 * Takes the first visible match, so a hidden copy of the same text is passed over.
 */
const shown = (page: Page, text: string) => page.getByText(text, { exact: true }).filter({ visible: true }).first();

const goBack = (page: Page) =>
  page
    .getByRole('button', { name: /^back$/i })
    .filter({ visible: true })
    .last()
    .click();

/** Logs in to a site whose first tab is a page of these blocks. */
async function startWith(phone: Phone, content: Block[]) {
  const { db } = phone.site;
  // The page goes in last, which is what lets a test change its content later through at(-1).
  db.appPages = [...seedAppPages(), { id: 9, title: 'Start: here', content, isRestricted: false }];
  // The first tab is replaced, not added to, and finds its page by the id 9, so the two ids must
  // agree. The reload then starts the app with the changed menu.
  db.menu.tabbar[0] = appPageItem(100, 9, 'Start', 'home');
  await phone.page.reload();
  await logIn(phone);
}

/** Scrolls down until the text is there, as widgets load only when they come into view. */
async function scrollTo(page: Page, text: string) {
  // The wheel acts on what lies under the mouse, so the mouse is first put over the page, near its
  // left edge.
  await page.mouse.move(5, 400);
  // Each try turns the wheel by 200 pixels before it looks, so even text that is already in view
  // is scrolled past once; the next line brings it back.
  await until(() => page.mouse.wheel(0, 200).then(() => shown(page, text).isVisible()));
  await shown(page, text).scrollIntoViewIfNeeded();
}

onBothPhones('a page in a tab loads its widgets as they come into view, and is there offline', async (phone) => {
  const { page, site } = phone;
  // The page's answer is held until a third placeholder has been seen, so a fast answer cannot
  // hide the loading state from the test.
  const held = site.hold('GET wp/v2/app_pages/:id', 1);
  // Eleven topics widgets and one for forums make twelve requests, which is where the 5, 5 and 2
  // below come from. Each topics widget asks for another page, so no two requests are alike.
  const widgets = Array.from({ length: 11 }, (_, at) =>
    widget('topics', `Talk ${at + 1}`, { per_page: 2, page: at + 1 }),
  );
  await startWith(phone, [...widgets, widget('forums', 'Places', { search: 'compost' })]);
  await page.getByTestId('widget-placeholder').nth(2).waitFor();
  await held.release();

  // Other batches may go out as well, so only those whose first request is for topics or forums
  // are counted.
  const batches = () => site.sent(BATCH).filter(({ body }) => /topics|forums/.test(body.requests[0].path));
  await shown(page, 'See all').waitFor();
  await page.getByRole('heading', { name: 'Start: here' }).waitFor();
  // Just one batch so far: the widgets further down must not be asked for until they are scrolled
  // to.
  assert.equal(batches().length, 1);
  await scrollTo(page, 'Soil & compost');
  assert.deepEqual(
    batches().map(({ body }) => body.requests.length),
    [5, 5, 2],
  );

  // Pressing the tab that is already open must bring every div back to the top, and the pull below
  // has to start from there.
  await page.getByRole('tab', { name: 'Start' }).click();
  await page.waitForFunction(() => [...document.querySelectorAll('div')].every(({ scrollTop }) => scrollTop === 0));

  // The site's page changes after the app has loaded it, so the new heading can show only if the
  // pull fetches the page again.
  site.db.appPages.at(-1)!.content.unshift(heading('Fresh today'));
  await page.mouse.move(5, 200);
  await page.mouse.down();
  // A pull of 320 pixels, from 200 down to 520, made in eight moves so that the page sees a drag
  // and not a single jump.
  await page.mouse.move(5, 520, { steps: 8 });
  await page.mouse.up();
  await shown(page, 'Fresh today').waitFor();
  await shown(page, 'Soil & compost').waitFor();

  // With the network gone, the reload has to show the refreshed page and the content of its
  // widgets from what the phone kept.
  await setFlightMode(page, true);
  await page.reload();
  await shown(page, 'Fresh today').waitFor();
  await shown(page, 'See all').waitFor();
});

onBothPhones('widgets and links lead to their screens', async (phone) => {
  const { page } = phone;
  await logIn(phone);
  await openFromMore(phone, 'Today');
  await shown(page, 'The rose that survives my summer').waitFor();
  await page.getByRole('button', { name: 'See all' }).first().click();
  await page.getByRole('heading', { name: 'Members' }).waitFor();
  await goBack(page);

  await scrollTo(page, 'Everything a page can hold');
  await shown(page, 'Everything a page can hold').click();
  await page.getByRole('heading', { name: 'The almanac' }).waitFor();
  await shown(page, 'the members').click();
  await page.getByRole('heading', { name: 'Members' }).waitFor();
});

onBothPhones('a restricted page shows the gate, and a way back', async (phone) => {
  const { page } = phone;
  await logIn(phone);
  await openFromMore(phone, 'The shed');
  await page.getByRole('heading', { name: 'For the committee' }).waitFor();
  await goBack(page);
  await shown(page, 'Almanac').waitFor();
});

/**
 * Counts the matches in every frame of the page, the main one included, and returns the first
 * frame that has any. The list of frames is read anew on each try, so a frame that is added late
 * is found too.
 */
async function frameWith(page: Page, selector: string): Promise<Frame> {
  const find = async () => {
    const counts = await Promise.all(
      page.frames().map(async (frame) => [frame, await frame.locator(selector).count()] as const),
    );
    return counts.find(([, count]) => count > 0)?.[0];
  };
  let found: Frame | undefined;
  // The value of the assignment is what gets tested, so the poll goes on while no frame matches,
  // and the variable is set once it ends.
  await until(async () => (found = await find()));
  return found!;
}

onBothPhones('one sound plays at a time, and none once the page is left', async (phone) => {
  const { page } = phone;
  // No video: its frame takes the test's scripts for a touch, starts by itself and stops the sounds.
  await startWith(phone, [audio('wind', { autoplay: true }), audio('blackbird'), audio('rain')]);
  // A page is rebuilt to stop it.
  const isPlaying = (name: string, playing: boolean) =>
    until(async () =>
      (await frameWith(page, `audio[src*="${name}"]`)).evaluate(
        playing ? '!player.paused && player.currentTime > 0' : 'player.paused',
      ),
    );
  await isPlaying('wind', true);
  // A press on a player whose page has not loaded yet is lost.
  await isPlaying('blackbird', false);
  await isPlaying('rain', false);

  // The locator is resolved anew at each click. While wind plays, the last button still named Play
  // belongs to rain; once rain plays, the last one is blackbird's.
  const starts = page.getByRole('button', { name: 'Play', exact: true });
  await starts.last().click();
  await isPlaying('rain', true);
  await isPlaying('wind', false);
  await starts.last().click();
  await isPlaying('blackbird', true);
  await isPlaying('rain', false);

  // The tab is left while blackbird is still playing, so leaving is the only thing that can pause
  // it.
  await page.getByRole('tab', { name: 'Forums' }).click();
  await isPlaying('blackbird', false);
});

onBothPhones('HTML grows with its script, and interactive content runs signed in', async (phone) => {
  const { page } = phone;
  await startWith(phone, [paragraph('Try these.'), ...webBlocks()]);
  const tally = await frameWith(page, '#tally');
  // Inside the frame, innerHeight is the height that the app gives it. It starts below 120 and
  // must pass 140 after three presses, so the frame has to follow its content as it grows.
  await tally.waitForFunction('innerHeight < 120');
  for (const _ of [1, 2, 3]) await tally.getByRole('button').click();
  await tally.waitForFunction('innerHeight > 140');

  await shown(page, 'Know your weeds').click();
  await (await frameWith(page, '#greeting')).getByText('Welcome back, Mara').waitFor();
  const weeds = await frameWith(page, 'details');
  await weeds.waitForFunction('innerHeight > 80');
  await weeds.getByText('Bindweed').click();
  // Once the entry is unfolded, the frame must be exactly as tall as its body: less would cut it
  // off, more would leave a gap.
  await weeds.waitForFunction('innerHeight > 150 && innerHeight === document.body.offsetHeight');
  await page.getByRole('button', { name: 'Close' }).last().click();
  await page.getByRole('heading', { name: 'Know your weeds' }).waitFor({ state: 'detached' });
});

/**
 * The box is measured from the top left of the viewport, so its numbers can be compared with the
 * viewport's size.
 */
const boxOf = async (page: Page, text: string) => (await shown(page, text).boundingBox())!;

for (const [device, viewport] of Object.entries({
  phone: { width: 390, height: 844 },
  tablet: { width: 820, height: 1180 },
})) {
  onBothPhones(
    `nothing that an author builds is cut off or covered on a ${device}`,
    async (phone) => {
      const { page } = phone;
      await logIn(phone);
      await openFromMore(phone, 'As authors build it');
      // An exact match minds capitals too, so this link and its target, which starts with a
      // capital, are told apart.
      await shown(page, 'the plan for the year').click();
      await until(async () => {
        const { y } = await boxOf(page, 'The plan for the year');
        // The target has to end up in view with 40 pixels to spare: y between 0 and 804 on the
        // phone, and between 0 and 1140 on the tablet.
        return y > 0 && y < viewport.height - 40;
      });

      for (const number of ['12.', '100.']) {
        // Content wider than its box would be cut off, so markers with two and three digits are
        // measured.
        assert.ok(await shown(page, number).evaluate((marker) => marker.scrollWidth <= marker.clientWidth), number);
      }
      const map = await frameWith(page, 'iframe[title="Map of the plots"]');
      await map.waitForFunction(() => {
        // The map is a frame within a frame, so its edges are compared with the width of the frame
        // around it.
        const { left, right } = document.querySelector('iframe')!.getBoundingClientRect();
        return left < 10 && right <= innerWidth;
      });
      const plots = await frameWith(page, 'td');
      // A browser clamps scrollLeft to the furthest possible position, so a value above 0 after
      // asking for 9999 proves that the wide table can be scrolled sideways.
      await plots.waitForFunction('(document.body.scrollLeft = 9999, document.body.scrollLeft > 0)');
      await plots.getByText('Far end').waitFor();

      if (device === 'tablet') {
        // In both pairs the left text must end before the right one begins, which holds only if
        // the columns stand side by side without overlapping. This is asked of the tablet alone.
        const [fruit, herb, thyme, beans] = await Promise.all(
          ['Fruit', 'Herb', 'Dried', 'Beans'].map((text) => boxOf(page, text)),
        );
        assert.ok(fruit!.x + fruit!.width < herb!.x && thyme!.x + thyme!.width < beans!.x);
      }
      await shown(page, 'Say that you come').click();
      await page.getByRole('heading', { name: 'Members' }).waitFor();
    },
    { viewport },
  );
}
