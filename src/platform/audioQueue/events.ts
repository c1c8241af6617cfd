import { makeListeners } from '@/lib/listeners';

export interface Track {
  id: string;
  url: string;
  title?: string;
  artist?: string;
}

export type PlaybackState = 'none' | 'buffering' | 'playing' | 'paused' | 'stopped';

/** The "remote" ones are wishes from the lock screen or a headset that the system left to the app. */
export type AudioEvent =
  | { type: 'playback-state'; state: PlaybackState }
  | { type: 'playback-track-changed'; nextTrack: string | null }
  | { type: 'playback-error'; error: string }
  | { type: 'remote-play' | 'remote-pause' | 'remote-next' | 'remote-previous' }
  | { type: 'remote-seek'; position: number }
  | { type: 'remote-duck'; ducking: boolean };

/** One queue of tracks for the whole app. It plays on in the background and shows on the lock screen. */
export interface AudioQueue {
  /** Comes before all else. */
  setUp(): Promise<void>;
  add(tracks: Track[]): void;
  clear(): void;
  play(): void;
  pause(): void;
  /** One track on or back; nothing happens at the ends of the queue. */
  skip(step: 1 | -1): void;
  seekTo(seconds: number): Promise<void>;
  /** From 0 to 1. */
  setVolume(volume: number): void;
  /** In seconds; 0 while unknown. */
  getProgress(): { position: number; duration: number };
}

export const audioEvents = makeListeners<AudioEvent>();

/**
 * Tells of films that don't play. On iOS all players of an app share the lock screen's buttons and one way of mixing with
 * other apps. The films' library lets all mix whenever no film plays, which takes the audio off the lock screen.
 */
export const restingFilms = makeListeners();

let lastState: PlaybackState = 'none';

export const isSounding = () => lastState === 'playing' || lastState === 'buffering';

/** Players repeat their state with every tick: listeners hear of changes only. */
export function reportState(state: PlaybackState) {
  if (state === lastState) return;
  lastState = state;
  audioEvents.tell({ type: 'playback-state', state });
}

export const reportTrack = (track: Track | undefined) =>
  audioEvents.tell({ type: 'playback-track-changed', nextTrack: track?.id ?? null });
