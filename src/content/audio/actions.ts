/*
 * Builds the actions that carry the player's reports to the store, and adds their fields to the
 * store's action type. isPlaying gives one answer for both kinds of state, words and numbers.
 */
import type { PlaybackState, Track } from '@/platform/audioQueue/events';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';

/** A word from the app's player. A customer's code may report a number, as Android counts the states. */
export type PlayerState = PlaybackState | number;

const PLAYING_ON_ANDROID = 3;

export const isPlaying = (state: PlayerState | null) => state === 'playing' || state === PLAYING_ON_ANDROID;

export const trackPlayerUpdateState = (state: PlayerState) =>
  makeAction(ActionTypes.TRACK_PLAYER_UPDATE_STATE, { state });
/**
 * Sets the bar's visibility to the given value and does not flip it, so repeating it changes
 * nothing.
 */
export const trackPlayerToggleMiniController = (visible: boolean) =>
  makeAction(ActionTypes.TRACK_PLAYER_TOGGLE_MINI_CONTROLLER, { visible });
export const trackPlayerChangeTrack = (id: string | null) => makeAction(ActionTypes.TRACK_PLAYER_CHANGE_TRACK, { id });
export const trackPlayerAddTracks = (tracks: Track[]) => makeAction(ActionTypes.TRACK_PLAYER_ADD_TRACKS, { tracks });

/**
 * The union has to name each creator whose fields the store's action type should gain from here.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<
    | typeof trackPlayerUpdateState
    | typeof trackPlayerToggleMiniController
    | typeof trackPlayerChangeTrack
    | typeof trackPlayerAddTracks
  > {}
}
