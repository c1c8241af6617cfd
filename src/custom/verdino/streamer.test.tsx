/*
 * Runs the Verdino blocks and the streamer screens inside the whole app against a fake site. Block
 * tests go through `show`, which launches the app and draws the blocks; screen tests go through
 * `openScreen`, which also logs in and navigates. Players, web views and the phone are fakes, so a
 * test sends their events by hand and then reads props, injected scripts or the requests the site
 * received. Tests that open a screen must call the `close` they get back.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { openApp } from '@/app/testing/openApp';
import { showBlocks, styleOf } from '@/blocks/testing';
import { getExternalCodeSetup } from '@/hooks';
import { getNavigationService } from '@/navigation';
import { unlistedRoute } from '@/navigation/routeParams';
import * as phoneScreen from '@/platform/screen';
import { playPhone, waitForAlert } from '@/platform/testing';
import { videoCommands } from '@/platform/video/index.fake';
import { injectedScripts } from '@/platform/webView/index.fake';
import { updateMediaActive } from '@/media/uploads/actions';
import { changeNetworkStatus } from '@/store/slices/network';
import { block } from '../../../site/data/blocks';
import { locked } from '../../../site/data/verdinoBlocks';
import { initialize } from '.';
import { ringColor } from './achievements/rings';
import { greetingAt } from './profile/ProfileGreetingView';

const app = setUpApp();
// Takes back the spies on the orientation lock and on the clock, which would otherwise reach into
// later tests.
afterEach(() => jest.restoreAllMocks());

/**
 * A function, because the setup and the site's address are to be read after the launch, when each
 * test calls it.
 */
const start = () => initialize({ app_id: 'app', code: getExternalCodeSetup(), website: app.site.url });

/** Without a style set, as nothing may rely on one. */
async function show(...blocks: [name: string, data: object][]) {
  await app.launch();
  start();
  await showBlocks(
    app.store,
    blocks.map(([name, data]) => block(`verdino/${name}`, { data: { title: 'Heading', ...data } })),
  );
  // Blocks appear asynchronously; waiting for the shared heading lets a test look for their
  // content right away.
  await screen.findAllByText('Heading');
}
/**
 * Takes the last match, since a pop-up or a new screen may repeat a text that is still drawn
 * beneath it. When there is no match, the search itself fails after its timeout, so the last
 * element exists.
 */
const press = async (text: string) => fireEvent.press((await screen.findAllByText(text)).at(-1)!);
const pressButton = async (name: string) => fireEvent.press((await screen.findAllByLabelText(name)).at(-1)!);
/**
 * Flattens the addresses of all lookups, so a test need not know how they were grouped into
 * requests.
 */
const lookedUp = () => app.site.sent('POST tessarine-app/core/v1/bulk-url-details').flatMap(({ body }) => body.urls);

test('a video card plays a YouTube id as text in the pop-up, and hands a link without one to the app', async () => {
  // Has 'youtube' in its path but names no video, so a check for the word alone would be fooled.
  const tips = `${app.site.url}/youtube-tips/`;
  const block_data = [
    { title: 'Film', deep_link: 'https://youtu.be/a"<!--<script>' },
    { title: 'Tips', deep_link: tips },
  ];
  await show(['video-cards', { style_type: 'style6', block_data }]);
  await press('Film');
  // The id goes into a script within the page. Its quote must be escaped, or it would end the
  // string, and '<' must become a code, or '<!--<script>' would change how the page is parsed.
  // `String.raw` keeps the backslashes as they are written.
  expect((await screen.findByTestId('web-view')).props.source.html).toContain(String.raw`"a\"\u003c!--\u003cscript>"`);
  await pressButton('Close');
  expect(screen.queryByTestId('web-view')).toBeNull();
  await press('Tips');
  // The lookup shows that the app's own link handling took the address over.
  await waitFor(() => expect(lookedUp()).toContain(tips));
});

test('a story moves on after its video, then waits for taps, and says when it or its video cannot be loaded', async () => {
  await show(['stories', { block_data: [{ id: 9871, title: 'Teaser' }] }]);
  await press('Teaser');
  // A length of 0.01 seconds makes 10 ms, and the grace time adds 500, so the story moves on by
  // itself after about half a second.
  await fireEvent(await screen.findByTestId('video'), 'load', { duration: 0.01 });
  await screen.findByText('Before the heat');
  await pressButton('Next slide');
  await screen.findByText('On weeds');
  // From the third slide, two taps lead back to the first, and the third tap steps before it,
  // which closes the story.
  for (let tap = 0; tap < 3; tap++) await pressButton('Previous slide');
  expect(screen.queryByLabelText('Next slide')).toBeNull();

  // Opening again fetches the slides anew and begins with the video.
  await press('Teaser');
  await fireEvent(await screen.findByTestId('video'), 'error', 'Forbidden');
  await screen.findByText('This video is not available.');
  await pressButton('Close');

  // The request succeeds here, but its answer holds no slides, which has to end in the same alert
  // as a failed one.
  app.site.fail('GET wp/v2/verdino_stories/:id', { body: {} });
  await press('Teaser');
  expect(await waitForAlert()).toMatchObject({ title: 'error fetching' });
  // The viewer must stay closable although nothing was loaded.
  expect(screen.getByLabelText('Close')).toBeTruthy();
});

test('a story that was opened without a network comes with it', async () => {
  await show(['stories', { block_data: [{ id: 9871, title: 'Teaser' }] }]);
  const setOnline = (online: boolean) => act(async () => void app.store.dispatch(changeNetworkStatus(online)));
  await setOnline(false);
  // Fails once only, so the attempt after the network's return gets the real answer.
  app.site.fail('GET wp/v2/verdino_stories/:id', 'dropped connection', 1);
  await press('Teaser');
  await waitForAlert();
  // The change from offline to online sets off the second attempt, without another press.
  await setOnline(true);
  expect(await screen.findByTestId('video')).toBeTruthy();
});

test('a story waits while the phone pauses its film, as for a call, but not at the end of the film', async () => {
  await show(['stories', { block_data: [{ id: 9871, title: 'Teaser' }] }]);
  await press('Teaser');
  const film = await screen.findByTestId('video');
  await fireEvent(film, 'load', { duration: 60 });
  // Reports the film's start, as a real player would; the slide treats its first start differently
  // from later ones.
  await fireEvent(film, 'pausedChange', false);
  // Leaves 40 seconds, well above the one second below which a pause counts as the end.
  await fireEvent(film, 'progress', { currentTime: 20, duration: 60 });
  await fireEvent(film, 'pausedChange', true);
  // The slide has taken over the phone's pause; its timer is held along with it.
  expect(film.props.paused).toBe(true);
  await pressButton('Play');
  expect(film.props.paused).toBe(false);

  // Leaves 0.4 seconds, so the pause that follows belongs to the end and the slide must not take
  // it over.
  await fireEvent(film, 'progress', { currentTime: 59.6, duration: 60 });
  await fireEvent(film, 'pausedChange', true);
  expect(film.props.paused).toBe(false);
});

test('a film in a story or the pop-up says that it plays, and rests when another one does', async () => {
  await show(
    ['stories', { block_data: [{ id: 9871, title: 'Teaser' }] }],
    ['video-cards', { style_type: 'style6', block_data: [{ title: 'Film', deep_link: 'https://youtu.be/abc' }] }],
  );
  const playing = () => app.store.getState().media.activePlayer;
  const playAnother = () => act(async () => app.store.dispatch(updateMediaActive('another')));
  // Another player is made active first, so the check below can only pass once the film has
  // announced itself.
  await playAnother();
  await press('Teaser');
  const film = await screen.findByTestId('video');
  await fireEvent(film, 'load', { duration: 60 });
  await waitFor(() => expect(playing()).not.toBe('another'));
  expect(film.props.paused).toBe(false);
  await playAnother();
  // The film rests because the store names another player; nobody pressed pause.
  await waitFor(() => expect(film.props.paused).toBe(true));
  await pressButton('Close');

  await press('Film');
  // The web page reports its state by messages, so this stands for the moment in which its player
  // starts.
  await fireEvent(await screen.findByTestId('web-view'), 'message', { nativeEvent: { data: 'PLAYING' } });
  await waitFor(() => expect(playing()).not.toBe('another'));
  await playAnother();
  // A film in a web view has no `paused` prop to set; it is stopped by a script sent into the
  // page.
  await waitFor(() => expect(injectedScripts.at(-1)).toContain('pauseVideo'));
});

test('a filtered strip drops items without an access record, and blocks without items keep their header', async () => {
  // An empty access record counts as free, unlike a missing one, which 'Unknown' has below.
  const free = Array.from({ length: 6 }, () => ({ title: 'Free', category: 'One, Two', tq_access: {} }));
  const block_data = [{ title: 'Unknown' }, { title: 'Locked', tq_access: locked() }, ...free];
  await show(
    ['streamer-videos', { block_data, per_page: '', access_control_filter: true }],
    ['streamer-collections', { style_type: 'style2' }],
  );
  // Six free items pass the filter and five of them are drawn, each with the first of its two
  // categories.
  expect(screen.getAllByText('One')).toHaveLength(5);
  expect(screen.queryByText(/Unknown|Locked/)).toBeNull();
  // The second block has no items at all, yet its heading must be there.
  expect(screen.getAllByText('Heading')).toHaveLength(2);
  expect(screen.getAllByText('See all')).toHaveLength(1);
});

test('profile cards and achievements draw what is there', async () => {
  // A group with a total of 0 is the edge case: its count must read '0/0' and not break the card.
  const groups = [
    { label: 'None', completed: 0, total: 0 },
    { label: 'Some', completed: 3, total: 5 },
  ];
  // Three achievements against a `per_page` of 2, so 'Cut' must not appear in either style.
  const achievements = [
    { achievement_title: 'Twice', times_earned: 2, earned_by: [{}, {}, {}, {}] },
    { achievement_title: 'Stepped', steps: { posts: [{}] } },
    { achievement_title: 'Cut' },
  ];
  await show(
    ['profile-card', { style_type: 'style2', text_1: 'Hello', block_data: {} }],
    ['profile-card', { style_type: 'style3', block_data: { user_profile_progress: { groups } } }],
    [
      'profile-card',
      { style_type: 'style3', text_4: 'Done', block_data: { user_profile_progress: { completion_percentage: 100 } } },
    ],
    ['achievements-card', { style_type: 'style1', per_page: 2, block_data: [{ achievements }] }],
    ['achievements-card', { style_type: 'style2', per_page: 2, show_see_all: true, block_data: [{ achievements }] }],
  );
  for (const text of ['Hello Default Name', '100%', '0/0 Steps Completed', 'Step 1', '+1'])
    await screen.findByText(text);
  // Anchored at both ends, so that a longer text which merely contains one of these words does not
  // count.
  expect(screen.queryByText(/^(Done|Cut|See all)$/)).toBeNull();
  expect(['0/0', '3/5'].map((count) => styleOf(screen.getByText(count)).color)).toEqual(['#FD151B', '#8A959E']);
  // The second word of the greeting changes at 12 and at 17; the hours just before, 11 and 16,
  // still belong to the earlier part of the day.
  expect([11, 12, 16, 17].map((hour) => greetingAt(hour).split(' ')[1])).toEqual([
    'Morning',
    'Afternoon',
    'Afternoon',
    'Evening',
  ]);
  // Both limits belong to the better colour: 80 is green while 79.9 is not rounded up to it, and
  // 50 is orange while 49 is red.
  expect([80, 79.9, 50, 49].map((progress) => ringColor({ progress }))).toEqual([
    '#9bb167',
    '#fb8728',
    '#fb8728',
    '#f43f5e',
  ]);
});

/**
 * Opens a screen by its route, as a logged-in member. The app has to be drawn before the
 * navigation, so it waits for 'Forums' first.
 */
async function openScreen(route: string, params: object = {}) {
  await app.launch();
  await app.logIn();
  await app.flush();
  start();
  const { close } = await openApp(app.site);
  await screen.findAllByText('Forums');
  // `website` comes after the params, so the fake site's address wins over one that a test passes.
  await act(async () => getNavigationService().navigate(unlistedRoute(route), { ...params, website: app.site.url }));
  return close;
}

test('a home whose collections fail asks no further, says so, can be loaded again and be left', async () => {
  // One failure is enough: the first load uses it up, and 'Retry' then reaches a working site.
  app.site.fail('GET wp/v2/verdino_collections', { status: 502 }, 1);
  const close = await openScreen('streamer');
  await screen.findByText('The library could not be loaded.');
  // Videos are not asked for once the collections have failed.
  expect(app.site.sent('GET wp/v2/verdino_videos')).toEqual([]);
  await press('Retry');
  await screen.findByText('Play');
  // A press in the moment in which the posters appear is lost.
  await act(async () => {});
  await press('The kitchen in autumn');
  // Unlike that of the cards, this dialog has no font of its own.
  expect(styleOf(await screen.findByText('Tell me more')).fontFamily).toBeUndefined();
  await pressButton('Back');
  await waitFor(() => expect(screen.queryByText('Play')).toBeNull());
  await close();
});

test('a film stops under a screen that a notification opens, which stands upright', async () => {
  const lock = jest.spyOn(phoneScreen, 'lockOrientation').mockResolvedValue();
  const video_url = 'https://film.example/garden.mp4';
  const close = await openScreen('streamer_player', { movie: { video_url } });
  // Finds the player by its address, whichever component holds it. Before it is drawn the result
  // is undefined, so `waitFor` keeps trying.
  const isPaused = () => screen.container.queryAll(({ props }) => props.source?.uri === video_url)[0]?.props.paused;
  await waitFor(() => expect(isPaused()).toBe(false));
  // The new screen goes on top and the player's stays mounted beneath it, which is why its
  // `paused` prop can still be read.
  await act(async () => getNavigationService().navigate(unlistedRoute('all_achievements')));
  await waitFor(() => expect(isPaused()).toBe(true));
  expect(lock).toHaveBeenLastCalledWith('portrait');
  await close();
});

test('a film that was paused for hours goes on where it was, with a newly signed link', async () => {
  const close = await openScreen('streamer_player', { movie: { video_url: 'https://cdn.example/garden.mp4' } });
  const film = () => screen.findByTestId('video');
  // Pauses and resumes, then gives the link the player holds, so the same steps can be compared
  // before and after the hours have passed.
  const linkAfterPause = async () => {
    await pressButton('Pause');
    await pressButton('Play');
    return (await film()).props.source.uri;
  };
  const first = (await film()).props.source.uri;
  await fireEvent(await film(), 'load', { duration: 60 });
  // 20 seconds is the position that has to survive the change of link.
  await fireEvent(await film(), 'progress', { currentTime: 20, duration: 60 });
  // After a short pause the link is kept, as another one would load the film anew.
  expect(await linkAfterPause()).toBe(first);

  const now = Date.now();
  // Three hours are 10,800,000 milliseconds. From here the clock stands still at that later time.
  jest.spyOn(Date, 'now').mockReturnValue(now + 3 * 60 * 60 * 1000);
  expect(await linkAfterPause()).not.toBe(first);
  // It may play from the start for a moment before it is said to have loaded.
  await fireEvent(await film(), 'progress', { currentTime: 0.1, duration: 60 });
  await fireEvent(await film(), 'load', { duration: 60 });
  // Had the 0.1 from before the load been taken as the new position, this would be a seek to 0.1.
  expect(videoCommands.at(-1)).toBe('seek 20');
  await close();
});

describe('the details', () => {
  const openDetails = (movie: object) => openScreen('video_details', { movie });
  // A function, since the site's address is read when a test runs and not while the tests are
  // being declared.
  const json_link = () => `${app.site.url}/wp-json/wp/v2/verdino_collections/9851`;

  test('play in landscape, refuse what is locked or missing, and steer YouTube', async () => {
    const lock = jest.spyOn(phoneScreen, 'lockOrientation').mockResolvedValue();
    const close = await openDetails({ json_link: json_link() });
    await press('Play');
    // The end of the film sets off the report checked below, with 100 percent and `completed`
    // true.
    await fireEvent(await screen.findByTestId('video'), 'end');
    expect(lock).toHaveBeenLastCalledWith('landscapeLeft');
    const report = { video_id: 9801, percentage: 100, completed: true, collection_id: 9851, user_id: 1 };
    await waitFor(() => expect(app.site.db.streamer.watched).toEqual([report]));
    await pressButton('Back');
    // Leaving the player must give back the upright position, or the details would stay in
    // landscape.
    await waitFor(() => expect(lock).toHaveBeenLastCalledWith('portrait'));

    await press('Tomatoes from the top');
    const page = await screen.findByTestId('web-view');
    // The page first says that it is ready, then where it is: 754 seconds are 12 minutes and 34
    // seconds, hence '12:34'.
    for (const message of [{ isReady: true }, { currentTime: 30, duration: 754 }]) {
      await fireEvent(page, 'message', { nativeEvent: { data: JSON.stringify(message) } });
    }
    await screen.findByText('12:34');
    await pressButton('Forward 10 seconds');
    // From 30 seconds, ten forward make 40. The pattern also demands that play was sent before the
    // seek.
    expect(injectedScripts.join()).toMatch(/playVideo.*seekTo\(40, true\)/);
    await pressButton('Back');

    await press('A night with the slugs');
    expect(await waitForAlert()).toMatchObject({ title: 'This video is not available.' });
    await press('Jars for the winter');
    await screen.findByText('For friends of the garden');
    // Unlike that of the cards, this dialog has no font of its own.
    expect(styleOf(screen.getByText('Tell me more')).fontFamily).toBeUndefined();
    await close();
  });

  test('open a link that names YouTube but no video as a page', async () => {
    // Contains 'youtube' without a video id, so neither player can show it.
    const video_url = `${app.site.url}/youtube-tips/`;
    const close = await openScreen('video_details', { movie: { title: 'Tips', video_url }, type: 'videos' });
    await press('Play');
    // The site has no such page, and the app says so.
    const shown = () => getNavigationService().getNavigator()?.getCurrentRoute()?.name;
    await waitFor(() => expect(shown()).toBe('ContentUnavailableScreen'));
    await close();
  });

  test("show the block's item when its record fails to load, and the record once the network is back", async () => {
    // Only the first request for the record fails, which leaves the second one to succeed.
    app.site.fail('GET wp/v2/verdino_collections/:id', { status: 500 }, 1);
    const close = await openDetails({ title: 'From the block', json_link: json_link() });
    await screen.findByText('From the block');
    // The block's item has a title but no video, so pressing play has to end in the alert.
    await press('Play');
    expect(await waitForAlert()).toMatchObject({ title: 'This video is not available.' });
    // Going offline first matters: it is the return of the network that makes the screen ask for
    // the record again.
    await act(async () => playPhone.setOffline());
    await act(async () => playPhone.setOnline());
    await screen.findByText('Tomatoes from the top');
    await close();
  });
});
