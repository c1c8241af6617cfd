/**
 * English labels and error texts of the player, for its buttons and for a video that fails.
 */
export const player = {
  player: {
    play: 'Play',
    pause: 'Pause',
    position: 'Playing position',
    fullscreen: 'Full screen',
    menu: 'Player menu',
    close: 'Close player',
    failed: 'This video could not be played.',
    errorTitle: 'An error ocurred',
    gif: 'GIF',
    removeGif: 'Remove GIF',
  },
};
