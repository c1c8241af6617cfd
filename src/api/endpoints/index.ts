import { accountEndpoints, purchaseEndpoints } from './account';
import { activityEndpoints } from './activity';
import { appEndpoints } from './app';
import { blogEndpoints, bookmarkEndpoints } from './blog';
import { forumEndpoints } from './forums';
import { groupEndpoints } from './groups';
import { assignmentEndpoints, courseEndpoints, quizEndpoints } from './learning';
import { documentEndpoints, gifEndpoints, photoEndpoints, videoEndpoints } from './media';
import { memberEndpoints } from './members';
import { messageEndpoints, notificationEndpoints } from './messages';

/** Every request that the site answers, by the name of the client's method for it. */
export const endpoints = {
  ...accountEndpoints,
  ...activityEndpoints,
  ...appEndpoints,
  ...assignmentEndpoints,
  ...blogEndpoints,
  ...bookmarkEndpoints,
  ...courseEndpoints,
  ...documentEndpoints,
  ...forumEndpoints,
  ...gifEndpoints,
  ...groupEndpoints,
  ...memberEndpoints,
  ...messageEndpoints,
  ...notificationEndpoints,
  ...photoEndpoints,
  ...purchaseEndpoints,
  ...quizEndpoints,
  ...videoEndpoints,
};
export type Endpoints = typeof endpoints;

/** The lists that also come without their headers: a method in `…Full` gives the whole response, its twin the body. */
export const plainTwins = [
  'fetchActivities',
  'fetchMessages',
  'fetchReplies',
  'fetchSocialGroups',
  'fetchForums',
  'fetchTopics',
  'fetchMembers',
  'fetchGroupRequests',
  'getCourses',
  'getCategoriesWithCourses',
  'getBlogs',
] as const;
export type PlainTwin = (typeof plainTwins)[number];
