import type { Dispatch } from 'redux';
import type { AudioEvent } from '@/platform/audioQueue/events';
import { t } from '@/i18n';
import { isIos } from '@/platform/os';
import { AppAlert } from '@/ui/overlays/AppAlert';
import { isPlaying, trackPlayerChangeTrack, trackPlayerToggleMiniController, trackPlayerUpdateState } from './actions';
import { TrackPlayer } from './TrackPlayer';

let dispatch: Dispatch | undefined;

/** The player outlives the stores. While there is none, what it reports is dropped. */
export const provideDispatch = (given?: Dispatch) => {
  dispatch = given;
};

/** Android's controls offer no more than these, and it shows no errors. */
const heardOnAndroid: AudioEvent['type'][] = [
  'remote-play',
  'remote-pause',
  'playback-state',
  'playback-track-changed',
];

function answer(event: AudioEvent): unknown {
  switch (event.type) {
    case 'remote-play':
      return TrackPlayer.play();
    case 'remote-pause':
      return TrackPlayer.pause();
    case 'remote-next':
      return TrackPlayer.skipToNext();
    case 'remote-previous':
      return TrackPlayer.skipToPrevious();
    case 'remote-seek':
      return TrackPlayer.seekTo(event.position);
    case 'remote-duck':
      return TrackPlayer.setVolume(event.ducking ? 0.5 : 1);
    case 'playback-state':
      dispatch?.(trackPlayerUpdateState(event.state));
      return isPlaying(event.state) && dispatch?.(trackPlayerToggleMiniController(true));
    case 'playback-track-changed':
      return dispatch?.(trackPlayerChangeTrack(event.nextTrack));
    case 'playback-error':
      return AppAlert.alert(t('player:errorTitle'), event.error);
  }
}

/** Obeys the remote controls and keeps the store informed. */
function playbackService(event: AudioEvent) {
  if (isIos || heardOnAndroid.includes(event.type)) answer(event);
}

export function setUpTrackPlayer(): void {
  // On iOS the set-up changes how the whole app sounds, so it is left to the code that plays.
  if (!isIos) TrackPlayer.setupPlayer().catch(() => {});
  TrackPlayer.addListener(playbackService);
}
