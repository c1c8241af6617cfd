/**
 * English texts for forums, discussions and replies. `replies` stands in both `forums` and
 * `topics`, so a site can word them apart. The plural needs a numeric count: 0 gives '0 Replies',
 * but the text '2' gives '2 Reply'.
 */
export const forums = {
  forums: {
    replies: '{{count}} Reply',
    replies_plural: '{{count}} Replies',
    topics: '{{count}} Discussion',
    topics_plural: '{{count}} Discussions',
  },
  topics: {
    lastActive: 'Last reply {{date}}',
    replies: '{{count}} Reply',
    replies_plural: '{{count}} Replies',
    voices: '{{count}} Member',
    voices_plural: '{{count}} Members',
  },
  topic: {
    repliedTo: 'Replied to {{name}}',
  },
  newReply: {
    tqMediaErrorMaxUploadSize: 'Maximum upload file size: {{file_size_limit}}',
    tqMediaErrorUnsupportedFiles: 'Allowed file types: {{file_extensions}}',
  },
};
