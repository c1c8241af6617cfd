/*
 * Runs the photo screens of the whole app against a fake site whose database, failures and held
 * answers each test controls. A test opens a screen by its route, presses what a member would
 * press or dispatches an action, then checks the screen, the store, the actions seen or the
 * requests sent. Holding a request freezes the app between question and answer, which makes the
 * states in between visible. The order matters throughout: a failure or a hold is set up before
 * the step that sends the request.
 */
import { CommonActions } from '@react-navigation/native';
import { uploadIdOf } from '../../../site/routes/uploads';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { activityActions } from '@/activity/actions';
import { setUpApp } from '@/app/testing';
import { setUpOpening } from '@/app/testing/openApp';
import { groupsActions } from '@/groups/directory/actions';
import { t } from '@/i18n';
import { permissionsRequestSuccess } from '@/members/permissions';
import { getNavigationService, openScreen, type ParamsOf, type RouteName } from '@/navigation';
import { cacheDirectory, writeFile } from '@/platform/files';
import { playPhone, pressAlert, shownAlert, waitForAlert } from '@/platform/testing';
import type { Action } from '@/store/action';
import { groupMedia, profileMedia, profilePhotoActions } from '../owners/actions';
import { getMediaById } from '../records/selectors';
import { photoActions } from './actions';

const app = setUpApp();

// The hook reads openAsMember only when it runs, after the module has been evaluated, so the
// constant may be declared below it.
beforeEach(async () => {
  await openAsMember();
});
const openAsMember = setUpOpening(app);

const open = <Name extends RouteName>(name: Name, params: ParamsOf<Name>) =>
  act(async () => openScreen<RouteName>(getNavigationService(), name, params));
/**
 * Takes the last match, because a dialog can repeat the name of a button under it, as with Delete.
 * When there is no match findAllByRole rejects, so the last one exists.
 */
const press = async (name: string) => fireEvent.press((await screen.findAllByRole('button', { name })).at(-1)!);
const tiles = () => screen.findAllByTestId(/^media-/);
/**
 * The names come back in this fixed order, whatever the order on the screen, so results compare
 * directly with the expected lists.
 */
const controls = () => ['Select', 'Add Media'].filter((name) => screen.queryByRole('button', { name }));
/**
 * Waits for an alert, presses the named button without regard to case, and returns the text. Title
 * and message are joined by a colon, as in "Error: Not yours."; an empty one is left out, which
 * gives a plain "Not now."
 */
async function answerAlert(button = 'OK') {
  const { title, message } = await waitForAlert();
  await act(async () => pressAlert(shownAlert()!.buttons.find((text) => text.toUpperCase() === button.toUpperCase())!));
  return [title, message].filter(Boolean).join(': ');
}

test.each<[string, number, Record<string, boolean>, string[]]>([
  ['their own', 1, {}, ['Select', 'Add Media']],
  ['their own, without the right', 1, { can_create_media: false }, []],
  ["another member's", 7, {}, []],
])('the controls on a photos tab: %s', async (_whose, id, permissions, expected) => {
  // The route says isOwnAccount in every row, also for member 7, so the last row proves that the
  // flag alone does not bring the controls.
  await open('ProfilePhotos', { user: { id }, isOwnAccount: true });
  // Without this wait, missing controls could simply mean that the screen had not loaded yet.
  await tiles();
  await act(async () => app.store.dispatch(permissionsRequestSuccess(permissions)));
  expect(controls()).toEqual(expected);
});

test('all photos have their tabs, also when the site does not tell them', async () => {
  // With the details request failing, the tabs cannot depend on its answer.
  app.site.fail('GET tessarine/v1/media/details', { status: 500 });
  await open('GlobalPhotos', {});
  await tiles();
  for (const filter of ['all', 'personal', 'groups'] as const)
    expect(screen.getByRole('button', { name: t(`photos:${filter}`) })).toBeOnTheScreen();
});

// Each row posts the same upload through another action, and all must have the same effect on the
// two open lists.
test.each<[where: string, post: (upload: number) => Action]>([
  [
    'in the feed',
    (id) => activityActions.newActivityRequest({ content: 'Fresh', medias: [{ upload_id: id }] } as never),
  ],
  ['among all photos', (id) => photoActions.newPhotosRequest({ uploadIds: [id], content: 'Fresh' })],
  ['on a profile', (id) => profileMedia.uploadMediaRequest('my-photos', true, 1, [id], 'public', 'Fresh')],
  ['in a group', (id) => groupMedia.uploadMediaRequest('my-photos', true, 1, [id], 'grouponly', 'Fresh')],
])('photos that were posted %s show in the open feed and on the open Photos screen', async (_where, post) => {
  await open('GlobalPhotos', {});
  await tiles();
  const { media, activity } = app.site.db;
  // A copy of one of member 1's photos supplies the remaining fields, and only the id, the
  // activity and the time differ.
  const fresh = { ...media.find(({ author, type }) => author === 1 && type === 'photo')!, id: 9001, activity: 0 };
  // The record must be in the database before the post refers to its upload. Cutting to 19
  // characters leaves date and time to the second, without the milliseconds and the closing Z.
  media.push({ ...fresh, created: new Date().toISOString().slice(0, 19) });
  const known = activity.length;
  await act(async () => app.store.dispatch(post(uploadIdOf(9001))));
  // The site has to have added its activity first, since the last line takes the newest one from
  // the database.
  await waitFor(() => expect(activity).toHaveLength(known + 1));
  await screen.findByTestId('media-9001');
  // Number makes the ids comparable even where the store holds them as strings.
  await waitFor(() => expect([...app.store.getState().activities.all.ids].map(Number)).toContain(activity.at(-1)!.id));
});

test("in a group only one's own photos can be selected, and a failed delete is told", async () => {
  await act(async () => app.store.dispatch(groupsActions.groupsRequested('all', {}, true)));
  await open('GroupPhotos', { groupId: 1 });
  const all = await tiles();
  await press('Select');
  // Every tile is pressed, also those of other members, so the count of 4 shows that presses on
  // the others select nothing.
  for (const tile of all) await fireEvent.press(tile);
  await screen.findByText('4 Items Selected');

  app.site.fail('DELETE tessarine/v1/media', { status: 500, message: 'Not now.' });
  await press('Delete');
  await screen.findByText('Are you sure you want to delete?');
  // The second Delete is the one in the confirmation, which press finds as the last button of that
  // name.
  await press('Delete');
  expect(await answerAlert()).toBe('Not now.');
  // The tiles are counted again because a refused delete must leave the list whole.
  expect(await tiles()).toHaveLength(all.length);
});

test('an album keeps a refused name for the next try, and follows a photo that is moved out of it', async () => {
  await open('ProfilePhotos', {});
  await fireEvent.press(await screen.findByText('Albums'));
  await fireEvent.press(await screen.findByText('Spring on the balcony'));
  // The counts before the move: taking one photo out must turn 3 into 2 and leave the video count
  // alone.
  await screen.findByText(/• 3 Photos • 1 Video$/);
  await tiles();

  const photo = getMediaById(app.store.getState())('397')!;
  await act(async () => app.store.dispatch(photoActions.mediaUpdateRequest(photo, { album_id: 72 })));
  await screen.findByText(/• 2 Photos • 1 Video$/);

  // Expects the name dialog to be open already. The field is overwritten, not appended to.
  const rename = async (title: string) => {
    await fireEvent.changeText(await screen.findByPlaceholderText('Type album name'), title);
    await press('Save');
  };
  await press('Edit Album');
  await press('Edit');
  await rename('');
  expect(await answerAlert()).toBe('Error: Your album needs to have a title.');
  // Set only now, so the empty name above is refused without this failure having a part in it.
  app.site.fail('PATCH tessarine/v1/media/albums/:id', { status: 403, message: 'Not yours.' });
  await rename('Spring');
  expect(await answerAlert()).toBe('Error: Not yours.');
  // The dialog must be gone before it is opened again, or the last check could read the old field
  // instead of a restored one.
  await waitFor(() => expect(screen.queryByText('Edit Album Name')).toBeNull());
  await press('Edit Album');
  await press('Edit');
  await screen.findByDisplayValue('Spring');
});

test('the composer refuses a text alone, keeps its content after a failure, and sends no untouched privacy', async () => {
  await open('CreateNewPhotosScreen', { albumId: 73 });
  await fireEvent.changeText(await screen.findByPlaceholderText(/^Write something about your photos/), 'Beans');
  await press('Upload');
  expect(await answerAlert()).toBe('Empty Post: Cannot submit an empty post.');

  const path = `${cacheDirectory}a.png`;
  await writeFile(path, 'png');
  // The picture must be lined up before the gallery opens, since the fake phone answers the picker
  // with it.
  playPhone.willPick([{ path, mime: 'image/png', size: 3, width: 4, height: 3 }]);
  await press('Add Photos');
  await answerAlert('Gallery');
  await screen.findByLabelText('Remove photo');

  // The final 1 limits the failure to one request, so the same press succeeds the second time
  // without anything being entered again.
  app.site.fail('POST tessarine/v1/media', { status: 500, message: 'The disk is full.' }, 1);
  await press('Upload');
  expect(await answerAlert()).toBe('The disk is full.');
  await press('Upload');
  await waitFor(() => expect(app.types).toContain('PHOTO_CREATION_EXIT'));
  const { body } = app.site.sent('POST tessarine/v1/media').at(-1)!;
  // The site gives the upload its id, so any number will do. A privacy value in the body would
  // fail the comparison, because toEqual takes extra keys only when they are undefined.
  expect(body).toEqual({ upload_ids: [expect.any(Number)], album_id: 73, content: 'Beans' });
});

test('adding photos needs a photo, and the picker a selection', async () => {
  await open('AddNewGroupPhoto', { groupId: 1 });
  await fireEvent.changeText(await screen.findByPlaceholderText('Enter album title'), 'Beans');
  await press('Create');
  expect(await answerAlert()).toBe('Empty Post: Please add at least one photo.');

  await press('Add Photos');
  // This way leads to photos the member already has, where Done with nothing selected is refused
  // and the picker stays open for a choice.
  await press('Select Photos');
  await press('Done');
  expect(await answerAlert()).toBe('Error: Please select atleast 1 photo to upload.');
  await fireEvent.press(await screen.findByTestId('media-305'));
  await press('Done');
  await screen.findByLabelText('Remove photo');
  await press('Create');
  await waitFor(() => expect(app.types).toContain('GROUP_PHOTO_UPLOAD_MEDIA_REQUEST_SUCCESS'));
  // The first request is read on purpose: had the refused Create reached the site, its body would
  // be here instead.
  const { body } = app.site.sent('POST tessarine/v1/media')[0]!;
  expect(body).toEqual({ upload_ids: [uploadIdOf(305)], privacy: 'public', title: 'Beans', group_id: 1 });
});

test("the picker of a group's album never shows what the member keeps on their own profile", async () => {
  // Loads the member's own photos first, so there is something that could wrongly linger when the
  // group's picker opens.
  await open('AlbumAddPhotosScreen', { albumId: 73 });
  await tiles();
  await press('Cancel');
  const held = app.site.hold('GET tessarine/v1/media', 1);
  await open('AlbumAddPhotosScreen', { albumId: 73, groupId: 1 });
  // Checking only after the request has arrived makes sure the picker is already waiting for its
  // own list.
  await held.arrived;
  expect(screen.queryAllByTestId(/^media-/).length).toBe(0);
  await act(held.release);
  const offered = (await tiles()).map(({ props }) => Number(props.testID.slice('media-'.length)));
  // The shown ids are looked up in the database, and each record found must belong to group 1.
  expect(app.site.db.media.filter(({ id }) => offered.includes(id)).every(({ group }) => group === 1)).toBe(true);
});

// The action in each row marks the moment the photo has been placed, and the first column picks
// the way it gets there.
test.each([
  ['an album', 'PHOTO_NEW_SUCCESS'],
  ['a new album', 'CREATE_ALBUM_REQUEST_SUCCESS'],
  ['an album by the viewer', 'MEDIA_UPDATE_SUCCESS'],
])('what was just put into %s is not offered for the next', async (album, success) => {
  await open('AlbumAddPhotosScreen', { albumId: 73 });
  const [tile] = await tiles();
  await fireEvent.press(tile!);
  // Set after the first picker has filled, so it catches the loads that follow and not the one
  // that supplied the tile.
  const held = app.site.hold('GET tessarine/v1/media');
  if (album === 'an album') await press('Done');
  else {
    // Only the first run of non-digits is removed, so "media-305" becomes 305.
    const id = Number(tile!.props.testID.replace(/\D+/, ''));
    await press('Cancel');
    const create = profilePhotoActions.createAlbumRequest('my-albums', true, 1, [uploadIdOf(id)], 'Shade', 'public');
    const move = photoActions.mediaUpdateRequest({ id }, { album_id: 71 });
    await act(async () => app.store.dispatch(album === 'a new album' ? create : move));
  }
  await waitFor(() => expect(app.types).toContain(success));
  // The next picker has a Cancel of its own, so the old one must be gone or the search below would
  // find it at once.
  await waitFor(() => expect(screen.queryByText('Cancel')).toBeNull());
  await open('AlbumAddPhotosScreen', { albumId: 72 });
  await screen.findByText('Cancel');
  // While the load is held, an empty picker proves that the earlier list, with the used photo in
  // it, is not shown.
  expect(screen.queryAllByTestId(/^media-/).length).toBe(0);
  await act(held.release);
  expect((await tiles()).map(({ props }) => props.testID)).not.toContain(tile!.props.testID);
});

test('a photo that is saved while the picker of an album loads leaves it its photos', async () => {
  // Keeps the list unanswered while another photo is saved, so that the save finishes in the
  // middle of the load.
  const held = app.site.hold('GET tessarine/v1/media');
  await open('AlbumAddPhotosScreen', { albumId: 73 });
  await held.arrived;
  await act(async () => app.store.dispatch(photoActions.mediaUpdateRequest({ id: 301 }, { privacy: 'public' })));
  await waitFor(() => expect(app.types).toContain('MEDIA_UPDATE_SUCCESS'));
  await act(held.release);
  // The late answer must still count: the save may not make the picker discard it and stay empty.
  expect((await tiles()).length).toBeGreaterThan(0);
});

test('photos or albums is one choice for all owners, and a tab that closes sets it back', async () => {
  // Read from the store, since the same choice has to hold for both owners' tabs.
  const view = () => app.store.getState().profilePhotos.details.filter;
  await open('ProfilePhotos', { user: { id: 7 } });
  await tiles();
  await act(async () => app.store.dispatch(profileMedia.setFilterPhoto('my-albums')));
  await waitFor(() => expect(screen.queryAllByTestId(/^media-/)).toHaveLength(0));
  // Opens a second tab over the first, for another owner, and it must start with albums although
  // the choice was made on the first.
  await act(async () => openScreen(getNavigationService(), 'ProfilePhotos', { user: { id: 1 } }, 'other'));
  await screen.findByText('Spring on the balcony');
  expect(view()).toBe('my-albums');
  // Closing the upper tab sets the choice back, so the tab below shows photos again.
  await act(async () => getNavigationService().dispatch(CommonActions.goBack()));
  await tiles();
  expect(view()).toBe('my-photos');
});

test('a refused album is told, and its title stays for the next try', async () => {
  await open('CreateNewAlbum', {});
  await fireEvent.changeText(await screen.findByPlaceholderText('Enter album title'), 'Beans');
  app.site.fail('POST tessarine/v1/media/albums', { status: 403, message: 'No more albums.' }, 1);
  await press('Create');
  expect(await answerAlert()).toBe('Error: No more albums.');
  // Nothing is typed in between, so this succeeds under the same name only if the title was kept.
  await press('Create');
  await screen.findByText('No Media has been found');
  // Exactly one album shows both that the second try used the title and that the refused one
  // created nothing.
  expect(app.site.db.albums.filter(({ title }) => title === 'Beans')).toHaveLength(1);
});

test('a post from an earlier visit neither blocks the composer nor closes it', async () => {
  // The earlier post stays under way while the composer opens, which is the overlap under test.
  const held = app.site.hold('POST tessarine/v1/media');
  await act(async () => app.store.dispatch(photoActions.newPhotosRequest({ uploadIds: [uploadIdOf(305)] })));
  await held.arrived;
  await open('ProfilePhotos', { user: { id: 1 }, isOwnAccount: true });
  await press('Add Media');
  await fireEvent.changeText(await screen.findByPlaceholderText(/^Write something about your photos/), 'Beans');
  await press('Upload');
  // Getting this answer shows that Upload reacts although another post is still running.
  expect(await answerAlert()).toBe('Empty Post: Cannot submit an empty post.');
  await act(held.release);
  expect(app.types).toContain('PHOTO_NEW_SUCCESS');
  // The success belongs to the earlier post, so the composer must still be open after it.
  expect(screen.getByRole('heading', { name: 'Add New Photo' })).toBeTruthy();
});
