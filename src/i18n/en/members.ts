/**
 * English texts for member lists, profiles and points. `score` takes three values: 3, 10 and
 * 'points' give 'Score 3 out of 10 points'. `following`, `favorites` and `followers` read the same
 * for every count, so they have no plural key.
 */
export const members = {
  members: {
    friendsCount: '{{count}} connection',
    friendsCount_plural: '{{count}} connections',
    peopleCount: '{{count}} person',
    peopleCount_plural: '{{count}} people',
  },
  profile: {
    topics: '{{count}} discussion',
    topics_plural: '{{count}} discussions',
    following: '{{count}} following',
    favorites: '{{count}} favorites',
    followers: '{{count}} followers',
    replies: '{{count}} reply',
    replies_plural: '{{count}} replies',
    pointsCount: '{{count}} Point',
    pointsCount_plural: '{{count}} points',
    score: 'Score {{points}} out of {{total}} {{question}}',
    enterSocialUrl: 'Enter {{url}} url',
  },
  points: {
    awarded: '{{type}} Awarded',
  },
};
