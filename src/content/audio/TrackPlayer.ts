import { audioQueue } from '@/platform/audioQueue';
import { audioEvents, reportState, type Track } from '@/platform/audioQueue/events';

/** Null without an id or an address. */
export const createTrack = (id?: string, url?: string, title = '', artist = ''): Track | null =>
  id && url ? { id, url, title, artist } : null;

/** The app's one audio player. A customer's code decides what it plays. Times are seconds. */
export const TrackPlayer = {
  /** Comes before the first track; a second call does no harm. */
  setupPlayer: () => audioQueue.setUp(),
  add: async (tracks: Track | Track[]) => audioQueue.add([tracks].flat()),
  /** Empties the queue. */
  reset: async () => audioQueue.clear(),
  play: async () => audioQueue.play(),
  pause: async () => audioQueue.pause(),
  /** Back to the start of the track, which stays in the queue. */
  async stop() {
    audioQueue.pause();
    await audioQueue.seekTo(0);
    reportState('stopped');
  },
  skipToNext: async () => audioQueue.skip(1),
  skipToPrevious: async () => audioQueue.skip(-1),
  seekTo: (position: number) => audioQueue.seekTo(position),
  /** From 0 to 1. */
  setVolume: async (volume: number) => audioQueue.setVolume(volume),
  getPosition: async () => audioQueue.getProgress().position,
  getDuration: async () => audioQueue.getProgress().duration,
  /** Hears every event of the player. Returns what ends it. */
  addListener: audioEvents.add,
};
