import assert from 'node:assert/strict';
import { logIn, onBothPhones, setFlightMode, type Phone } from './phone.ts';

const POND = 'A pond in one weekend';

const button = ({ page }: Phone, name: string) => page.getByRole('button', { name: new RegExp(`^${name}`) }).last();
const press = (phone: Phone, name: string) => button(phone, name).click();
const see = ({ page }: Phone, text: string | RegExp) => page.getByText(text).filter({ visible: true }).last().waitFor();
const row = ({ page }: Phone, title = POND) => page.getByRole('link', { name: title }).last();
const control = (phone: Phone, name: string) => row(phone).getByRole('button', { name, exact: true });
const shot = async ({ page, phone }: Phone, name: string) => {
  await page.waitForTimeout(700);
  await page.screenshot({ path: `e2e/out/off-${phone}-${name}.png` });
}; // LOOK

async function openLibrary(phone: Phone) {
  await phone.page.getByRole('tab', { name: 'More' }).click();
  await press(phone, 'My library');
}

async function download(phone: Phone) {
  phone.page.setDefaultTimeout(20000); // LOOK
  await logIn(phone);
  await openLibrary(phone);
  await shot(phone, '01'); // LOOK
  await control(phone, 'Download course').click();
  await control(phone, 'Downloaded').waitFor();
}

onBothPhones('A member studies a downloaded course without a network', async (phone) => {
  const { page } = phone;
  await download(phone);
  // Not even the app's own code can be fetched from here on.
  await page.waitForLoadState('networkidle');
  await page.context().setOffline(true);
  await shot(phone, '02'); // LOOK
  await row(phone, 'Tools for a lifetime').click({ force: true });
  await press(phone, 'Downloaded Courses');
  await shot(phone, '03'); // LOOK
  await row(phone).click();
  await button(phone, 'Start Course').waitFor();
  await shot(phone, '04'); // LOOK
  await press(phone, 'Start Course');

  await page.locator('img[alt="The place for the pond"][src^="blob:"]').waitFor();
  await shot(phone, '05'); // LOOK
  await page.getByTestId('video-thumbnail').waitFor();
  await press(phone, 'Play');
  await page.waitForFunction(() => [...document.querySelectorAll('video')].some((video) => video.currentTime > 0));
  await shot(phone, '06'); // LOOK
  await press(phone, 'Materials');
  await shot(phone, '07'); // LOOK
  const opened = Promise.race([page.context().waitForEvent('page'), page.waitForEvent('download')]);
  await page.getByText('Digging list').click();
  await opened;
});

onBothPhones('What a member completes offline reaches the site after a restart', async (phone) => {
  const { page, site } = phone;
  await download(phone);
  await setFlightMode(page, true);
  await row(phone).click();
  await press(phone, 'Start Course');
  await press(phone, 'Liner or clay');
  await shot(phone, '08'); // LOOK
  await press(phone, 'Mark as Complete');
  await shot(phone, '09'); // LOOK
  await press(phone, 'Next');
  await see(phone, /Marsh marigold/);
  await shot(phone, '10'); // LOOK
  await press(phone, 'Mark as Complete');
  await shot(phone, '11'); // LOOK
  await press(phone, 'Mark Complete');
  await button(phone, 'Mark Incomplete').waitFor();
  await shot(phone, '12'); // LOOK

  await page.goto(new URL('/', page.url()).href);
  await openLibrary(phone);
  await press(phone, 'Downloaded Courses');
  await row(phone).click();
  await see(phone, '60%');
  await shot(phone, '13'); // LOOK
  const held = site.hold(({ method, path }) => method === 'POST' && path.endsWith('/complete'));
  await setFlightMode(page, false);
  await page.getByRole('img', { name: 'Updating course' }).last().waitFor();
  await shot(phone, '14'); // LOOK
  await held.release();
  await button(phone, 'Downloaded$').waitFor();
  assert.deepEqual(site.db.progress[1]?.[3009], [4036, 4037, 4035]);
});

onBothPhones('A download waits for Wi-Fi, goes on after a cut, and is deleted', async (phone) => {
  const { page, site } = phone;
  phone.page.setDefaultTimeout(20000); // LOOK
  const isVideo = ({ url }: { url: string }) => url === '/pictures/garden.mp4';
  await logIn(phone);
  await openLibrary(phone);
  await page.keyboard.press('Alt+M');
  await control(phone, 'Download course').click();
  await see(phone, 'Downloading Using Data');
  await press(phone, 'No$');
  await control(phone, 'Cancel waiting download').waitFor();
  await shot(phone, '15'); // LOOK

  site.fail(isVideo, 'half an answer', 1);
  const halfCame = page.waitForResponse(/garden\.mp4$/);
  await page.keyboard.press('Alt+M');
  await halfCame;
  await control(phone, 'Stop download').waitFor();
  await shot(phone, '16'); // LOOK
  await setFlightMode(page, true);
  await setFlightMode(page, false);
  await control(phone, 'Downloaded').click();
  assert.match(site.sent(isVideo).at(-1)?.headers.range ?? '', /^bytes=[1-9]/);
  await shot(phone, '17'); // LOOK
  await press(phone, 'Delete Updated');
  await control(phone, 'Download course').waitFor();
  await press(phone, 'Downloaded Courses');
  await see(phone, 'You have not downloaded any courses');
  await shot(phone, '18'); // LOOK
});
