/**
 * German texts for a failed start and for links opened while logged in. `linking` has no
 * `failedMessage` here, so that lookup goes on to the English text.
 */
export const start = {
  errors: {
    appOffline: 'Die App ist offline',
    problemWithInitialisation: 'Die App konnte nicht gestartet werden. Bitte installiere sie neu.',
    noData: 'Vom Server kommen keine Daten. Bitte prüfe deine Internetverbindung oder versuche es später noch einmal.',
  },
  linking: {
    loggedInTitle: 'Du bist angemeldet',
    loggedInMessage: 'Dieser Link ist für ein neues Konto. Melde dich zuerst ab und öffne ihn dann noch einmal.',
  },
};
