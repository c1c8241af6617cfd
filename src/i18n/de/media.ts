/**
 * German texts for albums, GIFs and photos. `cantBeEmpty` asks for a title here and for a photo in
 * `messages`, so the namespace matters in a lookup.
 */
export const media = {
  album: {
    headerTitle: 'Album erstellen',
    title: 'Titel',
    emptyContentModalTitle: 'Album ohne Titel',
    cantBeEmpty: 'Dein Album braucht einen Titel.',
    emptyPostTitle: 'Leeres Album',
  },
  gifs: {
    error: 'Keine Verbindung zu GIPHY',
  },
  photos: {
    deleteRefused: 'Du darfst das leider nicht löschen.',
  },
};
