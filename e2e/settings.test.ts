/*
 * Walks through the settings and the email invites: password, lock, feedback, deletion of the
 * account. Each test acts on the page and then asks the site's data, or a new start of the app,
 * whether the change has really taken place. As the page can be ahead of the site, the data is
 * awaited where nothing on the page tells that it is there.
 */
import assert from 'node:assert/strict';
import { button, exactButton, see } from './find.ts';
import { eventually, logIn, logOut, onBothPhones, openSettings, until } from './phone.ts';
import { pickPhoto } from './posting.ts';

onBothPhones('a member changes their password, logs out and comes back with the new one', async (phone) => {
  const { page, site } = phone;
  const { member } = site.logins;
  await logIn(phone);
  await openSettings(phone);
  await button(phone, 'Login Information').click();
  // Exact, because "New Password" is also a part of "Repeat New Password" and would match both
  // fields.
  const type = (label: string, text: string) => page.getByRole('textbox', { name: label, exact: true }).fill(text);
  await type('Current Password', member.password);
  await type('New Password', 'runner-beans');
  await type('Repeat New Password', 'runner-beans');
  await button(phone, 'Save Changes').click();
  await see(phone, 'Successfully updated');

  // The member must still be logged in after the change, or there would be nothing to log out of.
  await page.reload();
  await logOut(phone);
  await logIn(phone, { ...member, password: 'runner-beans' });
});

onBothPhones('the lock is switched on, and locks at once and at the next start', async (phone) => {
  const { page } = phone;
  await logIn(phone);
  await openSettings(phone);
  // The switch bears the name of what the phone unlocks with, so either is accepted.
  await page.getByRole('switch', { name: /Face ID|fingerprint/ }).click();
  await exactButton(phone, 'Accept').click();
  await button(phone, 'After 30 minutes').click();

  await page.reload();
  // A refusal has to leave the app locked, with a way to try again.
  await exactButton(phone, 'Refuse').click();
  await see(phone, 'Unlock to Continue');
  await exactButton(phone, 'Retry').click();
  await exactButton(phone, 'Accept').click();
  // The settings can only be reached once the lock is gone.
  await openSettings(phone);
});

onBothPhones('feedback goes out with a picture, and the account is deleted after both questions', async (phone) => {
  const { page, site } = phone;
  await logIn(phone);
  await openSettings(phone);
  await button(phone, 'Send Feedback').click();
  await page.getByRole('textbox', { name: 'Your Feedback' }).fill('More about slugs, please');
  await pickPhoto(page, 'Add Image or Video');
  await button(phone, 'Remove File').waitFor();
  await exactButton(phone, 'Send').click();
  await until(() => site.db.feedback.length);
  // Compares only the fields named here, so a stored entry may have more. The file name is the one
  // that pickPhoto gives to its first picture.
  assert.partialDeepStrictEqual(site.db.feedback, [{ message: 'More about slugs, please', attachment: 'bed.png' }]);

  await exactButton(phone, 'Delete Account').click();
  for (const question of ['completely unrecoverable', 'This cannot be undone']) {
    await see(phone, question);
    // Asked before each of the two presses: the first confirmation alone must not delete anything.
    assert.ok(site.db.members.some(({ id }) => id === 1));
    await exactButton(phone, 'Delete Account').click();
  }
  await page.getByPlaceholder('Username or email').waitFor();
  assert.ok(!site.db.members.some(({ id }) => id === 1));
});

onBothPhones('an invitation is sent from the profile, listed and revoked', async (phone) => {
  const { page, site } = phone;
  await logIn(phone);
  await page.getByRole('tab', { name: 'More' }).click();
  await button(phone, '.*Profile$').click();
  await button(phone, '.*Email Invites').click();
  await button(phone, 'Send Invites').click();
  await page.getByRole('textbox', { name: 'Recipient Name' }).fill('Ada');
  await page.getByRole('textbox', { name: 'Recipient Email' }).fill('ada@example.com');
  await exactButton(phone, 'Send Invite').click();
  // Waits until the site has the invitation, so that the list opened next can show it.
  await until(() => site.db.emailInvites.length);

  await button(phone, 'Back').click();
  await button(phone, 'Sent Invites').click();
  await button(phone, 'Revoke Invite: Ada').click();
  await see(phone, 'You have not sent any invites yet.');
  // The list can be empty on the page before the site has removed the entry.
  await eventually(() => assert.deepEqual(site.db.emailInvites, []));
});
