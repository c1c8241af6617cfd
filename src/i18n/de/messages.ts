/**
 * German texts for writing messages, where `cantBeEmpty` is about a missing photo.
 */
export const messages = {
  messages: {
    addRecipient: 'Empfänger hinzufügen',
    cantBeEmpty: 'Bitte füge mindestens ein Foto hinzu.',
  },
};
