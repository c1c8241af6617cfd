/*
 * Tests the viewer from its helpers up to the whole app. The first tests call pure functions and
 * the pager alone. Those under "in a post" render grids, rows and panels with the viewer over them
 * against a fake site, whose database and request log show what was really saved or sent. Those
 * under "over a screen" open the app itself, for what depends on navigation and on the phone's
 * orientation.
 */
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { getApi } from '@/api';
import type { MediaRecord } from '@/api/records';
import { setUpApp } from '@/app/testing';
import { setUpOpening } from '@/app/testing/openApp';
import { go, press } from '@/app/testing/person';
import { getNavigationService } from '@/navigation';
import * as phoneScreen from '@/platform/screen';
import { person } from '@/platform/testing/person.fake';
import { videoCommands } from '@/platform/video/index.fake';
import { changeNetworkStatus } from '@/store/slices/network';
import { Attachments } from '../attachments/Attachments';
import { PostMediaGrid } from '../attachments/PostMediaGrid';
import { updateMediaActive, videoThumbReplaceRequested } from '../uploads/actions';
import { LongPager } from './LongPager';
import { PhotoActivityPanel } from './PhotoActivityPanel';
import { downloadNameOf, isPlayable } from './records';
import { renderWithViewer } from './testing';

// The cases follow the branches of `downloadNameOf`. A query after the extension is cut off. With
// two or more sizes the first file name among them wins over `full`, hence webp and not png. An
// empty title without any path falls back to ".jpg", and a record without attachment data gets no
// name at all.
test.each<[Partial<MediaRecord>, string]>([
  [{ type: 'photo', title: 'Beach', attachment_data: { full: 'https://a.org/b.png?width=9' } }, 'Beach.png'],
  [
    {
      type: 'photo',
      title: 'Beach',
      attachment_data: { full: 'b.png', meta: { sizes: { a: {}, b: { file: 'c.webp' } } } },
    },
    'Beach.webp',
  ],
  [{ type: 'photo', title: '', attachment_data: {} }, '.jpg'],
  [{ type: 'video', title: 'Rain', attachment_data: { meta: { mime_type: 'video/mp4' } } }, 'Rain.mp4'],
  [{ type: 'video', title: 'Rain', attachment_data: { meta: { mime_type: 'video/quicktime' } } }, 'Rain.mov'],
  [{ type: 'photo', title: 'Beach' }, ''],
])('the name of a download: %j', (record, name) => expect(downloadNameOf({ id: 1, ...record })).toBe(name));

test('a video is played by its stated format', () => {
  // Without a mime type the extension decides: "mov" makes video/mov, which is in the set, and
  // "avi" makes video/avi, which isn't. An empty record asks for video/undefined and fails too.
  const records = [{ meta: { mime_type: 'video/quicktime' } }, { ext: 'mov' }, { ext: 'avi' }, {}];
  expect(records.map((record) => isPlayable({ id: 1, ...record }))).toEqual([true, true, false, false]);
});

// The index stays at 0 here because `onIndexChange` does nothing, so the further pages can come
// from the scroll event alone.
test('whoever leafs on before a page has come to rest sees the next one', async () => {
  const pages = Array.from({ length: 9 }, (_, page) => `Photo ${page}`);
  await render(
    <LongPager count={9} index={0} onIndexChange={() => {}} renderPage={(page) => <Text>{pages[page]}</Text>} />,
  );
  const drawn = () => pages.filter((page) => screen.queryByText(page, { includeHiddenElements: true }));
  expect(drawn()).toEqual(pages.slice(0, 3));
  // A position of 3 with an offset of 0.6 is nearest to page 4. Pages up to 6 are then drawn, two
  // beyond it, just as pages 1 and 2 were drawn beyond page 0 at the start.
  await fireEvent(screen.getByText('Photo 0'), 'pageScroll', { nativeEvent: { position: 3, offset: 0.6 } });
  expect(drawn()).toEqual(pages.slice(0, 7));
});

describe('in a post', () => {
  const app = setUpApp();
  beforeEach(async () => {
    await app.launch();
    await app.start();
    await app.logIn();
  });
  // The member's own items that are public and whose privacy may be edited. The privacy test needs
  // both: the right to change it, and a known value to return to.
  const ownMedia = async (kind: 'getPhotos' | 'getVideos') => {
    const { data } = await getApi(app.store.getState().config)[kind]({ user_id: 1, per_page: 50 }).promise;
    return data.filter(({ user_permissions, privacy }) => user_permissions?.edit_privacy && privacy === 'public');
  };
  // Hides the imported `press` within this block. It takes the last match, because the viewer is
  // rendered after the screen's children and the same label may occur in both.
  const press = async (name: string | RegExp, role = 'button') =>
    fireEvent.press((await screen.findAllByRole(role, { name })).at(-1)!);
  const choose = async (label: string) => {
    await press('More');
    await fireEvent.press((await screen.findAllByText(label)).at(-1)!);
  };

  test('a reply shows its photos and its videos apart, and a message that is being sent opens neither', async () => {
    // Six photos make four tiles, the last of which says "+2" for those without a tile of their
    // own.
    const media = [1, 2, 3, 4, 5, 6].map((id) => ({ id }));
    const onPress = jest.fn();
    await renderWithViewer(
      app.store,
      <Attachments item={{ media, videos: [{ id: 7 }] }} gifWidth={0} pressDisabled onItemPressCallback={onPress} />,
    );
    expect(screen.getAllByLabelText(/^Photos/)).toHaveLength(4);
    expect(screen.getByText('+2')).toBeTruthy();
    expect(screen.getByLabelText('Videos 1/1')).toBeDisabled();
  });

  test.each([1, 2])('only the film that is looked at loads, and the token goes to the site alone (%i)', async (nth) => {
    // One address has a bare space and the other an encoded one. Both must end up with %20:
    // encodeURI turns the second into %2520, which has to be turned back. The second also lies on
    // a foreign host, so its source must have no headers.
    const videos = [`${app.site.url}/a b.mp4`, 'https://elsewhere.example/a%20b.mp4'].map((url, id) => ({
      id,
      url,
      ext: 'mp4',
    }));
    await renderWithViewer(app.store, <PostMediaGrid item={{ videos }} />);
    await press(`Videos ${nth}/2`);
    const players = await screen.findAllByTestId('video', { includeHiddenElements: true });
    const ofSite = { uri: `${app.site.url}/a%20b.mp4`, headers: { accessToken: app.store.getState().auth.token } };
    // Comparing the whole list also proves that there is one player, though the viewer has two
    // pages.
    expect(players.map(({ props }) => props.source)).toEqual([
      nth === 1 ? ofSite : { uri: 'https://elsewhere.example/a%20b.mp4' },
    ]);
  });

  test('a film that starts says so, and rests when another one does', async () => {
    await renderWithViewer(
      app.store,
      <PostMediaGrid item={{ videos: [{ id: 1, url: `${app.site.url}/a.mp4`, ext: 'mp4' }] }} />,
    );
    // Another player is marked as active first, so the check after "Play" can tell that the film
    // has put its own name there.
    app.store.dispatch(updateMediaActive('below'));
    await press('Videos 1/1');
    await press('Play');
    const isPaused = () => screen.getByTestId('video', { includeHiddenElements: true }).props.paused;
    await waitFor(() => expect(isPaused()).toBe(false));
    expect(app.store.getState().media.activePlayer).not.toBe('below');
    app.store.dispatch(updateMediaActive('below'));
    await waitFor(() => expect(isPaused()).toBe(true));
  });

  test('a film whose connection broke goes on where it was', async () => {
    await renderWithViewer(
      app.store,
      <PostMediaGrid item={{ videos: [{ id: 1, url: `${app.site.url}/a.mp4`, ext: 'mp4' }] }} />,
    );
    await press('Videos 1/1');
    await press('Play');
    // Looks the player up anew for each event, as a failed one may have been replaced in the
    // meantime.
    const tell = async (event: string, fields?: object) => fireEvent(await screen.findByTestId('video'), event, fields);
    await tell('load', { duration: 60 });
    await tell('progress', { currentTime: 20, duration: 60 });
    await tell('error');
    await press('Play');
    // It may play from its start for a moment before it is said to have loaded.
    await tell('progress', { currentTime: 0.1, duration: 60 });
    await tell('load', { duration: 60 });
    // One seek, and to 20: the 0.1 reported before the load must not take the place of the
    // remembered position.
    expect(videoCommands).toEqual(['seek 20']);
    expect(screen.getByText('0:20')).toBeOnTheScreen();
  });

  test('a tile says which photo it is, and what that shows', async () => {
    await renderWithViewer(app.store, <PostMediaGrid item={{ media: [{ id: 1, description: 'A clay jar' }] }} />);
    expect(screen.getByRole('button', { name: 'Photos 1/1' })).toHaveAccessibilityValue({ text: 'A clay jar' });
  });

  test('a changed privacy can be changed back', async () => {
    const [photo] = await ownMedia('getPhotos');
    // Reads the site's database on each call, so the waits below see what the site has saved and
    // not what the store hopes for.
    const privacy = () => app.site.db.media.find(({ id }) => id === photo?.id)?.privacy;
    await renderWithViewer(app.store, <PostMediaGrid item={{ media: [photo!] }} />);
    await press('Photos 1/1');
    await choose('Edit Privacy');
    await press(/Only Me/, 'radio');
    await waitFor(() => expect(privacy()).toBe('onlyme'));
    // While a sheet is there, nothing else can be found.
    await waitFor(() => expect(screen.queryByText('Edit Privacy') ?? screen.queryByRole('radio')).toBeNull());
    // Presses "More" again on each try until the menu is there; `getByText` throws while it isn't,
    // which makes `waitFor` go on.
    await waitFor(async () => {
      // A button is deaf for a moment after a press.
      const more = screen.queryByRole('button', { name: 'More' });
      if (more) await fireEvent.press(more);
      screen.getByText('Edit Privacy');
    });
    await fireEvent.press(screen.getByText('Edit Privacy'));
    await press(/Public/, 'radio');
    await waitFor(() => expect(privacy()).toBe('public'));
  });

  test('a refused description is there for the next try', async () => {
    const [photo] = await ownMedia('getPhotos');
    await renderWithViewer(app.store, <PostMediaGrid item={{ media: [photo!] }} />);
    await press('Photos 1/1');
    await press('Edit description');
    await fireEvent.changeText(await screen.findByPlaceholderText('Description'), 'Seen from the shed');
    // Set up before the press on OK, so that the saving meets the broken connection and the text
    // remains unsaved.
    app.site.fail('PATCH tessarine/v1/media/:id', 'dropped connection');
    await press(/^ok$/i);
    await waitFor(() => expect(app.types).toContain('MEDIA_UPDATE_FAILURE'));
    await waitFor(() => expect(screen.queryByPlaceholderText('Description')).toBeNull());
    // The button may not react right after the sheet has closed. The short timeout lets a press
    // without effect be followed by another.
    await waitFor(async () => {
      await press('Edit description');
      await screen.findByDisplayValue('Seen from the shed', {}, { timeout: 500 });
    });
  });

  test('a description is edited as the site has it now, and sent only if it was changed', async () => {
    const [photo] = await ownMedia('getPhotos');
    // The record in the site's database itself, not a copy, so setting its title below is an edit
    // made by somebody else. The site's title is what the editor shows as the description.
    const onSite = app.site.db.media.find(({ id }) => id === photo!.id)!;
    await renderWithViewer(
      app.store,
      <PostMediaGrid item={{ media: [{ ...photo!, description: 'Jars &amp; pots' }] }} />,
    );
    await press('Photos 1/1');
    await screen.findByText('Jars & pots');
    // Changed after the viewer has drawn the older text, so the editor can have this one only by
    // asking the site. The entity must arrive as a plain ampersand.
    onSite.title = 'Written &amp; edited elsewhere';
    await press('Edit description');
    await screen.findByDisplayValue('Written & edited elsewhere');
    // Pressing OK on untouched text must send nothing, or it would overwrite this newer edit with
    // what the editor was opened with.
    onSite.title = 'Written while it was open';
    await press(/^ok$/i);
    await waitFor(() => expect(screen.queryByPlaceholderText('Description')).toBeNull());
    expect(app.site.sent('PATCH tessarine/v1/media/:id')).toHaveLength(0);
  });

  test('a saved description is no draft that lies over what somebody writes later', async () => {
    const [photo] = await ownMedia('getPhotos');
    const onSite = app.site.db.media.find(({ id }) => id === photo!.id)!;
    await renderWithViewer(app.store, <PostMediaGrid item={{ media: [photo!] }} />);
    await press('Photos 1/1');
    await press('Edit description');
    await fireEvent.changeText(await screen.findByPlaceholderText('Description'), 'Seen from the shed');
    await press(/^ok$/i);
    await waitFor(() => expect(app.types).toContain('MEDIA_UPDATE_SUCCESS'));
    await waitFor(() => expect(screen.queryByPlaceholderText('Description')).toBeNull());
    // The text saved above is now older than the site's. Had it been kept as a draft, the editor
    // would show "Seen from the shed" again.
    onSite.title = 'Written elsewhere';
    await waitFor(async () => {
      await press('Edit description');
      await screen.findByPlaceholderText('Description', {}, { timeout: 500 });
    });
    expect(screen.getByPlaceholderText('Description').props.value).toBe('Written elsewhere');
  });

  test('the likes and comments that did not come for want of a network come with it', async () => {
    const { data } = await getApi(app.store.getState().config).getPhotos({ per_page: 50 }).promise;
    const { id, activity_id } = data.find((photo) => photo.activity_id)!;
    const heal = app.site.fail('GET tessarine/v1/activity/:id', 'dropped connection');
    app.store.dispatch(changeNetworkStatus(false));
    await renderWithViewer(app.store, <PhotoActivityPanel photoItem={{ id, activityId: activity_id }} />);
    // The failure has to be there before the connection heals, otherwise the first request could
    // succeed and the test would prove nothing about the return of the network.
    await waitFor(() => expect(app.types).toContain('PHOTO_ACTIVITY_FETCH_FAILURE'));
    heal();
    app.store.dispatch(changeNetworkStatus(true));
    await screen.findByRole('button', { name: /Comment$/ });
  });

  test('a comment that was begun is there when its sheet opens again', async () => {
    const { data } = await getApi(app.store.getState().config).getPhotos({ per_page: 50 }).promise;
    const { id, activity_id } = data.find((photo) => photo.activity_id)!;
    await renderWithViewer(app.store, <PhotoActivityPanel photoItem={{ id, activityId: activity_id }} />);
    const editor = () => screen.findByPlaceholderText('Write a comment...');
    await press(/Comment$/);
    await fireEvent.changeText(await editor(), 'Lovely beans');
    await press('Close');
    await waitFor(() => expect(screen.queryByPlaceholderText('Write a comment...')).toBeNull());
    // Waits for the sheet to open again, with a new press on each try.
    await waitFor(async () => {
      await press(/Comment$/);
      screen.getByPlaceholderText('Write a comment...');
    });
    expect((await editor()).props.value).toContain('Lovely beans');
  });

  test("a new poster of one video doesn't close the viewer of another", async () => {
    const [first, second] = await ownMedia('getVideos');
    await renderWithViewer(app.store, <PostMediaGrid item={{ videos: [second!] }} />);
    await press('Videos 1/1');
    await choose('Change Thumbnail');
    await press(/Suggested Thumbnail/, 'radio');
    await screen.findByText('1/3');
    const attachmentId = 900_002;
    // Dispatched straight to the store for the first video, while the sheet on screen belongs to
    // the second.
    app.store.dispatch(videoThumbReplaceRequested({ videoId: first!.id, mediatype: 'id', attachmentId }));
    await waitFor(() => expect(app.types).toContain('VIDEO_THUMB_REPLACE_SUCCESS'));
    // The steps still work after the other video's success: the sheet is there and goes on from
    // 1/3 to 2/3.
    await press('Next');
    await screen.findByText('2/3');
  });

  test('removing a picked poster forgets it and deletes nothing', async () => {
    const [video] = await ownMedia('getVideos');
    await renderWithViewer(app.store, <PostMediaGrid item={{ videos: [video!] }} />);
    await press('Videos 1/1');
    await choose('Change Thumbnail');
    // Decides beforehand what the phone's picker will return, since no real one opens in a test.
    person.willPick([{ path: 'file:///a.png', mime: 'image/png', size: 9, width: 4, height: 3 }]);
    await press(/Upload Image/);
    await press('Delete');
    // With the pick removed there is nothing to send, and this press must not reach the site. The
    // count at the end shows that it didn't.
    await press('Change Thumbnail');

    await press(/Suggested Thumbnail/, 'radio');
    await screen.findByText('1/3');
    // Moves from the first suggestion to the second, which is the picture expected below.
    await press('Next');
    await press('Change Thumbnail');
    await waitFor(() => expect(app.site.db.media.find(({ id }) => id === video?.id)?.picture).toContain('tomato-2'));
    // One request for two presses on "Change Thumbnail", and none to delete: a picked file that
    // was never uploaded is simply forgotten.
    expect(app.site.sent('POST tessarine/v1/video/:id/poster')).toHaveLength(1);
    expect(app.site.sent('DELETE tessarine/v1/video/:id/poster')).toHaveLength(0);
  });
});

describe('over a screen', () => {
  const app = setUpApp();
  const openAsMember = setUpOpening(app);
  // Puts the real `lockOrientation` back, so that the spy of one test doesn't reach into the next.
  afterEach(() => jest.restoreAllMocks());

  const openFilm = async () => {
    await openAsMember();
    await go('GlobalVideos');
    // Takes a video that belongs to a post, because the tests go on to comment on it.
    const { id } = app.site.db.media.find(({ type, activity }) => type === 'video' && activity)!;
    await fireEvent.press(await screen.findByTestId(`media-${id}`));
    await press('Play');
  };

  test('the phone stays upright while somebody writes under a film, which has no footer in landscape', async () => {
    const lock = jest.spyOn(phoneScreen, 'lockOrientation').mockResolvedValue();
    await openFilm();
    // Turning is allowed before the comment sheet opens; without this check the later return to
    // "any" would say little.
    await waitFor(() => expect(lock).toHaveBeenLastCalledWith('any'));
    await press(/Comment$/);
    await waitFor(() => expect(lock).toHaveBeenLastCalledWith('portrait'));
    await press('Close');
    await waitFor(() => expect(lock).toHaveBeenLastCalledWith('any'));
  });

  test('a photo whose viewer waits over another screen opens by a press on this one', async () => {
    await openAsMember();
    const openPhoto = async () => {
      // A push adds a second copy of the same screen over the first, whose viewer then waits
      // beneath it.
      await act(async () => getNavigationService().getNavigator()!.dispatch(StackActions.push('GlobalPhotos')));
      // Hidden elements are left out, so the press lands on the upper screen and not on the same
      // photo in the one below.
      await fireEvent.press((await screen.findAllByTestId(/^media-/, { includeHiddenElements: false }))[0]!);
    };
    await openPhoto();
    await screen.findAllByRole('button', { name: 'Close' });
    await openPhoto();
    expect(await screen.findAllByRole('button', { name: 'Close' })).not.toEqual([]);
  });

  test('a film leaves the whole screen to what a notification opens', async () => {
    await openFilm();
    await press('Full screen');
    await go('SettingsAboutScreen');
    // The last command counts: the film must have left full screen once the other screen has been
    // opened.
    await waitFor(() => expect(videoCommands.at(-1)).toBe('exitFullscreen'));
  });
});
