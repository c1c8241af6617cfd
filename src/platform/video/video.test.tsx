/*
 * Runs the phone's `Video` on a mocked `expo-video`, whose one player is ready to play from the
 * start. What the component did is read from the calls of `mockPlayed`, the properties left on
 * `mockPlayer` and the props of the rendered view. The tests share these objects, so one that
 * checks all calls has to clear `mockPlayed` before it renders.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { reportState } from '../audioQueue/events';
import { isIos } from '../os';
import type * as Phone from './index';

// The phone's own file, on a library without films.
const { Video } = jest.requireActual<typeof Phone>('./index.tsx');

/**
 * Keeps the latest listener of each event, even after `remove`, which does nothing here. A test
 * calls it to play the library's part.
 */
const mockListeners = new Map<string, (event: object) => void>();
const mockPlayer = {
  status: 'readyToPlay',
  duration: 12,
  availableVideoTracks: [{ size: { width: 640, height: 360 } }],
  playbackRate: 1,
  play: () => {},
  pause: () => {},
  addListener(event: string, listener: (event: object) => void) {
    mockListeners.set(event, listener);
    return { remove: () => {} };
  },
};
const mockPlayed = jest.fn((_source: unknown) => mockPlayer);
// Jest hoists this above the `requireActual`, so the factory may run before `mockPlayed` has its
// value. The arrow function puts off reading it until a render.
jest.mock('expo-video', () => ({
  useVideoPlayer: (source: unknown) => mockPlayed(source),
  VideoView: 'VideoView',
}));

const mockLeadsTo: Record<string, string> = {};
// An address in `mockLeadsTo` answers 302 with its target as `location`. One that isn't there, as
// the target itself, answers 206.
jest.mock('expo/fetch', () => ({
  fetch: async (url: string) => ({
    status: mockLeadsTo[url] ? 302 : 206,
    headers: new Map([['location', mockLeadsTo[url]]]),
  }),
}));

const source = { uri: 'file:///film.mp4' };

// The mocked player sends no event here, so `onLoad` has to come from the state that it already
// has. The size is that of its first track.
test('a film that had loaded before it was listened to is reported all the same', async () => {
  const onLoad = jest.fn();
  await render(<Video source={source} onLoad={onLoad} />);
  expect(onLoad).toHaveBeenCalledWith({ duration: 12, width: 640, height: 360 });
});

test("a film has the phone's own controls while it fills the screen", async () => {
  await render(<Video source={source} style={{ width: 1 }} />);
  const view = () => screen.root!.queryAll(({ type }) => type === 'VideoView')[0]!;
  expect(view().props.nativeControls).toBe(false);
  await fireEvent(view(), 'fullscreenEnter');
  expect(view().props.nativeControls).toBe(true);
  await fireEvent(view(), 'fullscreenExit');
  expect(view().props.nativeControls).toBe(false);
});

// The library pauses all films that have a view when the app is left, or the phone is locked.
test('sound has no view', async () => {
  mockPlayed.mockClear();
  await render(<Video isSound source={source} />);
  expect(mockPlayed).toHaveBeenCalled();
  expect(screen.root!.queryAll(({ type }) => type === 'VideoView')).toEqual([]);
});

test.each([
  ['https://site.example/film.mp4', { accessToken: 'secret' }],
  ['https://files.example/film.mp4', {}],
])('a film that the site has at %s is played from there, with the token on the site only', async (uri, headers) => {
  const asked = 'https://site.example/films/7';
  mockLeadsTo[asked] = uri;
  mockPlayed.mockClear();
  await render(<Video source={{ uri: asked, headers: { accessToken: 'secret' } }} />);
  await waitFor(() => expect(mockPlayed).toHaveBeenCalled());
  // Compares every call, not just the last, so the player may not get the asked address or a stray
  // token even for one render.
  expect(mockPlayed.mock.calls.flat()).toEqual(mockPlayed.mock.calls.map(() => ({ uri, headers })));
});

test('a film goes on when the token is renewed', async () => {
  const signed = (accessToken: string) => ({ uri: 'https://site.example/film.mp4', headers: { accessToken } });
  await render(<Video source={signed('old')} />);
  await waitFor(() => expect(mockPlayed).toHaveBeenLastCalledWith(signed('old')));
  await screen.rerender(<Video source={signed('new')} />);
  // Lets pending promises settle, so that a switch to the new token would show by now.
  await act(async () => {});
  expect(mockPlayed).toHaveBeenLastCalledWith(signed('old'));
});

test('a silent loop mixes with other apps, but leaves the lock screen to the sound that this one plays', async () => {
  await render(<Video source={source} volume={0} loop />);
  expect(mockPlayer).toMatchObject({ audioMixingMode: 'mixWithOthers' });
  await act(async () => reportState('playing'));
  expect(mockPlayer).toMatchObject({ audioMixingMode: isIos ? 'doNotMix' : 'mixWithOthers' });
  await act(async () => reportState('paused'));
  expect(mockPlayer).toMatchObject({ audioMixingMode: 'mixWithOthers' });
});

if (isIos)
  test('on an iPhone a film isn’t paused by standing still for less than a frame, as after its bar was dragged', async () => {
    jest.useFakeTimers();
    const onPausedChange = jest.fn();
    await render(<Video source={source} onPausedChange={onPausedChange} />);
    const tell = (isPlaying: boolean) => act(async () => mockListeners.get('playingChange')!({ isPlaying }));
    await tell(false);
    await tell(true);
    await act(async () => jest.runAllTimers());
    // The stop is held back until the timers run, and the start that came before then cancels it:
    // false, true gives the one report `false`. The lone stop below is reported as `true`.
    expect(onPausedChange.mock.calls).toEqual([[false]]);
    await tell(false);
    await act(async () => jest.runAllTimers());
    expect(onPausedChange).toHaveBeenLastCalledWith(true);
    jest.useRealTimers();
  });
