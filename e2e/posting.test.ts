/*
 * Plays stories of writing posts: formatted, with media, into a group, scheduled, and taken up
 * again after leaving the editor. The usual path is to open the editor, type or pick, then press
 * the button inside `bodySent`, which gives back the request's body for the checks. What the
 * member sees is checked separately, in the feed or in the reopened editor.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { editorOf, typeInEditor } from './editor.ts';
import { logIn, onBothPhones, setFlightMode, until } from './phone.ts';
import { bodySent, button, pickPhoto } from './posting.ts';

/**
 * Fits a new post as well as an edit: both "activity" and "activity/52/" match,
 * "activity/52/comments" does not.
 */
const ACTIVITY = /activity(\/\d+)?\/?$/;

const post = (page: Page, text: string) => page.getByRole('article').filter({ hasText: text }).last();
/**
 * The name may have signs or spaces around it but no further words, so "Group" does not choose
 * "Select Group".
 */
const choose = (page: Page, name: string) => page.getByRole('radio', { name: new RegExp(`^\\W*${name}\\W*$`) }).click();
const openEditor = (page: Page) => button(page, 'Create a Post').first().click();

async function edit(page: Page, text: string) {
  await post(page, text).getByRole('button', { name: 'More', exact: true }).click();
  await button(page, 'Edit').click();
  // The old text has to be in the editor before a story types, or its words could be lost or land
  // in the wrong place.
  await editorOf(page).getByText(text).waitFor();
}

onBothPhones('A member posts with a format, a mention and a preview, and finds all in the edit', async (phone) => {
  const { page, site } = phone;
  await logIn(phone);
  await openEditor(page);
  assert.ok(await button(page, 'Post').isDisabled());
  await typeInEditor(page, 'Figs for @ros');
  await page.getByRole('button', { name: /Rosa Oliveira/ }).click();
  // The mention must have become an element of its own before the typing goes on behind it.
  await editorOf(page).locator('.bp-suggestions-mention').waitFor();
  await page.keyboard.type('https://example.org/figs ');
  await button(page, 'Show formatting').click();
  await page.getByRole('checkbox', { name: 'Bold' }).click();
  // Typing before the format is switched on would leave the first letters plain.
  await page.getByRole('checkbox', { name: 'Bold', checked: true }).waitFor();
  await page.keyboard.type('at last');
  await page.getByText('A page of example.org').waitFor();

  await setFlightMode(page, true);
  await page.getByRole('button', { name: 'Post', exact: true, disabled: true }).waitFor();
  await setFlightMode(page, false);
  // Fails a single time, so the next press sends the same draft again and succeeds. That the body
  // below is complete shows that the failure cost the member nothing.
  site.fail('POST tessarine/v1/activity', { status: 500, message: 'The shed is locked.' }, 1);
  await button(page, 'Post').click();
  await page.getByText('The shed is locked.').waitFor();

  const body = await bodySent(phone, ACTIVITY, () => button(page, 'Post').click());
  // Checks the order too: the mention comes first, and the bold element holds exactly the words
  // typed after the switch.
  assert.match(body.content, /bp-suggestions-mention.*<(strong|b)>at last</);
  // No privacy was chosen, so none is sent. The edit below chooses one, and then it is.
  assert.deepEqual([body.link_url, body.privacy], ['https://example.org/figs', undefined]);

  await edit(page, 'Figs for');
  await editorOf(page).locator('strong, b').getByText('at last').waitFor();
  await page.getByText('A page of example.org').last().waitFor();
  await typeInEditor(page, '!');
  await button(page, '.*Public').last().click();
  await choose(page, 'Only Me');
  const edited = await bodySent(phone, ACTIVITY, () => button(page, 'Post').click());
  assert.deepEqual([edited.link_url, edited.privacy], ['https://example.org/figs', 'onlyme']);
  await post(page, 'at last!').waitFor();
});

onBothPhones('A member swaps a photo for a GIF, and posts it in a group that they search for', async (phone) => {
  const { page } = phone;
  await logIn(phone);
  await openEditor(page);
  await pickPhoto(page);
  await button(page, 'Remove photo').waitFor();
  // `isDisabled` answers at once without waiting, so the check is repeated until it holds.
  await until(() => button(page, 'Add GIF').isDisabled());
  await button(page, 'Remove photo').click();
  await button(page, 'Yes').click();
  await button(page, 'Add GIF').click();
  await button(page, 'Happy tomato GIF').first().click();

  await button(page, '.*, Profile').click();
  await choose(page, 'Group');
  await button(page, 'Select Group').click();
  // A fourth choice shows that the groups have loaded, so the empty result that follows comes from
  // the search.
  await page.getByRole('radio').nth(3).waitFor();
  await page.getByPlaceholder('Start typing the group name').fill('zzz');
  await page.getByText('No results').waitFor();
  await page.getByPlaceholder('Start typing the group name').fill('Balcony');
  await choose(page, 'Balcony Growers');

  const body = await bodySent(phone, ACTIVITY, () => button(page, 'Post').click());
  assert.equal(body.component, 'groups');
  assert.ok(body.media_gif.mp4);
  await page
    .getByRole('article')
    .filter({ hasText: /Mara.*Balcony Growers/ })
    .first()
    .waitFor();
});

onBothPhones('An administrator schedules a post, and edits it among the scheduled ones', async (phone) => {
  const { page, site } = phone;
  await logIn(phone, site.logins.administrator);
  await openEditor(page);
  await typeInEditor(page, 'Seed swap opens');
  await button(page, 'Schedule Post').click();
  await choose(page, 'Schedule Post');
  // Moves one wheel of the picker by a row, confirms, and returns the new row's text, so the story
  // needs no fixed date or hour.
  const turn = async (field: string) => {
    await button(page, `${field}.*`).click();
    const wheel = page.getByTestId('wheel').first();
    const chosen = wheel.getByRole('radio', { checked: true });
    // Remembered to recognise the change later. The click goes below the middle, to the next row,
    // except at "11 PM", where it goes above because the day has no later hour.
    const before = await chosen.innerText();
    // The row next to the one in the middle.
    await wheel.click({ position: { x: 80, y: before === '11 PM' ? 60 : 140 } });
    // The filter matches nothing until another row is checked, so reading the text waits for the
    // wheel to settle: from "3 PM" it goes on at "4 PM".
    const name = await chosen.filter({ hasNotText: new RegExp(`^${before}$`) }).innerText();
    await button(page, '(Done|Confirm)').click();
    return name;
  };
  // Keeps only a word and the number after it: "Tue Mar 4" would give "Mar 4".
  const day = /\w+ \d+/.exec(await turn('Date'))![0];
  // The wheel names no minutes, so the pattern admits any: "4 PM" becomes "4:\d\d PM".
  const hour = (await turn('Time')).replace(' ', ':\\d\\d ');
  await button(page, 'Next').click();
  await page.getByText(new RegExp(`^Posting: ${day} at ${hour}$`)).waitFor();
  const body = await bodySent(phone, ACTIVITY, () => button(page, 'Schedule').click());
  assert.equal(body.activity_status, 'scheduled');
  await page.getByText('Post Scheduled').waitFor();

  await openEditor(page);
  await button(page, 'Schedule Post').click();
  await choose(page, 'View Schedule Posts');
  await edit(page, 'Seed swap opens');
  await typeInEditor(page, ' early');
  // Only the text was changed, so the edit has to send the very date of the first request.
  assert.equal((await bodySent(phone, ACTIVITY, () => button(page, 'Schedule').click())).date, body.date);
  await post(page, 'Seed swap opens early').waitFor();
});

onBothPhones('A post that was begun is there again after a step back, with its photo and preview', async (phone) => {
  const { page } = phone;
  await logIn(phone);
  await openEditor(page);
  await pickPhoto(page);
  await typeInEditor(page, 'Leeks https://example.org/leeks ');
  await page.getByText('A page of example.org').waitFor();
  // Only what has been uploaded is kept.
  await button(page, 'Remove photo').waitFor();
  await page.goBack();
  await button(page, 'Create a Post').first().waitFor();
  await openEditor(page);
  await editorOf(page).getByText('Leeks').waitFor();
  await page.getByText('A page of example.org').waitFor();
  // Nothing is typed or picked after the return, so the link and the one photo in this body come
  // from the kept draft.
  const body = await bodySent(phone, ACTIVITY, () => button(page, 'Post').click());
  assert.equal(body.link_url, 'https://example.org/leeks');
  assert.equal(body.bp_media_ids.length, 1);
});
