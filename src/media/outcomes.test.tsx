/*
 * Checks that the outcome of a sent form reaches the person even when another screen covers the
 * form or the form has been left. `sendAndCover` fills in and sends a form, holds the site's
 * answer and opens another screen. The tests that use it then release the answer and look at the
 * route, the toast or the alert. One test instead lets a custom epic answer the request.
 */
import { CommonActions } from '@react-navigation/native';
import { uploadIdOf } from '../../site/routes/uploads';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { setUpOpening } from '@/app/testing/openApp';
import { answer, go, press } from '@/app/testing/person';
import { delay, map } from 'rxjs/operators';
import { picked } from '@/content/composer/testing';
import { getExternalCodeSetup } from '@/hooks';
import { getNavigationService, type RouteName } from '@/navigation';
import { playPhone, waitForAlert } from '@/platform/testing';
import { showToast } from '@/platform/toast';
import { ActionTypes } from '@/store/actionTypes';
import { ofType } from '@/store/effects';
import { documentsActions } from './documents/actions';
import { photoActions } from './photos/actions';

const app = setUpApp();
const openAsMember = setUpOpening(app);
// Toasts are recorded in one mock, so a text left over from an earlier test could satisfy
// `seeToast`.
afterEach(() => {
  jest.restoreAllMocks();
  jest.mocked(showToast).mockClear();
});

/** Android draws toasts itself. */
const seeToast = (text: string) =>
  waitFor(() => {
    // A text counts whether it is drawn on the screen or was passed to `showToast`, so one check
    // serves both ways of showing it.
    const drawn = screen.queryAllByText(text).map(() => text);
    expect([...drawn, ...jest.mocked(showToast).mock.calls.flat()]).toContain(text);
  });

const openRoute = () => getNavigationService().getCurrentRoute()?.name;
const goBack = () => act(async () => getNavigationService().dispatch(CommonActions.goBack()));

/** Fills in a form and sends it. Another screen covers it before the site answers. */
async function sendAndCover(form: RouteName, field: string | RegExp, button: string, route: string) {
  await openAsMember();
  await go('ProfilePhotos');
  await go(form);
  await fireEvent.changeText(await screen.findByPlaceholderText(field), 'Beans');
  if (form === 'CreateNewPhotosScreen') {
    playPhone.willPick([await picked('a.png')]);
    await press('Add Photos');
    await answer('Gallery');
    await screen.findByLabelText('Remove photo');
  }
  // The hold has to be in place before the press, or the answer could come before the form is
  // covered.
  const held = app.site.hold(route, 1);
  await press(button);
  // Waiting here makes sure that the request is under way before the other screen opens.
  await held.arrived;
  await go('SettingsAboutScreen');
  return held;
}

test.each([
  ['CreateNewPhotosScreen', /^Write something/, 'Upload', 'POST tessarine/v1/media', 'PHOTO_NEW_SUCCESS'],
  ['CreateNewAlbum', 'Enter album title', 'Create', 'POST tessarine/v1/media/albums', 'CREATE_ALBUM_REQUEST_SUCCESS'],
  ['CreateFolder', 'Enter Folder Name', 'Create', 'POST tessarine/v1/document/folder', 'DOCUMENT_NEW_SUCCESS'],
] as const)('%s closes, although its answer came while it was covered', async (form, field, button, route, success) => {
  const held = await sendAndCover(form, field, button, route);
  await act(held.release);
  await waitFor(() => expect(app.types).toContain(success));
  // The answer must not pull the person away from the covering screen; the form closes only once
  // they are back on it.
  expect(openRoute()).toBe('SettingsAboutScreen');
  await goBack();
  // A new album leads on to its own screen; the other forms return to where they were opened.
  await waitFor(() => expect(openRoute()).toBe(form === 'CreateNewAlbum' ? 'AlbumSingleScreen' : 'ProfilePhotos'));
});

test('a form hears what a handler of custom code makes of its request', async () => {
  // Each request shifts one outcome off this list, so the first press is refused and the second
  // succeeds.
  const outcomes = [documentsActions.newDocumentFail('No more folders.'), documentsActions.newDocumentSuccess({})];
  getExternalCodeSetup().storeApi.addEpic('newDocument', (action$) =>
    action$.pipe(
      ofType(ActionTypes.DOCUMENT_NEW_REQUESTED),
      delay(0),
      map(() => outcomes.shift()!),
    ),
  );
  await openAsMember();
  await go('ProfilePhotos');
  await go('CreateFolder');
  await fireEvent.changeText(await screen.findByPlaceholderText('Enter Folder Name'), 'Beans');
  await press('Create');
  await seeToast('No more folders.');
  await press('Create');
  await waitFor(() => expect(openRoute()).toBe('ProfilePhotos'));
});

test('a refusal is told to somebody who has left the form, although others have posted since', async () => {
  const route = 'POST tessarine/v1/media';
  const held = await sendAndCover('CreateNewPhotosScreen', /^Write something/, 'Upload', route);
  // The first step back uncovers the form, the second leaves it.
  await goBack();
  await goBack();
  expect(openRoute()).toBe('ProfilePhotos');
  // This post succeeds while the first is still held, so the test shows that its success doesn't
  // swallow the refusal of the other.
  await act(async () => app.store.dispatch(photoActions.newPhotosRequest({ uploadIds: [uploadIdOf(305)] })));
  await waitFor(() => expect(app.types).toContain('PHOTO_NEW_SUCCESS'));
  // Set after the second post has succeeded, so that the single failure falls to the held request.
  app.site.fail(route, { status: 500, message: 'The disk is full.' }, 1);
  await act(held.release);
  expect(await waitForAlert()).toMatchObject({ title: 'The disk is full.' });
});

test('a refusal that comes while the form is covered is told at once, and what was written is still there', async () => {
  const route = 'POST tessarine/v1/document/folder';
  app.site.fail(route, { status: 403, message: 'No more folders.' }, 1);
  const held = await sendAndCover('CreateFolder', 'Enter Folder Name', 'Create', route);
  await act(held.release);
  await seeToast('No more folders.');
  await goBack();
  expect(screen.getByDisplayValue('Beans')).toBeTruthy();
});
