/**
 * German labels and error texts of the player; a key absent here, such as `close`, falls back to
 * English.
 */
export const player = {
  player: {
    play: 'Abspielen',
    pause: 'Pause',
    position: 'Abspielposition',
    fullscreen: 'Vollbild',
    menu: 'Menü des Players',
    failed: 'Dieses Video konnte nicht abgespielt werden.',
    errorTitle: 'Da ist etwas schiefgelaufen',
    gif: 'GIF',
    removeGif: 'GIF entfernen',
  },
};
