/**
 * German texts for activities and reports, under the same namespaces as the English ones.
 */
export const activity = {
  activities: {
    pinned: 'Angeheftet',
    muted: 'Benachrichtigungen aus',
  },
  report: {
    title_video: 'Video melden',
  },
};
