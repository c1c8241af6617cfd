import { installToasts } from '@/ui/toasts/selectToastsState';
import { fromFeatures } from '../features';

const toasts = fromFeatures('toasts');

/** What has ended at the same time is told in this order, and after it the outcomes of slices that aren't named here. */
const order: (keyof typeof toasts)[] = [
  'appFeedback',
  'reportContentRequest',
  'reportUser',
  'forums',
  'topics',
  'singleTopic',
  'singleForum',
  'merge',
  'socialGroups',
  'split',
  'move',
  'media',
  'videos',
  'files',
  'notifications',
  'userProfile',
  'singleQuizQuestions',
  'firebase',
  'singleQuiz',
  'blockUser',
  'accountSettings',
  'documents',
  'members',
  'groupInvites',
  'groupRequests',
  'user',
  'singleGroup',
  'friendRequests',
  'notificationSubscriptions',
  'activities',
  'messages',
  'thread',
  'inAppPurchases',
  'photos',
  'globalPhotos',
  'blogSingleComments',
  'courseSingleComments',
  'courseComments',
  'bookmarks',
];

installToasts({ ...Object.fromEntries(order.map((slice) => [slice, toasts[slice]])), ...toasts });
