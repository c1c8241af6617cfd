/*
 * Plays stories of a member's photos, videos and albums: paging and searching, uploading, deleting
 * several at once, and the life of an album from its creation to its removal. Each story logs in
 * and enters through the More tab. Items are found by test ids that carry their media id, and the
 * site's log shows what the app really sent.
 */
import assert from 'node:assert/strict';
import { join } from 'node:path';
import { exactButton, openFromMore } from './find.ts';
import { chooseFiles, eventually, logIn, onBothPhones, type Phone } from './phone.ts';

/**
 * Takes the last match, since the same words can stand in several places of the document at once.
 */
const text = ({ page }: Phone, shown: string) => page.getByText(shown, { exact: true }).last();

onBothPhones("A member pages through the site's photos, and searches their own", async (phone) => {
  const { page } = phone;
  await logIn(phone);
  await openFromMore(phone, 'Photos');
  // The wheel scrolls what lies under the mouse, so the pointer has to rest on the list first.
  await page.getByTestId('media-301').hover();
  await page.mouse.wheel(0, 600);
  await page.getByTestId('media-330').waitFor();
  await page.mouse.wheel(0, -600);

  await text(phone, 'My Photos').click();
  await page.getByTestId('media-302').waitFor({ state: 'hidden' });
  await page.getByPlaceholder('Search').last().fill('pumpkins');
  await text(phone, 'No Photos have been found').waitFor();
});

onBothPhones('A member uploads a video, and finds it first in the list', async (phone) => {
  const { page, site } = phone;
  await logIn(phone);
  await openFromMore(phone, 'Videos');
  await exactButton(phone, 'Add Videos').click();
  await text(phone, 'Upload Videos').click();
  await page.getByPlaceholder(/^Write something about your videos/).fill('Wind in the beans');
  await exactButton(phone, 'Add Videos').click();
  // Set before the file is chosen, so that the upload can't slip past. It stays unanswered until
  // the site has seen it arrive.
  const upload = site.hold('POST tessarine/v1/video/upload/');
  const video = join(import.meta.dirname, '../site/pictures/garden.mp4');
  await chooseFiles(page, () => text(phone, 'Gallery').click(), video);
  await upload.arrived;
  await upload.release();
  // The video can be posted only after its upload has ended, which the vanished progress text
  // tells.
  await page.getByText(/% Uploaded/).waitFor({ state: 'detached' });
  await exactButton(phone, 'Upload').click();
  await exactButton(phone, 'Wind in the beans').waitFor();
});

onBothPhones('A member deletes several of their photos', async (phone) => {
  const { page, site } = phone;
  await logIn(phone);
  await openFromMore(phone, 'My photos');
  await exactButton(phone, 'Select').click();
  for (const id of [305, 309]) await page.getByTestId(`media-${id}`).click();
  await text(phone, '2 Items Selected').waitFor();
  await exactButton(phone, 'Delete').click();
  // The question must be open before the next press, because the button that confirms is called
  // Delete as well.
  await text(phone, 'Are you sure you want to delete?').waitFor();
  await exactButton(phone, 'Delete').click();
  await page.getByTestId('media-305').waitFor({ state: 'hidden' });
  // The photo may vanish from the screen before the request is logged. Until then the body is
  // undefined, the comparison fails and `eventually` tries again. The ids are expected as strings,
  // in the order they were chosen.
  await eventually(() =>
    assert.deepEqual(site.sent('DELETE tessarine/v1/media')[0]?.body, { media_ids: ['305', '309'] }),
  );
});

onBothPhones('A member creates an album, fills, renames and deletes it', async (phone) => {
  const { page } = phone;
  await logIn(phone);
  await openFromMore(phone, 'My photos');
  await text(phone, 'Albums').click();
  await exactButton(phone, 'Create Album').click();
  await page.getByPlaceholder('Enter album title').fill('Beans');
  await text(phone, 'Public').click();
  await text(phone, 'Only Me').click();
  await exactButton(phone, 'Create').click();
  // An empty album opens right after its creation, so by now the request is in the log and can be
  // read without a retry.
  await text(phone, 'No Media has been found').waitFor();
  assert.equal(phone.site.sent('POST tessarine/v1/media/albums')[0]!.body.privacy, 'onlyme');

  await exactButton(phone, 'Add Media').click();
  await exactButton(phone, 'Add Photos').click();
  await exactButton(phone, 'Select Photos').click();
  await page.getByTestId('media-305').click();
  await exactButton(phone, 'Done').click();
  await page.getByText(/• 1 Photo$/).waitFor();

  await exactButton(phone, 'Edit Album').click();
  await exactButton(phone, 'Edit').click();
  await page.getByPlaceholder('Type album name').fill('Runner beans');
  await exactButton(phone, 'Save').click();
  await page.getByRole('heading', { name: 'Runner beans' }).waitFor();

  await exactButton(phone, 'Edit Album').click();
  await exactButton(phone, 'Delete Album').click();
  await page.getByText(/^ok$/i).click();
  // Seeing another album first proves that the list is shown; on a screen still empty, the absence
  // of the deleted one would prove nothing.
  await text(phone, 'Harvest').waitFor();
  await text(phone, 'Runner beans').waitFor({ state: 'hidden' });
});
