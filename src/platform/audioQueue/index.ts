import { createAudioPlayer, createAudioPlaylist, setAudioModeAsync } from 'expo-audio';
import type { AudioPlaylist, AudioPlaylistStatus } from 'expo-audio';
import buildConfig from 'build-config';
import { isIos } from '../os';
import { audioEvents, isSounding, reportState, reportTrack, restingFilms, type AudioQueue, type Track } from './events';

// The library obeys the lock screen, headsets and other apps' sounds by itself: no "remote" event comes from here.

let tracks: Track[] = [];
let current: Track | undefined;
let hasEnded = false;
let hasFailed = false;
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

const showOnLockScreen = ({ title, artist }: Track) =>
  playlist().setActiveForLockScreen(true, { title, artist }, { showNextTrack: isIos, showPreviousTrack: isIos });

function turnTo(track: Track | undefined) {
  if (track === current) return;
  current = track;
  reportTrack(track);
  if (!track) return playlist().clearLockScreenControls();
  showOnLockScreen(track);
  if (isIos) watchForError(track);
}

/** Android's reports have an error that their type leaves out. */
type Status = AudioPlaylistStatus & { error?: unknown };

function playlist(): AudioPlaylist {
  if (made) return made;
  made = createAudioPlaylist();
  made.addListener('trackChanged', ({ currentIndex }) => turnTo(tracks[currentIndex]));
  made.addListener('playlistStatusUpdate', ({ playing, isBuffering, didJustFinish, currentIndex, error }: Status) => {
    if (error) hasFailed = true;
    if (didJustFinish && currentIndex === tracks.length - 1) hasEnded = true;
    else if (playing) hasEnded = false;
    if (!tracks.length) reportState('none');
    else if (hasEnded) reportState('stopped');
    else reportState(playing ? 'playing' : isBuffering ? 'buffering' : 'paused');
  });
  return made;
}

/** After an error, as of a lost connection, Android's playlist loads nothing any more: a new one takes its place. */
function replaceFailed() {
  if (!made || !hasFailed) return;
  hasFailed = false;
  const { currentIndex, currentTime, volume } = made;
  made.destroy();
  made.release();
  made = undefined;
  for (const { url } of tracks) playlist().add({ uri: url });
  playlist().volume = volume;
  playlist().skipTo(currentIndex);
  void playlist().seekTo(currentTime);
  if (current) showOnLockScreen(current);
}

/** The lock screen shows only what does not mix with other apps. */
const claimLockScreen = () =>
  setAudioModeAsync({
    playsInSilentMode: true,
    shouldPlayInBackground: buildConfig.play_music,
    interruptionMode: 'doNotMix',
  });
const claimAgain = () => void claimLockScreen().catch(() => {});

/** The films' library takes a moment. */
const CLAIM_DELAY = 300;
let claim: ReturnType<typeof setTimeout> | undefined;
if (isIos)
  restingFilms.add(() => {
    clearTimeout(claim);
    claim = setTimeout(() => {
      if (isSounding()) claimAgain();
      // A film that goes also takes the buttons away, whoever they belong to.
      if (current) showOnLockScreen(current);
    }, CLAIM_DELAY);
  });

export const audioQueue: AudioQueue = {
  setUp: claimLockScreen,
  add(added) {
    tracks = [...tracks, ...added];
    for (const { url } of added) playlist().add({ uri: url });
    turnTo(current ?? tracks[0]);
  },
  clear() {
    tracks = [];
    hasEnded = false;
    made?.clear();
    turnTo(undefined);
  },
  play() {
    // A film may have been shown since the last sound.
    if (isIos) claimAgain();
    replaceFailed();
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
