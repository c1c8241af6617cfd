/**
 * German texts for the notification list. The two `has_posted` texts start in lower case because
 * they read on from a name, as in 'Jemand hat eine neue Diskussion begonnen'.
 */
export const notifications = {
  notifications: {
    headerTitle: 'Benachrichtigungen',
    not_available: 'Dieser Inhalt ist nicht mehr verfügbar.',
    not_available_username: 'Jemand',
    has_posted_new_topic_text: 'hat eine neue Diskussion begonnen',
    has_posted_new_reply_text: 'hat eine neue Antwort geschrieben',
    new_forum_has_been_added: 'Es gibt ein neues Forum',
    new_topic_has_been_added: 'Es gibt eine neue Diskussion',
    feed: 'Neuigkeiten',
    all: 'Alle',
  },
};
