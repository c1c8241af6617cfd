/*
 * Measures how much the app draws, asks for and keeps in the page, and hands the figures to tell.
 * Rows are counted in two ways: countDraws follows React's own drawing, while the scrolling tests
 * count the row elements that are in the page at one time. Most figures are ratios to a state
 * measured in the same run, so they depend less on the machine. The site's data is changed before
 * the login, so that the app starts with it.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { tell } from '../scripts/measures.ts';
import { ago } from '../site/data/time.ts';
import { logIn, onBothPhones, onPhone, until } from './phone.ts';

/**
 * Exact, since "Allotment 1" is also the beginning of "Allotment 10".
 */
const openForums = async (page: Page) => {
  await page.getByRole('tab', { name: 'Forums' }).click();
  await page.getByText('Allotment 1', { exact: true }).waitFor();
};

/** What React draws of a list's rows, told to the page as its developer tools would be told. */
const countDraws = (page: Page) =>
  page.addInitScript(() => {
    // Only what is read here of React's node for a drawn component. The alternate is the same node
    // in the tree before this one, or null if it is new.
    interface Fiber {
      flags: number;
      child: Fiber | null;
      sibling: Fiber | null;
      alternate: Fiber | null;
      memoizedProps: { item?: { id: number }; record?: { id: number } } | null;
    }
    const draws: Record<number, number> = {};
    // A row of the list frame gets its item and index alone; a row of the notifications gets a record.
    const rowOf = ({ memoizedProps: props }: Fiber) =>
      (props?.item && 'index' in props && Object.keys(props).length === 2 ? props.item : props?.record)?.id;
    // Walks the new tree beside the old one, and adds one for each row that was drawn in between.
    const visit = (now: Fiber, before: Fiber | null) => {
      // A node without a predecessor is new; otherwise the lowest bit of its flags tells that
      // React ran the component.
      const isDrawn = !before || (now.flags & 1) === 1;
      const id = isDrawn && rowOf(now);
      if (id) draws[id] = (draws[id] ?? 0) + 1;
      // The same child as before means that React left this whole branch alone. Going on into it
      // would count flags of an earlier drawing again.
      if (before && now.child === before.child) return;
      for (let child = now.child; child; child = child.sibling) visit(child, child.alternate);
    };
    // React looks for the hook when it loads, so it has to be there first. A script added this way
    // runs from the next page load on, which is why both callers reload after countDraws.
    const nothing = () => {};
    Object.assign(window, {
      draws,
      __REACT_DEVTOOLS_GLOBAL_HOOK__: {
        renderers: new Map(),
        supportsFiber: true,
        inject: () => 1,
        checkDCE: nothing,
        onScheduleFiberRoot: nothing,
        onCommitFiberUnmount: nothing,
        onPostCommitFiberRoot: nothing,
        onCommitFiberRoot: (_id: number, { current }: { current: Fiber }) => visit(current, current.alternate),
      },
    });
  });

/** How often each row has been drawn. */
const readDraws = (page: Page) => page.evaluate<number[]>('Object.values(draws)');

/** The two batches, the token's check, the customer's block types, purchases, presence, the feed and the realtime service. */
const ofStart = /\/(batch|access-token|dynamic-blocks|order|presence|activity|activity\/details|user-auth|auth)$/;

onBothPhones('A return to each tab, and a second start', async (phone) => {
  const { page, site } = phone;
  await logIn(phone);
  await countDraws(page);
  await page.reload();
  // Adds up over all rows: one drawn twice and one drawn once give 3.
  const total = async () => (await readDraws(page)).reduce((sum, times) => sum + times, 0);
  const tabs = ['Forums', 'Courses', 'Notifications', 'Home'];
  const visit = async (name: string) => {
    await page.getByRole('tab', { name }).click();
    await page.waitForTimeout(2000);
  };
  await until(total);
  await page.waitForTimeout(2000);
  // The first visit to each tab except Home, which is open from the start. A first visit has to
  // draw rows, so it waits for them before the pause.
  for (const name of tabs.slice(0, -1)) {
    const before = await total();
    await page.getByRole('tab', { name }).click();
    await until(async () => (await total()) > before);
    await page.waitForTimeout(2000);
  }
  // Leaves Forums, Courses and Notifications behind, so that the loop below really returns to
  // each.
  await visit('Home');
  for (const name of tabs) {
    const before = await total();
    await visit(name);
    // Counts only what was drawn since the tab was pressed; rows that were kept as they were add
    // nothing.
    tell(`Rows drawn anew on a return to ${name} (${phone.phone})`, (await total()) - before, 0, '');
  }

  const before = site.requests.length;
  await page.reload();
  await page.getByRole('article').first().waitFor();
  await page.waitForTimeout(3000);
  // Requests inside a batch are left out, because the batch that carries them is counted itself.
  const asked = site.requests.slice(before).filter(({ inBatch, path }) => !inBatch && path.startsWith('/wp-json/'));
  const unforeseen = asked.map(({ path }) => path).filter((path) => !ofStart.test(path));
  // Compared with an empty list and not by length, so that a failure names the paths.
  assert.deepEqual(unforeseen, []);
  tell(`Requests of a member's start with kept data, up to the feed (${phone.phone})`, asked.length, 10, '');
});

onPhone(
  'android',
  'A feed of 1,000 mixed posts',
  async (phone) => {
    const { page, site } = phone;
    // Pinned posts and those with a root are left out; the rest is repeated in turn to fill the
    // thousand, which keeps the mixture.
    const posts = site.db.activity.filter(({ root, isPinned }) => !root && !isPinned);
    site.db.activity = Array.from({ length: 1000 }, (_, at) => ({
      ...posts[at % posts.length]!,
      id: 50_000 + at,
      created: ago({ hours: at }),
      group: 0,
      privacy: 'public',
      isScheduled: false,
    }));
    await page.route('**/pictures/**', (route) => route.abort());
    await logIn(phone);
    const rows = page.getByRole('article');
    await rows.first().waitFor();
    await page.waitForTimeout(1000);
    const atFirst = await rows.count();
    let most = 0;
    // How deep each request reaches: page 3 with 20 a page gives 60. A request that names neither
    // counts as page 1 with 20.
    const pages = () =>
      site.sent('GET tessarine/v1/activity').map(({ query }) => Number(query.page ?? 1) * Number(query.per_page ?? 20));
    await page.mouse.move(200, 500);
    while (Math.max(...pages()) < 1000) {
      // Scrolls on until a request goes deeper than the deepest so far, and notes the largest
      // number of rows on the way.
      const held = Math.max(...pages());
      await until(async () => {
        await page.mouse.wheel(0, 3000);
        // Time to draw: a list that is scrolled on before holds the rows of both places.
        await page.waitForTimeout(150);
        most = Math.max(most, await rows.count());
        return Math.max(...pages()) > held;
      });
    }
    // A list that kept all its rows would grow with the feed, and this ratio with it.
    tell('Rows in the page of a feed of 1,000 mixed posts, against those at first', most / atFirst, 3);
  },
  { minutes: 10 },
);

onBothPhones(
  'A directory of 5,000 forums',
  async (phone) => {
    const { page, site } = phone;
    site.db.settings._embedded.tq_settings[0]!.platform!.bbp_forums_per_page = 100;
    // The site draws a new one for each row, in the process that measures.
    await page.route('**/pictures/**', (route) => route.abort());
    await logIn(phone);
    await countDraws(page);
    await page.reload();
    await openForums(page);
    await page.waitForTimeout(1000);
    // Read before any scrolling, so it holds the draws of the opening alone.
    const draws = await readDraws(page);
    // If no row had been recognised, the largest of no numbers would be minus infinity, and would
    // look like a good result.
    assert.ok(draws.length >= 5, 'the rows were seen');
    tell(`Times that a row is drawn when the directory opens (${phone.phone})`, Math.max(...draws), 1, '');

    const rows = page.getByText(/^Allotment \d+$/);
    const atFirst = await rows.count();
    let most = 0;
    await page.mouse.move(200, 500);
    for (let screen = 0; screen < 30; screen += 1) {
      await page.mouse.wheel(0, 3000);
      // Time to draw: a list that is scrolled on before holds the rows of both places.
      await page.waitForTimeout(150);
      most = Math.max(most, await rows.count());
    }
    // Had the list stood still, the row count would have stayed low for the wrong reason.
    assert.equal(await page.getByText('Allotment 1', { exact: true }).count(), 0, 'the list has moved on');
    tell(`Rows in the page of 5,000 forums, against those at first (${phone.phone})`, most / atFirst, 3);
  },
  { seed: 'large' },
);

/**
 * Sorts a copy. Of seven values it takes index 3, the fourth; of an even number the upper of the
 * middle two. The list must not be empty.
 */
const median = (values: number[]) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]!;

onBothPhones(
  'A start with much in store',
  async (phone) => {
    const { page, site } = phone;
    // A new context has a store of its own, so this page stays without the forums that the other
    // one gathers.
    const empty = await (await page.context().browser()!.newContext({ locale: 'en-US' })).newPage();
    await empty.goto(page.url());
    // The same phone with another page, so that the login takes place in the empty context.
    await logIn({ ...phone, page: empty });

    site.db.settings._embedded.tq_settings[0]!.platform!.bbp_forums_per_page = 100;
    await logIn(phone);
    await page.reload();
    await openForums(page);
    await page.mouse.move(200, 500);
    await until(async () => {
      await page.mouse.wheel(0, 9000);
      await page.waitForTimeout(150);
      // At 100 a page, 13 requests ask for up to 1,300 forums, more than the cache keeps.
      return site.sent('GET tessarine/v1/forums').length > 12;
    });
    // Gives the last writes time to reach the store before its size is read.
    await page.waitForTimeout(5000);
    const usageOf = async (started: Page) => (await started.evaluate(() => navigator.storage.estimate())).usage ?? 0;
    const usage = await usageOf(page);
    // Of a cache the newest 1,000 records are kept, of which a forum takes about 2 KB.
    assert.ok(usage - (await usageOf(empty)) > 1e6, `as many forums are kept as may be, not ${usage} bytes`);

    /** In milliseconds, told by the page itself: from here one would see it later. */
    const start = async (started: Page): Promise<number> => {
      // Goes on as soon as the new page has begun, so that the first tab is not missed while the
      // rest loads.
      await started.reload({ waitUntil: 'commit' });
      // The time counts from the start of this page load, and is taken at the first look that
      // finds a tab.
      const shown = await started.waitForFunction(() => document.querySelector('[role=tab]') && performance.now());
      await started.waitForTimeout(500);
      return (await shown.jsonValue())!;
    };
    // In turn, so that a busy machine slows both.
    const pairs: [full: number, empty: number][] = [];
    for (let round = 0; round < 7; round += 1) pairs.push([await start(page), await start(empty)]);
    // Medians, so that one slow round does not decide. If the full start took 600 ms and the empty
    // one 400, the ratio would be 1.5.
    const ratio = median(pairs.map(([full]) => full)) / median(pairs.map(([, none]) => none));
    tell(`A start with ${Math.round(usage / 1e6)} MB kept, against an empty one (${phone.phone})`, ratio, 2);
  },
  { seed: 'large' },
);
