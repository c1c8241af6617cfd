/*
 * Lets two phones share one conversation and checks what each sees of the other without reloading:
 * typing, messages, a failed delivery and a deletion. Holding the request that saves a message
 * separates what travels live from what the site has stored.
 */
import assert from 'node:assert/strict';
import { typeInEditor } from '../editor.ts';
import { messagesOf, openThread, row, send, withSecondPhone } from '../messages.ts';
import { onBothPhones, until } from '../phone.ts';
import { button } from '../posting.ts';

const SEND = 'POST tessarine/v1/messages';

onBothPhones('two members write to each other live', async (phone) => {
  const { page, site } = phone;
  await withSecondPhone(phone, 'jonas', async (jonas) => {
    await openThread(page, 2);
    await typeInEditor(page, 'Are you there?');
    await row(jonas, 2)
      .getByText(/Mara.* is typing\.\.\./)
      .waitFor();
    await openThread(jonas, 2);

    // While this is held the site hasn't answered the save, so the message that Jonas sees has
    // come to him live.
    const saving = site.hold(SEND, 1);
    await button(page, 'Send').click();
    await messagesOf(page).getByText('Are you there?').waitFor();
    await messagesOf(jonas).getByText('Are you there?').waitFor();
    await saving.release();
    await typeInEditor(jonas, 'Yes');
    await page
      .getByText(/Jonas.* is typing\.\.\./)
      .last()
      .waitFor();
    // The saved message has to take the place of the live one; a second copy would make this 2.
    assert.equal(await messagesOf(jonas).getByText('Are you there?').count(), 1);
  });
});

onBothPhones('a refused message vanishes for its receiver, and a deleted conversation closes', async (phone) => {
  const { page, site } = phone;
  await withSecondPhone(phone, 'jonas', async (jonas) => {
    await Promise.all([openThread(page, 2), openThread(jonas, 2)]);
    // Live events reach only those who are listening at that moment, so both phones must have
    // joined first.
    await until(() => site.live.listeners('private-tq-message-thread-2') === 2);
    const refusing = site.hold(SEND, 1);
    // Held first and then refused: Jonas sees the message before the failure takes it away. The
    // count of 1 lets "Try Again" succeed.
    site.fail(SEND, { status: 500 }, 1);
    await send(page, 'Second try');
    await messagesOf(jonas).getByText('Second try').waitFor();
    await refusing.release();
    await page.getByText('Not delivered').waitFor();
    await messagesOf(jonas).getByText('Second try').waitFor({ state: 'detached' });
    await button(page, 'Try Again').click();
    await messagesOf(jonas).getByText('Second try').waitFor();

    await button(jonas, 'More').last().click();
    await jonas.getByText('Delete conversation').click();
    await jonas.getByText('Confirm').click();
    await page.getByText(/The conversation with Jonas.* has been deleted/).waitFor();
    await row(page, 2).waitFor({ state: 'detached' });
  });
});
