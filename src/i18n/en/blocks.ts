/**
 * English texts for the home blocks and surveys. The 'See all' texts have a key for each list, so
 * a site can reword one and leave the rest. The survey's `title` is filled in: 'Week 1' gives
 * "Well done! You've completed Week 1".
 */
export const blocks = {
  home: {
    headerTitle: 'Home',
    somethingWrong: 'Something went wrong.',
    seeAllNotifications: 'See all',
    seeAllActivities: 'See all',
    tryLater: 'Please try again later.',
    seeAllPosts: 'See all',
    seeAllGroups: 'See all',
    seeAll: 'See all',
    seeAllTopics: 'See all',
    seeAllForums: 'See all',
    seeAllCourses: 'See all',
    seeAllMembers: 'See all',
    badges: 'Badges',
    courses: 'Courses',
    certificates: 'Certificates',
  },
  survey: {
    successMessage: "Well done! You've completed {{title}}",
    errorMessage: 'There was a problem sending your answers. Please try again.',
  },
};
