/*
 * Plays stories of courses that are downloaded and then used without a network, every one on both
 * kinds of phone. The first three share `download`, which returns only once the course's control
 * reads as downloaded, so that the network may be cut right after it. The fourth drives the
 * download itself, through a wait, a cut and a deletion. What the phone shows is checked through
 * the page, and what reached the server through the site's database and its log of requests.
 */
import assert from 'node:assert/strict';
import { button, press, see } from './find.ts';
import { control, openLibrary, POND, row } from './library.ts';
import { logIn, onBothPhones, setFlightMode, type Phone } from './phone.ts';

const SEEDS = 'Saving your own seeds';

async function download(phone: Phone, title = POND) {
  await logIn(phone);
  await openLibrary(phone);
  await control(phone, 'Download course', title).click();
  await control(phone, 'Downloaded', title).waitFor();
}

onBothPhones('A member studies a downloaded course without a network', async (phone) => {
  const { page } = phone;
  await download(phone);
  // Not even the app's own code can be fetched from here on.
  await page.waitForFunction(() => !document.querySelector('head > script[src]:not([defer])'));
  await page.context().setOffline(true);
  await row(phone, 'Tools for a lifetime').click({ force: true });
  await press(phone, 'Downloaded Courses');
  await row(phone).click();
  await button(phone, 'Start Course').waitFor();
  await press(phone, 'Start Course');

  // A blob: source proves that the picture is made from data on the phone and not fetched from an
  // address.
  await page.locator('img[alt="The place for the pond"][src^="blob:"]').waitFor();
  await page.getByTestId('video-thumbnail').waitFor();
  await press(phone, 'Play');
  // The element exists before anything plays, so only a currentTime above zero shows that the
  // stored video runs.
  await page.waitForFunction(() => [...document.querySelectorAll('video')].some((video) => video.currentTime > 0));
  await page.getByText('Materials').last().click();
  // The waits begin before the click, or a quick event would be missed. The material may open as a
  // page or arrive as a download, and the first of the two is enough.
  await Promise.all([
    Promise.race([page.context().waitForEvent('page'), page.waitForEvent('download')]),
    page.getByText('Digging list').click(),
  ]);
});

onBothPhones('Offline, a completed topic opens the next', async (phone) => {
  await download(phone);
  await setFlightMode(phone.page, true);
  await row(phone).click();
  await press(phone, 'Start Course');
  await press(phone, 'Liner or clay');
  await press(phone, 'Mark as Complete');
  await button(phone, 'Mark Incomplete').waitFor();
  await press(phone, 'Next');
  await see(phone, /Marsh marigold/);
});

onBothPhones('What a member completes offline reaches the site after a restart', async (phone) => {
  const { page, site } = phone;
  await download(phone, SEEDS);
  await setFlightMode(page, true);
  await row(phone, SEEDS).click();
  await press(phone, 'Start Course');
  // The first one is the course's description.
  await page.getByText('This content is not available offline').nth(1).waitFor();
  await press(phone, 'Mark Complete');
  await button(phone, 'Mark Incomplete').waitFor();

  // The restart works while offline because setFlightMode still answers the root path and the
  // app's bundles through its route.
  await page.goto(new URL('/', page.url()).href);
  await openLibrary(phone);
  await press(phone, 'Downloaded Courses');
  await row(phone, SEEDS).click();
  // Still offline after a restart, so this progress can only come from what the phone has stored.
  await see(phone, '33%');
  // The hold must be in place before the network returns. It keeps the completion in flight, so
  // that the sign of updating stays long enough to be seen.
  const held = site.hold(({ method, path }) => method === 'POST' && path.endsWith('/complete'));
  await setFlightMode(page, false);
  await page.getByRole('img', { name: 'Updating course' }).last().waitFor();
  await held.release();
  await button(phone, 'Downloaded$').waitFor();
  assert.deepEqual(site.db.progress[1]?.[3003], [4013]);
});

/** Counts how often the app reads from the video's answer. It reads on only after it has saved the piece before. */
const watchVideo = `{
  const realFetch = fetch;
  window.readsOfVideo = 0;
  window.fetch = async (...args) => {
    const response = await realFetch(...args);
    if (response.url.endsWith('/garden.mp4')) {
      const reader = response.body.getReader();
      response.body.getReader = () => ({ read: () => (window.readsOfVideo++, reader.read()) });
    }
    return response;
  };
} 0`;

onBothPhones('A download waits for Wi-Fi, goes on after a cut, and is deleted', async (phone) => {
  const { page, site } = phone;
  const isVideo = ({ url }: { url: string }) => url === '/pictures/garden.mp4';
  await logIn(phone);
  await openLibrary(phone);
  await page.keyboard.press('Alt+M');
  await control(phone, 'Download course').click();
  await see(phone, 'Downloading Using Data');
  await press(phone, 'No$');
  await control(phone, 'Cancel waiting download').waitFor();

  site.fail(isVideo, 'half an answer', 1);
  // Must run before the second Alt+M, so that the download already starts with the wrapped fetch.
  await page.evaluate(watchVideo);
  await page.keyboard.press('Alt+M');
  // At a count of 2 the first piece has been saved, so there is something to go on from after the
  // cut.
  await page.waitForFunction('window.readsOfVideo > 1');
  await control(phone, 'Stop download').waitFor();
  await setFlightMode(page, true);
  await setFlightMode(page, false);
  await control(phone, 'Downloaded').click();
  const ranges = site.sent(isVideo).map(({ headers }) => headers.range);
  // The first digit may not be 0: "bytes=5000-" passes as a download that goes on, "bytes=0-"
  // would be one that starts over. Requests without a range become empty strings in the join.
  assert.match(ranges.join(), /bytes=[1-9]/);
  await press(phone, 'Delete Updated');
  await control(phone, 'Download course').waitFor();
  await press(phone, 'Downloaded Courses');
  await see(phone, 'You have not downloaded any courses');
});
