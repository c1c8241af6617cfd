import { laterScreen as later, lazyScreen } from '@/navigation';

const forums = lazyScreen(() => import('./forum/screens/ForumsScreen'));
const forum = lazyScreen(() => import('./forum/screens/ForumsSingleScreen'));
const topics = lazyScreen(() => import('./topic/screens/TopicsScreen'));

export const routes = {
  ForumsScreen: forums,
  HomeForumsScreen: forums,
  ForumsSingleScreen: forum,
  SubForumsSingleScreen: forum,
  TopicsScreen: topics,
  HomeTopicsScreen: topics,
  TopicsSingleScreen: later('topics:headerTitle'),
  TopicsTagScreen: lazyScreen(() => import('./tag/screens/TopicsTagScreen')),
  AddTopicScreen: later('addTopic:headerTitle'),
  NewReplyScreen: later('newReply:headerTitle'),
  MergeTopicScreen: later('topic:merge'),
  SplitReplyScreen: later('topic:split'),
  MoveReplyScreen: later('topic:move'),
  SelectScreen: later('forum:forumPickerHeaderTitle'),
  ProfileForums: later('profile:filterForums'),
};
