import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { logIn, onBothPhones } from './phone.ts';

const tell = (what: string, value: number, limit: number, unit = '') => {
  console.log(`${value <= limit ? '✓' : '✗'} ${what}: ${Number(value.toFixed(2))}${unit} (at most ${limit}${unit})`);
  assert.ok(value <= limit, what);
};

const openForums = async (page: Page) => {
  await page.getByRole('tab', { name: 'Forums' }).click();
  await page.getByText('Allotment 1', { exact: true }).waitFor();
};

/** What React draws of a list's rows, told to the page as its developer tools would be told. */
const countDraws = (page: Page) =>
  page.addInitScript(() => {
    interface Fiber {
      flags: number;
      child: Fiber | null;
      sibling: Fiber | null;
      alternate: Fiber | null;
      memoizedProps: { item?: { id: number }; index?: number } | null;
    }
    const draws: Record<number, number> = {};
    const isRow = ({ memoizedProps: props }: Fiber) => props?.item?.id && Object.keys(props).length === 2;
    const visit = (now: Fiber, before: Fiber | null) => {
      const isDrawn = !before || (now.flags & 1) === 1;
      if (isDrawn && isRow(now)) draws[now.memoizedProps!.item!.id] = (draws[now.memoizedProps!.item!.id] ?? 0) + 1;
      if (before && now.child === before.child) return;
      for (let child = now.child; child; child = child.sibling) visit(child, child.alternate);
    };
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

onBothPhones(
  'A directory of 5,000 forums',
  async (phone) => {
    const { page, site } = phone;
    site.db.settings._embedded.tq_settings[0]!.platform!.bbp_forums_per_page = 5000;
    // The site draws a new one for each row, in the process that measures.
    await page.route('**/pictures/**', (route) => route.abort());
    await logIn(phone);
    await countDraws(page);
    await page.reload();
    await openForums(page);
    await page.waitForTimeout(1000);
    const draws = await page.evaluate(() => Object.values((window as unknown as { draws: object }).draws) as number[]);
    assert.ok(draws.length >= 5, 'the rows were seen');
    tell('Times that a row is drawn when the directory opens', Math.max(...draws), 1);

    const rows = page.getByText(/^Allotment \d+$/);
    const atFirst = await rows.count();
    let most = 0;
    await page.mouse.move(200, 500);
    for (let screen = 0; screen < 30; screen += 1) {
      await page.mouse.wheel(0, 3000);
      await page.waitForTimeout(50);
      most = Math.max(most, await rows.count());
    }
    assert.equal(await page.getByText('Allotment 1', { exact: true }).count(), 0, 'the list has moved on');
    tell('Rows in the page while the list is scrolled, against those at first', most / atFirst, 3, ' ×');
  },
  { seed: 'large' },
);

const median = (values: number[]) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]!;

onBothPhones(
  'A start with much in store',
  async (phone) => {
    const { page, site } = phone;
    const empty = await (await page.context().browser()!.newContext({ locale: 'en-US' })).newPage();
    await empty.goto(page.url());
    await logIn({ ...phone, page: empty });

    site.db.settings._embedded.tq_settings[0]!.platform!.bbp_forums_per_page = 5000;
    await logIn(phone);
    await page.reload();
    await openForums(page);
    await page.waitForTimeout(5000);
    const { usage = 0 } = await page.evaluate(() => navigator.storage.estimate());
    assert.ok(usage > 9e6, 'the forums are kept');

    /** In milliseconds, told by the page itself: from here one would see it later. */
    const start = async (started: Page): Promise<number> => {
      await started.reload({ waitUntil: 'commit' });
      const shown = await started.waitForFunction(() => document.querySelector('[role=tab]') && performance.now());
      await started.waitForTimeout(500);
      return (await shown.jsonValue())!;
    };
    // In turn, so that a busy machine slows both.
    const pairs: [full: number, empty: number][] = [];
    for (let round = 0; round < 7; round += 1) pairs.push([await start(page), await start(empty)]);
    const ratio = median(pairs.map(([full]) => full)) / median(pairs.map(([, none]) => none));
    tell(`A start with ${Math.round(usage / 1e6)} MB kept, against an empty one`, ratio, 2, ' ×');
  },
  { seed: 'large' },
);
