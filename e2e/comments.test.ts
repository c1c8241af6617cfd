/*
 * Works on the comments of one popular post: unfolding a thread, loading more, replying, resizing
 * the composer, attaching a photo and editing. What the app sends is caught with bodySent and
 * compared with the screen, while failures and slow uploads are staged on the site beforehand.
 * Comments are found by test ids that carry their own id, which lets a reply's parent be checked
 * against the comment that was pressed.
 */
import assert from 'node:assert/strict';
import { editorOf, typeInEditor } from './editor.ts';
import { logIn, onBothPhones, until } from './phone.ts';
import { bodySent, button, openPopularPost, pickPhoto } from './posting.ts';

/**
 * Fits both a new comment and a change to an existing one, so a path may end in comment or in
 * comment/12.
 */
const COMMENT = /comment(\/\d+)?$/;

onBothPhones('A member reads a deep thread and later pages, and replies after a failure', async (phone) => {
  const { page, site } = phone;
  await logIn(phone);
  const single = await openPopularPost(page);
  const comments = single.getByTestId(/^comment-/);
  const comment = (text: string) => comments.filter({ hasText: text });

  for (const reply of ['That is Tigerella', 'Does it split', 'Only if you look', 'Mine split']) {
    // A reply may already be unfolded, so the button is pressed only when the text is absent. The
    // order matters, as each reply has to be there before the search for the next.
    if (!(await comment(reply).count())) await button(page, 'View \\d repl\\w+').first().click();
    await comment(reply).waitFor();
  }
  const lefts = await Promise.all(
    ['Which one', 'That is Tigerella', 'Does it split', 'Mine split'].map(
      async (text) => (await comment(text).boundingBox())!.x,
    ),
  );
  // The left edge moves in for the first three texts and then stays, so the indent has a limit and
  // deep replies keep their width.
  assert.ok(lefts[0]! < lefts[1]! && lefts[1]! < lefts[2]! && lefts[2] === lefts[3]);
  await button(page, 'View 3 replies').waitFor();
  await button(page, 'Write a reply...').waitFor();

  await single.hover();
  await page.mouse.wheel(0, 5000);
  // Counting starts at zero, so this waits for an eighteenth comment to come in after the scroll.
  await comments.nth(17).waitFor();

  await comment('That is Tigerella').getByRole('button', { name: 'Reply' }).click();
  await page.getByText('Replying to Rosa Oliveira').waitFor();
  await comment('That is Tigerella').locator('[aria-selected=true]').first().waitFor();
  await editorOf(page).getByText('@Rosa Oliveira').waitFor();
  await typeInEditor(page, 'Thank you');

  // Only the first attempt fails. The text is not typed again before the second press, so the
  // composer must have kept it, along with the mention.
  site.fail('POST tessarine/v1/activity/:id/comment', { status: 500, message: 'The shed is locked.' }, 1);
  await button(page, 'Send').click();
  await page.getByText('The shed is locked.').waitFor();
  const body = await bodySent(phone, COMMENT, () => button(page, 'Send').click());
  assert.match(body.content, /@Rosa Oliveira.*Thank you/);
  // The test id is the word comment and an id, so this proves that the reply goes to the pressed
  // comment and not to the top of its thread.
  assert.equal(`comment-${body.parent_id}`, await comment('That is Tigerella').getAttribute('data-testid'));
  await comment('Rosa Oliveira Thank you').waitFor();
  await page.getByText('Replying to').waitFor({ state: 'detached' });
  await editorOf(page).getByText('Thank you').waitFor({ state: 'detached' });
});

onBothPhones('The comment bar grows, drags open and takes a photo; the comment is then edited', async (phone) => {
  const { page, site } = phone;
  await logIn(phone);
  const single = await openPopularPost(page);
  const height = async () => (await page.getByTestId('rich-text-editor').boundingBox())!.height;

  await typeInEditor(page, 'Beans\nPeas\nLeeks');
  // Waits one drawn frame at a time until the three lines have made the editor taller. Its
  // position is read only afterwards, or the drag would start from the old edge.
  while ((await height()) < 60) await page.evaluate('new Promise(requestAnimationFrame)');
  const { x, y } = (await page.getByTestId('rich-text-editor').boundingBox())!;
  const drag = async (left: number, from: number, to: number) => {
    // The press starts 7 pixels above the editor, on the composer's edge, and moves up by 113
    // pixels, which must open it beyond a height of 200.
    await page.mouse.move(left, from);
    await page.mouse.down();
    await page.mouse.move(left, to, { steps: 8 });
    await page.mouse.up();
  };
  await drag(x + 150, y - 7, y - 120);
  await button(page, 'Collapse editor').waitFor();
  await until(async () => (await height()) > 200);
  // Beside the text, whose own drags a browser keeps to its page.
  const corner = (await button(page, 'Collapse editor').boundingBox())!;
  await drag(corner.x + 8, corner.y + 120, corner.y + 220);

  // Keeps the upload unfinished, so that Send can be pressed while the photo is still on its way.
  const upload = site.hold('POST tessarine/v1/media/upload');
  await pickPhoto(page);
  await upload.arrived;
  // The drag of 100 pixels downwards began inside the composer, so it must not have collapsed it.
  assert.ok(await button(page, 'Collapse editor').count(), 'Only its top edge moves the composer');
  await button(page, 'Send').click();
  await upload.release();
  await button(page, 'Remove photo').waitFor();
  const body = await bodySent(phone, COMMENT, () => button(page, 'Send').click());
  assert.equal(body.bp_media_ids.length, 1);
  // One request in all: the press on Send during the upload must not have sent a comment without
  // its photo.
  assert.equal(site.sent('POST tessarine/v1/activity/:id/comment').length, 1);

  const own = single.getByTestId(/^comment-/).last();
  await own.getByText('Leeks').waitFor();
  await own.getByRole('button', { name: 'More', exact: true }).click();
  await button(page, 'Edit').click();
  await page.getByText('Edit Comment').waitFor();
  await editorOf(page).getByText('Leeks').waitFor();
  // Nothing has been changed yet, so there is nothing to save; typing is what enables the button.
  await until(() => button(page, 'Save').isDisabled());
  await typeInEditor(page, ' and kale');
  // Only text was added, yet the photo's id must be in the edited body as well.
  assert.equal((await bodySent(phone, COMMENT, () => button(page, 'Save').click())).bp_media_ids.length, 1);
  await page.getByText('Edit Comment').waitFor({ state: 'detached' });
  await own.getByText('Leeks and kale').waitFor();
});
