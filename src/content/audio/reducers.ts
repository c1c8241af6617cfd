/*
 * Holds what the store knows of the player. Each player action replaces one field and keeps the
 * others, so a pause leaves the bar visible, and logout restores the initial state.
 */
import type { Track } from '@/platform/audioQueue/events';
import { ActionTypes } from '@/store/actionTypes';
import { slice } from '@/store/slice';
import type { PlayerState } from './actions';

interface TrackPlayerState {
  /**
   * Null before the player has reported a track, and when it reports that none follows.
   */
  currentTrackId: string | null;
  activeTracks: Track[] | null;
  state: PlayerState | null;
  /**
   * Becomes true when the player reports playing, and false through the bar's menu or logout.
   */
  miniControllerVisible: boolean;
}

const initialState: TrackPlayerState = {
  currentTrackId: null,
  activeTracks: null,
  state: null,
  miniControllerVisible: false,
};

export const trackPlayer = slice(initialState, {
  [ActionTypes.TRACK_PLAYER_CHANGE_TRACK]: (player, { id }) => ({ ...player, currentTrackId: id }),
  [ActionTypes.TRACK_PLAYER_ADD_TRACKS]: (player, { tracks }) => ({ ...player, activeTracks: tracks }),
  [ActionTypes.TRACK_PLAYER_UPDATE_STATE]: (player, { state }) => ({ ...player, state }),
  [ActionTypes.TRACK_PLAYER_TOGGLE_MINI_CONTROLLER]: (player, { visible }) => ({
    ...player,
    miniControllerVisible: visible,
  }),
  [ActionTypes.LOGOUT]: () => initialState,
});
