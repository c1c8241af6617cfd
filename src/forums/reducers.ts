import type { ForumReply, ForumTopic } from '@/api/records';
import { createByIdTransform } from '@/store/persistence';
import { emptySlice, emptySlices, type StateOf } from '@/store/slice';
import { reducersWithResetStateOnLogout, sessionReducers } from '@/store/slices/reset';
import { forums, forumsCache, persistorTransform as forumsTransform } from './forum/reducers';
import { singleForum } from './forum/singleForum';
import { profileReplies, profileTopics, profileTransforms } from './profile/reducers';
import { repliesCache } from './reply/reducers';
import { tagTopics, tagTransforms } from './tag/reducers';
import { persistorTransform as topicsTransform, topicCache, topics } from './topic/reducers';
import { singleTopic } from './topic/singleTopic';

/** The result of a merge, split or move: an error message, or the updated record. */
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
  ...profileTransforms,
  ...tagTransforms,
};
