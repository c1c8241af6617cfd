/**
 * English texts for conversations. The space at the end of `by` and at the start of `groupOther`
 * joins them to the text beside them, so it must stay. The plural of a sent photo, video or
 * document shows no number, yet needs a count to be chosen. `memberTyping` and `membersTyping` are
 * two separate keys, between which the caller decides.
 */
export const messages = {
  messages: {
    sentToAll: 'Sent from group {{groupName}} to all group members.',
    sentToIndividual: 'Sent from group {{groupName}} to the people in this conversation.',
    by: '{{name}}: ',
    memberTyping: '{{name}} is typing...',
    membersTyping: '{{count}} members are typing...',
    sentPhotoByUser: '{{name}} sent a photo',
    sentVideoByUser: '{{name}} sent a video',
    sentDocumentByUser: '{{name}} sent a document',
    sentPhotoByUser_plural: '{{name}} sent some photos',
    sentVideoByUser_plural: '{{name}} sent some videos',
    sentDocumentByUser_plural: '{{name}} sent some documents',
    sentGifByUser: '{{name}} sent a gif',
    sentMessage: '{{name}} sent a message',
    groupOther: ' {{count}} other',
    groupOther_plural: ' {{count}} others',
  },
};
