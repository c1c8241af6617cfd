import assert from 'node:assert/strict';
import { editorOf, typeInEditor } from './editor.ts';
import { messagesOf, openInbox, openThread, row, send, swipe, whenReady } from './messages.ts';
import { eventually, onBothPhones, until } from './phone.ts';
import { button, pickPhoto } from './posting.ts';

onBothPhones('the inbox is swiped, archived from and searched', async (phone) => {
  const { page } = phone;
  await openInbox(phone);
  await row(page, 4)
    .getByText(/^You: Sehr gern/)
    .waitFor();
  await row(page, 1).getByLabel('Unread').waitFor();
  await swipe(page, 3);
  await swipe(page, 2);
  await row(page, 2).getByText('Archive').click();
  await row(page, 2).waitFor({ state: 'detached' });

  await page.getByPlaceholder('Search').last().fill('beans');
  await row(page, 1).waitFor({ state: 'hidden' });
  await row(page, 3).waitFor();
  await page.getByText('Cancel').last().click();
  await row(page, 1).waitFor();

  await button(page, 'Archived').click();
  await row(page, 11).waitFor();
  await row(page, 2).click();
  await button(page, 'Unarchive Conversation').waitFor();
  await button(page, 'Unarchive Conversation').click();
  await whenReady(page);
});

onBothPhones('a long conversation opens at its end, loads older pages and takes a photo', async (phone) => {
  const { page, site } = phone;
  await openInbox(phone);
  await openThread(page, 8);
  await messagesOf(page).getByText('They move in the wind!').waitFor();
  await page.mouse.move(200, 400);
  while (!(await page.getByText('Sunflower diary, entry 1:').count())) {
    await page.mouse.wheel(0, -500);
    await page.evaluate('new Promise(requestAnimationFrame)');
  }
  await pickPhoto(page);
  await button(page, 'Remove photo').waitFor();
  await button(page, 'Expand editor').click();
  await send(page, 'Look at this');
  await messagesOf(page).getByText('Look at this').waitFor();
  await button(page, 'Expand editor').waitFor();
  await until(() => site.db.threads[7]!.messages.at(-1)!.media?.length === 1);
});

onBothPhones('a new message finds its recipients and becomes a conversation', async (phone) => {
  const { page } = phone;
  await openInbox(phone);
  await button(page, 'New Message').first().click();
  const [field, suggestions] = [page.getByLabel('Recipients'), page.getByTestId('suggestions')];
  await suggestions.getByText(/^Rosa/).waitFor();
  await suggestions.getByText(/^Rosa/).click();
  await whenReady(page);
  await messagesOf(page).getByText('The jar is for you.').waitFor();
  await field.press('Backspace');
  await field.press('Backspace');
  await field.fill('hannah');
  await suggestions
    .getByText(/^Hannah/)
    .first()
    .click();
  await send(page, 'Hello Hannah');
  await page.getByRole('heading', { name: /^Hannah/ }).waitFor();
  await messagesOf(page).getByText('Hello Hannah').waitFor();
  await eventually(async () => assert.equal((await editorOf(page).innerText()).trim(), ''));
});

onBothPhones('a text stays with the one whom it is for, whatever is opened meanwhile', async (phone) => {
  const { page, site } = phone;
  const written = async () => (await editorOf(page).innerText()).trim();
  const follow = async (threadId: number) => {
    // The editor lies in a frame, which hears the keys.
    await page.getByRole('heading').last().click();
    await page.keyboard.press('Alt+L');
    const link = new URL(`/members/mara/messages/view/${threadId}/`, page.url()).href;
    await page.getByRole('textbox').last().fill(link);
    await page.getByRole('button', { name: 'Open', exact: true }).click();
  };
  await openInbox(phone);
  await openThread(page, 2);
  await typeInEditor(page, 'For Jonas');
  await follow(4);
  await messagesOf(page)
    .getByText(/^Kommst du/)
    .waitFor();
  await whenReady(page);
  assert.equal(await written(), '');
  await typeInEditor(page, 'For Lena');
  await follow(2);
  await messagesOf(page).getByText('That one is a feature.').waitFor();
  await eventually(async () => assert.equal(await written(), 'For Jonas'));
  await button(page, 'Send').last().click();
  await until(() => site.db.threads[1]!.messages.at(-1)!.text.includes('For Jonas'));
  await page.goBack();
  await messagesOf(page)
    .getByText(/^Kommst du/)
    .waitFor();
  await eventually(async () => assert.equal(await written(), 'For Lena'));
});

onBothPhones('a participant of a group thread is found and blocked', async (phone) => {
  const { page, site } = phone;
  await openInbox(phone);
  await openThread(page, 10);
  await page.getByText(/joined the group, along with 3 others/).waitFor();
  await button(page, 'More').last().click();
  await page.getByText('Block a member').waitFor();
  await page.getByText('Block a member').click();
  await button(page, 'Block').first().click();
  await button(page, 'Confirm').click();
  await page.getByText('Unblock').first().waitFor();
  await until(() => site.db.members[0]!.blocked.includes(4));
});
