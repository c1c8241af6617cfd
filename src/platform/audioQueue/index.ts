import { createAudioPlayer, createAudioPlaylist, setAudioModeAsync, type AudioPlaylist } from 'expo-audio';
import { isIos } from '../os';
import { audioEvents, reportState, reportTrack, type AudioQueue, type Track } from './events';

// The library obeys the lock screen, headsets and other apps' sounds by itself: no "remote" event comes from here.

let tracks: Track[] = [];
let current: Track | undefined;
let hasEnded = false;
let made: AudioPlaylist | undefined;

/** On iOS a playlist passes over a broken track without a word, so a player of its own tries to load it. */
function watchForError({ url }: Track) {
  const probe = createAudioPlayer(url, { keepAudioSessionActive: true });
  const watch = probe.addListener('playbackStatusUpdate', ({ error, isLoaded }) => {
    if (!error && !isLoaded) return;
    watch.remove();
    probe.remove();
    if (error) audioEvents.tell({ type: 'playback-error', error });
  });
}

function turnTo(track: Track | undefined) {
  if (track === current) return;
  current = track;
  reportTrack(track);
  if (!track) return playlist().clearLockScreenControls();
  const buttons = { showNextTrack: isIos, showPreviousTrack: isIos };
  playlist().setActiveForLockScreen(true, { title: track.title, artist: track.artist }, buttons);
  if (isIos) watchForError(track);
}

function playlist(): AudioPlaylist {
  if (made) return made;
  made = createAudioPlaylist();
  made.addListener('trackChanged', ({ currentIndex }) => turnTo(tracks[currentIndex]));
  made.addListener('playlistStatusUpdate', ({ playing, isBuffering, didJustFinish, currentIndex }) => {
    if (didJustFinish && currentIndex === tracks.length - 1) hasEnded = true;
    else if (playing) hasEnded = false;
    if (!tracks.length) reportState('none');
    else if (hasEnded) reportState('stopped');
    else reportState(playing ? 'playing' : isBuffering ? 'buffering' : 'paused');
  });
  return made;
}

export const audioQueue: AudioQueue = {
  // The lock screen shows only what does not mix with other apps.
  setUp: () =>
    setAudioModeAsync({ playsInSilentMode: true, shouldPlayInBackground: true, interruptionMode: 'doNotMix' }),
  add(added) {
    tracks = [...tracks, ...added];
    for (const { url } of added) playlist().add({ uri: url });
    turnTo(current ?? tracks[0]);
  },
  clear() {
    tracks = [];
    hasEnded = false;
    playlist().clear();
    turnTo(undefined);
  },
  play() {
    if (hasEnded) playlist().skipTo(tracks.length - 1);
    hasEnded = false;
    playlist().play();
  },
  pause: () => made?.pause(),
  skip: (step) => (step > 0 ? made?.next() : made?.previous()),
  async seekTo(seconds) {
    // A track that has played out is no longer loaded.
    if (hasEnded) playlist().skipTo(tracks.length - 1);
    hasEnded = false;
    await made?.seekTo(seconds);
  },
  setVolume(volume) {
    playlist().volume = volume;
  },
  getProgress: () => ({ position: made?.currentTime || 0, duration: made?.duration || 0 }),
};
