/*
 * Gathers the forum reducers into one map and, beside it, the transforms for the slices that need
 * one. The keys forums, topics, forumsCache and topicCache appear in both maps, so renaming such a
 * slice means renaming it twice. The root state type is derived from the first map, so a reducer
 * added there is typed without further edits.
 */
import { createByIdTransform } from '@/store/persistence';
import type { StateOf } from '@/store/slice';
import { reducersWithResetStateOnLogout, sessionReducers } from '@/store/slices/reset';
import { forums, forumsCache, persistorTransform as forumsTransform } from './forum/reducers';
import { singleForum } from './forum/singleForum';
import { moderationReducers } from './moderation/reducers';
import { profileReplies, profileTopics, profileTransforms } from './profile/reducers';
import { repliesCache } from './reply/reducers';
import { tagTopics, tagTransforms } from './tag/reducers';
import { persistorTransform as topicsTransform, topicCache, topics } from './topic/reducers';
import { singleTopic } from './topic/singleTopic';

/**
 * Neither reset wrapper covers singleForum and singleTopic; they enter the map as they are.
 */
export const forumReducers = {
  ...sessionReducers({
    forums,
    forumsCache,
    topics,
  }),
  ...reducersWithResetStateOnLogout({ topicCache, repliesCache, profileTopics, profileReplies, tagTopics }),
  ...moderationReducers,
  singleForum,
  singleTopic,
};

declare module '@/store/state' {
  interface RootState extends StateOf<typeof forumReducers> {}
}

export const forumTransforms = {
  forums: forumsTransform,
  topics: topicsTransform,
  forumsCache: createByIdTransform(),
  topicCache: createByIdTransform(),
  ...profileTransforms,
  ...tagTransforms,
};
