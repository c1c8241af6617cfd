/*
 * Plays one conversation through two signed-in phones: Mara asks to connect, Amina accepts, they
 * chat, and Amina blocks her. Every step waits on what a phone shows, often the other one, so the
 * order can't change: without the accepted request there is no chat to write in.
 */
import { typeInEditor } from '../editor.ts';
import { button, exactButton, goBack, openFromMore, openTab, press, see } from '../find.ts';
import { openDirectory, openMember } from '../members.ts';
import { messagesOf, send, whenReady } from '../messages.ts';
import { logIn, onBothPhones, until } from '../phone.ts';

onBothPhones(
  'Two members connect, write to each other live, and one blocks the other',
  async (mara) => {
    const amina = await mara.openAnother();
    await Promise.all([logIn(mara), logIn(amina, { username: 'amina', password: 'garden' })]);

    await openDirectory(mara);
    await openMember(mara, 'Amina Haddad');
    await press(mara, 'Connect$');
    await button(mara, 'Request Sent').waitFor();

    await openTab(amina, 'Notifications');
    await see(amina, 'Mara Lindqvist would like to connect with you');
    await exactButton(amina, 'ACCEPT').click();
    // Until the button has gone, the acceptance may still be under way, and Mara would look for
    // Connected too early.
    await exactButton(amina, 'ACCEPT').waitFor({ state: 'detached' });
    await openFromMore(amina, 'Messages');
    await amina.page.getByRole('heading', { name: 'Messages' }).last().waitFor();

    // Mara leaves the profile that she opened before the acceptance and opens it afresh.
    await goBack(mara);
    await openMember(mara, 'Amina Haddad');
    await button(mara, '.*Connected').waitFor();
    await press(mara, '.*Message$');
    await whenReady(mara.page);
    await send(mara.page, 'Do you have mint to spare?');
    await messagesOf(mara.page).getByText('Do you have mint to spare?').waitFor();

    // The conversation is new, and comes into her inbox by itself.
    const thread = amina.page.getByTestId(/^thread-/).filter({ hasText: 'Do you have mint to spare?' });
    await thread.getByLabel('Unread').waitFor();
    await thread.click();
    await whenReady(amina.page);
    // Typed but not sent, so that Mara can see the typing notice. The next send adds " bucket" to
    // it, which makes "A whole bucket".
    await typeInEditor(amina.page, 'A whole');
    await see(mara, /Amina.* is typing\.\.\./);
    await send(amina.page, ' bucket');
    await messagesOf(mara.page).getByText('A whole bucket').waitFor();
    await send(mara.page, 'I take it all');
    await messagesOf(amina.page).getByText('I take it all').waitFor();

    await press(amina, '\\W*More$');
    await amina.page
      .getByText(/^Block/)
      .last()
      .click();
    await press(amina, 'Confirm');
    await see(mara, 'Unable to send new messages to this member.');
    // A count is read at once and doesn't wait by itself, so it is asked again until no Send
    // button is left.
    await until(async () => (await button(mara, '\\W*Send$').count()) === 0);
    await see(amina, /send messages to members you have blocked/);
  },
  { minutes: 8 },
);
