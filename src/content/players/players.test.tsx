/*
 * Tests the embedded player from outside: each test renders it, speaks for the page inside by
 * sending messages to the fake web view, and then looks at the scripts injected in return, the
 * callbacks and the styles. Network, app state and back button are changed through the store and
 * the fake phone. The lists of injected scripts and video commands belong to the fakes and grow
 * during a test, so expectations name everything since the start, in order.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Dimensions } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { Provider } from 'react-redux';
import { setUpApp } from '@/app/testing';
import { documentDirectory, writeFile } from '@/platform/files';
import * as idleTimer from '@/platform/keepAwake';
import * as phoneScreen from '@/platform/screen';
import { playPhone } from '@/platform/testing';
import { videoCommands } from '@/platform/video/index.fake';
import { injectedScripts } from '@/platform/webView/index.fake';
import { changeNetworkStatus } from '@/store/slices/network';
import { getFeatureParts, installFeatureParts } from '@/ui/featureParts';
import { EmbeddedVideoPlayer } from './EmbeddedVideoPlayer';
import * as vimeoEmbed from './vimeoEmbed';

const app = setUpApp();
const youtube = 'https://youtu.be/abcdefghijk';
const vimeo = 'https://vimeo.com/777';
/**
 * The reasons that now keep the screen on: the two spies below add and remove them, so an empty
 * set means that it may sleep.
 */
const awake = new Set<string>();

beforeEach(async () => {
  // Emptied in place, because an imported binding can't be given a new array.
  injectedScripts.length = 0;
  // A 4:3 shape, unlike the 16:9 of the other videos here, so a height shows whose shape was used.
  jest.spyOn(vimeoEmbed, 'getVimeoEmbedData').mockResolvedValue({ width: 400, height: 300 });
  jest.spyOn(phoneScreen, 'lockOrientation').mockResolvedValue();
  jest.spyOn(idleTimer, 'keepAwake').mockImplementation((reason) => void awake.add(reason));
  jest.spyOn(idleTimer, 'letSleep').mockImplementation((reason) => void awake.delete(reason));
  await app.launch();
});

/**
 * The store's provider is part of the rendered tree, not of the wrapper, so a rerender has to
 * bring it along.
 */
const show = (players: ReactNode) =>
  render(<Provider store={app.store}>{players}</Provider>, { wrapper: GestureHandlerRootView });
/**
 * Speaks as the page in the web view number `which`, counted from 0 in render order, once it is
 * there.
 */
const say = async (data: string, which = 0) =>
  fireEvent((await screen.findAllByTestId('web-view'))[which]!, 'message', { nativeEvent: { data } });
/**
 * Compares the whole list, so a command too many fails as well. It waits because `usePlayback`
 * sends play and pause only after a delay of 100 ms.
 */
const expectCommands = (...methods: string[]) =>
  waitFor(() => expect(injectedScripts).toEqual(methods.map((name) => expect.stringContaining(`player.${name}()`))));

test('starting a second video pauses the first, also without ids, and a repeated word is told once', async () => {
  const videoCallback = jest.fn();
  await show(
    <>
      <EmbeddedVideoPlayer url={youtube} width={320} videoCallback={videoCallback} />
      <EmbeddedVideoPlayer url="https://site.example/a.mp4" width={320} />
    </>,
  );
  await waitFor(() => expect(screen.getAllByTestId('web-view')).toHaveLength(2));
  await say('PLAYING');
  await say('PLAYING');
  // The other player takes over the place of the active one, which makes the first one pause.
  await say('PLAYING', 1);
  await expectCommands('pauseVideo');
  expect(videoCallback).toHaveBeenCalledTimes(1);

  // The same word as before counts again: being displaced has set the first player's state to
  // stopped, so this isn't taken for a repetition.
  await say('PLAYING');
  await expectCommands('pauseVideo', 'pause');
});

// The fake page never answers with PAUSED, so the state stays at playing, and that is why the
// return to the app asks it to play again.
test('a video pauses in the background and resumes; removed, it lets the screen sleep', async () => {
  const { unmount } = await show(<EmbeddedVideoPlayer url={youtube} width={320} />);
  await say('PLAYING');
  await act(async () => playPhone.setAppState('background'));
  await act(async () => playPhone.setAppState('active'));
  await expectCommands('pauseVideo', 'playVideo');
  expect(awake.size).toBe(1);
  await unmount();
  expect(awake.size).toBe(0);
});

test('a video leads elsewhere only for a press', async () => {
  await show(<EmbeddedVideoPlayer url='<iframe src="https://a.example/"></iframe>' width={320} />);
  const page = await screen.findByTestId('web-view');
  // Reads the handler afresh on each call, and asks for the same address both times, so only the
  // click between them can change the answer.
  const mayLoad = () => page.props.onShouldStartLoadWithRequest({ url: 'https://a.example/?youtube.com/watch' });
  expect(mayLoad()).toBe(true);
  await fireEvent(page, 'click');
  expect(mayLoad()).toBe(false);
});

test('in full screen the phone may turn and the player is as large as the screen', async () => {
  await show(<EmbeddedVideoPlayer url={youtube} width={320} />);
  await say('{"isFullscreen":true}');
  expect(phoneScreen.lockOrientation).toHaveBeenLastCalledWith('any');
  expect(screen.getByTestId('web-view')).toHaveStyle({ height: Dimensions.get('screen').height });
  await say('{"isFullscreen":false}');
  expect(phoneScreen.lockOrientation).toHaveBeenLastCalledWith('portrait');
  // Back in the lesson the size follows from the width again: 320 × 9 / 16 = 180.
  expect(screen.getByTestId('web-view')).toHaveStyle({ width: 320, height: 180 });
});

test('a turned phone keeps the page of a playing video, and the back button leaves full screen before the lesson', async () => {
  await show(<EmbeddedVideoPlayer url={youtube} width={320} />);
  const view = await screen.findByTestId('web-view');
  const { source } = view.props;
  // False means that no handler took the press, so it would go on to leave the lesson.
  expect(playPhone.pressBack()).toBe(false);
  await say('{"isFullscreen":true}');
  // Stands for the turn: the same tree with a new width.
  await screen.rerender(
    <Provider store={app.store}>
      <EmbeddedVideoPlayer url={youtube} width={640} />
    </Provider>,
  );
  expect(screen.getByTestId('web-view')).toBe(view);
  // The page's script holds the width, so a rebuilt source would differ and load the page anew,
  // losing the place in the video.
  expect(view.props.source).toBe(source);
  expect(playPhone.pressBack()).toBe(true);
  // Needs no waiting, since the call that leaves full screen is injected without the delay of play
  // and pause.
  expect(injectedScripts).toEqual([expect.stringContaining('document.exitFullscreen()')]);
  await say('{"isFullscreen":false}');
  expect(view).toHaveStyle({ width: 640, height: 360 });
  expect(playPhone.pressBack()).toBe(false);
});

test("offline, a service's video gives way to a notice of its own shape, and a file keeps its page", async () => {
  await show(
    <>
      <EmbeddedVideoPlayer url={vimeo} width={320} />
      <EmbeddedVideoPlayer url="https://site.example/a.mp4" width={320} />
    </>,
  );
  await act(async () => void app.store.dispatch(changeNetworkStatus(false)));
  // 320 wide at 400 × 300 gives 320 × 300 / 400 = 240.
  expect((await screen.findByText(/available for offline view/)).parent).toHaveStyle({ height: 240 });
  // The one web view left is the file's.
  expect(await screen.findAllByTestId('web-view')).toHaveLength(1);
});

test('a video that has begun keeps its place below the notice, and leaves the whole screen for it', async () => {
  await show(<EmbeddedVideoPlayer url={youtube} width={320} />);
  await say('PLAYING');
  await say('{"isFullscreen":true}');
  const page = screen.getByTestId('web-view');
  const setOnline = (online: boolean) => act(async () => void app.store.dispatch(changeNetworkStatus(online)));
  await setOnline(false);
  expect(screen.getByText(/available for offline view/)).toBeTruthy();
  const leaves = expect.stringContaining('exitFullscreen()');
  // Leaving comes first in the list, as it is injected at once while the pause waits out its
  // delay.
  await waitFor(() => expect(injectedScripts).toEqual([leaves, expect.stringContaining('player.pauseVideo()')]));
  // The page hasn't reported the end of full screen here; the player has to let go of the back
  // button without that.
  expect(playPhone.pressBack()).toBe(false);

  await setOnline(true);
  expect(screen.queryByText(/available for offline view/)).toBeNull();
  // The very same view as before, not a new one, so the page was never unmounted.
  expect(screen.getByTestId('web-view')).toBe(page);
});

test('a downloaded copy shows its poster until it plays, seeks, and plays again from the start', async () => {
  // Replaces one part and keeps the others, so that the player finds a local file for the video.
  installFeatureParts({ ...getFeatureParts(), findLocalAsset: async () => `${documentDirectory}777.mp4` });
  // The path has to be the one that `thumbnailOf` makes from the link, whose id is 777.
  await writeFile(`${documentDirectory}thumbnails/777`, 'poster');
  const [onPlay, videoCallback] = [jest.fn(), jest.fn()];
  await show(<EmbeddedVideoPlayer url={vimeo} width={320} controls onPlay={onPlay} videoCallback={videoCallback} />);
  await screen.findByTestId('video-thumbnail');
  // Looked up each time, so that the props are those of the latest render.
  const video = () => screen.getByTestId('video');
  await fireEvent(video(), 'load', { duration: 100, width: 16, height: 9 });

  await fireEvent.press(screen.getByRole('button', { name: 'Play' }));
  expect([video().props.paused, onPlay.mock.calls.length]).toEqual([false, 1]);
  expect(screen.queryByTestId('video-thumbnail')).toBeNull();
  await fireEvent(screen.getByRole('adjustable'), 'accessibilityAction', { nativeEvent: { actionName: 'increment' } });
  expect(screen.getByText('0:05')).toBeOnTheScreen();

  await fireEvent(video(), 'end');
  // Only the end arrives here: for a local copy the start is told through `onPlay`.
  expect(videoCallback.mock.calls).toEqual([[{ nativeEvent: { data: 'ENDED' } }]]);
  await fireEvent.press(screen.getByRole('button', { name: 'Play' }));
  // The first seek is the step of 5 seconds made above, the second the return to the start when
  // Play is pressed after the end.
  expect(videoCommands).toEqual(['seek 5', 'seek 0']);
  await act(async () => playPhone.setAppState('background'));
  expect(video().props.paused).toBe(true);
});
