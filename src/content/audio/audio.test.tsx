/*
 * Runs the bar, the playback service and the store together on a fake audio queue. Every test
 * begins with a launched app, two queued tracks and the bar allowed, but nothing playing.
 * playedAudio shows what reached the player, and player() what the store heard of it. Some
 * expectations depend on the platform the tests run for.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { Provider } from 'react-redux';
import { setUpApp } from '@/app/testing';
import { getExternalCodeSetup } from '@/hooks';
import { createTrack, TrackPlayer } from '@/kit';
import { audioEvents } from '@/platform/audioQueue/events';
import { playedAudio } from '@/platform/audioQueue/index.fake';
import { isIos } from '@/platform/os';
import { shownAlert } from '@/platform/testing';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { MiniController } from './MiniController';
import { provideDispatch, setUpTrackPlayer } from './playbackService';

const app = setUpApp();
const player = () => app.store.getState().trackPlayer;
/**
 * The menu button is there whether the menu is open or not, so it stands for the whole bar. A
 * query gives null instead of throwing, which lets a test expect absence.
 */
const bar = () => screen.queryByLabelText('Player menu');
/**
 * Waits for the button, because the bar is loaded lazily and is not there on the first render.
 */
const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));
const show = () =>
  render(
    <Provider store={app.store}>
      <MiniController />
    </Provider>,
    { wrapper: GestureHandlerRootView },
  );

// The dispatch is provided before the tracks are added, since the playback service drops what it
// would tell the store while it has none.
beforeEach(async () => {
  await app.launch();
  setUpTrackPlayer();
  provideDispatch(app.store.dispatch);
  getExternalCodeSetup().trackPlayerApi.setShowAcrossScreens(true);
  await TrackPlayer.add([createTrack('one', 'https://a.org/1.mp3')!, createTrack('two', 'https://a.org/2.mp3')!]);
});

test('a track needs an id and an address', () => {
  expect([createTrack('', 'a'), createTrack('a')]).toEqual([null, null]);
});

test('the bar comes with the first sound, stays through a pause and goes at logout', async () => {
  await show();
  expect(bar()).toBeNull();
  // 3725 seconds are 62 minutes and 5 seconds, and the text does not carry them over into hours.
  // The decrement then takes off 200, a twentieth of the 4000 that are the slider's maximum.
  Object.assign(playedAudio, { position: 3725, duration: 4000 });
  await act(TrackPlayer.play);
  expect(await screen.findByText('62:05')).toBeOnTheScreen();
  await fireEvent(screen.getByRole('adjustable'), 'accessibilityAction', { nativeEvent: { actionName: 'decrement' } });
  expect(playedAudio.position).toBeCloseTo(3525);

  // Only playing makes the bar visible and a pause does not hide it, so it must still be there.
  await press('Pause');
  expect(player()).toMatchObject({ state: 'paused', currentTrackId: 'one', miniControllerVisible: true });
  // Logout works in two places: the reducer returns to its initial state, which removes the bar,
  // and an epic empties the queue.
  await act(async () => void app.store.dispatch(makeAction(ActionTypes.LOGOUT)));
  expect([bar(), player().currentTrackId]).toEqual([null, null]);
  expect(playedAudio.tracks).toEqual([]);
});

test('without the switch of the custom code there is no bar', async () => {
  getExternalCodeSetup().trackPlayerApi.setShowAcrossScreens(false);
  // Playing first makes the store call for the bar, so the switch alone accounts for its absence.
  await TrackPlayer.play();
  await show();
  expect(bar()).toBeNull();
});

test.each([
  ["the app's menu leaves the track playing", undefined, true],
  [
    'a custom menu pauses it',
    ({ closePlayer }: { closePlayer: () => void }) => <Text onPress={closePlayer}>Close player</Text>,
    false,
  ],
])('closing the bar by %s', async (_what, Menu, playsOn) => {
  if (Menu) getExternalCodeSetup().trackPlayerApi.setMiniControllerMenuRenderer(Menu);
  await TrackPlayer.play();
  await show();
  await press('Player menu');
  // The app's own menu and the custom one both show this text, so one press serves both cases.
  await fireEvent.press(screen.getByText('Close player'));
  expect([bar(), playedAudio.isPlaying]).toEqual([null, playsOn]);
});

test('remote controls work without a store; only iOS skips, seeks, ducks and shows errors', () => {
  // Without an argument this takes the dispatch away again, so the play command reaches the audio
  // while the store's state stays null.
  provideDispatch();
  audioEvents.tell({ type: 'remote-play' });
  audioEvents.tell({ type: 'remote-next' });
  audioEvents.tell({ type: 'remote-seek', position: 12 });
  audioEvents.tell({ type: 'remote-duck', ducking: true });
  audioEvents.tell({ type: 'playback-error', error: 'No such file' });

  expect([playedAudio.isPlaying, player().state]).toEqual([true, null]);
  // On iOS the skip leads to the second track, the seek to 12 seconds and the ducking to half
  // volume. Android's filter drops all three events, so the values stay as they began.
  expect(playedAudio).toMatchObject(isIos ? { at: 1, position: 12, volume: 0.5 } : { at: 0, position: 0, volume: 1 });
  expect(shownAlert()?.title).toBe(isIos ? 'An error ocurred' : undefined);
});
