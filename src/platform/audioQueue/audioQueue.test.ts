/*
 * Runs the real queue over made-up playlists and checks two recoveries: a new playlist takes over
 * after an error, and on iOS the lock screen is claimed again once films rest. The queue is loaded
 * once, so its tracks and playlist carry over from the first test to the second.
 */
import { createAudioPlaylist, setAudioModeAsync, type AudioPlaylist } from 'expo-audio';
import { isIos } from '../os';
import { reportState, restingFilms } from './events';
import type * as Phone from './index';

jest.mock('expo-audio', () => ({
  createAudioPlaylist: jest.fn(),
  createAudioPlayer: () => ({ addListener: () => {} }),
  setAudioModeAsync: jest.fn(async () => {}),
}));

const { audioQueue } = jest.requireActual<typeof Phone>('./index');

/** As on Android: an error puts an end to it, and `play` does nothing from then on. */
function makePlaylist() {
  const listeners: Record<string, (event: object) => void> = {};
  const state = { urls: [] as string[], isPlaying: false, hasFailed: false };
  const playlist = {
    currentIndex: 0,
    currentTime: 0,
    volume: 1,
    add: ({ uri }: { uri: string }) => state.urls.push(uri),
    // After a failure this stays false, so the first test can pass only with a new playlist.
    play: () => (state.isPlaying = !state.hasFailed),
    skipTo: (index: number) => (playlist.currentIndex = index),
    seekTo: async (seconds: number) => void (playlist.currentTime = seconds),
    addListener: (name: string, listener: (event: object) => void) => (listeners[name] = listener),
    fail() {
      Object.assign(state, { isPlaying: false, hasFailed: true });
      listeners.playlistStatusUpdate!({ playing: false, error: { message: 'Source error' } });
    },
    setActiveForLockScreen: jest.fn(),
    destroy: jest.fn(),
    release: jest.fn(),
    state,
  };
  return playlist;
}

it('plays on at the same place after a lost connection', () => {
  const [first, second] = [makePlaylist(), makePlaylist()];
  // Handed out in order: the first add gets one, and the replacement after the error gets the
  // other.
  for (const made of [first, second])
    jest.mocked(createAudioPlaylist).mockReturnValueOnce(made as unknown as AudioPlaylist);
  audioQueue.add(['a', 'b'].map((id) => ({ id, url: `https://site.test/${id}.mp3` })));
  audioQueue.play();
  Object.assign(first, { currentIndex: 1, currentTime: 42, volume: 0.5 });
  first.fail();

  audioQueue.play();
  expect(second).toMatchObject({
    currentIndex: 1,
    currentTime: 42,
    volume: 0.5,
    state: { urls: first.state.urls, isPlaying: true },
  });
  expect(first.release).toHaveBeenCalled();
});

it('claims the lock screen back on iOS from films that rest or go', () => {
  jest.useFakeTimers();
  jest.mocked(createAudioPlaylist).mockReturnValueOnce(makePlaylist() as unknown as AudioPlaylist);
  audioQueue.add([{ id: 'c', url: 'https://site.test/c.mp3' }]);
  // The playlist made last: left over from the first test, or the one above when this test runs
  // alone.
  const playlist: ReturnType<typeof makePlaylist> = jest.mocked(createAudioPlaylist).mock.results.at(-1)!.value;
  const claimsWhile = (state: 'paused' | 'playing') => {
    reportState(state);
    // Cleared after the state is reported, so that only calls caused by resting films count.
    const claims = [jest.mocked(setAudioModeAsync).mockClear(), playlist.setActiveForLockScreen.mockClear()];
    // Each tell restarts the delay, so three in a row end in one claim, not three.
    for (let count = 0; count < 3; count++) restingFilms.tell();
    jest.runAllTimers();
    return claims.map(({ mock }) => mock.calls.length);
  };
  // The counts are audio mode, then lock screen: while paused, iOS leaves the mode alone but shows
  // the track again.
  expect(claimsWhile('paused')).toEqual(isIos ? [0, 1] : [0, 0]);
  expect(claimsWhile('playing')).toEqual(isIos ? [1, 1] : [0, 0]);
  jest.useRealTimers();
});
