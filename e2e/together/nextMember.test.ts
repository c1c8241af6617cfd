/*
 * Checks that nothing private passes from one member to the next on a shared phone. Mara first
 * leaves traces of several kinds, logs out, and Amina then looks in the places where they would
 * show. After that a message meant for Mara is sent live, and finally the app restarts without a
 * network, so that its storage is searched as well. Each search waits for something of Amina's own
 * first, because an empty screen would prove nothing.
 */
import assert from 'node:assert/strict';
import { typeInEditor } from '../editor.ts';
import { exactButton, goBack, openFromMore, openTab, press, see } from '../find.ts';
import { control, openLibrary, POND, row } from '../library.ts';
import { messagesOf, openThread, send, whenReady } from '../messages.ts';
import { logIn, logOut, onBothPhones, setFlightMode, type Phone } from '../phone.ts';

/** What only Mara may read. */
const hers = /The key is under the pot|Half a thought|Frost tonight|The jar is for you|Are you still there/;

const createPost = ({ page }: Phone) =>
  page
    .getByRole('button', { name: /Create a Post$/ })
    .first()
    .click();

/** Also what lies on screens beneath. */
const seeNothingOfHers = async ({ page }: Phone) => assert.doesNotMatch((await page.textContent('#root'))!, hers);

/**
 * Leaves one trace of each kind: a private post, a notification with its number on the tab, a
 * downloaded course, a conversation that was read and a message begun but not sent.
 */
async function leaveTraces(phone: Phone) {
  const { page } = phone;
  await createPost(phone);
  await typeInEditor(page, 'The key is under the pot');
  await press(phone, '.*Public');
  // A public post could rightly show up in the next member's feed, so this one is for Mara alone.
  await page.getByRole('radio', { name: /Only Me/ }).click();
  await exactButton(phone, 'Post').click();
  await page.getByRole('article').getByText('The key is under the pot').waitFor();

  // The number has to be there now, or its absence in lookAround would mean nothing.
  await page.getByRole('tab', { name: 'Notifications' }).getByText(/\d/).waitFor();
  await openTab(phone, 'Notifications');
  await see(phone, 'Frost tonight');
  await openLibrary(phone);
  await control(phone, 'Download course').click();
  await control(phone, 'Downloaded').waitFor();
  await goBack(phone);

  await press(phone, 'Messages');
  await openThread(page, 1);
  await messagesOf(page).getByText('The jar is for you.').waitFor();
  // This is left unsent, so it exists only as a draft.
  await typeInEditor(page, 'Half a thought');
  await goBack(phone);
  await goBack(phone);
}

async function lookAround(phone: Phone) {
  const { page } = phone;
  // The feed must have loaded, since the texts can't be found on an empty page.
  await page.getByRole('article').first().waitFor();
  await seeNothingOfHers(phone);
  await openTab(phone, 'Notifications');
  await see(phone, 'Nothing to Show');
  // No digit in the tabs means that no count was carried over.
  assert.doesNotMatch(await page.getByRole('tablist').last().innerText(), /\d/);
  await openLibrary(phone);
  // The course is offered for download again, although its files were fetched on this very phone.
  await control(phone, 'Download course').waitFor();
  await press(phone, 'Downloaded Courses');
  await see(phone, 'You have not downloaded any courses');
  await goBack(phone);
  await row(phone, POND).waitFor();
  await goBack(phone);
  await press(phone, 'Messages');
  await page.getByRole('heading', { name: 'Messages' }).last().waitFor();
  await seeNothingOfHers(phone);
}

onBothPhones(
  'The next member on a phone finds nothing of the one before',
  async (phone) => {
    const { page, site } = phone;
    // She takes the same course, so only the download tells the two apart.
    const next = site.db.members.find(({ username }) => username === 'amina')!;
    // Enrols Amina in course 3009 with nothing completed yet.
    site.db.progress[next.id] = { 3009: [] };
    await logIn(phone);
    await leaveTraces(phone);
    await logOut(phone);
    assert.equal(await page.getByPlaceholder('Password').inputValue(), '');

    await logIn(phone, next);
    await lookAround(phone);

    // Live events come in order: when the second message shows, the first would have.
    const rosa = await phone.openAnother();
    await logIn(rosa, { username: 'rosa', password: 'garden' });
    await openFromMore(rosa, 'Messages');
    await openThread(rosa.page, 1);
    await send(rosa.page, 'Are you still there, Mara?');
    await messagesOf(rosa.page).getByText('Are you still there, Mara?').waitFor();
    // Mara's message has been sent by now, so the one to Amina comes after it.
    await goBack(rosa);
    await rosa.page
      .getByRole('button', { name: /New Message$/ })
      .first()
      .click();
    await rosa.page.getByLabel('Recipients').fill('amina');
    await rosa.page.getByTestId('suggestions').getByText('Amina Haddad').click();
    await whenReady(rosa.page);
    await send(rosa.page, 'Hello Amina');
    await see(phone, 'Hello Amina');
    await seeNothingOfHers(phone);

    // Without a network, all that shows after a restart comes from the phone's storage.
    await setFlightMode(page, true);
    await page.reload();
    await page.getByRole('article').first().waitFor();
    await openFromMore(phone, 'Messages');
    // Shows that messages are indeed read from storage, so the search that follows has something
    // to look through.
    await see(phone, 'Hello Amina');
    await seeNothingOfHers(phone);
  },
  { minutes: 8 },
);
