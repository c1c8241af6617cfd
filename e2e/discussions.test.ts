/*
 * Covers discussions from three sides: a member who answers, a moderator who creates, edits,
 * merges and splits, and a guest who is stopped by the login gate. Tests reach a discussion
 * through openForum or openLongTopic, both of which expect the phone to be past its login screen.
 * What was written is checked in the request that bodySent catches, and then again on the screen
 * that the app lands on.
 */
import assert from 'node:assert/strict';
import type { Locator } from 'playwright-core';
import { editorOf, typeInEditor } from './editor.ts';
import { searchIn } from './find.ts';
import { logIn, onBothPhones, until, type Phone } from './phone.ts';
import { bodySent, button, pickPhoto } from './posting.ts';

/**
 * The name is a pattern, hence the .* where a button's text goes on after its title. The last
 * match is pressed, so a dialog that repeats a button's name has to be gone, or meant, when this
 * is called.
 */
const press = ({ page }: Phone, name: string) => button(page, name).last().click();

/**
 * Takes the title from the site's data by id and searches for it, so a test needs neither the
 * forum's wording nor its place in the list.
 */
async function openForum(phone: Phone, forumId: number) {
  const { page, site } = phone;
  const { title } = site.db.forums.find(({ id }) => id === forumId)!;
  await page.getByRole('tab', { name: 'Forums' }).click();
  await searchIn(phone, 'Forums', title);
  await press(phone, `${title}.*`);
}

async function openLongTopic(phone: Phone) {
  const topic = phone.site.db.topics.find(({ title }) => title.startsWith('What did you harvest'))!;
  await openForum(phone, topic.forum);
  await press(phone, 'What did you harvest.*');
  // The replies come after the discussion itself, so callers can use them at once only because of
  // this wait.
  await phone.page.getByTestId('replies').getByRole('article').first().waitFor();
  return topic;
}

onBothPhones('A member reads a discussion, answers it and lands on the answer', async (phone) => {
  const { page, site } = phone;
  await logIn(phone);
  await openLongTopic(phone);
  await press(phone, 'Read More');
  await page.getByText('and show it if you can').waitFor();

  await button(page, 'Reply').first().click();
  await typeInEditor(page, 'Cress, ');
  await press(phone, 'Show formatting');
  await page.getByRole('checkbox', { name: 'Bold' }).click();
  // Typing goes on only when Bold is known to be on; otherwise the next words could come out
  // plain.
  await page.getByRole('checkbox', { name: 'Bold', checked: true }).waitFor();
  await typeInEditor(page, 'of course');
  // The keys are pressed one by one because the semicolon is what ends a tag and turns it into a
  // button.
  await page.getByLabel('Tags').pressSequentially('cress;');
  await button(page, 'cress').waitFor();
  // Refuses the first attempt only. The second press sends the same form without any retyping, so
  // text, bold and tag must all survive the refusal.
  site.fail('POST tessarine/v1/reply', { status: 403, message: 'Slow down.' }, 1);
  await press(phone, 'Submit');
  await page.getByText('Slow down.').waitFor();
  const sent = await bodySent(phone, /reply$/, () => press(phone, 'Submit'));
  assert.match(sent.content, /Cress,.*<(b|strong)>.*of course/);
  assert.match(sent.tags, /,cress$/);

  // Its mark stays for a few seconds only, so every frame is searched for it.
  await page.waitForFunction(() => {
    const reply = document.querySelector('[data-testid=pending-reply]');
    const box = reply?.getBoundingClientRect();
    // In view means that its top edge is below the top of the window and its middle above the
    // bottom, so at least the upper half of the reply can be seen.
    return box && box.top > 0 && box.top + box.height / 2 < innerHeight && /of course/.test(reply!.textContent);
  });
  await page.getByTestId('pending-reply').waitFor({ state: 'detached' });
});

onBothPhones('A moderator starts a discussion and edits it', async (phone) => {
  const { page, site } = phone;
  await logIn(phone, site.logins.administrator);
  await openForum(phone, site.db.forums.find(({ key }) => key === 'kitchen')!.id);
  await press(phone, 'More');
  await press(phone, 'Create Discussion');
  await page.getByPlaceholder('Discussion title').fill('Pickled kale & pears');
  await typeInEditor(page, 'Has anyone tried it?');
  await pickPhoto(page);
  await button(page, 'Remove photo').waitFor();
  await press(phone, 'Forum:.*');
  // The forum is picked again in the form, although the form was opened from that forum, to go
  // through the picker as well.
  await page.getByRole('radio', { name: 'Kitchen & pantry' }).click();
  await press(phone, '.*, Normal');
  await page.getByRole('radio', { name: 'Sticky' }).click();
  // The two patterns keep the requests apart: a new discussion is sent to a path ending in topics,
  // an edit to one that ends in an id.
  const created = await bodySent(phone, /topics$/, () => press(phone, 'Submit'));
  assert.equal(created.type, 'stick');
  await page.getByPlaceholder('Discussion title').waitFor({ state: 'detached' });

  await press(phone, 'Pickled kale.*');
  // Without replies, the newly opened discussion must say so before its menu is used.
  await page.getByText('No replies found').waitFor();
  await press(phone, 'More');
  await press(phone, 'Edit');
  await editorOf(page).getByText('Has anyone tried it?').waitFor();
  assert.equal(await page.getByPlaceholder('Discussion title').inputValue(), 'Pickled kale & pears');
  await page.getByPlaceholder('Discussion title').fill('Pickled chard');
  const edited = await bodySent(phone, /topics\/\d+$/, () => press(phone, 'Submit'));
  // Only the title was changed, so the photo must be sent again exactly as it was at creation.
  assert.equal(edited.bbp_media, created.bbp_media);
  await page.getByPlaceholder('Discussion title').waitFor({ state: 'detached' });
  await page.getByRole('heading', { name: 'Pickled chard' }).waitFor();
});

onBothPhones(
  'On a small phone, whoever writes a discussion sees the line that they write',
  async (phone) => {
    const { page, site } = phone;
    await logIn(phone, site.logins.administrator);
    await openForum(phone, site.db.forums.find(({ key }) => key === 'kitchen')!.id);
    await press(phone, 'More');
    await press(phone, 'Create Discussion');
    await page.getByPlaceholder('Discussion title').fill('Pickled kale');
    await editorOf(page).click();
    // The keyboard takes the rest.
    await page.setViewportSize({ width: 320, height: 315 });
    const top = (locator: Locator) => locator.boundingBox().then((box) => box?.y ?? 0);
    for (let line = 1; line <= 6; line += 1) {
      await typeInEditor(page, `Line ${line}`);
      const written = editorOf(page).getByText(`Line ${line}`);
      // The line's top plus 20 pixels for its height must stay above the Tags row. With the line
      // at 150, for example, the row has to start below 170, or the line would be covered.
      await until(async () => (await top(written)) + 20 < (await top(page.getByText('Tags:'))));
      await page.keyboard.press('Enter');
    }
  },
  { viewport: { width: 320, height: 568 } },
);

onBothPhones('A moderator merges a discussion into another', async (phone) => {
  const { page, site } = phone;
  await logIn(phone, site.logins.administrator);
  await openForum(phone, site.db.forums.find(({ key }) => key === 'kitchen')!.id);
  await press(phone, 'Too much basil.*');
  await page.getByRole('heading', { name: 'Too much basil' }).waitFor();
  await press(phone, 'More');
  await press(phone, 'Merge');
  await press(phone, 'Merge with this discussion.*');
  await page.getByRole('radio', { name: 'Kimchi from your own garden' }).click();
  await press(phone, 'Done');
  // The picker must be gone first, so that the next press reaches the Merge button of the form.
  await button(page, 'Done').waitFor({ state: 'detached' });
  await press(phone, 'Merge');
  await page.getByRole('heading', { name: 'Kimchi from your own garden' }).waitFor();
  await page.getByTestId('replies').getByRole('article').first().waitFor();
});

onBothPhones('A moderator splits a discussion, and finds replies on the profile', async (phone) => {
  const { page, site } = phone;
  await logIn(phone, site.logins.administrator);
  await openLongTopic(phone);
  // The second reply is the one to split from; its own More menu is used, not that of the
  // discussion.
  await page.getByTestId('replies').getByRole('article').nth(1).getByRole('button', { name: /^More/ }).click();
  await press(phone, 'Split');
  await page.getByText('Create a new discussion?').waitFor();
  // The first press on Split asks for the details, this one confirms them.
  await press(phone, 'Split');
  await page.getByRole('heading', { name: /^Split: What did you harvest/ }).waitFor();
  await page.getByText('Create a new discussion?').waitFor({ state: 'detached' });

  // The first button in a reply leads to the profile of whoever wrote it.
  await page.getByTestId('replies').getByRole('article').first().getByRole('button').first().click();
  await press(phone, 'Forums.*');
  await page.getByText('Replies Created').last().click();
  await page.getByRole('link').last().click();
  // A reply opened from the profile must lead into its discussion with that reply marked, just as
  // after sending one.
  await page.getByTestId('pending-reply').waitFor();
});

onBothPhones('A guest reads a discussion, and is asked to log in to answer it', async (phone) => {
  const { page } = phone;
  await page.getByText('Continue without logging in').click();
  await openLongTopic(phone);
  const reply = page.getByText('Reply', { exact: true }).first();
  // The login gate lies over the button.
  await page.getByTestId('replies').hover();
  // Forcing skips the check that the button itself would receive the click, which the gate above
  // it would fail. The click lands on the gate at that spot, and the login form must follow.
  await reply.click({ force: true });
  await page.getByPlaceholder('Username or email').filter({ visible: true }).last().waitFor();
});
