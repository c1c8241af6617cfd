import { createByIdTransform } from '@/store/persistence';
import type { ForumReply, ForumTopic } from '@/api/records';
import { reducersWithResetStateOnLogout, sessionReducers } from '@/store/slices/reset';
import { emptySlice, emptySlices, type StateOf } from '@/store/slice';
import { forumsCache } from './forum/cache';
import { forums, persistorTransform as forumsTransform } from './forum/lists';
import { singleForum } from './forum/singleForum';
import { gatheredTransforms, profileReplies, profileTopics, tagTopics } from './gathered/lists';
import { repliesCache } from './reply/cache';
import { topicCache } from './topic/cache';
import { persistorTransform as topicsTransform, topics } from './topic/lists';
import { singleTopic } from './topic/singleTopic';

/** How a change of several topics ended: the site's message, or the topic as it is now. */
type Outcome<Change extends string> = Record<`${Change}ErrorMessageCode`, string> &
  Record<`${Change}Result`, ForumTopic | ForumReply>;

export const forumReducers = {
  ...sessionReducers({
    forums,
    forumsCache,
    topics,
    merge: emptySlice<Outcome<'merge'>>(),
    split: emptySlice<Outcome<'split'>>(),
    move: emptySlice<Outcome<'move'>>(),
    ...emptySlices('topicDropdown'),
  }),
  ...reducersWithResetStateOnLogout({ topicCache, repliesCache, profileTopics, profileReplies, tagTopics }),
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
  ...gatheredTransforms,
};
