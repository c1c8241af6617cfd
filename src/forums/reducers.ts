import { createByIdCache, createByIdTransform } from '@/store/persistence';
import type { Forum, Reply, Topic } from '@/store/records';
import { sessionReducers } from '@/store/reset';
import { emptySlice, emptySlices, type StateOf } from '@/store/slice';
import { forums, persistorTransform } from './forums';
import { persistorTransform as topicsTransform, topics } from './topics';

/** How the last change of a topic ended: the site's message, or the topic as it is now. */
type Outcome<Change extends string> = Record<`${Change}ErrorMessageCode`, string> & Record<`${Change}Result`, Topic>;

type TopicChange = 'open' | 'close' | 'stick' | 'unstick' | 'superstick' | `${'spam' | 'unspam' | 'trash'}Topic`;

interface SingleTopicState extends Outcome<TopicChange> {
  repliesLoadingErrorCode: string;
  newReplyErrorMessageCode: string;
  favouriteErrorMessageCode: string;
  unfavouriteErrorMessageCode: string;
}

export const forumReducers = sessionReducers({
  forums,
  topics,
  forumsCache: createByIdCache<Forum>(),
  topicCache: createByIdCache<Topic>(),
  repliesCache: createByIdCache<Reply>(),
  singleForum: emptySlice<{ newTopicErrorMessageCode: string; errorCode: string }>(),
  singleTopic: emptySlice<SingleTopicState>(),
  merge: emptySlice<Outcome<'merge'>>(),
  split: emptySlice<Outcome<'split'>>(),
  move: emptySlice<Outcome<'move'>>(),
  ...emptySlices('profileReplies', 'profileTopics', 'tagTopics', 'topicDropdown'),
});

declare module '@/store/state' {
  interface RootState extends StateOf<typeof forumReducers> {}
}

export const forumTransforms = {
  forums: persistorTransform,
  topics: topicsTransform,
  forumsCache: createByIdTransform(),
  topicCache: createByIdTransform(),
};
