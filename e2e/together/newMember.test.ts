/*
 * Follows a new member from signing up, through filling in a profile, to a first post in a group,
 * and then lets the mentioned member answer from a second phone. The three helpers run in order on
 * the first phone, and each needs what the one before has left: an account, then the screen on
 * which the groups can be opened. In the end the first phone is reloaded to find the answer among
 * its notifications.
 */
import { editorOf, typeInEditor } from '../editor.ts';
import { button, exactButton, goBack, openFromMore, openTab, press, see } from '../find.ts';
import { chooseInField, uploadProfilePhoto } from '../members.ts';
import { logIn, onBothPhones, until, type Phone } from '../phone.ts';
import { pickPhoto } from '../posting.ts';

/**
 * The keys are the labels of the form's fields, by which signUp finds where each text goes.
 */
const ada = {
  Email: 'ada@garden.example',
  Password: 'long enough',
  'First Name': 'Ada',
  'Last Name': 'Quill',
  Nickname: 'ada',
};

const postOf = ({ page }: Phone) => page.getByRole('article').filter({ hasText: 'My first beans' }).last();

async function signUp(phone: Phone) {
  const { page, site } = phone;
  await page.getByText('Sign Up', { exact: true }).click();
  await page.getByLabel('Nickname').waitFor();
  // A label may belong to other elements as well, so only inputs are considered, and the last of
  // them is filled.
  for (const [name, text] of Object.entries(ada))
    await page.getByLabel(name).and(page.locator('input')).last().fill(text);
  // Only the iOS phone passes "Done" as the button to finish the choice with.
  await chooseInField(phone, 'Member type', 'Beekeeper', phone.phone === 'ios' ? 'Done' : undefined);
  await page.getByLabel('Number of hives').fill('2');
  // Presses near the top left corner instead of the middle, where Playwright would click by
  // itself.
  await page.getByLabel('User Agreement').click({ position: { x: 10, y: 10 } });
  await press(phone, 'Create Account');
  await see(phone, 'Check Your Email');
  await press(phone, 'Ok');
  await see(phone, ada.Email);
  // As the site's email has it.
  await page.locator('[autocomplete=one-time-code]').fill(site.db.members.at(-1)!.activationCode!);
  await page.getByRole('tab', { name: 'More' }).waitFor();
}

async function fillInProfile(phone: Phone) {
  await openFromMore(phone, 'Ada Quill');
  await press(phone, '.*Profile$');
  await see(phone, 'First Name');
  await press(phone, 'Edit$');
  await press(phone, '.*Profile Photo$');
  await uploadProfilePhoto(phone);
  await goBack(phone);
  await press(phone, '.*Edit$');
  await typeInEditor(phone.page, 'Two hives and a bean pole.');
  await press(phone, 'Save');
  // The button goes once the text has been saved; going back sooner could lose it.
  await button(phone, 'Save').waitFor({ state: 'detached' });
  await goBack(phone);
  await see(phone, 'Two hives and a bean pole.');
  await goBack(phone);
  await goBack(phone);
}

async function postInGroup(phone: Phone) {
  const { page } = phone;
  await press(phone, 'Groups$');
  await press(phone, 'Seed Savers');
  await page.getByRole('heading', { name: 'Seed Savers', exact: true }).last().waitFor();
  await press(phone, 'Join$');
  // Invitations are offered to members of the group, so this shows that joining has worked before
  // the post is begun.
  await button(phone, 'Send Invites').waitFor();
  await press(phone, '\\W*Create a Post');
  await typeInEditor(page, 'My first beans, for @ros');
  await page
    .getByRole('button', { name: /Rosa Oliveira/ })
    .last()
    .click();
  await editorOf(page).locator('.bp-suggestions-mention').waitFor();
  await pickPhoto(page, 'Add photo', 2);
  // Two photos are on the post when a second "Remove photo" button exists, counting from 0.
  await page.getByRole('button', { name: 'Remove photo' }).nth(1).waitFor();
  await exactButton(phone, 'Post').click();
  await postOf(phone).waitFor();
}

onBothPhones(
  'A new member posts in a group, and the member whom they mention answers',
  async (phone) => {
    await signUp(phone);
    await fillInProfile(phone);
    await postInGroup(phone);

    const rosa = await phone.openAnother();
    // Collected from before the login, so that a picture fetched early isn't missed.
    const fetched: string[] = [];
    // Only successful responses are noted, so a picture that was refused doesn't count as fetched.
    rosa.page.on('response', (response) => response.ok() && fetched.push(response.url()));
    await logIn(rosa, { username: 'rosa', password: 'garden' });
    await rosa.page
      .getByRole('tab', { name: /Notifications/ })
      .getByText('1')
      .waitFor();
    await openTab(rosa, 'Notifications');
    await rosa.page.getByText('Ada Quill mentioned you in a post').click();
    const opened = rosa.page.getByTestId('comments-page');
    await opened.getByText('Seed Savers').first().waitFor();
    await opened.getByText('My first beans, for @rosa').waitFor();
    await opened.getByLabel('Photos 2/2').waitFor();
    // The first upload is Ada's profile photo.
    await until(() => fetched.some((url) => url.endsWith('/uploads/1')));
    await opened.getByRole('button', { name: 'Like', exact: true }).click();
    // Rosa's own like is shown to her as "You"; on Ada's phone the same button bears Rosa's name.
    await opened.getByRole('button', { name: /You/ }).waitFor();
    await typeInEditor(rosa.page, 'Welcome, Ada!');
    await exactButton(rosa, /^\W*Send$/).click();
    await opened
      .getByTestId(/^comment-/)
      .getByText('Welcome, Ada!')
      .waitFor();

    // Loaded again so that the notification is there whether or not it came live.
    await phone.page.reload();
    await openTab(phone, 'Notifications');
    await phone.page.getByText('Rosa Oliveira commented on your post').click();
    const answered = phone.page.getByTestId('comments-page');
    await answered.getByText('Welcome, Ada!').waitFor();
    await answered
      .getByRole('button', { name: /Rosa Oliveira/ })
      .first()
      .waitFor();
  },
  { minutes: 8 },
);
