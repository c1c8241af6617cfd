import type { Forum, SubForum } from '@/api/records';
import type { Id } from '@/lib/id';
import { laterScreen as later, lazyScreen, type RouteRows } from '@/navigation';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    ForumsScreen: { filter?: object };
    HomeForumsScreen: RouteParams['ForumsScreen'];
    ForumsSingleScreen: { forum?: Forum; subForum?: SubForum };
    SubForumsSingleScreen: RouteParams['ForumsSingleScreen'];
    TopicsScreen: NoParams;
    HomeTopicsScreen: NoParams;
    TopicsSingleScreen: { topic: object; replyId?: Id; replyPageNumber?: string };
    TopicsTagScreen: { tagsParam: string };
    AddTopicScreen: { action?: string; from?: string; forum?: Forum; topic?: object; onActionComplete?: () => void };
    NewReplyScreen: { topic?: object; previewEnabled?: boolean; onActionComplete?: (reply?: { id?: Id }) => void };
    MergeTopicScreen: NoParams;
    SplitReplyScreen: NoParams;
    MoveReplyScreen: NoParams;
    SelectScreen: NoParams;
    ProfileForums: ProfileParams;
  }
}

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
} satisfies RouteRows;
