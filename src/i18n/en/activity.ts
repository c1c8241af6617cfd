/**
 * English texts for activities, scheduled posts and reports. A count of 1 takes the bare key and
 * other numbers the `_plural` one: `modallikes` gives 'Like (1)' and 'Likes (3)'.
 */
export const activity = {
  activities: {
    writeTo: 'Write something to {{name}}...',
    comments: '{{count}} Comment',
    comments_plural: '{{count}} Comments',
    date: '{{date}} at {{time}}',
    likes: '{{count}} Like',
    likes_plural: '{{count}} Likes',
    modallikes: 'Like ({{count}})',
    modallikes_plural: 'Likes ({{count}})',
  },
  schedulePost: {
    optionHeader: "{{name}}'s Post",
  },
  report: {
    alreadyReported: 'You have already reported this {{type}}',
  },
};
