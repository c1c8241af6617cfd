/*
 * Plays a list of tracks in the browser through one audio element, made at first need. Commands
 * act on the element, and its events come back as reported states. Changing the track means
 * waiting for an address to play, so shouldPlay remembers whether sound is wanted once it is
 * there.
 */
import { viewableUri } from '../files';
import { audioEvents, reportState, reportTrack, type AudioQueue, type Track } from './events';

let tracks: Track[] = [];
let at = 0;
let shouldPlay = false;
let made: HTMLAudioElement | undefined;

/** A browser's media keys stand in for the lock screen. */
function listenToMediaKeys({ mediaSession }: Navigator) {
  const keys = [
    ['play', 'remote-play'],
    ['pause', 'remote-pause'],
    ['nexttrack', 'remote-next'],
    ['previoustrack', 'remote-previous'],
  ] as const;
  for (const [key, type] of keys) mediaSession.setActionHandler(key, () => audioEvents.tell({ type }));
  mediaSession.setActionHandler('seekto', ({ seekTime = 0 }) =>
    audioEvents.tell({ type: 'remote-seek', position: seekTime }),
  );
}

function element(): HTMLAudioElement {
  if (made) return made;
  const audio = document.body.appendChild(Object.assign(new Audio(), { id: 'audio-queue' }));
  audio.addEventListener('playing', () => reportState('playing'));
  audio.addEventListener('waiting', () => reportState('buffering'));
  // A browser also pauses at a track's end; without the check, listeners would hear of a pause
  // between two tracks.
  audio.addEventListener('pause', () => !audio.ended && reportState('paused'));
  audio.addEventListener('ended', () => (tracks[at + 1] ? void turnTo(at + 1) : reportState('stopped')));
  audio.addEventListener('error', () => {
    reportState('stopped');
    audioEvents.tell({ type: 'playback-error', error: audio.error?.message || 'The track could not be played.' });
  });
  listenToMediaKeys(navigator);
  made = audio;
  return audio;
}

// A track that can't be played says so with an event.
const start = () =>
  void (
    element().src &&
    element()
      .play()
      .catch(() => {})
  );

async function turnTo(index: number) {
  const track = tracks[index];
  if (!track) return;
  at = index;
  reportTrack(track);
  navigator.mediaSession.metadata = new MediaMetadata({ title: track.title, artist: track.artist });
  const src = await viewableUri(track.url).catch(() => track.url);
  // The wait may have been overtaken: after two quick skips from 0, at is 2, so track 1's late
  // address is dropped. A cleared queue drops it too.
  if (tracks[at] !== track) return;
  element().src = src;
  if (shouldPlay) start();
}

export const audioQueue: AudioQueue = {
  setUp: async () => {},
  add(added) {
    const wasEmpty = !tracks.length;
    tracks = [...tracks, ...added];
    if (wasEmpty) void turnTo(0);
  },
  clear() {
    tracks = [];
    shouldPlay = false;
    made?.removeAttribute('src');
    // With the source gone, this makes the element let go of the old track.
    made?.load();
    reportTrack(undefined);
    reportState('none');
  },
  play() {
    shouldPlay = true;
    // While no address is set this does nothing, and turnTo starts the track later.
    start();
  },
  pause() {
    shouldPlay = false;
    made?.pause();
  },
  skip: (step) => void turnTo(at + step),
  async seekTo(seconds) {
    element().currentTime = seconds;
  },
  setVolume(volume) {
    element().volume = volume;
  },
  // The duration is NaN until the browser knows the track's length, hence the 0.
  getProgress: () => ({ position: made?.currentTime || 0, duration: made?.duration || 0 }),
};
