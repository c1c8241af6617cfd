/*
 * Reads the Bible on a site seeded for it: choosing a version and chapter, paging both ways,
 * following a reference, listening, and searching. The app is judged by what the browser renders,
 * so colours, positions and the state of the audio element are read out of the page and polled
 * until they settle. Each test passes withBible as its last argument, without which the site would
 * not get that seed.
 */
import assert from 'node:assert/strict';
import type { Locator } from 'playwright-core';
import { exactButton, see } from './find.ts';
import { logIn, onBothPhones, until, type Phone } from './phone.ts';

const withBible = { seed: 'bible' } as const;
/**
 * Written the way getComputedStyle reports a colour, since it is compared with that string as it
 * stands.
 */
const HIGHLIGHT = 'rgb(226, 244, 255)';

/**
 * The callback runs in the browser and cannot see the test's variables, so the property's name is
 * handed over as an argument.
 */
const styleOf = (what: Locator, name: string) =>
  what.evaluate((element, property) => getComputedStyle(element).getPropertyValue(property), name);
const topOf = async (what: Locator) => (await what.boundingBox())!.y;
const title = ({ page }: Phone, name: string) => page.getByRole('heading', { name, exact: true }).last();
const toggle = ({ page }: Phone, name: string) => page.getByRole('switch', { name }).click();

async function openBooks(phone: Phone) {
  await phone.page.getByRole('tab', { name: 'Bible' }).click();
  await see(phone, 'Old Testament');
}

onBothPhones(
  'a member picks a version and a chapter, pages both ways, and finds their choices again',
  async (phone) => {
    const { page } = phone;
    await logIn(phone);
    await openBooks(phone);
    await exactButton(phone, 'Traditional').click();
    await page.getByRole('radio', { name: 'Chronological' }).click();
    await exactButton(phone, 'Show tags').click();
    await page.getByRole('button', { name: '2 Fathers' }).first().click();
    await see(phone, '2 Fathers-Genesis');
    await exactButton(phone, 'Close').click();
    await exactButton(phone, 'ESV').click();
    await page.getByRole('radio', { name: /^KJV/ }).click();
    await exactButton(phone, 'Job').click();
    await exactButton(phone, 'Job 5').click();

    await see(phone, /^And lo,/);
    // The font must have been loaded, not merely named in a style. A late arrival could also move
    // the text that is measured next.
    await page.waitForFunction(() =>
      [...document.fonts].some((face) => face.family.includes('SourceSerifPro') && face.status === 'loaded'),
    );
    const heading = title(phone, 'Chapter 5');
    const text = page.getByTestId('bible-page');
    // There must be something above the current position, or the wheel could not turn back.
    await until(() => text.evaluate(({ scrollTop }) => scrollTop > 0));
    const before = await topOf(heading);
    await text.hover();
    await page.mouse.wheel(0, -100);
    await title(phone, 'Chapter 4').waitFor();
    // Chapter 4 is put in above the text being read. Without a matching change of the scroll
    // offset, the heading would move down by that whole chapter, so less than 60 pixels of
    // movement is allowed.
    assert.ok(Math.abs((await topOf(heading)) - before) < 60, 'The earlier chapter pushed the text away');
    await title(phone, 'Job 4').waitFor();
    // How far away chapter 6 lies is not known, so the wheel turns 500 pixels at a time until its
    // title shows.
    await until(async () => {
      await page.mouse.wheel(0, 500);
      return title(phone, 'Job 6').isVisible();
    });

    await toggle(phone, 'Verse per line');
    await exactButton(phone, 'Back').click();
    await until(async () => (await styleOf(exactButton(phone, 'Job 5'), 'border-top-color')) === 'rgb(50, 136, 189)');

    await page.reload();
    await openBooks(phone);
    await exactButton(phone, 'Genesis').click();
    await exactButton(phone, 'Genesis 1').click();
    // No version is picked after the reload, so the same opening words show that KJV was
    // remembered.
    await see(phone, /^And lo,/);
    // The switch was pressed once before the reload and is off now, so the choice was kept; had it
    // been forgotten, the switch would be on again.
    await page.getByRole('switch', { name: 'Verse per line', checked: false }).waitFor();
  },
  withBible,
);

onBothPhones(
  'a reference link shows its verses for a while, and the chapter is read aloud',
  async (phone) => {
    const { page } = phone;
    await logIn(phone);
    await page.getByRole('link', { name: 'John 3:16-18' }).click();
    const verse = page.getByText(/planted a quince/);
    await until(async () => (await styleOf(verse, 'background-color')) === HIGHLIGHT);
    await until(async () => (await topOf(verse)) < 500);

    // Both values are read in one call, so they belong to the same moment.
    const player = () =>
      page
        .locator('#audio-queue')
        .evaluate((audio: HTMLAudioElement) => ({ paused: audio.paused, time: audio.currentTime }));
    await toggle(phone, 'Audio');
    await until(async () => (await player()).time > 0);
    await exactButton(phone, 'Pause').click();
    await until(async () => (await player()).paused);
    // Verses start every three seconds in this audio. Paused at 4.2, say, floor(4.2 / 3) + 1 gives
    // 2, so the next verse must start at second 6.
    const nextStart = 3 * (Math.floor((await player()).time / 3) + 1);
    await exactButton(phone, 'Next verse').click();
    // An exact match is possible only because the audio is paused; while playing, the time would
    // run past the start.
    await until(async () => (await player()).time === nextStart);
    await exactButton(phone, 'Play').click();
    await until(async () => (await player()).time > nextStart);

    // The highlight is temporary, so it must go away without any press.
    await until(async () => (await styleOf(verse, 'background-color')) !== HIGHLIGHT);
    await exactButton(phone, 'Back').click();
    await until(async () => (await player()).paused);
  },
  withBible,
);

onBothPhones(
  'a search leads to its verse in either layout',
  async (phone) => {
    const { page } = phone;
    await logIn(phone);
    await openBooks(phone);
    await exactButton(phone, 'Search').click();
    await page.getByPlaceholder('Search the Bible').fill('quince');
    await page.keyboard.press('Enter');
    await page.getByRole('button', { name: 'See More' }).first().click();
    // Limited to the chapter's page, as the search results may hold the same words.
    const verse = page.getByTestId('bible-page').getByText(/planted a quince/);
    const openVerse = async () => {
      await page.getByRole('dialog').getByText('119:105').click();
      await title(phone, 'Psalms 119').waitFor();
      await until(async () => (await styleOf(verse, 'background-color')) === HIGHLIGHT);
      await until(async () => {
        const top = await topOf(verse);
        // The verse must rest between 250 and 450 pixels from the top, and two readings in a row
        // must agree, so a scroll that is still moving does not pass.
        return top > 250 && top < 450 && top === (await topOf(verse));
      });
    };
    await openVerse();
    // The layout changes where a verse lies in the chapter, so the same result is opened again
    // after the switch.
    await toggle(phone, 'Verse per line');
    await exactButton(phone, 'Back').click();
    await page.getByRole('button', { name: 'See More' }).first().click();
    await openVerse();
  },
  withBible,
);
