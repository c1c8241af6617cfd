/*
 * Imitates the queue without sound: commands change one plain object and report through the shared
 * events. Time doesn't pass by itself, so no track ends or follows another unasked.
 */
import { reportState, reportTrack, type AudioQueue, type Track } from './events';

const silent = () => ({
  tracks: [] as Track[],
  at: 0,
  isSetUp: false,
  isPlaying: false,
  volume: 1,
  position: 0,
  duration: 0,
});

/** What the phone plays. Tests read it, and set `position` and `duration` as if time had passed. */
export const playedAudio = silent();

export function resetAudio() {
  // Filled anew rather than replaced, since importers hold this very object.
  Object.assign(playedAudio, silent());
  reportState('none');
}

function turnTo(at: number) {
  if (!playedAudio.tracks[at]) return;
  Object.assign(playedAudio, { at, position: 0 });
  reportTrack(playedAudio.tracks[at]);
}

function setPlaying(isPlaying: boolean) {
  if (!playedAudio.tracks.length) return;
  playedAudio.isPlaying = isPlaying;
  reportState(isPlaying ? 'playing' : 'paused');
}

export const audioQueue: AudioQueue = {
  setUp: async () => void (playedAudio.isSetUp = true),
  add(added) {
    // The push gives the new length, which equals the added count only if the queue was empty: 2
    // onto 0 gives 2, but 2 onto 3 gives 5.
    if (playedAudio.tracks.push(...added) === added.length) turnTo(0);
  },
  clear() {
    Object.assign(playedAudio, { tracks: [], at: 0, isPlaying: false, position: 0 });
    reportTrack(undefined);
    reportState('none');
  },
  play: () => setPlaying(true),
  pause: () => setPlaying(false),
  skip: (step) => turnTo(playedAudio.at + step),
  seekTo: async (seconds) => void (playedAudio.position = seconds),
  setVolume: (volume) => void (playedAudio.volume = volume),
  getProgress: () => ({ position: playedAudio.position, duration: playedAudio.duration }),
};
