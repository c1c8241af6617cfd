import assert from 'node:assert/strict';
import { join } from 'node:path';
import { button, goBack, press, searchIn, see } from './find.ts';
import { send, whenReady } from './messages.ts';
import { chooseFiles, logIn, onBothPhones, until, type Phone } from './phone.ts';

const title = ({ page }: Phone, name: string) => page.getByRole('heading', { name, exact: true }).last().waitFor();

const openDirectory = async (phone: Phone) => {
  await logIn(phone);
  await phone.page.getByRole('tab', { name: 'More' }).click();
  await press(phone, 'Groups$');
  await button(phone, 'Seed Savers').waitFor();
};

const openTomatoTrials = async (phone: Phone) => {
  await openDirectory(phone);
  await phone.page.getByPlaceholder('Search').last().fill('tomato');
  await press(phone, 'Tomato Trials');
  await button(phone, 'Manage').waitFor();
};

/** Presses a button of the open sheet, and waits until that has gone. */
const choose = async (phone: Phone, name: string) => {
  await press(phone, name);
  await button(phone, name).waitFor({ state: 'detached' });
};

onBothPhones('A member joins a group, subscribes, and looks around in it', async (phone) => {
  await openDirectory(phone);
  await press(phone, 'Seed Savers');
  await title(phone, 'Seed Savers');
  await press(phone, 'Join$');
  await button(phone, 'Send Invites').waitFor();
  await press(phone, 'Member$');
  await choose(phone, 'Subscribe$');
  await see(phone, "You've been subscribed to Seed Savers");
  await press(phone, 'Members');
  await see(phone, 'ORGANIZER');
  await goBack(phone);
  await press(phone, 'Subgroups');
  await press(phone, 'The Swap Table');
  await title(phone, 'The Swap Table');
  await press(phone, 'Group Info');
  await see(phone, 'Anyone can join the group');
  await press(phone, 'Seed Savers');
  await button(phone, 'Subgroups').waitFor();
});

onBothPhones('A member asks to join a private group, and answers invitations', async (phone) => {
  const { page } = phone;
  await openDirectory(phone);
  await press(phone, 'Schrebergarten');
  await see(phone, /Group information is hidden/);
  await press(phone, 'Request to Join');
  await button(phone, 'Requested').waitFor();
  await goBack(phone);
  await button(phone, 'Seed Savers').waitFor();
  await press(phone, 'Member$');
  await choose(phone, 'Close');
  await goBack(phone);
  await press(phone, 'Mara Lindqvist');
  await page
    .getByRole('button', { name: /^Groups \d/ })
    .last()
    .click();
  await page.getByText('Invitations').last().click();
  await see(phone, /We look at old apple trees/);
  await press(phone, 'Reject');
  await page.getByText('Samuel Turns Seventy').waitFor({ state: 'detached' });
  await choose(phone, 'Accept');
  await see(phone, 'No pending invites');
});

onBothPhones('A member creates a group step by step', async (phone) => {
  const { page, site } = phone;
  await openDirectory(phone);
  await page.getByRole('button', { name: 'Create Group' }).first().click();
  await page.getByLabel('Group Name').fill('Chili Club');
  await page.getByLabel('Group Description').fill('Hot stuff.');
  await press(phone, 'Next');
  await button(phone, 'Privacy').waitFor();
  await press(phone, 'Privacy');
  await page.getByRole('radio', { name: /^Private/ }).click();
  await press(phone, 'Save');
  await title(phone, 'Settings');
  await press(phone, 'Next');
  await page.getByRole('checkbox', { name: /discussion forum/ }).click();
  await press(phone, 'Next');
  await page.getByRole('checkbox', { name: /courses/ }).waitFor();
  await press(phone, 'Next');
  await title(phone, 'Group Photo');
  await press(phone, 'Next');
  await title(phone, 'Cover Photo');
  await press(phone, 'Next');
  await page.getByRole('checkbox', { name: 'Amina Haddad' }).click();
  await press(phone, 'Next');
  await page.getByPlaceholder('Customize the message of your invite').fill('Bring gloves.');
  await press(phone, 'Send$');
  await title(phone, 'Chili Club');
  await button(phone, 'Discussions').waitFor();
  assert.equal(site.db.groupInvites.at(-1)?.message, 'Bring gloves.');
  await goBack(phone);
  await button(phone, 'Chili Club Private').waitFor();
});

onBothPhones('An organizer answers a request, promotes a member and withdraws an invitation', async (phone) => {
  await openTomatoTrials(phone);
  await press(phone, 'Requests');
  await press(phone, 'More: Peter Lund');
  await choose(phone, 'Accept');
  await button(phone, 'Peter Lund').waitFor({ state: 'detached' });
  await goBack(phone);
  await press(phone, 'Send Invites');
  await press(phone, 'Pending Invites');
  await choose(phone, 'Cancel: Leila Mansour');
  await goBack(phone);
  await title(phone, 'Invites');
  await goBack(phone);
  await press(phone, 'Manage');
  await press(phone, 'Members$');
  await press(phone, 'More: Elif');
  await choose(phone, 'Promote to Moderator');
  await until(() => phone.site.db.groups.find(({ id }) => id === 13)?.members[10] === 'mod');
});

onBothPhones('An organizer replaces the photo and deletes the group', async (phone) => {
  const { page } = phone;
  await openTomatoTrials(phone);
  await press(phone, 'Manage');
  await press(phone, 'Photo$');
  await choose(phone, 'Delete Photo');
  await press(phone, 'Upload Photo');
  const picture = join(import.meta.dirname, '../src/groups/images/cover-image-square.png');
  await chooseFiles(page, () => page.getByText('Gallery').last().click(), picture);
  await press(phone, 'Choose');
  await button(phone, 'Delete Photo').waitFor();
  await goBack(phone);
  await press(phone, 'Delete$');
  await page.getByRole('checkbox', { name: /I understand/ }).click();
  await press(phone, 'Delete Group');
  await see(phone, 'No groups to show');
});

onBothPhones("A guest's press on a card's button opens the login, and sends nothing", async (phone) => {
  const { page, site } = phone;
  await page.getByText('Continue without logging in').click();
  await page.getByRole('tab', { name: 'More' }).click();
  await press(phone, 'Groups$');
  await page.getByRole('button', { name: 'Join', exact: true }).first().click();
  await page.getByPlaceholder('Username or email').filter({ visible: true }).last().waitFor();
  assert.deepEqual(site.sent('POST tessarine/v1/groups/:id/members'), []);
});

const groupMessages: [kind: string, choose: string[], told: string][] = [
  ['Send a Group Message', [], 'sent to all members of this group.'],
  ['Create a New Thread', ['Kenji', 'Lena'], 'sent to 2 members of this group.'],
  ['Send Individual Messages', ['Select all'], 'sent privately to 9 members of this group.'],
];

for (const [kind, choose, told] of groupMessages) {
  onBothPhones(`"${kind}" reaches the members of a group`, async ({ page, site }) => {
    await logIn({ page, site });
    await page.getByRole('tab', { name: /More/ }).click();
    await page.getByText('Groups', { exact: true }).last().click();
    await searchIn({ page }, 'Groups', 'Balcony Growers');
    await page.getByText('Balcony Growers', { exact: true }).last().click();
    await page.getByText('Send Messages').last().click();
    await page.getByText(kind).click();
    for (const name of choose) await page.getByRole('checkbox', { name }).click();
    if (choose.length > 0) await page.getByRole('button', { name: /^\W*Next$/ }).click();
    await whenReady(page);
    await send(page, 'Seed swap on Sunday');
    await page.getByText(`Your message was ${told}`).waitFor();
  });
}
