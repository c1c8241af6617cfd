/*
 * Drives the photo and cover screens with a simulated site and phone, from the press of a button
 * to the state in the store. `upload` takes the way of a member through the gallery; the last test
 * dispatches its requests directly, as it needs two uploads under way at once. Checks that
 * something did not happen come after a wait for something that did.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { answer, picked, press } from '@/content/composer/testing';
import { playPhone, waitForAlert } from '@/platform/testing';
import { setUpScreens } from '../testing';
import { getCachedUser } from '../users/selectors';
import { profilePictureActions } from './actions';

const { app, open } = setUpScreens();
const AVATAR = 'tessarine/v1/members/:id/avatar';
/**
 * A function, so that each `waitFor` round reads the newest state rather than one snapshot.
 */
const user = () => app.store.getState().user;

/** The fields tab loads the member's whole record. */
async function openPhoto() {
  await open('ProfileXprofile', { isOwnAccount: true });
  await waitFor(() => expect(user().userObject?.avatar_urls).toBeDefined());
  await open('PhotoXprofile');
}

async function upload(mime = 'image/png') {
  // The pick must be lined up before the press. Only the reported type changes; the file is still
  // the PNG, so the GIF test rests on `mime` alone.
  playPhone.willPick([{ ...(await picked('me.png')), mime }]);
  await press('Upload Photo');
  await answer('Gallery');
}

test('a photo is cropped round and shows everywhere; deleting it brings the default back', async () => {
  await open('ProfileScreen', { user: { id: 1 } });
  await open('PhotoXprofile');
  await upload();
  await waitFor(() => expect(user().userObject?.avatar_urls?.full).toContain('/uploads/'));
  // The width is the picker's default, which survives the crop props of the photo screen.
  expect(playPhone.asked.picks.at(-1)).toMatchObject({ cropping: true, cropperCircleOverlay: true, width: 1200 });
  expect(getCachedUser(app.store.getState(), 1)?.avatar_urls).toEqual(user().userObject?.avatar_urls);

  await press('Delete Photo');
  // The button goes once the new record is a default picture, as `useOwnPicture` then gives no
  // `onDelete`.
  await waitFor(() => expect(screen.queryByText('Delete Photo')).toBeNull());
  expect(user().userObject?.avatar_urls).toMatchObject({ is_default: true, full: expect.stringContaining('face-0') });
});

test('a deleted photo is gone, also when the picture in its place can’t be asked for', async () => {
  await openPhoto();
  await upload();
  await waitFor(() => expect(user().userObject?.avatar_urls?.full).toContain('/uploads/'));
  // Fails just the reading of the new photo; the deletion before it still succeeds.
  app.site.fail(`GET ${AVATAR}`, { status: 500 });
  await press('Delete Photo');
  await waitFor(() => expect(user().userObject?.avatar_urls).toEqual({ is_default: true }));
  expect(user().uploadingImageErrorCode).toBeFalsy();
});

test('a cover is not cropped, brings the site’s warning, and is deleted without touching the photo', async () => {
  await open('CoverXprofile');
  await upload();
  await waitFor(() => expect(user().userObject?.cover_url).toContain('/uploads/'));
  expect(playPhone.asked.picks.at(-1)?.cropping).toBeUndefined();
  expect(user().coverWarning).toContain('smaller');

  await press('Delete Photo');
  await waitFor(() => expect(user().userObject?.cover_is_default).toBe(true));
  expect(app.site.sent(AVATAR)).toEqual([]);
});

test('a GIF is refused', async () => {
  await open('PhotoXprofile');
  await upload('image/gif');
  expect(await waitForAlert()).toMatchObject({ title: 'You have selected an invalid file type' });
  expect(app.site.sent(AVATAR)).toEqual([]);
});

test.each([{ status: 413 }, 'broken JSON'] as const)('the photo stays when an upload meets %j', async (trouble) => {
  await openPhoto();
  const before = user().userObject?.avatar_urls;
  app.site.fail(`POST ${AVATAR}`, trouble);
  await upload();
  await waitFor(() => expect(user().uploadingImageErrorCode).toBeTruthy());
  expect(user()).toMatchObject({ uploadingImage: false, userObject: { avatar_urls: before } });
});

test('removing a picked file stops its upload only', async () => {
  await openPhoto();
  const [photo, cover] = [await picked('photo.png'), await picked('cover.png')];
  // Holds both requests, so the removal meets two uploads that are surely under way. Dispatched
  // before `arrived`, it could stop the photo before it was ever sent.
  const held = app.site.hold(({ path }) => /avatar|cover/.test(path), 2);
  const { profileImageRequested, profileImageRemoved } = profilePictureActions;
  await act(async () => {
    app.store.dispatch(profileImageRequested(photo.path, 'uri'));
    app.store.dispatch(profileImageRequested(cover.path, 'uri', 'cover'));
  });
  await held.arrived;
  await act(async () => app.store.dispatch(profileImageRemoved(photo.path, 'uri')));
  await act(held.release);
  // The cover's arrival shows that the release took effect; only then does the missing photo mean
  // something.
  await waitFor(() => expect(user().userObject?.cover_url).toContain('/uploads/'));
  expect(user().userObject?.avatar_urls?.full).not.toContain('/uploads/');
});
